#include "engine/core/Types.h"
#include "game/evening/EndingScreens.h"
#include "game/evening/ObjectTextPanel.h"
#include "game/evening/Prologue.h"
#include "game/evening/RevealAnimation.h"

void registerEveningTypes() {
    registerTypes<SmallSceneRelayView, TextPopupView, ObjectTextPanelView, RevealAnimationView, FlagScreenView,
                  TimedScreenView>();
}
