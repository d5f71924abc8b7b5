#include "game/composition/StartupOperations.h"

#include "engine/assets/Asset.h"
#include "game/config/BoardConfig.h"
#include "game/config/CarouselConfig.h"
#include "game/config/SettingsDefaults.h"
#include "game/config/TextListConfig.h"
#include "game/dialogue/catalogues/CharacterCatalogue.h"
#include "game/dialogue/catalogues/ThingCatalogues.h"
#include "game/persistence/IGameModeProvider.h"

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

void reloadCatalogues(IGameModeProvider& modes) {
    if (!modes.HasSecondModeContent()) return;
    MixingItemCatalogue::instance().Reload(1);
    DrinkCatalogue::instance().Reload(1);
    CharacterCatalogue::instance().Reload(1);
    SpriteCatalogue::instance().Reload(1);
    IconCatalogue::instance().Reload(1);
}
