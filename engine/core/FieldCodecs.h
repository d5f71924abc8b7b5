#pragma once

#include "engine/core/Fields.h"

// The readers of plain values; included by Fields.h.
namespace engine {

template <> struct FieldCodec<bool> {
    static void read(const Json& json, bool& value, FieldReader& reader) {
        if (json.is_boolean())
            value = json.get<bool>();
        else
            reader.error("expected true or false");
    }
};

template <class T> struct FieldCodec<T, std::enable_if_t<std::is_arithmetic_v<T> && !std::is_same_v<T, bool>>> {
    static void read(const Json& json, T& value, FieldReader& reader) {
        if constexpr (std::is_floating_point_v<T>) {
            if (json.is_number())
                value = json.get<T>();
            else
                reader.error("expected a number");
        } else {
            if (!json.is_number_integer()) return reader.error("expected a whole number");
            const bool fits = json.is_number_unsigned() ? std::in_range<T>(json.get<uint64_t>())
                                                        : std::in_range<T>(json.get<int64_t>());
            if (!fits) return reader.error(excerpt(json) + " is out of range");
            value = json.get<T>();
        }
    }
};

template <> struct FieldCodec<std::string> {
    static void read(const Json& json, std::string& value, FieldReader& reader) {
        if (json.is_string())
            value = json.get<std::string>();
        else
            reader.error("expected a text");
    }
};

template <class E> struct FieldCodec<E, std::enable_if_t<std::is_enum_v<E>>> {
    static void read(const Json& json, E& value, FieldReader& reader) {
        if (json.is_number_integer()) {
            value = E(json.get<int>());
            return;
        }
        if constexpr (NamedEnum<E>) {
            if (json.is_string()) {
                int index = 0;
                for (std::string_view name : enumNames(E{})) {
                    if (name == json.get_ref<const std::string&>()) {
                        value = E(index);
                        return;
                    }
                    ++index;
                }
            }
        }
        reader.error("unknown value " + excerpt(json));
    }
};

namespace detail {
// Reads the numbers of an array into the places given.
void readNumbers(const Json& json, std::span<float* const> numbers, size_t needed, FieldReader& reader);
}
template <> struct FieldCodec<Vec2> { static void read(const Json& json, Vec2& v, FieldReader& reader); };
template <> struct FieldCodec<Vec3> { // a third number is optional
    static void read(const Json& json, Vec3& v, FieldReader& reader);
};
template <> struct FieldCodec<Rect> { static void read(const Json& json, Rect& v, FieldReader& reader); };
template <> struct FieldCodec<Color> { // "#rrggbb", "#rrggbbaa" or numbers
    static void read(const Json& json, Color& v, FieldReader& reader);
};

template <class T> struct FieldCodec<std::optional<T>> {
    static void read(const Json& json, std::optional<T>& value, FieldReader& reader) {
        if (json.is_null())
            value.reset();
        else
            readField(json, value.emplace(), reader);
    }
};

template <class T> struct FieldCodec<std::vector<T>> {
    static void read(const Json& json, std::vector<T>& value, FieldReader& reader) {
        if (!json.is_array()) return reader.error("expected a list");
        value.clear();
        value.resize(json.size()); // references are resolved later, so elements must not move
        for (size_t i = 0; i < json.size(); ++i) {
            FieldReader::Place place(reader, "[" + std::to_string(i) + "]");
            if constexpr (std::is_same_v<T, bool>) {
                bool item = false;
                readField(json[i], item, reader);
                value[i] = item;
            } else {
                readField(json[i], value[i], reader);
            }
        }
    }
};

template <class T, size_t N> struct FieldCodec<std::array<T, N>> {
    static void read(const Json& json, std::array<T, N>& value, FieldReader& reader) {
        if (!json.is_array() || json.size() != N) return reader.error("expected a list of " + std::to_string(N));
        for (size_t i = 0; i < N; ++i) {
            FieldReader::Place place(reader, "[" + std::to_string(i) + "]");
            readField(json[i], value[i], reader);
        }
    }
};

template <class T> struct FieldCodec<std::map<std::string, T>> {
    static void read(const Json& json, std::map<std::string, T>& value, FieldReader& reader) {
        if (!json.is_object()) return reader.error("expected an object");
        for (auto& [key, item] : json.items()) {
            FieldReader::Place place(reader, "." + key);
            readField(item, value[key], reader);
        }
    }
};

template <HasFields T> struct FieldCodec<T, std::enable_if_t<!std::is_base_of_v<Object, T>>> {
    static void read(const Json& json, T& value, FieldReader& reader) { detail::readMembers(json, value, reader); }
};

namespace detail {
// The component of this type, by the name that files use; null when there is none.
Component* componentNamed(const GameObject& object, std::string_view type);
}

// "#id" names an object of the file and the field's type picks its component; "#id:Type" says which. Any other text is
// an asset's path.
template <class T> struct FieldCodec<Ref<T>> {
    static void read(const Json& json, Ref<T>& value, FieldReader& reader) {
        value = nullptr;
        if (json.is_null()) return;
        if (!json.is_string()) return reader.error("expected \"#id\" or a path");
        const auto& text = json.get_ref<const std::string&>();
        if (text.empty()) return;
        if constexpr (std::is_base_of_v<Asset, T>) {
            value = dynamic_cast<T*>(detail::loadReferencedAsset(typeid(T), text));
            if (!value) reader.error("cannot load \"" + text + "\"");
        } else {
            if (text[0] != '#') return reader.error("expected \"#id\", not \"" + text + "\"");
            const size_t colon = text.find(':');
            std::string type = colon == std::string::npos ? "" : text.substr(colon + 1);
            // Every object has a transform, which is never what a field for any component means.
            if (std::is_same_v<T, Component> && type.empty())
                return reader.error("say which component: \"" + text + ":Type\"");
            reader.reference(text.substr(1, colon - 1), [&value, &reader, type = std::move(type)](GameObject* object) {
                value = partOf(*object, type);
                if (!value) reader.error("the object has no " + (type.empty() ? std::string(simpleName<T>()) : type));
            });
        }
    }
    static T* partOf(GameObject& object, const std::string& type) {
        if constexpr (std::is_same_v<T, GameObject>)
            return type.empty() ? &object : nullptr;
        else
            return type.empty() ? object.get<T>() : dynamic_cast<T*>(detail::componentNamed(object, type));
    }
};

namespace detail {
template <class T> bool readMember(std::string_view key, const Json& json, T& value, FieldReader& reader) {
    using Table = std::remove_cvref_t<decltype(T::kFields)>;
    const bool found = T::kFields.fields.apply([&](auto&... fields) {
        auto tryOne = [&](auto& field) {
            if (key != field.name) return false;
            readField(json, value.*field.member, reader);
            return true;
        };
        return (tryOne(fields) || ...);
    });
    if (found) return true;
    if constexpr (!std::is_void_v<typename Table::BaseType>)
        return readMember<typename Table::BaseType>(key, json, value, reader);
    return false;
}

template <class T> void readMembers(const Json& json, T& value, FieldReader& reader, bool strict) {
    if (!json.is_object()) return reader.error("expected an object");
    for (auto& [key, item] : json.items()) {
        FieldReader::Place place(reader, "." + key);
        if (!readMember<T>(key, item, value, reader) && strict) reader.error("unknown field");
    }
}
}

// Data of our own: unknown members are ignored, problems are logged with the name given.
template <class T> T readJson(const Json& json, std::string name) {
    T value{};
    FieldReader reader(std::move(name));
    detail::readMembers(json, value, reader, false);
    return value;
}

}
