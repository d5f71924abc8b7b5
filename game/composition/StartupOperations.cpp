#include "game/composition/StartupOperations.h"

#include "engine/assets/Asset.h"
#include "game/config/BoardConfig.h"
#include "game/config/CarouselConfig.h"
#include "game/config/SettingsDefaults.h"
#include "game/config/TextListConfig.h"
#include "game/inn/TimeOfDaySchedule.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/catalogues/ThingCatalogues.h"

static void spawn(const char* path) {
    const Ref<Prefab> prefab = Assets::get<Prefab>(path);
    if (!prefab) throw InvalidOperation("the game cannot begin without " + std::string(path));
    Assets::instantiate(*prefab);
}

void PrefabSpawner::OnExecute() { spawn("prefabs/view-root.json"); }
void EventSystemSpawner::OnExecute() { spawn("prefabs/event-system.json"); }

void PreloadConfigAssets::OnExecute() {
    BoardConfig::preload();
    CarouselConfig::preload();
    SettingsDefaults::preload();
    TextListConfig::preload();
    TimeOfDaySchedule::preload();
}

void reloadCatalogues(IGameModeProvider& modes) {
    if (!modes.HasSecondModeContent()) return;
    MixingItemCatalogue::instance().Reload(1);
    DrinkCatalogue::instance().Reload(1);
    CharacterCatalogue::instance().Reload(1);
    SpriteCatalogue::instance().Reload(1);
    IconCatalogue::instance().Reload(1);
}
