/*
 * Hands the dialogue's views and helpers to the engine's registerTypes in one call, the writers'
 * debug view and its branch button among them.
 */
#include "engine/core/Types.h"
#include "game/dialogue/DialogueDirector.h"
#include "game/dialogue/DialogueFlowDebugView.h"
#include "game/dialogue/popups/DialogueChoice.h"
#include "game/dialogue/popups/LinePopupView.h"
#include "game/dialogue/popups/TypewriterText.h"
#include "game/dialogue/tutorial/EmptyClickDetector.h"

void registerDialogueTypes() {
    registerTypes<DialogueView, TypewriterText, WorldAnchoredPopupView, ReservedSpeakerPopupView, DialogueChoiceView,
                  DialogueFlowDebugView, BranchButton, EmptyClickDetector>();
}
