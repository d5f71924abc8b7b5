#include "game/composition/StartupOperations.h"

#include "engine/assets/Asset.h"
#include "game/config/BoardConfig.h"
#include "game/config/CarouselConfig.h"
#include "game/config/SettingsDefaults.h"
#include "game/config/TextListConfig.h"

void EventSystemSpawner::OnExecute() {
    const Ref<Prefab> prefab = Assets::get<Prefab>("prefabs/event-system.json");
    if (!prefab) throw InvalidOperation("without an event system no control works");
    Assets::instantiate(*prefab);
}

void PreloadConfigAssets::OnExecute() {
    BoardConfig::preload();
    CarouselConfig::preload();
    SettingsDefaults::preload();
    TextListConfig::preload();
}
