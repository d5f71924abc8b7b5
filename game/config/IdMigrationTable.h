#pragma once

#include "engine/assets/Asset.h"

#include <vector>

using namespace engine;

struct IdMigrationEntry {
    uint64_t OldId = 0, NewId = 0;
    static constexpr auto kFields = fields<&IdMigrationEntry::OldId, &IdMigrationEntry::NewId>();
};

// Story objects that got another id after games had been saved with the old one. Applied in order, so chains work.
struct IdMigrationTable : ConfigAsset<IdMigrationTable> {
    static constexpr auto kPath = "config/id-migration.json";

    std::vector<IdMigrationEntry> Migrations;

    static constexpr auto kFields = fields<&IdMigrationTable::Migrations>();
};
