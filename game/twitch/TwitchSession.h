#pragma once

#include "game/twitch/TwitchAuthClient.h"
#include "game/twitch/TwitchChat.h"
#include "game/twitch/TwitchTokenStore.h"

#include <map>
#include <optional>

// What outlasts a return to the title: the viewers stay with the player.
struct TwitchSession {
    explicit TwitchSession(const TwitchSettings& settings);
    static std::shared_ptr<TwitchSession> Current(); // made on first use, lasts until the program ends

    Property<TwitchAuthState> AuthState;
    Property<TwitchTrouble> Trouble;
    TwitchChat Chat;
    std::map<std::string, double> CommandLastUse; // a command also waits for its first use
    double ValidateAt = 0;
    std::optional<TwitchTokenRecord> Account; // as last saved, whether or not the file could take it

    // A refresh token works once, so its answer is kept until a service has saved it.
    std::string RefreshingWith; // empty: no refresh is under way
    std::optional<TokenReply> Refreshed;
};
