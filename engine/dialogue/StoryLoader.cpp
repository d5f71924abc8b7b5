#include "engine/dialogue/StoryLoader.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "engine/system/Files.h"

#include <algorithm>
#include <set>

namespace engine {

namespace {

std::string describe(const auto& target) { return target.name.empty() ? std::to_string(target.id) : target.name; }

}

void StoryLoader::report(const std::string& where, std::string_view what) {
    errors_.push_back(where + ": " + std::string(what));
    Log::error(errors_.back());
}

void StoryLoader::error(std::string_view property, std::string_view what) {
    report(object_->technicalName() + "." + std::string(property), what);
}

const ScriptTable& StoryLoader::scripts() const { return database_.scripts(); }

std::optional<std::string> StoryLoader::textOf(const std::string& path) {
    if (const auto content = Files::read(path)) return Files::decodeText(*content);
    report(path, "no such file");
    return std::nullopt;
}

void StoryLoader::readFile(const std::string& path) {
    if (const auto text = textOf(path)) readText(*text, path);
}

void StoryLoader::readText(std::string_view json, std::string_view source) {
    // Each object is used and dropped as soon as it is parsed, so that a large file never stands in memory whole.
    std::vector<std::set<std::string>> keys; // of the objects being parsed, by depth
    auto useObject = [&](int depth, Json::parse_event_t event, Json& parsed) {
        if (event == Json::parse_event_t::object_start) {
            keys.resize(std::max<size_t>(keys.size(), depth + 2));
            keys[depth + 1].clear();
        }
        if (event == Json::parse_event_t::key && !keys[depth].insert(parsed.get<std::string>()).second)
            repeatedKeys_.push_back(parsed.get<std::string>());
        if (depth != 1 || event != Json::parse_event_t::object_end) return true;
        readObject(parsed, source);
        repeatedKeys_.clear();
        return false;
    };
    try {
        const Json rest = Json::parse(json.begin(), json.end(), useObject, true, true);
        if (!rest.is_array() || !rest.empty()) report(std::string(source), "must be a list of objects only");
    } catch (const Json::exception& exception) {
        report(std::string(source), exception.what());
    }
}

void StoryLoader::readObject(const Json& json, std::string_view source) {
    const std::string name = json.contains("name") && json["name"].is_string() ? json["name"].get<std::string>() : "";
    const std::string where = std::string(source) + ": " + (name.empty() ? "object without a name" : name);
    if (name.empty()) return report(where, "needs a \"name\"");
    if (!json.contains("id") || !json["id"].is_number_unsigned()) return report(where, "needs a positive \"id\"");
    if (!json.contains("type") || !json["type"].is_string()) return report(where, "needs a \"type\"");

    const std::string type = json["type"].get<std::string>();
    auto created = create_(type);
    if (!created) return report(where, "unknown type \"" + type + "\"");
    if (database_.findByName(name)) return report(where, "the name is taken");
    const uint64_t id = json["id"].get<uint64_t>();
    object_ = database_.add(std::move(created), id, name);
    if (!object_) return report(where, "id " + std::to_string(id) + " is 0 or taken");

    json_ = &json;
    for (const std::string& key : repeatedKeys_) error(key, "is given twice");
    try {
        object_->load(*this);
    } catch (const std::exception& exception) { // whatever the checks have missed must not end the program
        report(where, exception.what());
    }
}

std::optional<std::vector<float>> StoryLoader::numbersIn(const Json& json, size_t count) {
    if (!json.is_array() || json.size() != count) return std::nullopt;
    std::vector<float> numbers;
    for (const Json& item : json) {
        if (!item.is_number()) return std::nullopt;
        numbers.push_back(item.get<float>());
    }
    return numbers;
}

bool StoryLoader::readTarget(const Json& json, std::string_view property, Target& target) {
    if (json.is_string() && !json.get_ref<const std::string&>().empty()) {
        target.name = json.get<std::string>();
    } else if (json.is_number_unsigned() && json != 0) {
        target.id = json.get<uint64_t>();
    } else {
        error(property, "must be the name or id of an object");
        return false;
    }
    return true;
}

void StoryLoader::readReference(const Json& json, std::string_view property, const ReferenceConstraint* allowed,
                                ReferenceHolder& holder) {
    Target target;
    if (!readTarget(json, property, target)) return;
    references_.push_back({object_, std::string(property), {std::move(target)}, allowed, &holder, nullptr});
}

void StoryLoader::readReferences(const Json& json, std::string_view property, const ReferenceListConstraint* allowed,
                                 ReferenceListHolder& holder) {
    if (!json.is_array()) return error(property, "must be a list of objects");
    if (allowed && json.size() > static_cast<size_t>(allowed->maxCount)) return error(property, "has too many objects");
    Reference reference{object_, std::string(property), {}, allowed, nullptr, &holder};
    for (const Json& item : json)
        if (Target target; readTarget(item, property, target)) reference.targets.push_back(std::move(target));
    references_.push_back(std::move(reference));
}

void StoryLoader::readConnections(const Json& json, std::string_view property, std::vector<Connection>& connections) {
    const size_t count = json.is_array() ? json.size() : 1;
    connections.reserve(count); // the links keep pointers to them
    for (size_t i = 0; i < count; ++i) {
        const Json& item = json.is_array() ? json[i] : json;
        Link link{object_, {}, false, nullptr};
        Connection connection;
        if (item.is_object()) {
            if (!item.contains("to")) {
                error(property, "a connection needs \"to\"");
                continue;
            }
            for (auto& [key, value] : item.items()) {
                if (key == "to") {
                    if (!readTarget(value, property, link.target)) break;
                } else if (key == "label" && value.is_string()) {
                    connection.TextKey = value.get<std::string>();
                } else if (key == "exit" && value.is_boolean()) {
                    link.exit = value.get<bool>();
                } else if (const auto parts = numbersIn(value, 4); key == "color" && parts) {
                    connection.Colour = {(*parts)[0], (*parts)[1], (*parts)[2], (*parts)[3]};
                } else {
                    error(property, "a connection has a wrong \"" + key + "\"");
                }
            }
            if (link.target.name.empty() && !link.target.id) continue;
        } else if (!readTarget(item, property, link.target)) {
            continue;
        }
        connections.push_back(std::move(connection));
        link.connection = &connections.back();
        links_.push_back(std::move(link));
    }
}

DatabaseObject* StoryLoader::resolve(const Target& target) const {
    return target.name.empty() ? database_.find(target.id) : database_.findByName(target.name);
}

void StoryLoader::connect(const Reference& reference) {
    object_ = reference.owner;
    std::vector<uint64_t> ids;
    for (const Target& target : reference.targets) {
        DatabaseObject* found = resolve(target);
        if (!found) {
            error(reference.property, "no object \"" + describe(target) + "\"");
        } else if (reference.allowed && !reference.allowed->accepts(*found)) {
            error(reference.property,
                  "\"" + describe(target) + "\" is a " + std::string(found->typeName()) + ", which does not fit here");
        } else {
            ids.push_back(found->id());
        }
    }
    if (reference.list) return reference.list->setIds(std::move(ids));
    if (!ids.empty()) reference.holder->setId(ids.front());
}

void StoryLoader::connect(const Link& link) {
    object_ = link.owner;
    DatabaseObject* found = resolve(link.target);
    if (!found) return error("next", "no object \"" + describe(link.target) + "\"");
    if (found->flowKind() == FlowKind::None)
        return error("next", "\"" + describe(link.target) + "\" is a " + std::string(found->typeName()) +
                                 " and cannot be led to");
    link.connection->TargetHolder.setId(found->id());
    link.connection->TargetPinId = link.exit ? exitId(found->id(), 0) : entranceId(found->id(), 0);
}

void StoryLoader::finish() {
    for (const Reference& reference : references_) connect(reference);
    for (const Link& link : links_) connect(link);
    references_.clear();
    links_.clear();
    json_ = nullptr;
    object_ = nullptr;
}

}
