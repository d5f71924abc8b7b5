/*
 * Stores a value of one of many types in a variant and converts it on request. Each conversion
 * visits the variant and picks its branch at compile time; what has no branch ends in refuse, or
 * in an empty text for toText. Numbers are read and written with from_chars and to_chars, which
 * ignore the locale. Converting to an object may consult the shared story database and thereby
 * load it. ScriptValue builds on this and exchanges object pointers for ids.
 */
#include "engine/dialogue/DynamicValue.h"

#include "engine/core/Errors.h"
#include "engine/dialogue/DialogueDatabase.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <optional>

namespace engine {

namespace {

// Leaves bool out, since to_chars does not accept it.
template <class T> constexpr bool isNumber = std::is_arithmetic_v<T> && !std::is_same_v<T, bool>;

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    const size_t first = text.find_first_not_of(blanks);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

// The second text must already be lower case, as only the first is folded, and only for A to Z.
// Texts of different length are unequal.
bool equalIgnoringCase(std::string_view text, std::string_view lower) {
    return std::equal(text.begin(), text.end(), lower.begin(), lower.end(),
                      [](char a, char b) { return (a >= 'A' && a <= 'Z' ? a + 32 : a) == b; });
}

// The whole text has to be a number: " +12 " gives 12, while "12x" and a blank text are format
// errors. Blanks and the plus sign are removed first because from_chars accepts neither.
template <class T> T parsed(std::string_view text) {
    std::string_view digits = trimmed(text);
    if (digits.starts_with('+')) digits.remove_prefix(1);
    T value{};
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    if (error == std::errc::result_out_of_range) throw OverflowError("number out of range: " + std::string(text));
    if (error != std::errc() || end != digits.data() + digits.size())
        throw FormatError("not a number: " + std::string(text));
    return value;
}

// Rounds to the nearest whole number, and from the middle to the even one: 2.5 has floor 2, which
// is even, and stays 2; 3.5 has floor 3 and becomes 4; -2.5 has floor -3 and becomes -2.
int32_t rounded(double value) {
    double whole = std::floor(value);
    const double rest = value - whole;
    if (rest > 0.5 || (rest == 0.5 && std::fmod(whole, 2) != 0)) whole += 1;
    constexpr double lowest = std::numeric_limits<int32_t>::min(), highest = std::numeric_limits<int32_t>::max();
    // Written as a negation so that NaN, for which every comparison is false, is refused too. The
    // check comes after rounding: 2147483647.5 becomes 2147483648 and overflows.
    if (!(whole >= lowest && whole <= highest)) throw OverflowError("number does not fit into 32 bits");
    return static_cast<int32_t>(whole);
}

// For floating point this is the shortest text that reads back as the same value, so 0.1f gives
// "0.1".
template <class T> std::string numberText(T value) {
    char buffer[64];
    return std::string(buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr);
}

std::string dateText(const DateTime& date) {
    char buffer[64];
    const int length = std::snprintf(buffer, sizeof buffer, "%04d-%02d-%02d %02d:%02d:%02d", date.year, date.month,
                                     date.day, date.hour, date.minute, date.second);
    return std::string(buffer, length);
}

// Gives "(1, 0.5)" for 1 and 0.5.
std::string listed(std::initializer_list<float> numbers) {
    std::string text;
    for (float number : numbers) text += (text.empty() ? "" : ", ") + numberText(number);
    return "(" + text + ")";
}

}

// An empty value gets here through exactly(); the conversions to bool, int and float answer it
// themselves with false or 0.
void DynamicValue::refuse(const char* why) const {
    if (none()) throw NullReference("no value given");
    throw InvalidCast(why);
}

DynamicValue::DynamicValue() = default;
DynamicValue::DynamicValue(const DynamicValue&) = default;
DynamicValue::DynamicValue(DynamicValue&&) noexcept = default;
DynamicValue& DynamicValue::operator=(const DynamicValue&) = default;
DynamicValue& DynamicValue::operator=(DynamicValue&&) noexcept = default;
DynamicValue::~DynamicValue() = default;
// Both sides must hold the same type: an int32_t 1 differs from an int64_t 1. Shared pointers are
// equal when they point to the same object, whatever the contents.
bool DynamicValue::operator==(const DynamicValue&) const = default;

// The text is copied and must not be null.
DynamicValue::DynamicValue(const char* text) : value_(std::string(text)) {}
// A null pointer leaves the value empty, so a stored object pointer is never null. toText and
// ScriptValue rely on that when they use it unchecked.
DynamicValue::DynamicValue(DatabaseObject* object) {
    if (object) value_ = object;
}
// Only the exact types of the variant are accepted; a short, for instance, is not quietly widened
// to int32_t.
template <class T>
requires detail::isAlternative<T, DynamicValue::Storage> DynamicValue::DynamicValue(T value) {
    // Holds for the shared pointers. A null one becomes no value, which pointer() turns back into
    // a null pointer.
    if constexpr (requires { value == nullptr; }) {
        if (value == nullptr) return;
    }
    value_.emplace<T>(std::move(value));
}
// The constructor's body is visible only here, so each type that other files pass needs its line,
// and a type added to Storage needs a new one. DatabaseObject* has its own constructor above.
template DynamicValue::DynamicValue(bool);
template DynamicValue::DynamicValue(int32_t);
template DynamicValue::DynamicValue(uint32_t);
template DynamicValue::DynamicValue(int64_t);
template DynamicValue::DynamicValue(uint64_t);
template DynamicValue::DynamicValue(float);
template DynamicValue::DynamicValue(double);
template DynamicValue::DynamicValue(std::string);
template DynamicValue::DynamicValue(EnumValue);
template DynamicValue::DynamicValue(Color);
template DynamicValue::DynamicValue(Vec2);
template DynamicValue::DynamicValue(Rect);
template DynamicValue::DynamicValue(DateTime);
template DynamicValue::DynamicValue(ObjectId);
template DynamicValue::DynamicValue(std::shared_ptr<ObjectList>);
template DynamicValue::DynamicValue(std::shared_ptr<std::vector<Vec2>>);
template DynamicValue::DynamicValue(std::shared_ptr<std::vector<PointRecord>>);
template DynamicValue::DynamicValue(std::shared_ptr<std::vector<ConditionPin>>);
template DynamicValue::DynamicValue(std::shared_ptr<std::vector<InstructionPin>>);
template DynamicValue::DynamicValue(std::shared_ptr<RectReference>);
template DynamicValue::DynamicValue(std::shared_ptr<PointListValue>);
template DynamicValue::DynamicValue(std::shared_ptr<ConditionScript>);
template DynamicValue::DynamicValue(std::shared_ptr<InstructionScript>);

// Enum values give their number, not a name. An empty value and all shared pointers give an empty
// text.
std::string DynamicValue::toText() const {
    return std::visit(
        [](const auto& value) -> std::string {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, std::string>)
                return value;
            else if constexpr (std::is_same_v<T, bool>)
                return value ? "true" : "false";
            else if constexpr (isNumber<T>)
                return numberText(value);
            else if constexpr (std::is_same_v<T, EnumValue>)
                return numberText(value.number);
            else if constexpr (std::is_same_v<T, DateTime>)
                return dateText(value);
            else if constexpr (std::is_same_v<T, ObjectId>)
                return numberText(value.value);
            else if constexpr (std::is_same_v<T, DatabaseObject*>)
                return value->technicalName();
            else if constexpr (std::is_same_v<T, Vec2>)
                return listed({value.x, value.y});
            else if constexpr (std::is_same_v<T, Color>)
                return listed({value.r, value.g, value.b, value.a});
            else if constexpr (std::is_same_v<T, Rect>)
                return listed({value.x, value.y, value.width, value.height});
            else
                return "";
        },
        value_);
}

bool DynamicValue::toBool() const {
    return std::visit(
        [this](const auto& value) -> bool {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, std::monostate>)
                return false;
            else if constexpr (std::is_arithmetic_v<T>)
                return value != 0;
            else if constexpr (std::is_same_v<T, EnumValue>)
                return value.number != 0;
            else if constexpr (std::is_same_v<T, std::string>) {
                // Only these two words count, in any case and with blanks around them: " TRUE " is
                // true, but "1" is a format error, although the number 1 converts to true.
                if (equalIgnoringCase(trimmed(value), "true")) return true;
                if (equalIgnoringCase(trimmed(value), "false")) return false;
                throw FormatError("neither true nor false: " + value);
            } else
                refuse("not a truth value");
        },
        value_);
}

// Numbers with a fraction are rounded, texts with one are not: the double 2.5 gives 2, the text
// "2.5" is a format error.
int32_t DynamicValue::toInt() const {
    return std::visit(
        [this](const auto& value) -> int32_t {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, std::monostate>)
                return 0;
            else if constexpr (std::is_floating_point_v<T>)
                return rounded(value);
            else if constexpr (std::is_same_v<T, bool>)
                return value;
            else if constexpr (std::is_integral_v<T>) {
                // Compares correctly across signs: a uint32_t of 4000000000 overflows instead of
                // turning negative.
                if (!std::in_range<int32_t>(value)) throw OverflowError("number does not fit into 32 bits");
                return static_cast<int32_t>(value);
            } else if constexpr (std::is_same_v<T, EnumValue>)
                return value.number;
            else if constexpr (std::is_same_v<T, std::string>)
                return parsed<int32_t>(value);
            else
                refuse("not a number");
        },
        value_);
}

// Large whole numbers lose precision, as a float has 24 significant bits: 16777217 becomes
// 16777216.
float DynamicValue::toFloat() const {
    return std::visit(
        [this](const auto& value) -> float {
            using T = std::decay_t<decltype(value)>;
            if constexpr (std::is_same_v<T, std::monostate>)
                return 0;
            else if constexpr (std::is_arithmetic_v<T>)
                return static_cast<float>(value);
            else if constexpr (std::is_same_v<T, EnumValue>)
                return static_cast<float>(value.number);
            else if constexpr (std::is_same_v<T, std::string>)
                return parsed<float>(value);
            else
                refuse("not a number");
        },
        value_);
}

// No other width is converted either, and an empty value is a null reference error.
uint32_t DynamicValue::toUint() const { return exactly<uint32_t>(); }

int32_t DynamicValue::toEnumNumber() const {
    if (auto* number = get<int32_t>()) return *number;
    return exactly<EnumValue>().number;
}

// Looking up by id names no instance, so it finds the story's own object and never a clone. An
// unknown id or name gives null.
DatabaseObject* DynamicValue::toObject() const {
    if (auto* object = get<DatabaseObject*>()) return *object;
    if (auto* id = get<ObjectId>()) return DialogueDatabase::instance().find(id->value);
    if (auto* id = get<uint64_t>()) return DialogueDatabase::instance().find(*id);
    if (auto* name = get<std::string>()) return DialogueDatabase::instance().findByName(*name);
    return nullptr;
}

ScriptValue::ScriptValue(DynamicValue value) : value_(std::move(value)) {
    // The id is read before the assignment replaces the storage that the pointer refers to.
    if (auto* object = value_.get<DatabaseObject*>()) value_ = ObjectId{(*object)->id()};
}

}
