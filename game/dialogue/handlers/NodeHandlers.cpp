/*
 * Appends the story's node handlers one after another to a rule that the caller has begun. Nothing
 * is handled here; the handlers do their work when the rule's signal fires.
 */
#include "game/dialogue/handlers/NodeHandlers.h"

#include "game/dialogue/handlers/LineHandlers.h"
#include "game/dialogue/handlers/OrderHandlers.h"
#include "game/dialogue/handlers/SceneHandlers.h"
#include "game/dialogue/handlers/UnlockHandlers.h"
#include "game/dialogue/handlers/VisitorHandlers.h"

// The installer passes a rule that already has ConversationPreloader, so all of these come behind
// it. A handler for a new kind of node has to be added to this chain, or a pause on such a node
// passes it by. The two scene flag handlers are one template with opposite values.
void AddNodeHandlers(ITransitionBuilder& rule) {
    rule.Then<CharacterNameListHandler>()
        .Then<VisitorStateHandler>()
        .Then<CharacterFactHandler>()
        .Then<VisitorDepartureHandler>()
        .Then<CharacterIntroductionHandler>()
        .Then<SpokenLineHandler>()
        .Then<DrinkOrderHandler>()
        .Then<PhaseStartHandler>()
        .Then<MusicAnnouncementHandler>()
        .Then<DoubleFlagSignalHandler>()
        .Then<SignalEnumNodeHandler>()
        .Then<SignalNodeHandler>()
        .Then<NarrationEntryHandler>()
        .Then<CharacterArrivalHandler>()
        .Then<RequestResolutionHandler>()
        .Then<LoopSoundHandler>()
        .Then<CharacterKeyHandler>()
        .Then<CharacterItemUnlockHandler>()
        .Then<RecipeUnlockHandler>()
        .Then<CharacterDiscoveryHandler>()
        .Then<MixingItemUnlockHandler>()
        .Then<NoteHandler>()
        .Then<NoteRemovalHandler>()
        .Then<NoteCompletionHandler>()
        .Then<ClickModeToggleHandler>()
        .Then<AchievementNodeHandler>()
        .Then<SceneFlagsOnHandler>()
        .Then<SceneFlagsOffHandler>();
}
