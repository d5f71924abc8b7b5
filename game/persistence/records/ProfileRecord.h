#pragma once

#include "engine/records/Codec.h"

#include <string_view>

using namespace engine;

// What belongs to the player and to no saved game: the dialogue lines seen so far, in any game.
struct ProfileRecord {
    OrderedSet<uint64_t> SeenLineIds;

    static constexpr std::string_view kStoredName = "ProfileRecord";
    static constexpr auto kMembers = Members{&ProfileRecord::SeenLineIds};
};
