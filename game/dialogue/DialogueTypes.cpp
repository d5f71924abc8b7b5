#include "engine/core/Types.h"
#include "game/dialogue/DialogueDirector.h"
#include "game/dialogue/DialogueFlowDebugView.h"
#include "game/dialogue/catalogues/CharacterCatalogue.h"
#include "game/dialogue/catalogues/ThingCatalogues.h"
#include "game/dialogue/popups/DialogueChoice.h"
#include "game/dialogue/popups/LinePopupView.h"
#include "game/dialogue/popups/TypewriterText.h"

void registerDialogueTypes() {
    registerTypes<DrinkCatalogue, MixingItemCatalogue, SpriteCatalogue, IconCatalogue, CharacterCatalogue,
                  CharacterProfile, DialogueView, TypewriterText, WorldAnchoredPopupView, ReservedSpeakerPopupView,
                  DialogueChoiceView, AnswerColumn, DialogueFlowDebugView, BranchButton>();
}
