/*
 * Puts the account, the chat and the polls behind one interface. What concerns authorization and
 * the chat is read straight from the shared session, while the user name, the asking flag and the
 * poll belong to the service and go with it. Callers get references to live properties, so they
 * see later changes without asking again.
 */
#pragma once

#include "game/signals/PollSignals.h"
#include "game/twitch/TwitchSession.h"
#include "game/twitch/TwitchSettings.h"

class TwitchService : public ITwitchService {
  public:
    TwitchService(ITwitchTokenStore& store, sig::TwitchCommandSignal& command);

    const Property<TwitchAuthState>& AuthState() override { return session_->AuthState; }
    const Property<bool>& IsAsking() override { return isAsking_; }
    const Property<TwitchConnectionState>& ConnectionState() override { return session_->Chat.State; }
    bool IsComingBack() override { return session_->Chat.IsComingBack(); }
    const Property<std::string>& UserName() override { return userName_; }
    const Property<TwitchTrouble>& Trouble() override { return session_->Trouble; }
    std::shared_ptr<const TwitchPoll> CurrentPoll() override { return poll_; }
    std::string Login() override;
    std::string Channel() override;
    // With a limit of 1200 s and 200 s of silence this gives 1000. Nothing here stops it at zero,
    // so a longer silence gives a negative number.
    float IdleTimeRemaining() override { return float(settings_.IdleTimeout - session_->Chat.SilentFor()); }
    bool IsSetUp() override { return !settings_.ClientId.empty(); }

    void SetLogin(const std::string& login) override;
    void SetChannel(const std::string& channel) override;
    void Authorize() override;
    void Connect() override;
    void Disconnect() override { session_->Chat.Leave(); }
    // Replaces a poll that is still running. Whoever took the old one from CurrentPoll() keeps it
    // alive through their own pointer.
    void StartPoll(int options) override { poll_ = std::make_shared<TwitchPoll>(options); }
    // From here on CurrentPoll() gives null, so its callers have to check.
    void EndPoll() override { poll_ = nullptr; }
    void CancelAuthorization() override;

  private:
    void update();
    void resumeStoredAuthorization();
    void validateToken();
    void onTokenValidated(const TokenValidateReply& reply);
    bool isOwn(const TokenValidateReply& reply) const;
    void refreshToken();
    void onTokenRefreshed(const TokenReply& reply);
    void onServiceUnreachable(bool loginRejected);
    void regainAuthorization();
    void requestApproval();
    void onDeviceCodeReceived(const DeviceCodeReply& reply);
    void waitForApproval();
    void openVerificationPage();
    void onNoBrowser();
    void onTokenReceived(const TokenReply& reply);
    void onNotApproved(TwitchTrouble trouble);
    void onAuthStateChanged(TwitchAuthState state);
    void onConnectionStateChanged(TwitchConnectionState state);
    void onChatEnded(TwitchTrouble trouble);
    void onMessage(const std::string& sender, const std::string& text);
    void handleChatCommand(const std::string& text);

    void storeTokens(const TokenReply& reply);
    void loseAuthorization(TwitchTrouble trouble);
    void save();

    // The store, the signal and the settings are only borrowed: all three must outlive the
    // service.
    ITwitchTokenStore& store_;
    sig::TwitchCommandSignal& command_;
    const TwitchSettings& settings_;
    TwitchAuthClient client_;
    // Shared, so that the session can live on when the service is gone.
    std::shared_ptr<TwitchSession> session_;
    Property<std::string> userName_;
    Property<bool> isAsking_;
    std::shared_ptr<TwitchPoll> poll_;

    std::optional<DeviceCodeReply> deviceCode_;
    double deviceCodeReceivedAt_ = 0;
    bool loginRejected_ = false; // by the chat; whether the token is to blame is being found out
    bool triesNewToken_ = false; // after the chat has refused the old one; there is no third try
    Subscription authorizing_, validating_;
    Bag subscriptions_;
};
