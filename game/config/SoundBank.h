#pragma once

#include "engine/assets/Asset.h"
#include "engine/audio/Audio.h"
#include "game/config/GameEnums.h"
#include "game/dialogue_db/StoryEnums.h"

#include <array>
#include <string>
#include <vector>

using namespace engine;

template <class TId> struct SoundBankEntry {
    TId Id{};
    SoundId Event;
    static constexpr auto kFields = fields<&SoundBankEntry::Id, &SoundBankEntry::Event>();
};
using SoundEffectEntry = SoundBankEntry<db::SoundEffectId>;
using MusicEntry = SoundBankEntry<MusicId>;
using AmbienceEntry = SoundBankEntry<db::AmbienceId>;

// The one place that names sound events, buses and parameters.
struct SoundBank : ConfigAsset<SoundBank> {
    static constexpr auto kPath = "config/sound-bank.json";

    std::array<std::string, 3> BusPaths; // their volumes are the settings BusVolume1 to BusVolume3
    float LoopDelayShort = 2, LoopDelayMedium = 4, LoopDelayLong = 6;
    int32_t TypewriterTickInterval = 0; // characters from tick to tick; 0: each of them

    // The first entry of an id counts. Music and ambience must have one: it stands in for what is missing.
    std::vector<SoundEffectEntry> EffectList;
    std::vector<MusicEntry> MusicList;
    std::vector<AmbienceEntry> AmbienceList;
    std::array<SoundId, 9> CatchZoneEvents; // see CatchZoneView

#define EVENT(member, name) SoundId member;
#define PARAMETER(member, name) std::string member;
#include "game/config/SoundBankEvents.inc"
#include "game/config/SoundBankParameters.inc"
#undef EVENT
#undef PARAMETER

#define EVENT(member, name) , field(#name, &SoundBank::member)
#define PARAMETER(member, name) EVENT(member, name)
    // clang-format off
    static constexpr auto kFields = fieldsOf(
        field("busPaths", &SoundBank::BusPaths),
        field("loopDelayShort", &SoundBank::LoopDelayShort),
        field("loopDelayMedium", &SoundBank::LoopDelayMedium),
        field("loopDelayLong", &SoundBank::LoopDelayLong),
        field("typewriterTickInterval", &SoundBank::TypewriterTickInterval),
        field("effectList", &SoundBank::EffectList),
        field("musicList", &SoundBank::MusicList),
        field("ambienceList", &SoundBank::AmbienceList),
        field("catchZoneEvents", &SoundBank::CatchZoneEvents)
#include "game/config/SoundBankEvents.inc"
#include "game/config/SoundBankParameters.inc"
    );
    // clang-format on
#undef EVENT
#undef PARAMETER
};
