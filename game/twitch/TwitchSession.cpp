/*
 * Makes the one session on the first call of Current() and hangs it on a persistent object, so
 * that a change of scene leaves it alone.
 */
#include "game/twitch/TwitchSession.h"

#include "engine/core/GameObject.h"
#include "engine/system/WallClock.h"
#include "game/twitch/TwitchSettings.h"

namespace {
struct SessionKeeper : Component {
    std::shared_ptr<TwitchSession> Session = std::make_shared<TwitchSession>(TwitchSettings::instance());
};
Ref<SessionKeeper> keeper;
}

TwitchSession::TwitchSession(const TwitchSettings& settings) : Chat(settings) {
    // Every command gets an entry here, as if it had just been used.
    for (const TwitchChatCommand& command : settings.ChatCommands) CommandLastUse[command.Command] = WallClock::now();
}

std::shared_ptr<TwitchSession> TwitchSession::Current() {
    if (!keeper) {
        GameObject& object = GameObject::create("Twitch");
        object.setPersistent();
        keeper = object.add<SessionKeeper>();
    }
    return keeper->Session;
}
