#pragma once

#include "game/twitch/ITwitchService.h"

class TwitchService : public ITwitchService {
  public:
    const Property<TwitchAuthState>& AuthState() override { return authState_; }
    const Property<TwitchConnectionState>& ConnectionState() override { return connectionState_; }
    const Property<std::string>& UserName() override { return userName_; }
    const Property<TwitchTrouble>& Trouble() override { return trouble_; }
    std::shared_ptr<const TwitchPoll> CurrentPoll() override { return poll_; }
    std::string Login() override { return login_; }
    std::string Channel() override { return channel_; }
    float IdleTimeRemaining() override { return 0; }
    bool IsSetUp() override { return false; }

    void SetLogin(const std::string& login) override { login_ = login; }
    void SetChannel(const std::string& channel) override { channel_ = channel; }
    void Authorize() override {}
    void Connect() override {}
    void Disconnect() override {}
    void StartPoll(int options) override { poll_ = std::make_shared<TwitchPoll>(options); }
    void EndPoll() override { poll_ = nullptr; }
    void CancelAuthorization() override {}

  private:
    Property<TwitchAuthState> authState_;
    Property<TwitchConnectionState> connectionState_;
    Property<std::string> userName_;
    Property<TwitchTrouble> trouble_;
    std::shared_ptr<TwitchPoll> poll_;
    std::string login_, channel_;
};
