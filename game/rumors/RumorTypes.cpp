#include "engine/core/Types.h"
#include "game/rumors/RumorBoardView.h"
#include "game/rumors/RumorCard.h"

void registerRumorTypes() { registerTypes<RumorBoardView, RumorCard>(); }
