#pragma once

#include "engine/core/Math.h"
#include "engine/time/Timers.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

class ConditionScript;
class DatabaseObject;
class InstructionScript;
struct ConditionPin;
struct InstructionPin;
struct PointListValue;
struct PointRecord;
struct RectReference;

using ObjectList = std::vector<DatabaseObject*>;

// A value of one of the story project's enums. Its number is never checked, so every reader must tolerate others.
struct EnumValue {
    std::string_view type;
    int32_t number = 0;
    bool operator==(const EnumValue&) const = default;
};

// A database object by its number; it is looked up when it is asked for.
struct ObjectId {
    uint64_t value = 0;
    bool operator==(const ObjectId&) const = default;
};

namespace detail {
template <class T, class Variant> inline constexpr bool isAlternative = false;
template <class T, class... A>
inline constexpr bool isAlternative<T, std::variant<A...>> = (std::is_same_v<T, A> || ...);
}

// Any value that a property or story variable can have, for access by name and for change reports.
class DynamicValue {
  public:
    using Storage =
        std::variant<std::monostate, bool, int32_t, uint32_t, int64_t, uint64_t, float, double, std::string, EnumValue,
                     Color, Vec2, Rect, DateTime, DatabaseObject*, ObjectId, std::shared_ptr<ObjectList>,
                     std::shared_ptr<std::vector<Vec2>>, std::shared_ptr<std::vector<PointRecord>>,
                     std::shared_ptr<std::vector<ConditionPin>>, std::shared_ptr<std::vector<InstructionPin>>,
                     std::shared_ptr<RectReference>, std::shared_ptr<PointListValue>, std::shared_ptr<ConditionScript>,
                     std::shared_ptr<InstructionScript>>;

    // All of these are written out beside the class: so many types in one cost every file that includes this dearly.
    DynamicValue();
    DynamicValue(const DynamicValue&);
    DynamicValue(DynamicValue&&) noexcept;
    DynamicValue& operator=(const DynamicValue&);
    DynamicValue& operator=(DynamicValue&&) noexcept;
    ~DynamicValue();
    DynamicValue(const char* text);
    // An absent pointer is no value at all.
    DynamicValue(DatabaseObject* object);
    template <class T>
    requires detail::isAlternative<T, Storage> DynamicValue(T value);

    bool none() const { return value_.index() == 0; }
    template <class T> const T* get() const { return std::get_if<T>(&value_); }
    bool operator==(const DynamicValue&) const;

    // Conversions for setting a property by name. Texts always follow the C locale.
    std::string toText() const; // never fails
    bool toBool() const;
    int32_t toInt() const; // halves go to the even neighbour
    float toFloat() const;
    uint32_t toUint() const;          // a signed number is refused
    int32_t toEnumNumber() const;     // any enum or a plain signed number
    DatabaseObject* toObject() const; // object, id or technical name; null for anything else
    // Exactly this type, or an error.
    template <class T> const T& exactly() const {
        if (auto* value = get<T>()) return *value;
        refuse("value of another type");
    }
    // Exactly this pointer type, or nothing.
    template <class T> T pointer() const { return none() ? T() : exactly<T>(); }

  private:
    [[noreturn]] void refuse(const char* why) const; // null reference when there is no value, else invalid cast
    Storage value_;
};

// What reading a property by name answers. Objects are kept by id, so the answer may be stored.
class ScriptValue {
  public:
    ScriptValue() = default;
    explicit ScriptValue(DynamicValue value);
    const DynamicValue& value() const { return value_; }
    operator const DynamicValue&() const { return value_; }
    DatabaseObject* toObject() const { return value_.toObject(); }

  private:
    DynamicValue value_;
};

}
