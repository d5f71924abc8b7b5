#pragma once

#include "engine/records/Codec.h"

#include <string_view>

// What belongs to the player and to no saved game: the dialogue lines seen so far, in any game.
struct ProfileRecord {
    engine::OrderedSet<uint64_t> SeenLineIds;

    static constexpr std::string_view kStoredName = "ProfileRecord";
    static constexpr auto kMembers = engine::Members{&ProfileRecord::SeenLineIds};
};
