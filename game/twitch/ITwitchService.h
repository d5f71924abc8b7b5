#pragma once

#include "game/twitch/TwitchPoll.h"

#include <array>
#include <cstdint>
#include <memory>
#include <string_view>

enum class TwitchAuthState : int32_t {
    NotAuthorized,
    AwaitingUser, // the browser shows a page on which the player is to approve the game
    Authorized,
    InChat,
};
constexpr std::array<std::string_view, 4> enumNames(TwitchAuthState) {
    return {"NotAuthorized", "AwaitingUser", "Authorized", "InChat"};
}
enum class TwitchConnectionState : int32_t { Disconnected, Connecting, Joined };

// Why the last thing the player asked for did not work out, for the page to explain.
enum class TwitchTrouble : int32_t {
    None,
    ServiceUnreachable,
    NotApproved,    // refused in the browser, or not approved in time
    LoginRejected,  // connect the game anew
    ChannelSilent,  // no answer to joining: there may be no such channel
    ConnectionLost, // join again
    NamesMissing,   // login or channel is not filled in
    NoBrowser,      // nothing could open the page on which the game is approved
};

// The player's Twitch account and the chat of one channel. Nothing here waits for the network: what comes of a
// command shows in the states, which change on the game's thread.
class ITwitchService {
  public:
    virtual ~ITwitchService() = default;

    virtual const Property<TwitchAuthState>& AuthState() = 0;
    virtual const Property<bool>& IsAsking() = 0; // Twitch, for the stored account or a new approval
    virtual const Property<TwitchConnectionState>& ConnectionState() = 0;
    virtual bool IsComingBack() = 0; // Connecting, but to a chat that has broken off, which may take minutes
    virtual const Property<std::string>& UserName() = 0; // told after each approval, also when it is the same again
    virtual const Property<TwitchTrouble>& Trouble() = 0;
    virtual std::shared_ptr<const TwitchPoll> CurrentPoll() = 0; // null when none is open
    virtual std::string Login() = 0;
    virtual std::string Channel() = 0;
    virtual float IdleTimeRemaining() = 0; // seconds until a silent chat counts as lost
    virtual bool IsSetUp() = 0;            // false: whoever published the game gave it no client id, so nothing is sent

    virtual void SetLogin(const std::string& login) = 0; // as typed; the service keeps what can be a name
    virtual void SetChannel(const std::string& channel) = 0;
    virtual void Authorize() = 0;
    virtual void Connect() = 0;
    virtual void Disconnect() = 0;
    virtual void StartPoll(int options) = 0; // takes the place of an open one
    virtual void EndPoll() = 0;
    virtual void CancelAuthorization() = 0;
};
