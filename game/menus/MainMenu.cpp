/*
 * Runs the settings menu: the view keeps the chosen entry in current_ and announces it, and the
 * presenter passes that on as entrySelected_. Clicks and steps both go through choose(), so they
 * sound and refresh alike. Closing by the player and a change of screen share hide(), and differ
 * in the sound and in what becomes of the input.
 */
#include "game/menus/MainMenu.h"

#include "engine/system/Store.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/persistence/ISaveService.h"

void MainMenuView::Setup(IAudioEventTracker& tracker) {
    navigateSound_.emplace(tracker, SoundBank::instance().MenuNavigateEvent);
    // Erased as well as hidden, so that stepping through the entries cannot land on it. This comes
    // before the listeners are added, so it gets none.
    if (Store::backend().onHandheld())
        std::erase_if(entries_, [](const Ref<MenuEntryButton>& entry) {
            if (entry->Id != MainMenuEntryId::Twitch) return false;
            entry->object().setActive(false);
            return true;
        });
    // Without this a second Setup() would make each press count twice.
    presses_.clear();
    for (auto& entry : entries_)
        presses_ += entry->Pressed.AddListener([this](MainMenuEntryId pressed) { choose(pressed); });
}

void MainMenuView::ShowDefault() {
    Show();
    // Set directly and not through choose(), so opening makes no navigation sound; EntryChanged is
    // still fired by refresh().
    current_ = defaultEntry_;
    refresh();
}

void MainMenuView::step(int by) {
    // The key listeners stay in place while the menu is hidden, so the test has to be made here.
    if (!IsActive() || !group_->interactable) return;
    const int count = int(entries_.size());
    const auto at = std::ranges::find(entries_, current_, [](auto& entry) { return entry->Id; });
    // Wraps round at both ends: with 4 entries, going back from the first gives (0 - 1 + 4) % 4 =
    // 3.
    choose(entries_[size_t((int(at - entries_.begin()) + by + count) % count)]->Id);
}

void MainMenuView::choose(MainMenuEntryId entry) {
    navigateSound_->Play();
    current_ = entry;
    refresh();
}

void MainMenuView::refresh() {
    for (auto& entry : entries_) entry->ApplySelection(current_);
    EntryChanged.Fire(current_);
}

void MainMenuPresenter::Initialize() {
    View->Setup(tracker_);
    View->Hide();
    Subscriptions += View->BackClicked.AddListener([this] { close(); });
    Subscriptions += View->EntryChanged.AddListener([this](MainMenuEntryId entry) { entrySelected_.Fire(entry); });
    Subscriptions += openRequested_.AddListener([this] { open(); });
    Subscriptions += screens_.AddListener([this](ScreenId) { // which sets state and maps itself
        // Otherwise each change of screen would report a closing and save the settings with no
        // menu open.
        if (!input_.IsHeld()) return;
        hide();
        input_.Forget();
    });
    const GameInputActions& actions = GameConfig::instance().InputActions();
    Subscriptions += actions[DefaultActions::Previous].performed.on([this](InputAction&) { View->SelectPrevious(); });
    Subscriptions += actions[DefaultActions::Next].performed.on([this](InputAction&) { View->SelectNext(); });
}

void MainMenuPresenter::open() {
    if (input_.IsHeld()) return;
    input_.Take(AppStateId::MainMenu, {InputMapId::Default, InputMapId::DefaultUI});
    View->ShowDefault();
    hints_.Fire("settingsOpened");
}

void MainMenuPresenter::close() {
    if (!input_.IsHeld()) return;
    tracker_.PlayOneShot(SoundBank::instance().PickerCancelEvent);
    hide();
    input_.GiveBack();
}

void MainMenuPresenter::hide() {
    // Fired before the save, so a setting that a listener changes in response is still written.
    closed_.Fire();
    View->Hide();
    saves_.SaveSettings();
    hints_.Fire("settingsClosed");
}
