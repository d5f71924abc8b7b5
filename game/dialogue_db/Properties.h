#pragma once

#include "engine/core/Json.h"
#include "engine/dialogue/DatabaseObject.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/StoryEnums.h"

#include <optional>
#include <span>
#include <string>
#include <variant>
#include <vector>

namespace db {

using engine::DatabaseObject;
using engine::DynamicValue;
using engine::ObjectList;
using TextKey = std::optional<std::string>; // absent differs from empty
template <class T> using SharedVector = std::shared_ptr<std::vector<T>>;

enum class Kind : uint8_t {
    Text, // a key, read as the text in the current language
    String,
    Bool,
    Int,
    Uint,
    Ulong,
    Float,
    Enum,
    Colour,
    Vector,
    Area,
    Time,
    Reference,
    ReferenceList,
    Picture,
    Points,
    VectorList,
    RecordList,
    ConditionPins,
    InstructionPins,
    Condition,
    Instruction,
};

// What the story project permits, as data. Only references and numbers are restricted.
struct Permitted {
    double lowest = 0, highest = 3.40282346638529E+38; // a little more than a float can hold
    std::string_view types = {}, moreTypes = {};
    int32_t leftOut = 0; // what a story file means that does not give the number
};
constexpr Permitted between(double lowest, double highest) { return {lowest, highest}; }
constexpr Permitted atLeast(double lowest) { return {lowest}; }
constexpr Permitted keptUnlessGiven() { return {.lowest = -1, .leftOut = -1}; }
constexpr Permitted only(std::string_view types) { return {.moreTypes = types}; }
// Every reference permits things and flow nodes alike.
inline constexpr std::string_view kPermittedKinds = "Thing, FlowNode";
inline constexpr int32_t kMostReferences = 10000;
inline constexpr Permitted kAny{-3.40282346638529E+38};

struct PropDef {
    Kind kind;
    std::string_view member;        // "Int2"
    std::string_view technicalName; // for access by name and in the story's files
    std::string_view enumName;
    Permitted permitted;

    constexpr PropDef(Kind kind, std::string_view member, std::string_view technicalName, Permitted permitted)
        : kind(kind), member(member), technicalName(technicalName), permitted(permitted) {}
    template <class E>
    requires std::is_enum_v<E>
    constexpr PropDef(Kind kind, std::string_view member, std::string_view technicalName, E)
        : kind(kind), member(member), technicalName(technicalName), enumName(EnumNameOf<E>::value) {}
};

struct PropertyTable {
    std::string_view reportsAs; // what changes are reported under: this and the member, or the technical name if empty
    std::span<const PropDef> rows;
};

// A script of the story's file, written as its text or its id; null, and an error, when there is none.
template <class Script>
std::shared_ptr<Script> loadScript(const engine::Json& json, std::string_view name, engine::StoryLoader& loader);

// The typed values of a feature or an object type, described by a table. Every write is reported, also of an equal
// value, after it was stored.
class Properties {
  public:
    const PropertyTable& table() const { return table_; }

  protected:
    explicit Properties(const PropertyTable& table);
    virtual ~Properties();

    // Under which identity a write is reported.
    virtual uint64_t reportedId() const = 0;
    virtual uint32_t reportedInstance() const = 0;

    template <class T> const T& get(size_t index) const { return *std::get_if<T>(&slots_[index]); }
    // The one property of this type, for types that occur once; null when there is none.
    template <class T> const T* findOnly() const {
        for (const Slot& slot : slots_)
            if (auto* held = std::get_if<T>(&slot)) return held;
        return nullptr;
    }
    template <class T> void set(size_t index, T value); // of exactly the type that is stored
    std::string textOf(size_t index) const;
    DatabaseObject* reference(size_t index) const { return get<engine::ReferenceHolder>(index).get(); }
    void setReference(size_t index, const DatabaseObject* object);
    const ObjectList& list(size_t index) const { return *get<engine::ReferenceListHolder>(index).getObjects(); }
    void setList(size_t index, std::shared_ptr<ObjectList> objects);
    void setObjects(size_t index, ObjectList objects);

    // False when there is no property of this name.
    bool setByName(std::string_view name, const DynamicValue& value);
    std::optional<engine::ScriptValue> getByName(std::string_view name) const;

    // References are copied silently, everything else through the target's reporting setters. An absent list ends the
    // copy with an error when lists are required.
    void copyInto(Properties& target, DatabaseObject& rootClone, bool listsRequired) const;

    // Fills a property from a story file without a report; false when there is none of this name. Errors name it in
    // full, so a feature puts its own name and a full stop in front.
    bool loadProperty(std::string_view name, const engine::Json& json, engine::StoryLoader& loader);
    void startLoading(); // gives numbers the values that they have when the file leaves them out
    void makeLists();    // every list that is still absent becomes empty
    // The pins of a loaded object, which has at least so many of each kind; null when its type has none.
    template <class PinType> std::vector<PinType>* loadedPins(uint64_t firstPinId, size_t atLeast);

  private:
    using Slot = std::variant<bool, int32_t, uint32_t, uint64_t, float, engine::Color, engine::Vec2, engine::Rect,
                              engine::DateTime, TextKey, engine::ReferenceHolder, engine::ReferenceListHolder,
                              std::shared_ptr<engine::RectReference>, std::shared_ptr<engine::PointListValue>,
                              SharedVector<engine::Vec2>, SharedVector<engine::PointRecord>,
                              SharedVector<engine::ConditionPin>, SharedVector<engine::InstructionPin>,
                              std::shared_ptr<engine::ConditionScript>, std::shared_ptr<engine::InstructionScript>>;

    static Slot emptySlot(Kind kind);
    const PropDef* find(std::string_view name) const;
    size_t indexOf(const PropDef& definition) const { return &definition - table_.rows.data(); }
    DynamicValue value(size_t index) const; // as reported: texts as keys, references as objects
    void store(size_t index, Slot slot);
    void report(size_t index, const DynamicValue& before) const;
    void copyProperty(size_t index, Properties& target, DatabaseObject& rootClone, bool listsRequired) const;

    const PropertyTable& table_;
    std::vector<Slot> slots_;
};

}
