/*
 * Turns the story's files into a filled database. One table maps the name of a type to a function
 * that makes its object, and the loader is given createObject to look names up there. useStory
 * only leaves a callback behind; when the database runs it, the folder is listed and loadStory
 * installs the variables, then the scripts, and reads the objects last.
 */
#include "game/dialogue_db/StoryDatabase.h"

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"
#include "engine/dialogue/StoryLoader.h"
#include "game/dialogue_db/DialogueScriptTable.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/dialogue_db/TemplateObjects.h"

#include <filesystem>

namespace db {

namespace {

struct Type {
    std::string_view name;
    std::unique_ptr<DatabaseObject> (*create)();
};

template <class T> std::unique_ptr<DatabaseObject> create() { return std::make_unique<T>(); }

// A type added to either list gets its row here by itself, such as {"SpokenLine",
// create<TemplateObject05>}.
constexpr Type kTypes[] = {
#define OBJECT_TYPE(number, name, base, needsLists) {#name, create<ObjectType##number>},
    OBJECT_TYPES(OBJECT_TYPE)
#undef OBJECT_TYPE
#define TEMPLATE_OBJECT(number, name, ...) {#name, create<TemplateObject##number>},
        TEMPLATES(TEMPLATE_OBJECT, TEMPLATE_OBJECT, TEMPLATE_OBJECT)
#undef TEMPLATE_OBJECT
};

std::vector<std::string> storyFiles(const std::string& folder) {
    std::vector<std::string> files;
    std::error_code error;
    // With the error code, a folder that cannot be opened yields an empty listing, which is logged
    // below, instead of an exception.
    for (auto& entry : std::filesystem::directory_iterator(folder, error))
        if (entry.path().extension() == ".json") files.push_back(entry.path().string());
    if (files.empty()) engine::Log::error("no story in " + folder);
    // The order of a directory listing is unspecified. Names are compared as text, so 10.json is
    // read before 2.json.
    std::sort(files.begin(), files.end());
    return files;
}

}

std::unique_ptr<DatabaseObject> createObject(std::string_view type) {
    for (const Type& known : kTypes)
        if (known.name == type) return known.create();
    return nullptr;
}

// The views point at string literals, so they stay valid after the vector is gone.
std::vector<std::string_view> typeNames() {
    std::vector<std::string_view> names;
    for (const Type& type : kTypes) names.push_back(type.name);
    return names;
}

std::vector<std::string> loadStory(engine::DialogueDatabase& database, const std::vector<std::string>& files,
                                   const std::string& scriptsFile) {
    database.setVariables(std::make_unique<StoryVariables>());
    engine::StoryLoader loader(database, createObject);
    auto scripts = std::make_unique<DialogueScriptTable>();
    // A script file that gives no text is treated as an empty one. The table is installed even
    // when no file is named.
    if (!scriptsFile.empty())
        for (const std::string& fault : scripts->FillScriptTables(loader.textOf(scriptsFile).value_or("")))
            loader.report(scriptsFile, fault);
    database.setScripts(std::move(scripts));

    for (const std::string& file : files) loader.readFile(file);
    loader.finish();
    return loader.errors();
}

void useStory(std::string folder) {
    // The lambda owns its copy of the folder name because it runs after useStory has returned.
    engine::DialogueDatabase::setSource([folder = std::move(folder)](engine::DialogueDatabase& database) {
        const std::string path = engine::Assets::file(folder);
        loadStory(database, storyFiles(path), path + "/scripts.txt");
    });
}

}
