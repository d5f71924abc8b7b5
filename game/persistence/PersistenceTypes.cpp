#include "game/persistence/PersistenceTypes.h"

#include "engine/core/Types.h"
#include "game/persistence/FlagStateBehaviours.h"

using namespace engine;

void registerPersistenceTypes() { registerTypes<FlagStateBehaviour, NamedFlagStateBehaviour>(); }
