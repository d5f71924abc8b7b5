#pragma once

#include "engine/assets/Asset.h"

#include <array>
#include <string>

struct SoundBank : engine::ConfigAsset<SoundBank> {
    static constexpr auto kPath = "config/sound-bank.json";

    std::array<std::string, 3> BusPaths; // their volumes are the settings BusVolume1 to BusVolume3

    static constexpr auto kFields = engine::fieldsOf(engine::field("busPaths", &SoundBank::BusPaths));
};
