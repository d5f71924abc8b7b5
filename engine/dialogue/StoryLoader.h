#pragma once

#include "engine/core/Json.h"
#include "engine/dialogue/Constraints.h"
#include "engine/dialogue/Pins.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class DialogueDatabase;

// Reads the story's files into a database. Each file is a JSON array of objects:
//     { "type": "Character", "id": 101, "name": "Ottoline", … }
// Every fault is logged with object and property, and the rest is loaded.
//     StoryLoader loader(database, createObject);
//     loader.readFile("content/story/ottoline.json");
//     loader.finish();
class StoryLoader {
  public:
    using Create = std::function<std::unique_ptr<DatabaseObject>(std::string_view type)>; // null: unknown type

    StoryLoader(DialogueDatabase& database, Create create) : database_(database), create_(std::move(create)) {}
    void readFile(const std::string& path);
    void readText(std::string_view json, std::string_view source);
    void finish();                                              // connects the objects: until then references read null
    std::optional<std::string> textOf(const std::string& path); // logs when there is no such file
    void report(const std::string& where, std::string_view what);
    const std::vector<std::string>& errors() const { return errors_; }

    // For the objects being read.
    const Json& json() const { return *json_; }
    DatabaseObject& object() const { return *object_; }
    const ScriptTable& scripts() const;
    void error(std::string_view property, std::string_view what);
    // References are written as the technical name or id of an object. They may name objects that are read later, so
    // the holder has to stay where it is until `finish`.
    void readReference(const Json& json, std::string_view property, const ReferenceConstraint* allowed,
                       ReferenceHolder& holder);
    void readReferences(const Json& json, std::string_view property, const ReferenceListConstraint* allowed,
                        ReferenceListHolder& holder);
    // A name or id, an object with "to", "label", "color" and "exit" (true: out through the target's own exit),
    // or a list of these.
    void readConnections(const Json& json, std::string_view property, std::vector<Connection>& connections);

    // Exactly so many numbers, or nothing.
    static std::optional<std::vector<float>> numbersIn(const Json& json, size_t count);

    static uint64_t entranceId(uint64_t objectId, size_t index) { return objectId * 8 + index; }
    static uint64_t exitId(uint64_t objectId, size_t index) { return objectId * 8 + 4 + index; }

  private:
    struct Target { // a technical name, or an id when that is empty
        std::string name;
        uint64_t id = 0;
    };
    struct Reference {
        DatabaseObject* owner;
        std::string property;
        std::vector<Target> targets;
        const ReferenceConstraint* allowed;
        ReferenceHolder* holder;
        ReferenceListHolder* list;
    };
    struct Link {
        DatabaseObject* owner;
        Target target;
        bool exit;
        Connection* connection;
    };

    void readObject(const Json& json, std::string_view source);
    bool readTarget(const Json& json, std::string_view property, Target& target);
    DatabaseObject* resolve(const Target& target) const;
    void connect(const Reference& reference);
    void connect(const Link& link);

    DialogueDatabase& database_;
    Create create_;
    std::vector<std::string> errors_;
    std::vector<std::string> repeatedKeys_; // in the object being read
    std::vector<Reference> references_;
    std::vector<Link> links_;
    const Json* json_ = nullptr;
    DatabaseObject* object_ = nullptr;
};

}
