#include "game/achievements/SteamPlatformManager.h"

#include "engine/core/Log.h"
#include "engine/system/Store.h"

#include <utility>

using namespace engine;

namespace {
Ref<SteamPlatformManager> current;
}

SteamPlatformManager& SteamPlatformManager::Instance() {
    if (!current) GameObject::create("Store platform").add<SteamPlatformManager>();
    return *current;
}

void SteamPlatformManager::awake() {
    if (current) return destroy(object()); // the platform is never started twice
    current = this;
    object().setPersistent();
    isInitialized_ = Store::backend().start();
    if (!isInitialized_) Log::error("the store platform does not answer: achievements will not be counted");
}

void SteamPlatformManager::update() {
    if (isInitialized_) Store::backend().runCallbacks();
}

void SteamPlatformManager::onDestroy() {
    if (std::exchange(isInitialized_, false)) Store::backend().shutdown();
}
