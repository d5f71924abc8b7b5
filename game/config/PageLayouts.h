#pragma once

#include "engine/assets/Asset.h"

#include <vector>

using namespace engine;

// What appears on a page of the guest book, one after another.
struct PageLayout {
    std::string Id;
    std::vector<Ref<Prefab>> Entries; // each with a PageEntry
    float EntryDelay = 0;
    static constexpr auto kFields = fields<&PageLayout::Id, &PageLayout::Entries, &PageLayout::EntryDelay>();
};

struct PageLayouts : ConfigAsset<PageLayouts> {
    static constexpr auto kPath = "config/pages.json";

    std::vector<PageLayout> Pages;

    static constexpr auto kFields = fields<&PageLayouts::Pages>();
};
