#pragma once

#include "engine/core/GameObject.h"
#include "engine/core/Json.h"
#include "engine/core/Math.h"
#include "engine/core/Members.h"

#include <array>
#include <charconv>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <typeindex>
#include <vector>

namespace engine {

class Asset;
class Container;

// A type says once, beside its members, what files may set on it:
//   static constexpr auto kFields = fields<FrameworkBehaviour, &FadingSpriteView::fadeDuration_>();
// The first argument is its base, if that has fields too. Files write a member's name without its underscore.
//   static constexpr auto kMethods = std::tuple{method("PlaySound", &FadingSpriteView::PlaySound)};
template <class C, class T> struct Field {
    const char* name;
    T C::*member;
};
template <class C, class T> constexpr Field<C, T> field(const char* name, T C::*member) { return {name, member}; }

namespace detail {
// "fadeDuration" for &FadingSpriteView::fadeDuration_
template <auto member> constexpr auto fileName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name = name.substr(0, name.find_first_of(";]", name.find("member = ")));
    name = name.substr(name.rfind(':') + 1);
    name = name.substr(0, name.find_last_not_of("_)") + 1);
    std::array<char, 64> text{};
    std::copy(name.begin(), name.end(), text.begin());
    if (text[0] >= 'A' && text[0] <= 'Z') text[0] += 'a' - 'A';
    return text;
}
template <auto member> inline constexpr auto memberName = fileName<member>();
}

template <class R, class C, class... A> struct Method {
    const char* name;
    R (C::*call)(A...);
};
template <class R, class C, class... A> constexpr Method<R, C, A...> method(const char* name, R (C::*call)(A...)) {
    return {name, call};
}

template <class Base, class... F> struct FieldTable {
    using BaseType = Base;
    Members<F...> fields;
};
// For fields that files call otherwise:  fieldsOf<Transform>(field("pos", &RectTransform::anchoredPosition_))
template <class Base = void, class... F> constexpr FieldTable<Base, F...> fieldsOf(F... fields) {
    return {Members<F...>(fields...)};
}
template <class Base, auto... member> constexpr auto fields() {
    return fieldsOf<Base>(field(detail::memberName<member>.data(), member)...);
}
template <auto... member> constexpr auto fields() { return fields<void, member...>(); }

// Reads one file. Errors name the file and the place in it; the rest of the file is still read.
class FieldReader {
  public:
    explicit FieldReader(std::string file) : file_(std::move(file)) {}
    void error(const std::string& message);
    int errors() const { return errors_; }
    const std::string& file() const { return file_; }

    // "Inn/Slots/Slot2 VisitorSlotAnchor.holder", kept up to date while reading.
    class Place {
      public:
        Place(FieldReader& reader, std::string_view part);
        ~Place();

      private:
        FieldReader& reader_;
        size_t length_;
    };

    // "#id" references are resolved when every object of the file exists.
    void reference(const std::string& id, std::function<void(GameObject*)> resolved);
    void resolve(const std::function<GameObject*(std::string_view id)>& find);

  private:
    struct Pending {
        std::string id, place;
        std::function<void(GameObject*)> resolved;
    };
    std::string file_, place_;
    std::vector<Pending> pending_;
    int errors_ = 0;
};

// How a value is read. Types of other modules (curves, sounds, localised texts) specialise this beside their class.
template <class T, class = void> struct FieldCodec;
template <class T> void readField(const Json& json, T& value, FieldReader& reader) {
    FieldCodec<T>::read(json, value, reader);
}

// Enums that files write by name: constexpr std::array<std::string_view, N> enumNames(E), found by its argument.
template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E e) {
    enumNames(e);
};

template <class T>
concept HasFields = requires {
    T::kFields;
};

namespace detail {
template <class T> void readMembers(const Json& json, T& value, FieldReader& reader, bool strict = true);
template <class T> bool readMember(std::string_view key, const Json& json, T& value, FieldReader& reader);
Object* loadReferencedAsset(const std::type_info& type, const std::string& path); // null: failed and logged
}

// ---- What the program knows about a type by name --------------------------------------------------------------

struct FieldInfo {
    std::string_view name;
    const void* listed; // its Field in the class's table
    void (*readInto)(const void* listed, Object&, const Json&, FieldReader&);
    bool (*setNumberOf)(const void* listed, Object&, float);
    void read(Object& object, const Json& json, FieldReader& reader) const { readInto(listed, object, json, reader); }
    bool setNumber(Object& object, float number) const { // false: it is no number
        return setNumberOf(listed, object, number);
    }
};
// A method that files can bind to: no argument, or one bool, int, float or text.
struct MethodInfo {
    std::string_view name;
    std::function<void(Object&, const Json& argument)> call;
};
struct TypeInfo {
    std::string_view name; // simple class name, as written in files
    std::type_index type = typeid(void);
    std::function<std::unique_ptr<Object>()> create;
    std::vector<FieldInfo> fields;                   // those of its bases too
    std::vector<MethodInfo> methods;                 // those of its bases too
    std::function<void(Object&, Container&)> inject; // empty when it has no inject()

    const FieldInfo* field(std::string_view name) const;
    const MethodInfo* method(std::string_view name) const;
};
// Sets one field by its name; a name or a value that does not fit is an error of the file.
void readNamedField(const TypeInfo& type, Object& object, std::string_view name, const Json& value,
                    FieldReader& reader);
const TypeInfo* findType(std::string_view name);
const TypeInfo* findType(const Object& object);
const TypeInfo* findType(const std::type_info& type);
void addType(TypeInfo type);

// A new object of a type that a file names; null when there is no such type or it is no T.
template <class T> std::unique_ptr<T> createAs(const TypeInfo* type) {
    std::unique_ptr<Object> made = type && type->create ? type->create() : nullptr;
    auto* wanted = dynamic_cast<T*>(made.get());
    if (wanted) made.release();
    return std::unique_ptr<T>(wanted);
}

template <class T> constexpr std::string_view simpleName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name = name.substr(name.find("T = ") + 4);
    name = name.substr(0, name.find_first_of(";]"));
    const size_t colon = name.substr(0, name.find('<')).rfind(':');
    return colon == std::string_view::npos ? name : name.substr(colon + 1);
}

}

#include "engine/core/FieldCodecs.h"
