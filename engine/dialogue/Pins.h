#pragma once

#include "engine/dialogue/Holders.h"
#include "engine/dialogue/Scripts.h"

#include <optional>
#include <string>
#include <vector>

namespace engine {

// Leads from a pin to a pin of another object. Copying one copies its reference, not the object.
struct Connection {
    std::optional<std::string> TextKey;
    Color Colour{0, 0, 0, 0};
    uint64_t TargetPinId = 0;
    ReferenceHolder TargetHolder;

    std::string Text() const;
    DatabaseObject* Target() const { return TargetHolder.get(); }
};

// A second kind of connection of the story project. No pin holds it.
struct ConnectionVariant : Connection {};

struct Pin {
    uint64_t PinId = 0;
    std::vector<Connection> Connections;
    uint32_t OwnerInstanceNumber = 0;
};

// Where the flow enters an object. Its own connections lead to what the object contains.
struct ConditionPin : Pin {
    std::shared_ptr<ConditionScript> Condition; // none: always open

    bool Evaluate(MethodProvider* methods = nullptr, GlobalVariables* variables = nullptr) const;
    ConditionPin CreateCopy(const DatabaseObject& rootClone) const;
};

// Where the flow leaves an object.
struct InstructionPin : Pin {
    std::shared_ptr<InstructionScript> Instruction;

    void Execute(MethodProvider* methods = nullptr, GlobalVariables* variables = nullptr) const;
    InstructionPin CreateCopy(const DatabaseObject& rootClone) const;
};

}
