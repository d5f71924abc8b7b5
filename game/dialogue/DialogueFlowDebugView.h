#pragma once

#include "engine/assets/Asset.h"
#include "engine/dialogue/FlowPlayer.h"
#include "engine/render/Image.h"
#include "engine/text/Label.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Selectable.h"

using namespace engine;

// For writers: steps through the story by hand. It stands beside a flow player, shows what the story has paused on, and
// has a button for each way on.
class DialogueFlowDebugView : public Component {
  public:
    bool ShowFalseBranches = false; // also the ways that are shut at the moment; the flow player must look for them

  protected:
    void awake() override;
    void start() override;

  private:
    void onFlowPaused(const DatabaseObject& object);
    void showPreviewImage(const DatabaseObject& object);
    void onBranchesUpdated(const std::vector<Branch>& branches);
    void clearBranches();

    std::string startOn_; // technical name; empty where somebody else leads the flow player
    Ref<Prefab> branchPrefab_;
    Ref<Label> displayNameLabel_, textLabel_, typeLabel_, technicalNameLabel_, idLabel_;
    Ref<Transform> branchLayoutPanel_;
    Ref<Image> previewImage_;
    Ref<FlowPlayer> flowPlayer_;
    Bag watching_;

  public:
    static constexpr auto kFields =
        fields<&DialogueFlowDebugView::ShowFalseBranches, &DialogueFlowDebugView::startOn_,
               &DialogueFlowDebugView::branchPrefab_, &DialogueFlowDebugView::displayNameLabel_,
               &DialogueFlowDebugView::textLabel_, &DialogueFlowDebugView::typeLabel_,
               &DialogueFlowDebugView::technicalNameLabel_, &DialogueFlowDebugView::idLabel_,
               &DialogueFlowDebugView::branchLayoutPanel_, &DialogueFlowDebugView::previewImage_>();
};

// A press plays the branch and copies the button's words, to be looked for in the story's files.
class BranchButton : public Component, public PointerHandler {
  public:
    void AssignBranch(FlowPlayer& player, const Branch& branch);
    void onPointerDown(const PointerEvent&) override;

    static constexpr auto kFields = fields<>();

  private:
    Ref<Label> dialogText_;
    Subscription click_;
};
