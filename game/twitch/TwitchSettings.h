#pragma once

#include "engine/assets/Asset.h"

using namespace engine;

// What a viewer types, as it stands there, to set something off in the game.
struct TwitchChatCommand {
    std::string Command;
    float Cooldown = 0; // seconds
    static constexpr auto kFields = fields<&TwitchChatCommand::Command, &TwitchChatCommand::Cooldown>();
};

struct TwitchSettings : ConfigAsset<TwitchSettings> {
    static constexpr auto kPath = "config/twitch.json";

    std::string ChatHost;
    int32_t ChatPort = 6697;
    bool ChatTls = true;
    std::string AuthAddress; // of the service that hands out tokens
    std::string ClientId;    // belongs to whoever publishes the game; without one nothing is ever sent
    std::string Scopes;
    float JoinTimeout = 30, IdleTimeout = 1200; // seconds
    std::string KeepAliveText, KeepAliveReply;
    std::vector<TwitchChatCommand> ChatCommands; // each text once

    static constexpr auto kFields =
        fields<&TwitchSettings::ChatHost, &TwitchSettings::ChatPort, &TwitchSettings::ChatTls,
               &TwitchSettings::AuthAddress, &TwitchSettings::ClientId, &TwitchSettings::Scopes,
               &TwitchSettings::JoinTimeout, &TwitchSettings::IdleTimeout, &TwitchSettings::KeepAliveText,
               &TwitchSettings::KeepAliveReply, &TwitchSettings::ChatCommands>();
};
