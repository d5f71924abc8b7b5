/*
 * Fills the preview when the page opens and passes changes of text size and decoration on as
 * signals.
 */
#include "game/settings/TextSettings.h"

#include "game/dialogue/popups/TypewriterText.h"
#include "game/settings/SampleText.h"

void TextSettingsPagePresenter::OnOpen() {
    sample_.Type(View->Preview());
    View->Preview().FinishTyping();
}

void TextSettingsPagePresenter::OnChanged(SettingKey setting) {
    if (setting == SettingKey::SpeakerTextAffixes) decorationChanged_.Fire();
    if (setting != SettingKey::TextOption) return;
    // Listeners get the stored option number, the preview the size that TextSize() makes of it.
    sizeChanged_.Fire(Settings().GetInt(setting));
    View->Preview().SetFontSize(Settings().TextSize());
}
