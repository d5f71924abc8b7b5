#pragma once

#include "engine/records/Codec.h"

using namespace engine;

namespace engine {
class GlobalVariables;
}

// The story's variables inside a saved game.
struct ArticyStateRecord {
    OrderedMap<FixedString64, int32_t> IntValues;
    OrderedMap<FixedString64, bool> BoolValues;

    void Capture(const GlobalVariables& variables); // replaces what the record held
    // Variables the record does not know get their initial values; values the story no longer knows are dropped.
    void Restore(GlobalVariables& variables) const;

    static constexpr auto kMembers = Members{&ArticyStateRecord::IntValues, &ArticyStateRecord::BoolValues};
};
