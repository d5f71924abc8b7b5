#include "game/settings/SettingRow.h"

void SettingRow::Show(SettingsStore& settings) const {
    if (Toggle) return Toggle->setOn(settings.GetBool(Setting));
    if (Selector) return Selector->SetIndex(settings.GetInt(Setting));
    Slider->setValue(Slider->whole ? float(settings.GetInt(Setting)) : settings.GetFloat(Setting));
}

bool SettingRow::Store(SettingsStore& settings) const {
    if (Toggle) {
        if (settings.GetBool(Setting) == Toggle->isOn()) return false;
        settings.SetBool(Setting, Toggle->isOn());
    } else if (Selector || Slider->whole) {
        const int value = Selector ? Selector->Index() : int(Slider->value());
        if (settings.GetInt(Setting) == value) return false;
        settings.SetInt(Setting, value);
    } else {
        if (settings.GetFloat(Setting) == Slider->value()) return false;
        settings.SetFloat(Setting, Slider->value());
    }
    return true;
}

Subscription SettingRow::WhenChanged(std::function<void()> changed) const {
    const auto tell = [changed = std::move(changed)](auto) { changed(); };
    if (Toggle) return Toggle->onChanged.on(tell);
    if (Selector) return Selector->IndexChanged.AddListener(tell);
    return Slider->onChanged.on(tell);
}
