/*
 * Starts the store platform through a single persistent component, runs its callbacks in every
 * update and shuts it down on destruction. Asking IsInitialized is enough to create the component.
 */
#include "game/achievements/SteamPlatformManager.h"

#include "engine/core/Log.h"
#include "engine/system/Store.h"

#include <utility>

using namespace engine;

namespace {
Ref<SteamPlatformManager> current;
bool wasStarted = false; // in this process
}

SteamPlatformManager& SteamPlatformManager::Instance() {
    if (!current) GameObject::create("Store platform").add<SteamPlatformManager>();
    // Relies on awake having set current by the time add returns.
    return *current;
}

void SteamPlatformManager::awake() {
    // A second component removes itself. Its isInitialized_ is still false, so its onDestroy
    // leaves the running platform alone.
    if (current) return destroy(object());
    current = this;
    if (wasStarted) throw InvalidOperation("the store platform cannot be started a second time");
    object().setPersistent();
    isInitialized_ = Store::backend().start();
    if (!isInitialized_) return Log::error("the store platform does not answer: achievements will not be counted");
    // Set only after a successful start, so a failed one does not count as the one start allowed
    // in a process.
    wasStarted = true;
    warnings_ = Store::backend().warned.on([](const std::string& warning) { Log::warning(warning); });
}

void SteamPlatformManager::LogPersonaName() {
    if (IsInitialized()) Log::info("the store platform knows the player as " + Store::backend().userName());
}

void SteamPlatformManager::ResetStatics() {
    current = nullptr;
    wasStarted = false;
}

void SteamPlatformManager::update() {
    if (isInitialized_) Store::backend().runCallbacks();
}

void SteamPlatformManager::onDestroy() {
    // The exchange lets shutdown run once, and only if the start succeeded.
    if (std::exchange(isInitialized_, false)) Store::backend().shutdown();
}
