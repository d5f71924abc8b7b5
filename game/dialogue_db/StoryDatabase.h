#pragma once

#include "engine/dialogue/DialogueDatabase.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace db {

// An object by the name of its type in the story's files; null when there is no such type.
std::unique_ptr<engine::DatabaseObject> createObject(std::string_view type);
std::vector<std::string_view> typeNames();

// Fills a database with the story's variables, the objects of these files and the scripts they use, if any. Gives what
// was wrong in them, which has been logged.
std::vector<std::string> loadStory(engine::DialogueDatabase& database, const std::vector<std::string>& files,
                                   const std::string& scriptsFile = {});

// From now on the database in use is the story in a folder below content/, read on first use in the order of the file
// names.
void useStory(std::string folder);

}
