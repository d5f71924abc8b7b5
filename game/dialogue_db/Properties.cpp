/*
 * Holds the properties of objects and features in a row of variant slots, one for each row of a
 * property table, and does by kind all that can be done with them: loading from JSON, access by
 * name, copying and reporting. Setters end in store, which swaps the slot and notifies the
 * DialogueDatabase with the value before and after. Loading writes to the slots directly and so
 * reports nothing. The kind in the table fixes which type a slot holds, and the rest of the code
 * relies on that. For loading, startLoading comes first, then loadProperty for each key, and
 * makeLists last.
 */
#include "game/dialogue_db/Properties.h"

#include "engine/core/Errors.h"
#include "engine/core/Json.h"
#include "engine/dialogue/StoryLoader.h"

#include <limits>
#include <map>

namespace db {

namespace {

using engine::Color;
using engine::ConditionPin;
using engine::ConditionScript;
using engine::DateTime;
using engine::InstructionPin;
using engine::InstructionScript;
using engine::Json;
using engine::PointListValue;
using engine::PointRecord;
using engine::Rect;
using engine::RectReference;
using engine::ReferenceHolder;
using engine::ReferenceListHolder;
using engine::StoryLoader;
using engine::Vec2;

// Picks out the lists that may be null: vectors, records and pins. Reference lists have a holder
// of their own and do not count.
template <class T> constexpr bool isList = false;
template <class T> constexpr bool isList<SharedVector<T>> = true;

// One constraint for each property, made when the first story file needs it.
const engine::ReferenceListConstraint* referencesPermittedBy(const PropDef& definition) {
    // Keyed by the address of the definition, so the property tables must stay where they are. A
    // std::map keeps its entries in place when others are added, which makes the returned pointers
    // last.
    static std::map<const PropDef*, engine::ReferenceListConstraint> constraints;
    const Permitted& permitted = definition.permitted;
    // Null stands for a property without limits on the type of object it refers to.
    if (permitted.types.empty() && permitted.moreTypes.empty()) return nullptr;
    return &constraints
                .try_emplace(&definition, kMostReferences, permitted.types, "", kPermittedKinds, permitted.moreTypes)
                .first->second;
}

// Reads of the value types: nothing when the file holds something else.
std::optional<Vec2> readVector(const Json& json) {
    const auto parts = StoryLoader::numbersIn(json, 2);
    return parts ? std::optional(Vec2{(*parts)[0], (*parts)[1]}) : std::nullopt;
}
std::optional<Color> readColor(const Json& json) {
    const auto parts = StoryLoader::numbersIn(json, 4);
    return parts ? std::optional(Color{(*parts)[0], (*parts)[1], (*parts)[2], (*parts)[3]}) : std::nullopt;
}
std::optional<Rect> readArea(const Json& json) {
    const auto parts = StoryLoader::numbersIn(json, 4);
    return parts ? std::optional(Rect{(*parts)[0], (*parts)[1], (*parts)[2], (*parts)[3]}) : std::nullopt;
}
// The date alone is enough: "1893-11-02" fills three fields and leaves the time as DateTime has it
// at the start, while "1893-11" fills two and is refused.
std::optional<DateTime> readTime(const Json& json) {
    DateTime time;
    if (!json.is_string() || std::sscanf(json.get_ref<const std::string&>().c_str(), "%d-%d-%d %d:%d:%d", &time.year,
                                         &time.month, &time.day, &time.hour, &time.minute, &time.second) < 3)
        return std::nullopt;
    return time;
}
// Accepts a number only if it is whole and fits T: 3000000000 fits uint32_t but not int32_t, and
// -1 the other way round. 2.5 gives nothing, and so does 3.0, which JSON holds as a floating-point
// number.
template <class T> std::optional<T> readWhole(const Json& json) {
    if (json.is_number_unsigned() && std::in_range<T>(json.get<uint64_t>()))
        return static_cast<T>(json.get<uint64_t>());
    // is_number_integer is also true of unsigned numbers; these are kept out here, since reading a
    // very large one as int64_t would turn it negative.
    if (json.is_number_integer() && !json.is_number_unsigned() && std::in_range<T>(json.get<int64_t>()))
        return static_cast<T>(json.get<int64_t>());
    return std::nullopt;
}
// A name becomes its position in the enum's list, so the third name gives 2. Whatever is not a
// string must be a whole number that fits int32_t.
std::optional<int32_t> readEnum(const Json& json, std::string_view enumName) {
    if (!json.is_string()) return readWhole<int32_t>(json);
    const auto values = findEnum(enumName)->values;
    const auto found = std::find(values.begin(), values.end(), json.get_ref<const std::string&>());
    if (found != values.end()) return int32_t(found - values.begin());
    return std::nullopt;
}
std::optional<PointRecord> readRecord(const Json& json) {
    // The size is tested before any element is touched, because the const operator[] of the JSON
    // library does not check its index.
    if (!json.is_array() || json.size() != 4 || !json[0].is_number() || !json[1].is_number()) return std::nullopt;
    const auto color = readColor(json[2]);
    const auto whole = readWhole<int32_t>(json[3]);
    if (!color || !whole) return std::nullopt;
    return PointRecord{json[0].get<float>(), json[1].get<float>(), *color, *whole};
}
using PictureValue = std::shared_ptr<RectReference>;
std::optional<PictureValue> readPicture(const Json& json) {
    // A const JSON object must not be asked for a missing key with [], so both keys are checked
    // first. "asset" is optional and is read by loadProperty, which has the loader at hand.
    if (!json.is_object() || !json.contains("view") || !json.contains("mode")) return std::nullopt;
    const auto view = readArea(json["view"]);
    const auto mode = readWhole<int32_t>(json["mode"]);
    if (!view || !mode) return std::nullopt;
    auto picture = std::make_shared<RectReference>();
    picture->View = *view;
    picture->Mode = *mode;
    return picture;
}
std::optional<std::shared_ptr<PointListValue>> readPoints(const Json& json) {
    for (const char* part : {"numbers", "first", "number", "second"})
        if (!json.is_object() || !json.contains(part)) return std::nullopt;
    if (!json["numbers"].is_array() || !json["number"].is_number()) return std::nullopt;
    // Passing the list's own size as the expected count leaves its length free; the two vectors
    // must have exactly two numbers.
    const auto numbers = StoryLoader::numbersIn(json["numbers"], json["numbers"].size());
    const auto first = readVector(json["first"]), second = readVector(json["second"]);
    if (!numbers || !first || !second) return std::nullopt;
    return std::make_shared<PointListValue>(PointListValue{*numbers, *first, json["number"].get<float>(), *second});
}
// One bad item refuses the whole list, so no list is ever loaded in part. An empty array gives an
// empty list, not null.
template <class T, class Read> std::optional<SharedVector<T>> readList(const Json& json, Read read) {
    if (!json.is_array()) return std::nullopt;
    auto list = std::make_shared<std::vector<T>>();
    for (const Json& item : json) {
        auto value = read(item);
        if (!value) return std::nullopt;
        list->push_back(*value);
    }
    return list;
}

// { "when" or "do": script, "to": connections } for each pin.
template <class PinType> SharedVector<PinType> readPins(const Json& json, std::string_view name, StoryLoader& loader) {
    constexpr bool entrance = std::is_same_v<PinType, ConditionPin>;
    constexpr size_t kMost = 4;
    auto pins = std::make_shared<std::vector<PinType>>();
    // Too many pins are refused as a whole. The list returned is empty but not null, and loadPins
    // later fills it up to the smallest number of pins.
    if (!json.is_array() || json.size() > kMost) {
        loader.error(name, "must be a list of at most four pins");
        return pins;
    }
    // Sized once before the loop, so the reference to a pin stays valid while it is being filled.
    pins->resize(json.size());
    for (size_t i = 0; i < json.size(); ++i) {
        PinType& pin = (*pins)[i];
        const uint64_t owner = loader.object().id();
        // The id follows from the owner and the position, and it is set before the entry is
        // checked, so a refused pin still has its id.
        pin.PinId = entrance ? StoryLoader::entranceId(owner, i) : StoryLoader::exitId(owner, i);
        if (!json[i].is_object()) {
            loader.error(name, "a pin must be an object");
            continue;
        }
        for (auto& [key, value] : json[i].items()) {
            if (key == "to") {
                loader.readConnections(value, name, pin.Connections);
            } else if (key == (entrance ? "when" : "do")) {
                // Each branch names a member that belongs to one kind of pin, so only the branch
                // that fits PinType may be compiled.
                if constexpr (entrance)
                    pin.Condition = loadScript<ConditionScript>(value, name, loader);
                else
                    pin.Instruction = loadScript<InstructionScript>(value, name, loader);
            } else {
                loader.error(name, "a pin has no \"" + key + "\"");
            }
        }
    }
    return pins;
}

}

// Takes a script either as a string, looked up in the story's script table, or as its number. The
// new script object gets the id of the object being loaded. An unknown script is reported and
// gives null, which callers store as it is.
template <class Script>
std::shared_ptr<Script> loadScript(const Json& json, std::string_view name, StoryLoader& loader) {
    constexpr bool tests = std::is_same_v<Script, ConditionScript>;
    const engine::ScriptTable& scripts = loader.scripts();
    uint32_t id = 0;
    if (json.is_string()) {
        const std::string& text = json.get_ref<const std::string&>();
        id = tests ? scripts.findCondition(text) : scripts.findInstruction(text);
    } else {
        // What is no whole number becomes 0 and passes through the same test as any other number.
        id = readWhole<uint32_t>(json).value_or(0);
    }
    if (tests ? scripts.hasCondition(id) : scripts.hasInstruction(id))
        return std::make_shared<Script>(id, loader.object().id());
    loader.error(name, std::string("the story has no ") + (tests ? "test " : "instruction ") + engine::excerpt(json));
    return nullptr;
}
// The definition stands in this source file, so the two versions needed by ObjectTypes.cpp have to
// be instantiated here.
template std::shared_ptr<ConditionScript> loadScript(const Json&, std::string_view, StoryLoader&);
template std::shared_ptr<InstructionScript> loadScript(const Json&, std::string_view, StoryLoader&);

// Decides for good which type a slot holds for a kind; get, get_if and the visitors below depend
// on it. A new kind needs its case here and in loadProperty, and in setByName if it calls for a
// conversion.
Properties::Slot Properties::emptySlot(Kind kind) {
    switch (kind) {
    case Kind::Text:
    case Kind::String:
        return TextKey();
    case Kind::Bool:
        return false;
    case Kind::Int:
    case Kind::Enum:
        return int32_t(0);
    case Kind::Uint:
        return uint32_t(0);
    case Kind::Ulong:
        return uint64_t(0);
    case Kind::Float:
        return 0.0f;
    case Kind::Colour:
        return Color{0, 0, 0, 0};
    case Kind::Vector:
        return Vec2();
    case Kind::Area:
        return Rect();
    case Kind::Time:
        return DateTime();
    case Kind::Reference:
        return ReferenceHolder();
    case Kind::ReferenceList:
        return ReferenceListHolder();
    case Kind::Picture:
        // An object and not null, unlike the lists and scripts, because loadProperty writes the
        // asset into it even when the rest of the picture was refused.
        return std::make_shared<RectReference>();
    case Kind::Points:
        return std::make_shared<PointListValue>();
    case Kind::VectorList:
        return SharedVector<Vec2>();
    case Kind::RecordList:
        return SharedVector<PointRecord>();
    case Kind::ConditionPins:
        return SharedVector<ConditionPin>();
    case Kind::InstructionPins:
        return SharedVector<InstructionPin>();
    case Kind::Condition:
        return std::shared_ptr<ConditionScript>();
    case Kind::Instruction:
        return std::shared_ptr<InstructionScript>();
    }
    return false;
}

// Slots are made in the order of the table's rows, so one index serves for both.
Properties::Properties(const PropertyTable& table) : table_(table) {
    slots_.reserve(table.rows.size());
    for (const PropDef& definition : table.rows) slots_.push_back(emptySlot(definition.kind));
}
Properties::~Properties() = default;

const PropDef* Properties::find(std::string_view name) const {
    for (const PropDef& definition : table_.rows)
        if (definition.technicalName == name) return &definition;
    return nullptr;
}

std::string Properties::textOf(size_t index) const {
    const TextKey& key = get<TextKey>(index);
    return key ? engine::resolveText(nullptr, *key) : std::string();
}

// Turns a slot into the form that reports and scripts see. A text without a key becomes an empty
// value, and the two reference holders give the objects they refer to instead of themselves.
DynamicValue Properties::value(size_t index) const {
    const PropDef& definition = table_.rows[index];
    // Enum and Int are both held as int32_t, so the visitor could not tell them apart; only the
    // definition knows the enum's name.
    if (definition.kind == Kind::Enum) return engine::EnumValue{definition.enumName, get<int32_t>(index)};
    return std::visit(
        [](const auto& held) -> DynamicValue {
            using T = std::decay_t<decltype(held)>;
            if constexpr (std::is_same_v<T, TextKey>)
                return held ? DynamicValue(*held) : DynamicValue();
            else if constexpr (std::is_same_v<T, ReferenceHolder>)
                return held.get();
            else if constexpr (std::is_same_v<T, ReferenceListHolder>)
                return held.getObjects();
            else
                return held;
        },
        slots_[index]);
}

// Reads the new value from the slot, so it must be called after the change. The name is the
// technical name, or "prefix.member" when the table has a prefix to report under: reportsAs "Mood"
// and member "level" give "Mood.level".
void Properties::report(size_t index, const DynamicValue& before) const {
    const PropDef& definition = table_.rows[index];
    const std::string name(table_.reportsAs.empty()
                               ? definition.technicalName
                               : std::string(table_.reportsAs) + "." + std::string(definition.member));
    engine::DialogueDatabase::instance().notifyChanged(reportedId(), reportedInstance(), name, before, value(index));
}

void Properties::store(size_t index, Slot slot) {
    // Must be read before the slot is overwritten. Old and new are not compared, so storing an
    // equal value is reported too.
    const DynamicValue before = value(index);
    slots_[index] = std::move(slot);
    report(index, before);
}

void Properties::setReference(size_t index, const DatabaseObject* object) {
    ReferenceHolder holder;
    holder.setFromObject(object);
    store(index, holder);
}

void Properties::setObjects(size_t index, ObjectList objects) {
    setList(index, std::make_shared<ObjectList>(std::move(objects)));
}
void Properties::setList(size_t index, std::shared_ptr<ObjectList> objects) {
    ReferenceListHolder holder;
    holder.setFromList(std::move(objects));
    store(index, std::move(holder));
}

// Returns false for an unknown name without changing anything, which lets ObjectType pass the name
// on to its base class. Numbers, texts and references are converted to the held type; the other
// kinds are not.
bool Properties::setByName(std::string_view name, const DynamicValue& value) {
    const PropDef* definition = find(name);
    if (!definition) return false;
    const size_t index = indexOf(*definition);
    switch (definition->kind) {
    case Kind::Text:
    case Kind::String:
        set(index, TextKey(value.toText()));
        break;
    case Kind::Bool:
        set(index, value.toBool());
        break;
    case Kind::Int:
        set(index, value.toInt());
        break;
    case Kind::Float:
        set(index, value.toFloat());
        break;
    case Kind::Uint:
        set(index, value.toUint());
        break;
    case Kind::Enum:
        set(index, value.toEnumNumber());
        break;
    case Kind::Reference:
        setReference(index, value.toObject());
        break;
    case Kind::ReferenceList:
        setList(index, value.pointer<std::shared_ptr<ObjectList>>());
        break;
    default: // a value of exactly the held type; a held object may also be absent
        // The slot is visited only to learn its type. held must not be used after set, which
        // replaces the very slot it refers to.
        std::visit(
            [&](const auto& held) {
                using T = std::decay_t<decltype(held)>;
                // Only the shared pointers among the remaining kinds have an element_type, so
                // pictures, points, lists and scripts take this branch.
                if constexpr (requires { typename T::element_type; })
                    set(index, value.pointer<T>());
                else if constexpr (engine::detail::isAlternative<T, DynamicValue::Storage>)
                    set(index, value.exactly<T>());
            },
            slots_[index]);
    }
    return true;
}

// No value means that the name is unknown; a known property that is empty still gives a value.
// Only the kind Text is resolved to readable text.
std::optional<engine::ScriptValue> Properties::getByName(std::string_view name) const {
    const PropDef* definition = find(name);
    if (!definition) return std::nullopt;
    const size_t index = indexOf(*definition);
    return engine::ScriptValue(definition->kind == Kind::Text ? DynamicValue(textOf(index)) : value(index));
}

// How a value is copied depends on its held type. Branches that end in set report the change under
// the target's id; the two reference branches write to the target's slot and report nothing.
void Properties::copyProperty(size_t index, Properties& target, DatabaseObject& rootClone, bool listsRequired) const {
    std::visit(
        [&](const auto& held) {
            using T = std::decay_t<decltype(held)>;
            if constexpr (std::is_same_v<T, ReferenceHolder>) {
                // The holder is taken over as it is, without rootClone, so here the reference is
                // not redirected to the clone.
                target.slots_[index] = held;
            } else if constexpr (std::is_same_v<T, ReferenceListHolder>) {
                // get_if would give null if the target held another type in this slot; the table
                // check in copyInto rules that out.
                held.copyInto(*std::get_if<T>(&target.slots_[index]));
            } else if constexpr (isList<T>) {
                // Only null is refused. If lists are not required, null is handed on, so the
                // target has no list either.
                if (!held && listsRequired)
                    throw engine::NullReference("copying a list that was never set: " +
                                                std::string(table_.rows[index].technicalName));
                T copy = held ? std::make_shared<typename T::element_type>() : T();
                // The copy is a vector of its own, so changing one later leaves the other alone.
                // Items with a CreateCopy, which gets rootClone, make their own copies; plain ones
                // such as Vec2 are copied by value.
                if (held) {
                    copy->reserve(held->size());
                    for (const auto& item : *held) {
                        if constexpr (requires { item.CreateCopy(rootClone); })
                            copy->push_back(item.CreateCopy(rootClone));
                        else
                            copy->push_back(item);
                    }
                }
                target.set(index, std::move(copy));
            } else if constexpr (requires { held->copyFor(rootClone); }) {
                // Null has nothing to copy, so the target keeps what it had, and no change is
                // reported.
                if (held) target.set(index, held->copyFor(rootClone));
            } else {
                target.set(index, held);
            }
        },
        slots_[index]);
}

void Properties::copyInto(Properties& target, DatabaseObject& rootClone, bool listsRequired) const {
    // Compares addresses and not contents: two types with equal lists still have different tables.
    if (&target.table_ != &table_)
        throw engine::InvalidCast("properties can only be copied into an object of the same type");
    // Goes by index, and an exception from one property leaves those before it already copied and
    // reported.
    for (size_t i = 0; i < slots_.size(); ++i) copyProperty(i, target, rootClone, listsRequired);
}

// Must run before the file is read, or it would overwrite the numbers loaded from it. Other kinds
// need nothing here, as they keep the value from emptySlot.
void Properties::startLoading() {
    for (size_t i = 0; i < slots_.size(); ++i)
        if (table_.rows[i].kind == Kind::Int) slots_[i] = table_.rows[i].permitted.leftOut;
}

// Turns each list the file left out into an empty one and leaves the others untouched. After it,
// reading pins or copying no longer fails on a list that was never set.
void Properties::makeLists() {
    for (Slot& slot : slots_)
        std::visit(
            [](auto& held) {
                using T = std::decay_t<decltype(held)>;
                if constexpr (isList<T>)
                    if (!held) held = std::make_shared<typename T::element_type>();
            },
            slot);
}

template <class T> void Properties::set(size_t index, T value) {
    // Names the alternative outright, so the variant does not choose one by conversion among its
    // several number types.
    store(index, Slot(std::in_place_type<T>, std::move(value)));
}
// set is defined here but is a template, so each type that code outside uses needs its line, or
// linking fails. The reference holders are absent because they reach store through setReference
// and setList.
template void Properties::set(size_t, bool);
template void Properties::set(size_t, int32_t);
template void Properties::set(size_t, uint32_t);
template void Properties::set(size_t, uint64_t);
template void Properties::set(size_t, float);
template void Properties::set(size_t, Color);
template void Properties::set(size_t, Vec2);
template void Properties::set(size_t, Rect);
template void Properties::set(size_t, DateTime);
template void Properties::set(size_t, TextKey);
template void Properties::set(size_t, std::shared_ptr<RectReference>);
template void Properties::set(size_t, std::shared_ptr<PointListValue>);
template void Properties::set(size_t, SharedVector<Vec2>);
template void Properties::set(size_t, SharedVector<PointRecord>);
template void Properties::set(size_t, SharedVector<ConditionPin>);
template void Properties::set(size_t, SharedVector<InstructionPin>);
template void Properties::set(size_t, std::shared_ptr<ConditionScript>);
template void Properties::set(size_t, std::shared_ptr<InstructionScript>);

// Gives the pins for loading, filled up to atLeast, or null if the type has none of this sort. The
// list only grows: with one exit loaded and two asked for, only i = 1 is added, with the id
// firstPinId + 1. For this to agree with readPins, entranceId and exitId must count up by one per
// position.
template <class PinType> std::vector<PinType>* Properties::loadedPins(uint64_t firstPinId, size_t atLeast) {
    // findOnly gives const access; the slot itself belongs to this object, which is not const
    // here, so it may be written.
    auto* pins = const_cast<SharedVector<PinType>*>(findOnly<SharedVector<PinType>>());
    if (!pins) return nullptr;
    if (!*pins) *pins = std::make_shared<std::vector<PinType>>();
    for (size_t i = (*pins)->size(); i < atLeast; ++i) (*pins)->emplace_back().PinId = firstPinId + i;
    return pins->get();
}
template std::vector<ConditionPin>* Properties::loadedPins(uint64_t, size_t);
template std::vector<InstructionPin>* Properties::loadedPins(uint64_t, size_t);

// False means only that the name is unknown, and the caller reports that. A known name with a bad
// value gives true, since the error has already been reported here.
bool Properties::loadProperty(std::string_view name, const Json& json, StoryLoader& loader) {
    // Drops a feature's name up to the first dot. Without a dot, find gives npos, and npos + 1
    // wraps to 0, so the whole name is kept.
    const PropDef* definition = find(name.substr(name.find('.') + 1));
    if (!definition) return false;
    Slot& slot = slots_[indexOf(*definition)];
    // Writes to the slot without a report. A refused value leaves the slot as it was, and the
    // message quotes what the file holds.
    const auto put = [&](auto value, std::string_view expected) {
        if (value)
            slot = std::move(*value);
        else
            loader.error(name, "must be " + std::string(expected) + ", not " + engine::excerpt(json));
    };
    const auto numberFits = [&] {
        const Permitted& permitted = definition->permitted;
        if (json.is_number() &&
            engine::NumberConstraint(permitted.lowest, permitted.highest).accepts(json.get<double>()))
            return true;
        loader.error(name, "must be a number from " + Json(permitted.lowest).dump() + " to " +
                               Json(permitted.highest).dump() + ", not " + engine::excerpt(json));
        return false;
    };
    switch (definition->kind) {
    case Kind::Text:
    case Kind::String:
        put(json.is_string() ? std::optional(TextKey(json.get<std::string>())) : std::nullopt, "a text");
        break;
    case Kind::Bool:
        put(json.is_boolean() ? std::optional(json.get<bool>()) : std::nullopt, "true or false");
        break;
    case Kind::Int:
        // The range comes first, so a number outside it gets one error, not two. A number such as
        // 2.5 within the range passes here and is then refused by readWhole.
        if (numberFits()) put(readWhole<int32_t>(json), "a whole number");
        break;
    case Kind::Float:
        if (numberFits()) put(std::optional(json.get<float>()), "a number");
        break;
    case Kind::Uint:
        // Zero is accepted as well; a negative number does not fit uint32_t and is refused.
        put(readWhole<uint32_t>(json), "a positive whole number");
        break;
    case Kind::Ulong:
        put(readWhole<uint64_t>(json), "a positive whole number");
        break;
    case Kind::Enum:
        put(readEnum(json, definition->enumName), "a value of " + std::string(definition->enumName));
        break;
    case Kind::Colour:
        put(readColor(json), "a color of four numbers");
        break;
    case Kind::Vector:
        put(readVector(json), "two numbers");
        break;
    case Kind::Area:
        put(readArea(json), "four numbers");
        break;
    case Kind::Time:
        put(readTime(json), "a date like \"1893-11-02 19:30:00\"");
        break;
    case Kind::VectorList:
        put(readList<Vec2>(json, readVector), "a list of points");
        break;
    case Kind::RecordList:
        put(readList<PointRecord>(json, readRecord), "a list of [number, number, color, number]");
        break;
    case Kind::Reference:
        // The reader works on the holder inside the slot. get_if cannot give null here, as
        // emptySlot made the slot a ReferenceHolder for this kind.
        loader.readReference(json, name, referencesPermittedBy(*definition), *std::get_if<ReferenceHolder>(&slot));
        break;
    case Kind::ReferenceList:
        loader.readReferences(json, name, referencesPermittedBy(*definition), *std::get_if<ReferenceListHolder>(&slot));
        break;
    case Kind::ConditionPins:
        // readPins reports its own errors and always gives a list, so the slot is replaced without
        // put, even after an error.
        slot = readPins<ConditionPin>(json, name, loader);
        break;
    case Kind::InstructionPins:
        slot = readPins<InstructionPin>(json, name, loader);
        break;
    case Kind::Condition:
        // An unknown script leaves null in the slot, unlike values that go through put, where a
        // refused one changes nothing.
        slot = loadScript<ConditionScript>(json, name, loader);
        break;
    case Kind::Instruction:
        slot = loadScript<InstructionScript>(json, name, loader);
        break;
    case Kind::Picture:
        // Must come before the asset is read: put replaces the whole picture, and an asset stored
        // earlier would be lost with the old one.
        put(readPicture(json), "a picture with \"view\" and \"mode\"");
        if (json.is_object() && json.contains("asset"))
            loader.readReference(json["asset"], name, nullptr, (*std::get_if<PictureValue>(&slot))->Asset);
        break;
    case Kind::Points:
        put(readPoints(json), "\"numbers\", \"first\", \"number\" and \"second\"");
        break;
    }
    return true;
}

}
