/*
 * Owns the story's objects and their clones, and creates the shared database the first time it is
 * asked for. Objects enter through add, which indexes them by id and name; clones live in a list
 * of their own and are told apart by instance number. Text lookup goes through the same shared
 * database and puts the values of story variables into the text.
 */
#include "engine/dialogue/DialogueDatabase.h"

#include "engine/assets/Locales.h"
#include "engine/core/Errors.h"

namespace engine {

namespace {

std::unique_ptr<DialogueDatabase> current;
std::function<void(DialogueDatabase&)> fill;

}

DialogueDatabase& DialogueDatabase::instance() {
    if (current) return *current;
    if (!fill) throw InvalidOperation("the story database has no source");
    current = std::make_unique<DialogueDatabase>(); // before filling, which may already ask for it
    fill(*current);
    return *current;
}

// A source is only stored here; it runs at the next call of instance.
void DialogueDatabase::setSource(std::function<void(DialogueDatabase&)> source) {
    unload();
    fill = std::move(source);
}

// Destroys every object and clone, so pointers obtained earlier must not be used any more. The
// source is kept, and the next call of instance fills a new database.
void DialogueDatabase::unload() { current = nullptr; }

DialogueDatabase::DialogueDatabase() {
    texts = [](std::string_view key) {
        const std::string* text = Locales::find("story", key);
        return text ? *text : std::string(key);
    };
}
DialogueDatabase::~DialogueDatabase() = default;

DatabaseObject* DialogueDatabase::add(std::unique_ptr<DatabaseObject> object, uint64_t id, std::string technicalName) {
    // A refused object is destroyed on return, because this function already owns it.
    if (id == 0 || !byId_.emplace(id, object.get()).second) return nullptr;
    object->id_ = id;
    object->technicalName_ = std::move(technicalName);
    // The key is a view of the name inside the object, so the name has to be in place first and
    // must not change later. An existing entry stays, which keeps the first object of a name.
    byName_.emplace(object->technicalName_, object.get());
    // Lists built by all() lack the new object. Clearing them forces a rebuild, and ends the life
    // of list references handed out before.
    lists_.clear();
    return objects_.emplace_back(std::move(object)).get();
}

DatabaseObject* DialogueDatabase::find(uint64_t id, uint32_t instance) const {
    if (instance == 0) {
        const auto found = byId_.find(id);
        return found == byId_.end() ? nullptr : found->second;
    }
    // Clones are in neither index, so they are searched one by one.
    const auto found = std::find_if(clones_.begin(), clones_.end(),
                                    [&](auto& clone) { return clone->id_ == id && clone->instanceNumber == instance; });
    return found == clones_.end() ? nullptr : found->get();
}

DatabaseObject* DialogueDatabase::findByName(std::string_view technicalName) const {
    const auto found = byName_.find(technicalName);
    return found == byName_.end() ? nullptr : found->second;
}

DatabaseObject& DialogueDatabase::clone(const DatabaseObject& original) {
    auto clone = original.createEmpty();
    clone->id_ = original.id_;
    clone->technicalName_ = original.technicalName_;
    // Numbered before copying, so that everything it reports is its own and not the original's.
    clone->instanceNumber = ++lastInstance_;
    original.copyPropertiesInto(*clone, *clone);
    clone->setTemplateOwner(clone->id_, clone->instanceNumber);
    // The list holds pointers, so the returned reference survives its growth.
    return *clones_.emplace_back(std::move(clone));
}

void DialogueDatabase::notifyChanged(uint64_t id, uint32_t instance, std::string_view property,
                                     const DynamicValue& before, const DynamicValue& now) {
    // The record refers to the caller's values, so a handler that keeps them has to copy them.
    changed.emit(PropertyChange{id, instance, property, before, now});
}

GlobalVariables* DialogueDatabase::variables() const {
    if (variables_) variables_->initialise();
    return variables_.get();
}

void DialogueDatabase::setVariables(std::unique_ptr<GlobalVariables> variables) { variables_ = std::move(variables); }

ScriptTable& DialogueDatabase::scripts() const {
    if (!scripts_) throw InvalidOperation("the story has no scripts");
    return *scripts_;
}

void DialogueDatabase::setScripts(std::unique_ptr<ScriptTable> scripts) { scripts_ = std::move(scripts); }

std::string resolveText(const DatabaseObject*, std::string_view key) {
    // Leaves before instance() is called, so an empty key never causes the story to load.
    if (key.empty()) return {};
    const DialogueDatabase& database = DialogueDatabase::instance();
    const std::string text = database.texts(key);
    if (text.find('[') == text.npos) return text;

    const GlobalVariables* variables = database.variables();
    std::string resolved;
    size_t from = 0;
    // With A.B being 3, "Hi [A.B]!" finds the brackets at 3 and 7, appends "Hi " and "3", and goes
    // on at 8. Inserted values are not searched for brackets again.
    while (from < text.size()) {
        const size_t open = text.find('[', from);
        const size_t close = open == text.npos ? text.npos : text.find(']', open);
        if (close == text.npos) break;
        const std::string_view name = std::string_view(text).substr(open + 1, close - open - 1);
        if (variables && variables->has(name)) {
            resolved.append(text, from, open - from);
            resolved += variables->get(name).toText();
            from = close + 1;
        } else { // somebody else's token; another one may begin inside it
            resolved.append(text, from, open + 1 - from);
            from = open + 1;
        }
    }
    return resolved.append(text, from);
}

}
