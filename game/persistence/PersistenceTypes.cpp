#include "game/persistence/PersistenceTypes.h"

#include "engine/core/Types.h"
#include "game/persistence/FlagStateBehaviours.h"
#include "game/persistence/storage/FileStorageSettings.h"

void registerPersistenceTypes() {
    engine::registerTypes<FileStorageSettings, FlagStateBehaviour, NamedFlagStateBehaviour>();
}
