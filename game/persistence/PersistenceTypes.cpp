#include "game/persistence/PersistenceTypes.h"

#include "engine/core/Types.h"
#include "game/persistence/FlagStateBehaviours.h"

void registerPersistenceTypes() { engine::registerTypes<FlagStateBehaviour, NamedFlagStateBehaviour>(); }
