/*
 * Replaces the chat service in the game's container by one that keeps its whole state in plain
 * properties and fields. Authorize and Connect move only to a waiting state; the test then plays
 * the other side with approve, join, breakOff or vote. The installer puts it in place after the
 * usual bindings.
 */
#pragma once

#include "game/composition/MainInstaller.h"
#include "game/twitch/ITwitchService.h"

// Does at once and without a network what the page and the panel ask for.
struct FakeTwitch : ITwitchService {
    const Property<TwitchAuthState>& AuthState() override { return account; }
    const Property<bool>& IsAsking() override { return isAsking; }
    const Property<TwitchConnectionState>& ConnectionState() override { return chat; }
    // The flag stays set after breakOff, so the state decides: once join has made it Joined, this
    // is false again.
    bool IsComingBack() override { return isComingBack && chat.get() == TwitchConnectionState::Connecting; }
    const Property<std::string>& UserName() override { return userName; }
    const Property<TwitchTrouble>& Trouble() override { return trouble; }
    std::shared_ptr<const TwitchPoll> CurrentPoll() override { return poll; }
    std::string Login() override { return login; }
    std::string Channel() override { return channel; }
    float IdleTimeRemaining() override { return 0; }
    bool IsSetUp() override { return isSetUp; }

    void SetLogin(const std::string& name) override { login = name; }
    void SetChannel(const std::string& name) override { channel = name; }
    void Authorize() override { account.set(TwitchAuthState::AwaitingUser); }
    void Connect() override { chat.set(TwitchConnectionState::Connecting); }
    void Disconnect() override {
        chat.set(TwitchConnectionState::Disconnected);
        account.set(TwitchAuthState::Authorized);
    }
    void StartPoll(int options) override { poll = std::make_shared<TwitchPoll>(options); }
    void EndPoll() override { poll = nullptr; }
    // Withdraws only an open request; an account that is already approved is left as it is.
    void CancelAuthorization() override {
        if (account.get() == TwitchAuthState::AwaitingUser) account.set(TwitchAuthState::NotAuthorized);
    }

    // What comes from outside.
    void approve() {
        account.set(TwitchAuthState::Authorized);
        userName.setForced("innkeeper");
    }
    void join() {
        // Set before the account, so whoever reacts to InChat finds the chat joined.
        chat.set(TwitchConnectionState::Joined);
        account.set(TwitchAuthState::InChat);
    }
    void breakOff() {
        isComingBack = true;
        chat.set(TwitchConnectionState::Connecting);
        account.set(TwitchAuthState::Authorized);
    }
    void vote(std::initializer_list<int> votes) { // each by another viewer
        // Needs a running poll. The number of voters so far serves as the name: in a new poll,
        // votes 1, 2, 2 come from "0", "1" and "2".
        for (int vote : votes) poll->RecordVote(std::to_string(vote), std::to_string(poll->Voters.size()));
    }

    Property<TwitchAuthState> account;
    Property<bool> isAsking;
    Property<TwitchConnectionState> chat;
    Property<std::string> userName;
    Property<TwitchTrouble> trouble;
    std::shared_ptr<TwitchPoll> poll;
    std::string login, channel;
    bool isSetUp = true, isComingBack = false;
};

// The game with it.
struct FakeTwitchInstaller : MainInstaller {
    void InstallBindings() override {
        // First, as there must be a binding to replace.
        MainInstaller::InstallBindings();
        Container().rebind<ITwitchService, FakeTwitch>().single();
    }
};
