/*
 * Registers the views of the five settings pages with the engine in one call, the text page with
 * its preview among them.
 */
#include "engine/core/Types.h"
#include "game/dialogue/popups/TypewriterText.h"
#include "game/settings/AudioSettings.h"
#include "game/settings/ControlsSettings.h"
#include "game/settings/DisplaySettings.h"
#include "game/settings/GeneralSettings.h"
#include "game/settings/TextSettings.h"

void registerSettingsTypes() {
    registerTypes<GeneralSettingsView, AudioSettingsView, DisplaySettingsView, ControlsSettingsView,
                  TextSettingsPageView>();
}
