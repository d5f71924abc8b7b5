#include "framework/LocalizationTable.h"

#include "engine/assets/Asset.h"

std::string LocalizationTable::Get(const std::string& key, const std::string& language) {
    if (language != language_) {
        const std::string path = "text/plain/" + language + ".json";
        if (!engine::Assets::exists(path)) throw engine::InvalidOperation("there are no texts in " + language);
        // Nothing changes unless all of it can be read.
        texts_ = engine::Json::parse(engine::Assets::readText(path).value()).get<std::map<std::string, std::string>>();
        language_ = language;
    }
    const auto found = texts_.find(key);
    return found == texts_.end() ? key + "@" + language : found->second;
}
