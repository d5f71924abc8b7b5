#include "engine/core/Types.h"
#include "game/endings/EndingScreens.h"
#include "game/endings/ObjectTextPanel.h"
#include "game/endings/Prologue.h"
#include "game/endings/RevealAnimation.h"

void registerEndingTypes() {
    registerTypes<SmallSceneRelayView, TextPopupView, ObjectTextPanelView, RevealAnimationView, FlagScreenView,
                  TimedScreenView, ImageStyle>();
}
