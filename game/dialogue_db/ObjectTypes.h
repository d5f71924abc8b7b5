/*
 * Declares the classes of the story's objects: ObjectType joins the engine's DatabaseObject to the
 * table-driven slots of Properties, and the macro at the end derives one class per type. The
 * engine calls the virtual methods without knowing the type; they answer from the property table
 * and the slots. A numbered class adds little more than its name, its accessors and a way to
 * create an empty object. Changes to properties are reported under the id and instance number that
 * DatabaseObject holds.
 */
#pragma once

#include "game/dialogue_db/ObjectTypeTable.h"
#include "game/dialogue_db/PropertyAccessors.h"

namespace db {

// What all database objects of the story have in common: own properties, reported under their own id, and for some the
// pins through which the flow enters and leaves them.
class ObjectType : public engine::DatabaseObject, public Properties {
  public:
    // Reports bad keys and values to the loader and carries on with the rest, so one mistake does
    // not hide the next.
    void load(engine::StoryLoader& loader) override;
    void copyPropertiesInto(DatabaseObject& clone, DatabaseObject& rootClone) const override;
    void setPropertyByName(std::string_view name, const DynamicValue& value) override;
    std::optional<engine::ScriptValue> getPropertyByName(std::string_view name) const override;

    // Worked out once in the constructor, since the table of an object never changes.
    engine::FlowKind flowKind() const override { return flowKind_; }
    // Both pin methods return a view into the object's own list, which is valid only until that
    // list is replaced or resized.
    std::span<const engine::ConditionPin> conditionPins() const override;
    std::span<const engine::InstructionPin> instructionPins() const override;
    const engine::ConditionScript* nodeCondition() const override;
    const engine::InstructionScript* nodeInstruction() const override;
    engine::JumpTarget jumpTarget() const override;

  protected:
    // The table is kept by reference and must outlive the object.
    ObjectType(const PropertyTable& table, bool needsLists);
    uint64_t reportedId() const override { return id(); }
    uint32_t reportedInstance() const override { return instanceNumber; }

    // A key of the story's file that is no own property; false when it is unknown.
    virtual bool loadOther(std::string_view key, const engine::Json& json, engine::StoryLoader& loader) {
        return false;
    }

  private:
    void loadPins(engine::StoryLoader& loader);

    engine::FlowKind flowKind_;
    bool needsLists_; // copying fails while a list was never set
};

// Base for types whose table has a Condition script; RunScript1 throws NullReference when that
// script is absent.
class ConditionNode : public ObjectType {
  public:
    using ObjectType::ObjectType;
    bool RunScript1(engine::MethodProvider* methods = nullptr, engine::GlobalVariables* variables = nullptr) const;
};

// The counterpart for types with an Instruction script, run for its effect and without a result.
class InstructionNode : public ObjectType {
  public:
    using ObjectType::ObjectType;
    void Execute(engine::MethodProvider* methods = nullptr, engine::GlobalVariables* variables = nullptr) const;
};

// isA compares with the literal name as well as with typeName(), so a class derived from a
// numbered one that overrides typeName still counts as its base type. The index enum comes from
// the same list as the accessors, which keeps the two in step.
#define OBJECT_TYPE(number, name, base, needsLists)                                                                    \
    class ObjectType##number : public base {                                                                           \
        enum Index : size_t { OBJECT_TYPE_##number(PROPERTY_INDEX) };                                                  \
                                                                                                                       \
      public:                                                                                                          \
        ObjectType##number();                                                                                          \
        std::unique_ptr<DatabaseObject> createEmpty() const override;                                                  \
        std::string_view typeName() const override { return #name; }                                                   \
        bool isA(std::string_view type) const override { return type == #name || type == typeName(); }                 \
        OBJECT_TYPE_##number(PROPERTY_ACCESSORS)                                                                       \
    };
OBJECT_TYPES(OBJECT_TYPE)
#undef OBJECT_TYPE

}
