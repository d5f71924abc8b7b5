#pragma once

#include "engine/ui/Selectable.h"
#include "framework/Presenter.h"
#include "game/input/IAppStateService.h"
#include "game/signals/ScreenSignals.h"

// Controls that can be used in one state of the application only. A group that gets the focus back while the player
// uses no mouse selects what was selected when it lost it.
class FocusGroupView : public FrameworkBehaviour {
  public:
    AppStateId State{};

    void Setup() { setInteractable(false); }
    void SetFocus(AppStateId state, bool needsSelection);
    void RememberSelection(AppStateId nextState);
    void SetFirst(GameObject& control) { firstSelected_ = control; }
    void SelectFirst();
    void PressBack();

  protected:
    void awake() override { Setup(); }
    void onDisable() override { remembered_ = nullptr; } // closed, it will open at its first control

  private:
    void setInteractable(bool interactable);

    Ref<CanvasGroup> group_;
    std::vector<Ref<CanvasGroup>> mirroredGroups_; // interactable together with it
    Ref<GameObject> firstSelected_;                // empty where a part of the group has a first control of its own
    Ref<GameObject> remembered_;
    Ref<Button> backButton_; // may be empty

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &FocusGroupView::State, &FocusGroupView::group_, &FocusGroupView::mirroredGroups_,
               &FocusGroupView::firstSelected_, &FocusGroupView::backButton_>();
};

class FocusGroupPresenter : public Presenter<FocusGroupView> {
  public:
    FocusGroupPresenter(IAppStateService& appState, sig::AppStateChangedSignal& changed,
                        sig::AppStateChangingSignal& changing)
        : appState_(appState), changed_(changed), changing_(changing) {}
    void Initialize() override;

  private:
    IAppStateService& appState_;
    sig::AppStateChangedSignal& changed_;
    sig::AppStateChangingSignal& changing_;
};
