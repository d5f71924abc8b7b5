#pragma once

#include "engine/ui/Controls.h"
#include "game/controls/OptionSelector.h"
#include "game/persistence/SettingsStore.h"

// A control and the setting it changes: a toggle's is a bool, a selector's an int, and a slider's an int when it moves
// in whole steps, else a float.
struct SettingRow {
    SettingKey Setting{};
    Ref<engine::Toggle> Toggle;
    Ref<OptionSelector> Selector;
    Ref<engine::Slider> Slider;

    void Show(SettingsStore& settings) const;
    bool Store(SettingsStore& settings) const; // false when the setting is the same already
    Subscription WhenChanged(std::function<void()> changed) const;

    static constexpr auto kFields =
        fields<&SettingRow::Setting, &SettingRow::Toggle, &SettingRow::Selector, &SettingRow::Slider>();
};
