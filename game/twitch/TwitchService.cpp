/*
 * Ties a Twitch account to the game: gets and renews the tokens, joins the chat with them, and
 * passes the viewers' messages to the running poll and the chat commands. What has to outlive one
 * service, such as the chat, the account and a refresh under way, sits in the shared session.
 * update drives the chat and the checks once a frame, while answers about the account come back
 * through handlers that store tokens before they change AuthState. That state leads from
 * NotAuthorized over AwaitingUser to Authorized, and is InChat while the chat is joined.
 */
#include "game/twitch/TwitchService.h"

#include "engine/core/Log.h"
#include "engine/system/System.h"
#include "engine/system/WallClock.h"
#include "engine/time/Timers.h"
#include "game/twitch/TwitchLog.h"

#include <utility>

// Seconds, so the token of an approved account is checked once an hour.
static constexpr double kValidateEvery = 3600;

TwitchService::TwitchService(ITwitchTokenStore& store, sig::TwitchCommandSignal& command)
    : store_(store), command_(command), settings_(TwitchSettings::instance()),
      client_(settings_.AuthAddress, settings_.ClientId, settings_.Scopes), session_(TwitchSession::Current()) {
    // What the session holds is at least as new as what is stored, and is there even if saving
    // failed.
    if (session_->Account)
        store_.Record() = *session_->Account;
    else
        store_.Load();
    if (!IsSetUp()) return;
    TwitchChat& chat = session_->Chat;
    subscriptions_ += chat.MessageReceived.on([this](auto& sender, auto& text) { onMessage(sender, text); });
    subscriptions_ += chat.Ended.on([this](TwitchTrouble trouble) { onChatEnded(trouble); });
    subscriptions_ += everyFrame([this] { update(); });
    resumeStoredAuthorization();
    subscriptions_ += session_->AuthState.stream().subscribe([this](auto state) { onAuthStateChanged(state); });
    subscriptions_ += chat.State.stream().subscribe([this](auto state) { onConnectionStateChanged(state); });
}

void TwitchService::update() {
    // The answer waits in the session because the service that asked may be gone; taking it out
    // first means that it is handled once.
    if (session_->Refreshed) onTokenRefreshed(*std::exchange(session_->Refreshed, {}));
    const bool authorized = AuthState().get() >= TwitchAuthState::Authorized;
    if (authorized && WallClock::now() > session_->ValidateAt) validateToken();
    if (AuthState().get() == TwitchAuthState::AwaitingUser && System::foundNoBrowser()) onNoBrowser();
    session_->Chat.ComesBack = poll_ != nullptr; // or the votes to come would be lost
    session_->Chat.Read();
}

// --- the account ---

void TwitchService::resumeStoredAuthorization() {
    if (AuthState().get() >= TwitchAuthState::Authorized) return;
    session_->AuthState.set(TwitchAuthState::NotAuthorized); // an approval that was awaited is no longer
    if (!store_.Record().HasToken()) return;
    session_->Trouble.set(TwitchTrouble::None); // it may be over
    // The account stays NotAuthorized until the answer comes and regainAuthorization lifts it.
    validateToken();
}

void TwitchService::validateToken() {
    // Moved on before the answer comes, or update would ask again with each frame.
    session_->ValidateAt = WallClock::now() + kValidateEvery;
    validating_ = client_.ValidateToken(*store_.Record().AccessToken,
                                        [this](const TokenValidateReply& reply) { onTokenValidated(reply); });
}

void TwitchService::onTokenValidated(const TokenValidateReply& reply) {
    const bool own = isOwn(reply);
    TwitchLog::Log(own ? "the stored token is valid" : "the stored token is not known to be valid");
    // Goes before loginRejected_ is cleared: onTokenRefreshed still needs it to know that the chat
    // must be joined again.
    if (reply.Result == AuthResult::Refused) return refreshToken();
    const bool loginRejected = std::exchange(loginRejected_, false);
    if (reply.Result == AuthResult::Unreachable) {
        onServiceUnreachable(loginRejected);
    } else if (!own) {
        // An empty reply wipes the stored tokens, which belong to another client.
        storeTokens({});
        loseAuthorization(TwitchTrouble::LoginRejected);
    } else if (loginRejected) { // although the token is good: only a new approval can help
        loseAuthorization(TwitchTrouble::LoginRejected);
    } else {
        regainAuthorization();
    }
}

bool TwitchService::isOwn(const TokenValidateReply& reply) const {
    if (reply.Result != AuthResult::Success) return false;
    const bool own = reply.ClientId == settings_.ClientId;
    if (!own) TwitchLog::Log("the token is one of another client");
    return own;
}

void TwitchService::refreshToken() {
    // One refresh at a time; update picks up the answer of the one under way.
    if (!session_->RefreshingWith.empty()) return;
    const std::string token = store_.Record().RefreshToken.value_or("");
    if (token.empty()) return loseAuthorization(TwitchTrouble::LoginRejected);
    session_->RefreshingWith = token;
    // Detached and holding the session, not this service: should the service go before the answer
    // comes, the new tokens still reach the next one.
    client_.RefreshAccessToken(token, [session = session_](const TokenReply& reply) { session->Refreshed = reply; })
        .detach();
}

void TwitchService::onTokenRefreshed(const TokenReply& reply) {
    // Cleared whatever the answer is, or refreshToken would refuse to start again.
    const std::string used = std::exchange(session_->RefreshingWith, {});
    const bool loginRejected = std::exchange(loginRejected_, false);
    if (store_.Record().RefreshToken != used) return; // the player has approved the game anew meanwhile
    if (reply.Result == AuthResult::Unreachable) return onServiceUnreachable(loginRejected);
    storeTokens(reply);                                             // none when it was refused
    if (AuthState().get() == TwitchAuthState::AwaitingUser) return; // for better ones
    if (reply.Result == AuthResult::Refused) return loseAuthorization(TwitchTrouble::LoginRejected);
    regainAuthorization();
    if (loginRejected) Connect();
    // After Connect, which clears it. If the chat refuses the new token too, onChatEnded gives the
    // account up instead of refreshing for ever.
    triesNewToken_ = loginRejected;
}

void TwitchService::regainAuthorization() {
    if (AuthState().get() != TwitchAuthState::NotAuthorized) return;
    isAsking_.set(false);
    session_->AuthState.set(TwitchAuthState::Authorized);
}

// The tokens may still be good. Who is in the chat, or could join it, needs not know.
void TwitchService::onServiceUnreachable(bool loginRejected) {
    if (!loginRejected && AuthState().get() != TwitchAuthState::NotAuthorized) return;
    isAsking_.set(false);
    session_->Trouble.set(TwitchTrouble::ServiceUnreachable);
}

void TwitchService::Authorize() {
    if (!IsSetUp()) return;
    Disconnect();
    validating_.end();
    loginRejected_ = false;
    // Read before the next line clears the trouble. After LoginRejected the stored token is not
    // tried again.
    const bool mayBeKnown = store_.Record().HasToken() && Trouble().get() != TwitchTrouble::LoginRejected;
    session_->Trouble.set(TwitchTrouble::None);
    if (AuthState().get() == TwitchAuthState::AwaitingUser) return openVerificationPage();
    isAsking_.set(true);
    // From NotAuthorized the stored token gets a chance first, and loseAuthorization turns to
    // requestApproval if it is worth nothing. Who is Authorized already goes straight on to a new
    // approval, perhaps for another account.
    if (AuthState().get() == TwitchAuthState::NotAuthorized && mayBeKnown) return validateToken();
    requestApproval();
}

void TwitchService::requestApproval() {
    // Pressed again shortly after, the same code serves: with an Interval of 5, one received at
    // 100 is used until 105. Later a new one is asked for.
    if (deviceCode_ && WallClock::now() <= deviceCodeReceivedAt_ + deviceCode_->Interval) return waitForApproval();
    authorizing_ = client_.RequestDeviceCode([this](const DeviceCodeReply& reply) { onDeviceCodeReceived(reply); });
}

void TwitchService::onDeviceCodeReceived(const DeviceCodeReply& reply) {
    if (reply.Result != AuthResult::Success) {
        TwitchLog::Log("no device code has come");
        isAsking_.set(false);
        return session_->Trouble.set(TwitchTrouble::ServiceUnreachable);
    }
    deviceCode_ = reply;
    deviceCodeReceivedAt_ = WallClock::now();
    waitForApproval();
}

void TwitchService::waitForApproval() {
    // Counted from receipt, so a code taken up again gets the rest of its time: of 1800 seconds, 3
    // seconds later, 1797.
    const double secondsLeft = deviceCodeReceivedAt_ + deviceCode_->ExpiresIn - WallClock::now();
    authorizing_ = client_.PollForToken(
        *deviceCode_, secondsLeft, [this](const TokenReply& reply) { onTokenReceived(reply); },
        [this] { onNotApproved(TwitchTrouble::NotApproved); });
    isAsking_.set(false);
    session_->AuthState.set(TwitchAuthState::AwaitingUser);
    // Comes last: without a browser this calls CancelAuthorization, which has to find the polling
    // and AwaitingUser in place to undo them.
    openVerificationPage();
}

void TwitchService::openVerificationPage() {
    if (!System::openUrl(deviceCode_->VerificationUri)) onNoBrowser();
}

void TwitchService::onNoBrowser() {
    CancelAuthorization();
    // Set after cancelling, as taking up the stored account clears the trouble.
    session_->Trouble.set(TwitchTrouble::NoBrowser);
}

void TwitchService::CancelAuthorization() {
    // Taken before isAsking_ is reset. When nothing was asked, as on closing the page while in the
    // chat, the account is left alone.
    const bool wasAsked = isAsking_.get() || AuthState().get() == TwitchAuthState::AwaitingUser;
    authorizing_.end();
    isAsking_.set(false);
    if (!wasAsked) return;
    Log::info("the approval by Twitch is no longer waited for");
    resumeStoredAuthorization(); // who wants no other account after all keeps theirs
}

void TwitchService::onTokenReceived(const TokenReply& reply) {
    deviceCode_.reset(); // it has served
    if (reply.Result == AuthResult::Refused) return onNotApproved(TwitchTrouble::NotApproved);
    if (reply.Result == AuthResult::Unreachable) return onNotApproved(TwitchTrouble::ServiceUnreachable);
    // Stored before the state changes, so whoever acts on Authorized finds the new token.
    storeTokens(reply);
    session_->AuthState.set(TwitchAuthState::Authorized);
    session_->ValidateAt = WallClock::now() + kValidateEvery;
    // Asks merely whose token it is; a failure leaves the approval standing and the name as it
    // was.
    validating_ = client_.ValidateToken(reply.AccessToken, [this](const TokenValidateReply& validated) {
        if (isOwn(validated)) userName_.setForced(validated.Login);
    });
}

void TwitchService::onNotApproved(TwitchTrouble trouble) {
    TwitchLog::Log("the game has not been approved");
    if (!store_.Record().HasToken()) return loseAuthorization(trouble);
    resumeStoredAuthorization(); // the account from before is still good
}

void TwitchService::loseAuthorization(TwitchTrouble trouble) {
    Disconnect();
    session_->AuthState.set(TwitchAuthState::NotAuthorized);
    if (isAsking_.get())
        return requestApproval(); // which the player has wanted, should the stored one be worth nothing
    session_->Trouble.set(trouble);
}

void TwitchService::onAuthStateChanged(TwitchAuthState state) {
    TwitchTokenRecord& record = store_.Record();
    // Nothing is written when the state is the same, nor on a first run without a token.
    if (record.AuthState == int32_t(state) || (!record.AccessToken && state == TwitchAuthState::NotAuthorized)) return;
    TwitchLog::Log([&] { return "account: " + std::string(enumNames(state)[size_t(state)]); });
    record.AuthState = int32_t(state);
    save();
}

// --- what is kept ---

std::string TwitchService::Login() { return store_.Record().Login.value_or(""); }
std::string TwitchService::Channel() { return store_.Record().Channel.value_or(""); }

void TwitchService::SetLogin(const std::string& login) {
    store_.Record().Login = TwitchNameIn(login);
    save();
}
void TwitchService::SetChannel(const std::string& channel) {
    store_.Record().Channel = TwitchNameIn(channel);
    save();
}

void TwitchService::storeTokens(const TokenReply& reply) {
    TwitchTokenRecord& record = store_.Record();
    record.AccessToken = reply.AccessToken;
    record.RefreshToken = reply.RefreshToken;
    record.Scopes = reply.Scopes;
    session_->Chat.AccessToken = reply.AccessToken; // it may have to join again
    save();
}

void TwitchService::save() {
    // The session first, so a failed Save still leaves the account to the next service.
    session_->Account = store_.Record();
    try {
        store_.Save();
    } catch (const Error& error) { // it holds for this run
        Log::error(std::string("the Twitch account is not kept: ") + error.what());
    }
}

// --- the chat ---

void TwitchService::Connect() {
    Disconnect();
    triesNewToken_ = false;
    if (AuthState().get() != TwitchAuthState::Authorized) return;
    const bool named = !Login().empty() && !Channel().empty();
    session_->Trouble.set(named ? TwitchTrouble::None : TwitchTrouble::NamesMissing);
    if (!named) return TwitchLog::Log("no login or no channel is filled in");
    session_->Chat.Join(Login(), Channel(), *store_.Record().AccessToken);
}

void TwitchService::onConnectionStateChanged(TwitchConnectionState state) {
    if (state == TwitchConnectionState::Joined) {
        triesNewToken_ = false;
        session_->AuthState.set(TwitchAuthState::InChat);
    } else if (AuthState().get() == TwitchAuthState::InChat) {
        // AwaitingUser and NotAuthorized stay untouched when the chat goes down.
        session_->AuthState.set(TwitchAuthState::Authorized);
    }
}

void TwitchService::onChatEnded(TwitchTrouble trouble) {
    TwitchLog::LogWarning("the chat has ended");
    if (trouble != TwitchTrouble::LoginRejected) return session_->Trouble.set(trouble);
    TwitchLog::LogWarning("it has refused the login");
    if (triesNewToken_) return loseAuthorization(trouble);
    // The refusal does not tell whether a new token would help, so the stored one is checked
    // first. onTokenValidated or onTokenRefreshed reads the mark and decides: join again with a
    // new token, or give the account up.
    loginRejected_ = true;
    validateToken();
}

void TwitchService::onMessage(const std::string& sender, const std::string& text) {
    if (const auto poll = poll_) poll->RecordVote(text, sender); // whoever watches the votes may end it
    handleChatCommand(text);
    TwitchLog::Log([&] { return sender + ": " + text; });
}

void TwitchService::handleChatCommand(const std::string& text) {
    for (const TwitchChatCommand& command : settings_.ChatCommands) {
        if (text != command.Command) continue;
        // A first use starts at 0, which lies far back, so the cooldown has passed. Kept in the
        // session, it outlasts this service.
        double& lastUse = session_->CommandLastUse[text];
        // With a cooldown of 30, a command used at 100 fires again after 130.
        if (WallClock::now() <= lastUse + command.Cooldown) continue;
        lastUse = WallClock::now();
        command_.Fire(text);
    }
}
