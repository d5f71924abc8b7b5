#include "framework/LocalizationTable.h"

#include "engine/assets/Asset.h"

using namespace engine;

std::string LocalizationTable::Get(const std::string& key, const std::string& language) {
    if (language != language_) {
        const std::string path = "text/plain/" + language + ".json";
        if (!Assets::exists(path)) throw InvalidOperation("there are no texts in " + language);
        // Nothing changes unless all of it can be read.
        texts_ = Json::parse(Assets::readText(path).value()).get<std::map<std::string, std::string>>();
        language_ = language;
    }
    const auto found = texts_.find(key);
    return found == texts_.end() ? key + "@" + language : found->second;
}
