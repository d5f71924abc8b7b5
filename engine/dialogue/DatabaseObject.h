#pragma once

#include "engine/core/Object.h"
#include "engine/dialogue/Pins.h"

#include <optional>
#include <span>
#include <string>

namespace engine {

class StoryLoader;

enum class FlowKind {
    None,        // has no pins
    Pause,       // the flow player stops here
    Condition,   // leaves through its first output pin when its script holds, else through the second
    Instruction, // runs its script and goes on
    Jump,        // goes on at another object
};

struct JumpTarget {
    DatabaseObject* object = nullptr;
    uint64_t pinId = 0; // 0: the first input pin
};

// Base of every object of the story. The database owns them.
class DatabaseObject : public Object {
  public:
    virtual uint64_t id() const { return id_; }
    uint32_t instanceNumber = 0; // 0: the database's own object, else a clone
    const std::string& technicalName() const { return technicalName_; }

    virtual std::string_view typeName() const = 0; // as written in the story's files
    virtual bool isA(std::string_view type) const { return type == typeName(); }
    virtual bool ContractQuery() const { return false; }

    // Fills the storage without reporting changes.
    virtual void load(StoryLoader& loader) = 0;
    virtual std::unique_ptr<DatabaseObject> createEmpty() const = 0;
    virtual void copyPropertiesInto(DatabaseObject& clone, DatabaseObject& rootClone) const = 0;
    virtual void setTemplateOwner(uint64_t id, uint32_t instance) {}

    // Names that no type declares end here: a write is logged and ignored, a read answers what every object has.
    virtual void setPropertyByName(std::string_view name, const DynamicValue& value);
    virtual std::optional<ScriptValue> getPropertyByName(std::string_view name) const;

    virtual FlowKind flowKind() const { return FlowKind::None; }
    virtual std::span<const ConditionPin> conditionPins() const { return {}; }
    virtual std::span<const InstructionPin> instructionPins() const { return {}; }
    virtual const ConditionScript* nodeCondition() const { return nullptr; }
    virtual const InstructionScript* nodeInstruction() const { return nullptr; }
    virtual JumpTarget jumpTarget() const { return {}; }

  private:
    friend class DialogueDatabase;
    uint64_t id_ = 0;
    std::string technicalName_;
};

}
