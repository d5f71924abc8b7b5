#pragma once

#include "engine/dialogue/FlowPlayer.h"
#include "framework/InstallerBase.h"
#include "framework/Presenter.h"

namespace sig {
struct FlowPausedSignal : Signal<DatabaseObject*> {}; // every object the story pauses on
}

class IDialogueFlowView {
  public:
    virtual ~IDialogueFlowView() = default;
    virtual Signal<DatabaseObject*>& FlowPaused() = 0;
    virtual Signal<std::vector<Branch>>& BranchesUpdated() = 0;
};

// Stands beside the flow player and turns what it reports into signals.
class DialogueFlowBridge : public FrameworkBehaviour, public IDialogueFlowView {
  public:
    static constexpr auto kFields = fields<FrameworkBehaviour>();

    Signal<DatabaseObject*>& FlowPaused() override { return flowPaused_; }
    Signal<std::vector<Branch>>& BranchesUpdated() override { return branchesUpdated_; }

    void Play(); // the first branch on offer, if there is any
    void PlayBranch(const Branch& branch);
    void SetStartNode(DatabaseObject* object, bool playNow);

  protected:
    void awake() override;
    virtual void OnFlowPlayerPaused(DatabaseObject* object) { flowPaused_.Fire(object); }
    virtual void OnBranchesUpdated(const std::vector<Branch>& branches) { branchesUpdated_.Fire(branches); }
    FlowPlayer& player() const { return *player_; }

  private:
    Signal<DatabaseObject*> flowPaused_;
    Signal<std::vector<Branch>> branchesUpdated_;
    Ref<FlowPlayer> player_;
    Bag watching_;
};

// Passes on what the story pauses on to the rules of the node handlers.
template <class TView> class DialogueFlowPresenter : public Presenter<TView> {
  public:
    explicit DialogueFlowPresenter(sig::FlowPausedSignal& flowPaused) : flowPaused_(flowPaused) {}

    void Initialize() override {
        IDialogueFlowView& flow = *this->View;
        this->Subscriptions += flow.FlowPaused().AddListener([this](DatabaseObject* object) { OnFlowPaused(object); });
        this->Subscriptions +=
            flow.BranchesUpdated().AddListener([this](const auto& branches) { OnBranchesChanged(branches); });
    }

  protected:
    virtual void OnFlowPaused(DatabaseObject* object) { flowPaused_.Fire(object); }
    virtual void OnBranchesChanged(const std::vector<Branch>& branches) {}

  private:
    sig::FlowPausedSignal& flowPaused_;
};

// Handles one kind of node. A rule on FlowPausedSignal chains one for each kind; the first that matches ends the run,
// also when it threw.
template <class TNode> class FlowNodeOperation : public Operation<> {
  public:
    DatabaseObject* FlowObject = nullptr;
    TNode* Node = nullptr; // only while Handle runs: delayed steps capture what they need
    static constexpr auto kArgs = std::tuple{&FlowNodeOperation::FlowObject};

  protected:
    virtual void Handle(TNode& node) = 0;

    void OnExecute() final {
        Node = dynamic_cast<TNode*>(FlowObject);
        if (!Node) return;
        engine::detail::guarded("node handler", FlowObject, [this] { Handle(*Node); });
        Node = nullptr;
        Fail();
    }
};

// Base of the dialogue's state.
class ArticyInstaller : public InstallerBase {
  protected:
    void InstallBindings() override; // a derived one calls this first
};
