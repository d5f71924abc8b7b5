#pragma once

#include "framework/Signal.h"
#include "game/config/GameEnums.h"

#include <string>
#include <string_view>

class IMixingItem;

// What the control hints change on: see HintKeySignal.
inline constexpr std::string_view kHeldHints = "item-held", kFreeHints = "item-free";
inline constexpr std::string_view kExplanationHints = "explanation";

// The mixing table. Each visit has signals of its own, except for the order's, which belong to the whole game.
namespace sig {

struct OrderAdvanceSignal : EventSignal {}; // turns the order cards

struct ActionButtonPressedSignal : EventSignal {};
struct ServeGlassSignal : EventSignal {};              // the guest takes the drink
struct GlassServedSignal : EventSignal {};             // it has left the table
struct GlassCatchesSignal : Signal<bool> {};           // what is held would go into the glass, or under it
struct ReactionChosenSignal : Signal<int> {};          // which of a rumor's requests the drink answers
struct DrinkLineSignal : Signal<std::string, bool> {}; // what is said of the drink in the glass; true: a special one
struct RecipeMatchedSignal : EventSignal {};
struct NoRecipeMatchedSignal : EventSignal {};

struct IngredientHoveredSignal : Signal<IngredientCategory> {};
struct IngredientHoverEndedSignal : EventSignal {};
struct MixingItemHoveredSignal : Signal<std::string> {};
struct MixingItemHoverEndedSignal : EventSignal {};
struct DisableMixingItemsSignal : EventSignal {};         // and nothing of the shelf can be taken
struct MixingItemDroppedSignal : Signal<IMixingItem*> {}; // wherever it is now
struct ReturnMixingItemSignal : EventSignal {};           // what lies under the glass goes home
struct ItemReleasedSignal : EventSignal {};               // a bottle or the glass
struct BlockActionButtonSignal : EventSignal {};          // something is carried
struct UnblockActionButtonSignal : EventSignal {};        // it was put down
struct CatchZoneCloseSignal : EventSignal {};
struct CatchZonePokeSignal : EventSignal {};
struct PropOpenedSignal : EventSignal {};
struct PropResetSignal : EventSignal {};

struct TutorialOpenRequested : EventSignal {};
struct TutorialShowRequested : EventSignal {};
struct TutorialCloseRequested : EventSignal {};

// For whoever needs them: so far nobody fires these, or nobody listens.
struct EnableMixingItemsSignal : EventSignal {};
struct ItemTakenSignal : EventSignal {};         // a bottle
struct PourStoppedSignal : EventSignal {};       // the bottle is upright again, or was put down
struct GlassLevelSettledSignal : EventSignal {}; // before what was poured out leaves the drink
struct TutorialRecordRequested : EventSignal {}; // the story remembers it as seen
struct TutorialLockRequested : EventSignal {};   // the player has to wait
struct TutorialUnlockRequested : EventSignal {};

}
