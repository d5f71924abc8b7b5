#pragma once

#include "engine/dialogue/DatabaseObject.h"
#include "engine/dialogue/GlobalVariables.h"
#include "engine/time/Event.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace engine {

struct PropertyChange {
    uint64_t id;
    uint32_t instance;
    std::string_view property;
    const DynamicValue& before;
    const DynamicValue& now;
};

// The objects, variables and scripts of the story.
class DialogueDatabase {
  public:
    // The one in use. It is filled by `source` on first use, and may be used while that runs.
    static DialogueDatabase& instance();
    static void setSource(std::function<void(DialogueDatabase&)> source); // unloads what was loaded
    static void unload();

    DialogueDatabase();
    ~DialogueDatabase();
    DialogueDatabase(const DialogueDatabase&) = delete;
    DialogueDatabase& operator=(const DialogueDatabase&) = delete;

    // Null, and nothing added, when the id is 0 or taken.
    DatabaseObject* add(std::unique_ptr<DatabaseObject> object, uint64_t id, std::string technicalName);
    DatabaseObject* find(uint64_t id, uint32_t instance = 0) const;
    DatabaseObject* findByName(std::string_view technicalName) const; // the first of that name
    // The story's own objects of type T and of types derived from it, in the order of the files. Clones are left out.
    template <class T> const std::vector<T*>& all() const;
    const std::vector<std::unique_ptr<DatabaseObject>>& objects() const { return objects_; }

    // A second instance with the same id. What is written to it later is reported as the clone's.
    DatabaseObject& clone(const DatabaseObject& original);

    void notifyChanged(uint64_t id, uint32_t instance, std::string_view property, const DynamicValue& before,
                       const DynamicValue& now);
    Event<const PropertyChange&> changed;

    GlobalVariables* variables() const; // initialised on request; null when the story has none
    void setVariables(std::unique_ptr<GlobalVariables> variables);
    ScriptTable& scripts() const;
    void setScripts(std::unique_ptr<ScriptTable> scripts);
    MethodProvider* methods = nullptr;

    // Where texts come from; an unknown key must answer itself. By default the story's text table.
    std::function<std::string(std::string_view key)> texts;

  private:
    struct List {
        virtual ~List() = default;
    };
    template <class T> struct ListOf : List { std::vector<T*> items; };

    std::vector<std::unique_ptr<DatabaseObject>> objects_, clones_;
    std::unordered_map<uint64_t, DatabaseObject*> byId_;
    std::unordered_map<std::string_view, DatabaseObject*> byName_; // keys live in the objects
    mutable std::unordered_map<std::type_index, std::unique_ptr<List>> lists_;
    std::unique_ptr<GlobalVariables> variables_;
    std::unique_ptr<ScriptTable> scripts_;
    uint32_t lastInstance_ = 0;
};

template <class T> const std::vector<T*>& DialogueDatabase::all() const {
    auto& list = lists_[typeid(T)];
    if (!list) {
        auto made = std::make_unique<ListOf<T>>();
        for (auto& object : objects_)
            if (auto* match = dynamic_cast<T*>(object.get())) made->items.push_back(match);
        list = std::move(made);
    }
    return static_cast<ListOf<T>&>(*list).items;
}

// The text of a key in the current language. An empty key has an empty text, an unknown key is its own text in every
// language. "[Variable.Name]" becomes the story variable's value; other brackets stay.
std::string resolveText(const DatabaseObject* owner, std::string_view key);

}
