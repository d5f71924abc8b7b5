#include "engine/core/Types.h"
#include "game/dialogue/popups/TypewriterText.h" // a field of these pages
#include "game/settings/AudioSettings.h"
#include "game/settings/ControlSounds.h"
#include "game/settings/ControlsSettings.h"
#include "game/settings/DisplaySettings.h"
#include "game/settings/GeneralSettings.h"
#include "game/settings/TextSettings.h"

void registerSettingsTypes() {
    registerTypes<GeneralSettingsView, AudioSettingsView, DisplaySettingsView, ControlsSettingsView,
                  TextSettingsPageView, SelectorSoundView, SliderSoundView>();
}
