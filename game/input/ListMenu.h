#pragma once

#include "engine/text/Label.h"
#include "framework/Presenter.h"
#include "game/input/ControlHints.h"
#include "game/input/PromptIcon.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

class ISaveService;

// A hint on show: the buttons, and what they do.
class ListMenuEntryView : public Component {
  public:
    const ControlHintItem* Hint = nullptr;
    void Setup(const ControlHintItem& hint, const std::vector<Ref<Sprite>>& sprites);

  private:
    Ref<Transform> iconParent_;
    Ref<Label> label_;
    PromptIconRow icons_;

  public:
    static constexpr auto kFields = fields<&ListMenuEntryView::iconParent_, &ListMenuEntryView::label_>();
};

// What the player can do here, in a row. Which hints are on show is remembered by the entries, also while the row is
// hidden.
class ListMenuView : public FrameworkBehaviour {
  public:
    int InputOption = 0; // as the setting of this name

    void ShowOnly(const std::vector<const ControlHintItem*>& hints, const DevicePromptSet* prompts);
    bool ShowEntry(const ControlHintItem& hint, const DevicePromptSet* prompts); // false: the device has no picture
    void HideEntry(const ControlHintItem& hint);
    bool IsShown(const ControlHintItem& hint) const { return entryOf(hint) != nullptr; }

  private:
    ListMenuEntryView* entryOf(const ControlHintItem& hint) const; // null when it is not on show
    ListMenuEntryView& freeEntry();
    void putInOrder(ListMenuEntryView& entry);

    Ref<Transform> container_;
    Ref<Prefab> entryPrefab_;
    std::vector<Ref<ListMenuEntryView>> entries_; // reused

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &ListMenuView::container_, &ListMenuView::entryPrefab_>();
};

// Hints follow the screen, what happens on it, and what the player holds. Whoever uses the mouse needs none.
class ListMenuPresenter : public Presenter<ListMenuView> {
  public:
    ListMenuPresenter(IAppStateService& appState, ISaveService& saves, sig::ScreenSignal& screens,
                      sig::HintKeySignal& hintKeys, sig::PromptStyleSignal& promptStyle,
                      sig::RefreshHintsSignal& refresh)
        : appState_(appState), saves_(saves), screens_(screens), hintKeys_(hintKeys), promptStyle_(promptStyle),
          refresh_(refresh) {}
    void Initialize() override;

  private:
    void showScreen(ScreenId screen);
    void onHintKey(const std::string& key);
    void refresh();
    void show(const std::function<bool(const ControlHintItem&)>& isWanted);

    IAppStateService& appState_;
    ISaveService& saves_;
    sig::ScreenSignal& screens_;
    sig::HintKeySignal& hintKeys_;
    sig::PromptStyleSignal& promptStyle_;
    sig::RefreshHintsSignal& refresh_;

    ScreenId screen_{};
    Subscription nextFrame_;
};
