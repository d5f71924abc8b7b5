#include "engine/core/Types.h"
#include "game/input/ListMenu.h"
#include "game/input/PromptIcon.h"

void registerInputTypes() { registerTypes<PromptIconView, ListMenuView, ListMenuEntryView>(); }
