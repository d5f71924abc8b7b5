#pragma once

#include "engine/system/LineSocket.h"
#include "game/twitch/ITwitchService.h"

struct ChatLine;
struct TwitchSettings;

// What can be the name of an account or a channel in what somebody has typed.
std::string TwitchNameIn(std::string_view typed);

// The connection to the chat of one channel. It only listens.
class TwitchChat {
  public:
    explicit TwitchChat(const TwitchSettings& settings) : settings_(settings) {}
    ~TwitchChat() { Leave(); }

    Property<TwitchConnectionState> State;
    bool ComesBack = false; // joins again by itself when it breaks off, and is Connecting meanwhile
    std::string AccessToken;
    Event<const std::string&, const std::string&> MessageReceived; // its sender and its text
    Event<TwitchTrouble> Ended;                                    // without having been told to

    void Join(const std::string& login, const std::string& channel, const std::string& accessToken);
    void Leave();
    void Read(); // every frame: all that has arrived, as far as the time allows
    double SilentFor() const;
    bool IsComingBack() const { return State.get() == TwitchConnectionState::Connecting && backBy_ > 0; }

  private:
    void enter();
    bool isReading() const { return State.get() != TwitchConnectionState::Disconnected && !enterAgainAt_; }
    void take(const ChatLine& line);
    void takeMessage(const ChatLine& line);
    bool confirmsJoining(const ChatLine& line) const;
    void end(TwitchTrouble trouble);

    const TwitchSettings& settings_;
    LineSocket socket_;
    std::string login_, channel_; // channel with its sign
    std::string ownName_;         // the token decides it, and the server tells
    double enteredAt_ = 0, lastActivity_ = 0;
    double backBy_ = 0; // once it has broken off
    std::optional<double> enterAgainAt_;
};
