#include "engine/core/Types.h"
#include "game/rumors/RumorBoardView.h"
#include "game/rumors/RumorCard.h"
#include "game/rumors/papers/ScatterArea.h"

void registerRumorTypes() { registerTypes<RumorBoardView, RumorCard, ScatterArea>(); }
