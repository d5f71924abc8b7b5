#pragma once

#include "engine/assets/Asset.h"
#include "game/config/GameEnums.h"

#include <string>
#include <vector>

using namespace engine;

struct SceneCatalogueEntry {
    ScreenId Screen{};
    std::string Scene; // below content/
    static constexpr auto kFields = fields<&SceneCatalogueEntry::Screen, &SceneCatalogueEntry::Scene>();
};

// Which scene each screen lives in.
struct SceneCatalogue : ConfigAsset<SceneCatalogue> {
    static constexpr auto kPath = "config/scenes.json";
    std::vector<SceneCatalogueEntry> Entries;

    const std::string* Find(ScreenId screen) const { // the first entry counts
        for (auto& entry : Entries)
            if (entry.Screen == screen) return &entry.Scene;
        return nullptr;
    }

    static constexpr auto kFields = fields<&SceneCatalogue::Entries>();
};
