#include "engine/core/Types.h"
#include "game/controls/ControlSounds.h"
#include "game/controls/FlowButton.h"
#include "game/controls/FocusGroup.h"
#include "game/controls/InputModeVisibility.h"
#include "game/controls/OptionSelector.h"
#include "game/controls/SelectionTextStyler.h"
#include "game/controls/SignalButton.h"
#include "game/controls/SpriteStateButton.h"

void registerControlTypes() {
    registerTypes<FocusGroupView, FlowButtonView, InputModeVisibilityView, OptionSelector, IconOptionSelector,
                  SelectorSoundView, SliderSoundView, SignalButtonView, SelectionTextStyler, SpriteStateButton,
                  TextEnableRefresher>();
}
