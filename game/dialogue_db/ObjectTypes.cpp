/*
 * Implements what the story's objects share and expands OBJECT_TYPES into the constructors and
 * createEmpty of the numbered classes. Loading sends each key of an object's JSON to its own
 * properties, then to loadOther, and reports what nobody takes; after that the short forms for
 * pins are read and missing lists are made. The flow kind follows from the property table alone,
 * and pins and scripts are found by their held type, so this code needs no property names for
 * them. Access by name tries the own properties first and then DatabaseObject.
 */
#include "game/dialogue_db/ObjectTypes.h"

#include "engine/core/Json.h"
#include "engine/dialogue/StoryLoader.h"
#include "game/dialogue_db/PropertyTables.h"

namespace db {

namespace {

using engine::ConditionPin;
using engine::ConditionScript;
using engine::FlowKind;
using engine::InstructionPin;
using engine::InstructionScript;
using engine::Json;
using engine::StoryLoader;

// The order of the tests decides. Without entrances an object takes no part in the flow, whatever
// else it has; a script then counts before a Ulong.
FlowKind flowKindOf(const PropertyTable& table) {
    const auto has = [&](Kind kind) {
        return std::any_of(table.rows.begin(), table.rows.end(), [&](auto& row) { return row.kind == kind; });
    };
    if (!has(Kind::ConditionPins)) return FlowKind::None;
    if (has(Kind::Condition)) return FlowKind::Condition;
    if (has(Kind::Instruction)) return FlowKind::Instruction;
    return has(Kind::Ulong) ? FlowKind::Jump : FlowKind::Pause; // only a jump names a pin
}

// Tells two absences apart: a null pointer means the type has no such pins and gives an empty
// span, while a null list in an existing slot throws. Loaded objects always have the list, as load
// makes it.
template <class PinType> std::span<const PinType> pinsOf(const SharedVector<PinType>* pins) {
    if (!pins) return {};
    if (!*pins) throw engine::ArgumentError("the pins of an object were never set");
    return **pins;
}

}

ObjectType::ObjectType(const PropertyTable& table, bool needsLists)
    : Properties(table), flowKind_(flowKindOf(table)), needsLists_(needsLists) {}

std::span<const ConditionPin> ObjectType::conditionPins() const {
    return pinsOf(findOnly<SharedVector<ConditionPin>>());
}
std::span<const InstructionPin> ObjectType::instructionPins() const {
    return pinsOf(findOnly<SharedVector<InstructionPin>>());
}

// Null both for a type without a condition and for a condition whose script was never set or could
// not be loaded.
const ConditionScript* ObjectType::nodeCondition() const {
    auto* script = findOnly<std::shared_ptr<ConditionScript>>();
    return script ? script->get() : nullptr;
}

const InstructionScript* ObjectType::nodeInstruction() const {
    auto* script = findOnly<std::shared_ptr<InstructionScript>>();
    return script ? script->get() : nullptr;
}

engine::JumpTarget ObjectType::jumpTarget() const {
    auto* jump = dynamic_cast<const ObjectType09*>(this);
    return jump ? engine::JumpTarget{jump->Reference2(), jump->Ulong1()} : engine::JumpTarget{};
}

// The cast only proves that the clone is one of the story's objects; copyInto then checks that
// both use the same table.
void ObjectType::copyPropertiesInto(DatabaseObject& clone, DatabaseObject& rootClone) const {
    auto* target = dynamic_cast<ObjectType*>(&clone);
    if (!target) throw engine::InvalidCast("an object of the story can only be copied into one of its type");
    copyInto(*target, rootClone, needsLists_);
}

void ObjectType::setPropertyByName(std::string_view name, const DynamicValue& value) {
    if (!setByName(name, value)) DatabaseObject::setPropertyByName(name, value);
}

std::optional<engine::ScriptValue> ObjectType::getPropertyByName(std::string_view name) const {
    auto value = getByName(name);
    return value ? value : DatabaseObject::getPropertyByName(name);
}

void ObjectType::load(StoryLoader& loader) {
    // Keys that are no properties: the last four are read by loadPins, and the first three are
    // passed over here.
    static constexpr std::string_view kElsewhere[] = {"type", "id", "name", "when", "do", "next", "otherwise"};
    for (auto& [key, value] : loader.json().items()) {
        if (std::find(std::begin(kElsewhere), std::end(kElsewhere), key) != std::end(kElsewhere)) continue;
        const bool isPath = key.find('.') != key.npos; // as only a feature's properties have one
        // loadProperty cuts off everything up to the first dot, so without this test "Mood.title"
        // would overwrite the object's own title. Paths go straight to loadOther.
        if ((isPath || !loadProperty(key, value, loader)) && !loadOther(key, value, loader))
            loader.error(key, "a " + std::string(typeName()) + " has no such property");
    }
    // Runs after the loop, because the short forms write into pins that "entrances" or "exits" may
    // have filled, and must see whether those keys were used.
    loadPins(loader);
    makeLists();
}

// Most objects have one way in and one way out, so these are written without naming the pins: "when" a condition holds,
// what to "do" on leaving, the "next" objects, and where a condition leads "otherwise".
void ObjectType::loadPins(StoryLoader& loader) {
    const Json& json = loader.json();
    auto* entrances = loadedPins<ConditionPin>(StoryLoader::entranceId(id(), 0), 1);
    // Fills the list up to this size, so front() and, for a condition, the second exit exist even
    // when the file names no pins.
    auto* exits = loadedPins<InstructionPin>(StoryLoader::exitId(id(), 0), flowKind_ == FlowKind::Condition ? 2 : 1);
    // True only if the key is present, the object has the pins for it and the long form is absent.
    // A missing key is no error; the other two cases are reported and the key is ignored.
    const auto uses = [&](const char* key, const void* pins, const char* longForm) {
        if (!json.contains(key)) return false;
        if (pins && !json.contains(longForm)) return true;
        loader.error(key, pins ? "cannot stand beside \"" + std::string(longForm) + "\"" : "has no meaning here");
        return false;
    };
    if (uses("when", entrances, "entrances"))
        entrances->front().Condition = loadScript<ConditionScript>(json["when"], "when", loader);
    if (uses("do", exits, "exits"))
        exits->front().Instruction = loadScript<InstructionScript>(json["do"], "do", loader);
    if (uses("next", exits, "exits")) loader.readConnections(json["next"], "next", exits->front().Connections);
    // Passing null for fewer than two exits makes uses report that "otherwise" has no meaning
    // here.
    if (uses("otherwise", exits && exits->size() > 1 ? exits : nullptr, "exits"))
        loader.readConnections(json["otherwise"], "otherwise", exits->back().Connections);
}

// Throws instead of returning a result when there is no script, for example after loadScript
// refused it.
bool ConditionNode::RunScript1(engine::MethodProvider* methods, engine::GlobalVariables* variables) const {
    if (!nodeCondition()) throw engine::NullReference("the condition has no script");
    return nodeCondition()->run(methods, variables);
}

void InstructionNode::Execute(engine::MethodProvider* methods, engine::GlobalVariables* variables) const {
    if (!nodeInstruction()) throw engine::NullReference("the instruction has no script");
    nodeInstruction()->run(methods, variables);
}

// The arguments reach ObjectType directly or through the inherited constructors of ConditionNode
// and InstructionNode. createEmpty gives an object on the same table, which copyInto demands of
// its target.
#define OBJECT_TYPE(number, name, base, needsLists)                                                                    \
    ObjectType##number::ObjectType##number() : base(kObjectType##number, needsLists) {}                                \
    std::unique_ptr<DatabaseObject> ObjectType##number::createEmpty() const {                                          \
        return std::make_unique<ObjectType##number>();                                                                 \
    }
OBJECT_TYPES(OBJECT_TYPE)
#undef OBJECT_TYPE

}
