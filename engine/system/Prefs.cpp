/*
 * Keeps texts in a map that mirrors one JSON file in the data folder. Every function goes through
 * `values()`, which loads the file when needed; changes stay in memory until `save` writes the
 * whole map.
 */
#include "engine/system/Prefs.h"

#include "engine/system/DataFile.h"
#include "engine/system/Files.h"

#include <map>

namespace engine::Prefs {
namespace {

constexpr const char* kFile = "preferences.json";

// Read on first use, and again when the data folder is another one.
std::map<std::string, std::string, std::less<>>& values() {
    static std::map<std::string, std::string, std::less<>> values;
    static std::string loadedFrom;
    if (loadedFrom == Files::dataDir()) return values;

    loadedFrom = Files::dataDir();
    // Changes not saved before the folder changed are dropped here, so that they do not end up in
    // the new one.
    values.clear();
    const Json stored = detail::readDataFile(kFile);
    // Entries that are no strings are skipped.
    for (const auto& [key, value] : stored.items())
        if (value.is_string()) values[key] = value.get<std::string>();
    return values;
}

}

void setString(std::string_view key, std::string_view value) { values().insert_or_assign(std::string(key), value); }

std::string getString(std::string_view key, std::string_view fallback) {
    const auto found = values().find(key);
    return found == values().end() ? std::string(fallback) : found->second;
}

bool has(std::string_view key) { return values().contains(key); }

void remove(std::string_view key) { values().erase(std::string(key)); }

void clear() { values().clear(); }

bool save() { return detail::writeDataFile(kFile, values()); }

}
