/*
 * Registers the five catalogues and CharacterProfile with the engine; entry structs are not
 * listed.
 */
#include "engine/core/Types.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/catalogues/ThingCatalogues.h"

void registerThingTypes() {
    registerTypes<DrinkCatalogue, MixingItemCatalogue, SpriteCatalogue, IconCatalogue, CharacterCatalogue,
                  CharacterProfile>();
}
