/*
 * Draws the Twitch settings page and passes the player's presses and names to the service. The
 * presenter listens to the service's properties and on a change has the view draw the status anew
 * from the service, so a press shows its effect when the service changes state, not before. Names
 * take the same way round: they are set in the service and read back from it.
 */
#include "game/twitch/TwitchConnectionPage.h"

#include "engine/text/Label.h"
#include "engine/ui/EventSystem.h"

void TwitchConnectionView::awake() {
    edits_ += loginField_->onEndEdit.on([this](const std::string& text) { LoginEdited.Fire(text); });
    edits_ += channelField_->onEndEdit.on([this](const std::string& text) { ChannelEdited.Fire(text); });
}

// Only what makes sense now is there to be pressed.
void TwitchConnectionView::ShowStatus(ITwitchService& twitch) {
    const TwitchAuthState account = twitch.AuthState().get();
    const TwitchConnectionState chat = twitch.ConnectionState().get();
    const TwitchTrouble trouble = twitch.Trouble().get();
    const bool isAsking = twitch.IsAsking().get();
    const bool isComingBack = twitch.IsComingBack();
    // Coming back is Connecting too, but it can be called off, so the button stays usable then.
    const bool isJoining = chat == TwitchConnectionState::Connecting && !isComingBack;
    // The first that holds wins: a question under way hides the chat's state, and the chat's tries
    // hide the account's.
    const TwitchStage& stage = isAsking       ? asking_
                               : isComingBack ? comingBack_
                               : isJoining    ? joining_
                                              : stages_[size_t(account)];
    // Leans on the order of TwitchAuthState: Authorized and what follows it count as approved,
    // InChat among them.
    const bool isApproved = account >= TwitchAuthState::Authorized && !isAsking;
    const bool isIdle = chat == TwitchConnectionState::Disconnected;

    picture_->setSprite(stage.Picture);
    status_->setText(stage.Status.text());
    // A trouble takes the place of the stage's advice, and a game that is not set up takes the
    // place of both.
    const LocalizedString& advice = trouble == TwitchTrouble::None ? stage.Advice : troubleTexts_[size_t(trouble)];
    advice_->setText((twitch.IsSetUp() ? advice : notSetUp_).text());

    authorizeLabel_->setText(stage.Authorize.text());
    authorizeButton_->object().setActive(isIdle);
    authorizeButton_->setInteractable(twitch.IsSetUp() && !isAsking);
    // While coming back the button reads as when joined, since joinOrLeave then disconnects.
    actionLabel_->setText(actionLabels_[size_t(isComingBack ? TwitchConnectionState::Joined : chat)].text());
    actionButton_->object().setActive(isApproved);
    actionButton_->setInteractable(!isJoining);
    names_->setActive(account == TwitchAuthState::Authorized && !isAsking);
    whatViewersCan_->setActive(!names_->activeSelf());
    for (const auto& field : {loginField_, channelField_}) field->setInteractable(isIdle);
    firstSelected_ = isApproved ? &actionButton_->object() : &authorizeButton_->object();
}

void TwitchConnectionView::ShowNames(const std::string& login, const std::string& channel) {
    loginField_->setText(login);
    channelField_->setText(channel);
}

void TwitchConnectionPage::Initialize() {
    SubPagePresenter::Initialize();
    Subscriptions += View->AuthorizeClicked.AddListener([this] {
        if (press_.Counts()) twitch_.Authorize();
        letGoOfButton();
    });
    Subscriptions += View->ActionClicked.AddListener([this] {
        if (press_.Counts()) joinOrLeave();
        letGoOfButton();
    });
    Subscriptions += View->LoginEdited.AddListener([this](const std::string& login) {
        Log::info("the Twitch login is filled in");
        twitch_.SetLogin(login);
        // The service strips what cannot be in a name, so the field is filled again: "@Some_One"
        // turns into "some_one".
        showNames();
    });
    Subscriptions += View->ChannelEdited.AddListener([this](const std::string& channel) {
        Log::info("the Twitch channel is filled in");
        twitch_.SetChannel(channel);
        showNames();
    });
    Subscriptions += twitch_.AuthState().stream().subscribe([this](TwitchAuthState) { showStatus(); });
    Subscriptions += twitch_.IsAsking().stream().subscribe([this](bool) { showStatus(); });
    Subscriptions += twitch_.ConnectionState().stream().subscribe([this](TwitchConnectionState) { showStatus(); });
    Subscriptions += twitch_.Trouble().stream().subscribe([this](TwitchTrouble) { showStatus(); });
    Subscriptions += twitch_.UserName().stream().subscribe([this](const std::string& name) {
        // An empty name would wipe the login and channel already filled in.
        if (name.empty()) return;
        twitch_.SetLogin(name);
        twitch_.SetChannel(name);
        showNames();
    });
}

void TwitchConnectionPage::OnOpen() {
    showNames();
    showStatus();
}

// Whoever has no pointer goes on with the button that makes sense now, which may be another one. While an answer is
// awaited there is none, and a second press must not land on what lies below.
void TwitchConnectionPage::showStatus() {
    View->ShowStatus(twitch_);
    const bool isJoining = twitch_.ConnectionState().get() == TwitchConnectionState::Connecting;
    // Coming back is not waiting: the player can still leave, so the pad needs a selected button.
    const bool isWaiting = twitch_.IsAsking().get() || (isJoining && !twitch_.IsComingBack());
    const bool hasPad = services_.AppState.CurrentInputMode() == InputMode::Gamepad;
    if (IsOpen() && hasPad && !isWaiting) View->ResetSelection();
}

void TwitchConnectionPage::joinOrLeave() {
    // Read once, before Connect can change it, so a press that joins does not fall through to
    // Disconnect.
    const TwitchConnectionState chat = twitch_.ConnectionState().get();
    if (chat == TwitchConnectionState::Disconnected) twitch_.Connect();
    if (chat == TwitchConnectionState::Joined || twitch_.IsComingBack()) twitch_.Disconnect();
}

void TwitchConnectionPage::letGoOfButton() {
    // With a pad the selection stays, as there is no pointer to press with.
    if (services_.AppState.CurrentInputMode() == InputMode::KeyboardMouse) EventSystem::select(nullptr);
}
