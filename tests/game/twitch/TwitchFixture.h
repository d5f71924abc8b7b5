/*
 * Writes a settings file, boots the application and builds the service on a token store, so that a
 * test can drive it frame by frame. makeService can be called again to play a return to the title
 * with the same settings.
 */
#pragma once

#include "engine/core/Json.h"
#include "engine/system/Http.h"
#include "engine/system/System.h"
#include "engine/system/WallClock.h"
#include "engine/test/TestApp.h"
#include "game/composition/GameTypes.h"
#include "game/twitch/TwitchService.h"
#include "game/twitch/TwitchTokenStore.h"

// The service as the game makes it, with settings of the test's own.
struct TwitchFixture : TestApp {
    void start(Json settings) {
        registerGameTypes();
        // These win over entries of the same name that the test passes in.
        settings.update({{"scopes", "chat:read"},
                         {"keepAliveText", "PING"},
                         {"keepAliveReply", "PONG"},
                         {"chatCommands", {{{"command", "!purr"}, {"cooldown", 10}}}}});
        write("config/twitch.json", settings.dump());
        boot();
        makeService();
    }
    void makeService() {
        service.reset(); // first, as when the game returns to the title
        store = std::make_unique<TwitchTokenStore>();
        service = std::make_unique<TwitchService>(*store, command);
    }
    void TearDown() override {
        service.reset();
        TestApp::TearDown();
        // The settings and the list of opened pages outlast a test, so the next one would find
        // them.
        Assets::drop(TwitchSettings::kPath);
        System::openedUrls().clear();
    }

    TwitchAuthState auth() { return service->AuthState().get(); }
    TwitchConnectionState connection() { return service->ConnectionState().get(); }
    TwitchTrouble trouble() { return service->Trouble().get(); }

    // Declared before the service that is given it, and so destroyed after it.
    sig::TwitchCommandSignal command;
    std::unique_ptr<TwitchTokenStore> store;
    std::unique_ptr<TwitchService> service;
};
