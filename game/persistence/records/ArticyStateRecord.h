#pragma once

#include "engine/records/Codec.h"

namespace engine {
class GlobalVariables;
}

// The story's variables inside a saved game.
struct ArticyStateRecord {
    engine::OrderedMap<engine::FixedString64, int32_t> IntValues;
    engine::OrderedMap<engine::FixedString64, bool> BoolValues;

    void Capture(const engine::GlobalVariables& variables); // replaces what the record held
    // Variables the record does not know get their initial values; values the story no longer knows are dropped.
    void Restore(engine::GlobalVariables& variables) const;

    static constexpr auto kMembers = engine::Members{&ArticyStateRecord::IntValues, &ArticyStateRecord::BoolValues};
};
