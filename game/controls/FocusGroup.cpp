#include "game/controls/FocusGroup.h"

#include "engine/ui/EventSystem.h"

void FocusGroupView::SetFocus(AppStateId state, bool needsSelection) {
    const bool hadFocus = group_->interactable;
    setInteractable(state == State);
    if (hadFocus || state != State || !needsSelection) return;
    EventSystem::select(remembered_ ? remembered_.get() : firstSelected_.get());
}

void FocusGroupView::RememberSelection(AppStateId nextState) {
    if (nextState != State && group_->interactable) remembered_ = EventSystem::selected();
}

void FocusGroupView::SelectFirst() {
    if (firstSelected_) EventSystem::select(firstSelected_.get());
}

void FocusGroupView::PressBack() {
    if (backButton_ && group_->interactable) backButton_->click();
}

void FocusGroupView::setInteractable(bool interactable) {
    group_->interactable = interactable;
    for (auto& mirrored : mirroredGroups_) mirrored->interactable = interactable;
}

void FocusGroupPresenter::Initialize() {
    View->Setup();
    View->SetFocus(appState_.CurrentAppState(), !appState_.IsPointing());
    Subscriptions += changed_.AddListener([this](AppStateId state) { View->SetFocus(state, !appState_.IsPointing()); });
    Subscriptions += changing_.AddListener([this](AppStateId state) { View->RememberSelection(state); });
    Subscriptions += appState_.BackRequested().AddListener([this] { View->PressBack(); });
    Subscriptions += appState_.SelectionRequested().AddListener([this] {
        if (appState_.CurrentAppState() == View->State) View->SelectFirst();
    });
}
