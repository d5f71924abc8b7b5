/*
 * Registers the FlowPlayer type through the engine's shared registerTypes template.
 */
#include "engine/core/Phases.h"
#include "engine/core/Types.h"
#include "engine/dialogue/FlowPlayer.h"

namespace engine {

void phases::registerDialogueTypes() { registerTypes<FlowPlayer>(); }

}
