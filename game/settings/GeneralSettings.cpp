#include "game/settings/GeneralSettings.h"

#include "game/config/GameConfig.h"
#include "game/dialogue/popups/TypewriterText.h"
#include "game/settings/SampleText.h"
#include "game/settings/SettingsApplier.h"

void GeneralSettingsPage::Initialize() {
    std::vector<std::string> languages;
    for (const LanguageEntry& language : GameConfig::instance().Languages) languages.push_back(language.DisplayName);
    View->Languages().SetOptions(std::move(languages), Settings().Language());
    SubPagePresenter::Initialize();

    Subscriptions += View->ResetRequested.AddListener([this] {
        resetting_.Ask(View->ResetPrompt.text(), [this](bool yes) {
            if (yes) resetProfile();
        });
    });
}

void GeneralSettingsPage::OnOpen() { sample_.Type(View->Preview()); }

void GeneralSettingsPage::OnChanged(SettingKey setting) {
    services_.Saves.SaveSettings();
    switch (setting) {
    case SettingKey::LanguageIndex:
        ApplyLanguage(Settings());
        sample_.Type(View->Preview());
        return languageChanged_.Fire();
    case SettingKey::TextSpeedIndex:
        return sample_.Type(View->Preview());
    case SettingKey::ToggleOption:
    case SettingKey::SkipSeenLinesOnly:
        return announceSkipping();
    default:
        break;
    }
}

void GeneralSettingsPage::resetProfile() {
    services_.Saves.ResetProfile();
    announceSkipping();
}

void GeneralSettingsPage::announceSkipping() {
    skipButton_.Fire(Settings().GetBool(SettingKey::ToggleOption));
    Settings().GetBool(SettingKey::SkipSeenLinesOnly) ? seenOnlyOn_.Fire() : seenOnlyOff_.Fire();
}
