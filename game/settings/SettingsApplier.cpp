#include "game/settings/SettingsApplier.h"

#include "engine/assets/Locales.h"
#include "engine/audio/Audio.h"
#include "game/config/SoundBank.h"

void ApplyVolumes(SettingsStore& settings) {
    constexpr SettingKey volumes[] = {SettingKey::BusVolume1, SettingKey::BusVolume2, SettingKey::BusVolume3};
    const auto& paths = SoundBank::instance().BusPaths;
    for (size_t i = 0; i < paths.size(); ++i) {
        if (Bus* bus = Audio::bus(paths[i])) {
            bus->volume = settings.GetFloat(volumes[i]);
        } else {
            Log::error("there is no sound bus " + paths[i]);
        }
    }
}

void ApplyLanguage(SettingsStore& settings) {
    int index = settings.Language();
    const int count = static_cast<int>(Locales::available().size());
    if (index < 0 || index >= count) {
        Log::error("there is no language " + std::to_string(index) + "; the first one is used");
        index = 0;
    }
    if (count > 0) Locales::select(index);
}

void SettingsApplier::OnExecute() {
    saves_.LoadSettings(); // without stored ones the defaults apply
    ApplyVolumes(saves_.Settings());
    ApplyLanguage(saves_.Settings());
}
