#include "engine/core/Fields.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <unordered_map>

namespace engine {

void FieldReader::error(const std::string& message) {
    ++errors_;
    Log::error(file_ + ": " + (place_.empty() ? "" : place_ + ": ") + message);
}

FieldReader::Place::Place(FieldReader& reader, std::string_view part) : reader_(reader), length_(reader.place_.size()) {
    reader.place_ += part;
}
FieldReader::Place::~Place() { reader_.place_.resize(length_); }

void FieldReader::reference(const std::string& id, std::function<void(GameObject*)> resolved) {
    pending_.push_back({id, place_, std::move(resolved)});
}

void FieldReader::resolve(const std::function<GameObject*(std::string_view id)>& find) {
    for (Pending& reference : std::exchange(pending_, {})) {
        std::swap(place_, reference.place);
        if (GameObject* object = find(reference.id))
            reference.resolved(object);
        else
            error("no object \"#" + reference.id + "\"");
        std::swap(place_, reference.place);
    }
}

// ---- Types by name ------------------------------------------------------------------------------------------------

namespace {
struct Registry {
    std::unordered_map<std::string_view, TypeInfo> byName;
    std::unordered_map<std::type_index, const TypeInfo*> byType;
};
Registry& registry() {
    static Registry registry;
    return registry;
}

template <class Entry> const Entry* findNamed(const std::vector<Entry>& entries, std::string_view name) {
    auto found = std::ranges::find(entries, name, &Entry::name);
    return found == entries.end() ? nullptr : &*found;
}
}

const FieldInfo* TypeInfo::field(std::string_view name) const { return findNamed(fields, name); }
const MethodInfo* TypeInfo::method(std::string_view name) const { return findNamed(methods, name); }

void readNamedField(const TypeInfo& type, Object& object, std::string_view name, const Json& value,
                    FieldReader& reader) {
    const FieldInfo* field = type.field(name);
    if (!field) return reader.error("unknown field");
    try {
        field->read(object, value, reader);
    } catch (const std::exception& error) {
        reader.error(error.what());
    }
}

const TypeInfo* findType(std::string_view name) {
    auto found = registry().byName.find(name);
    return found == registry().byName.end() ? nullptr : &found->second;
}

const TypeInfo* findType(const Object& object) { return findType(typeid(object)); }

const TypeInfo* findType(const std::type_info& type) {
    auto found = registry().byType.find(type);
    return found == registry().byType.end() ? nullptr : found->second;
}

void addType(TypeInfo type) {
    auto [entry, added] = registry().byName.try_emplace(type.name, std::move(type));
    if (added)
        registry().byType.emplace(entry->second.type, &entry->second);
    else if (entry->second.type != type.type) // not moved from when it was not added
        throw InvalidOperation("two types are named " + std::string(type.name));
}

Component* detail::componentNamed(const GameObject& object, std::string_view type) {
    for (auto& component : object.components()) {
        const TypeInfo* known = findType(*component);
        if (known && known->name == type) return component.get();
    }
    return nullptr;
}

// ---- Plain values -------------------------------------------------------------------------------------------------

void detail::readNumbers(const Json& json, std::span<float* const> numbers, size_t needed, FieldReader& reader) {
    const bool fits = json.is_array() && json.size() >= needed && json.size() <= numbers.size() &&
                      std::ranges::all_of(json, [](const Json& item) { return item.is_number(); });
    if (!fits) return reader.error("expected a list of " + std::to_string(needed) + " numbers");
    for (size_t i = 0; i < json.size(); ++i) *numbers[i] = json[i].get<float>();
}

void FieldCodec<Vec2>::read(const Json& json, Vec2& v, FieldReader& reader) {
    detail::readNumbers(json, std::array{&v.x, &v.y}, 2, reader);
}
void FieldCodec<Vec3>::read(const Json& json, Vec3& v, FieldReader& reader) {
    detail::readNumbers(json, std::array{&v.x, &v.y, &v.z}, 2, reader);
}
void FieldCodec<Rect>::read(const Json& json, Rect& v, FieldReader& reader) {
    detail::readNumbers(json, std::array{&v.x, &v.y, &v.width, &v.height}, 4, reader);
}

void FieldCodec<Color>::read(const Json& json, Color& v, FieldReader& reader) {
    if (!json.is_string()) return detail::readNumbers(json, std::array{&v.r, &v.g, &v.b, &v.a}, 3, reader);
    const auto& text = json.get_ref<const std::string&>();
    uint32_t bits = 0;
    const char* end = text.data() + text.size();
    const bool valid = (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
                       std::from_chars(text.data() + 1, end, bits, 16).ptr == end;
    if (!valid) return reader.error("\"" + text + "\" is no colour like \"#rrggbb\" or \"#rrggbbaa\"");
    if (text.size() == 7) bits = bits << 8 | 0xff;
    auto part = [&](int shift) { return float(bits >> shift & 0xff) / 255; };
    v = {part(24), part(16), part(8), part(0)};
}

}
