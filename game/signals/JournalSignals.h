#pragma once

#include "framework/Signal.h"
#include "game/config/GameEnums.h"

struct DrinkRecipe;

// The journal, which opens over other screens.
namespace sig {

struct OpenJournalSignal : EventSignal {};       // the screen below takes no input until it is closed
struct JournalTabSignal : Signal<JournalTab> {}; // before it opens: what is new on a page it opens at counts as seen
struct JournalCloseRequested : EventSignal {};
struct JournalClosedSignal : EventSignal {};
struct JournalViewClosedSignal : EventSignal {}; // the book is shut

struct RecipeSignal : Signal<const DrinkRecipe*> {}; // was chosen in the book
struct ChartOpenedSignal : EventSignal {};

// For whoever needs it: so far nobody fires it.
struct JournalForceCloseRequested : EventSignal {}; // without giving anything back

}
