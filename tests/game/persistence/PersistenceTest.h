#pragma once

#include "engine/dialogue/DialogueDatabase.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/IStoryStages.h"
#include "game/persistence/SaveService.h"
#include "game/persistence/storage/FileStorage.h"
#include "game/persistence/storage/PersistentDataService.h"
#include "tests/game/config/GameContentFixture.h"

struct TestModes : IGameModeProvider {
    int mode = 0;
    int GetMode() override { return mode; }
    void SetMode(int next) override { mode = next; }
    bool HasSecondModeContent() override { return true; }
    bool HasSecondMode() override { return true; }
};

// Stage 1 belongs to mode 0, stage 2 to mode 1; there are no others.
struct TestStages : IStoryStages {
    uint64_t first = 1;
    uint64_t FirstStageId() override { return first; }
    std::optional<int> ModeOf(uint64_t stage) override {
        // Stage 2 gives mode 1, while a stage such as 99 gives no mode at all, which is how tests
        // make a save that fits neither.
        return stage == 1 || stage == 2 ? std::optional(int(stage) - 1) : std::nullopt;
    }
    bool HasMode(int) override { return true; }
};

struct TestVariables : engine::GlobalVariables {
    void registerAll() override {
        addInt("Inn.visits");
        // It starts as true so that a restored false can be told from a variable that was merely
        // reset.
        addBool("Inn.open", true);
    }
};

// The save service on real files, with the game's own configuration.
struct PersistenceTest : GameContentFixture {
    void SetUp() override {
        GameContentFixture::SetUp();
        engine::DialogueDatabase::setSource(
            [](engine::DialogueDatabase& database) { database.setVariables(std::make_unique<TestVariables>()); });
        saves.Initialize(data);
    }
    void TearDown() override {
        engine::DialogueDatabase::setSource({});
        GameContentFixture::TearDown();
    }

    std::string mainFile(std::string_view key) const { return data.GetRecordPath<GameStateRecord>(key); }
    engine::GlobalVariables& variables() { return *engine::DialogueDatabase::instance().variables(); }

    TestModes modes;
    TestStages stages;
    FileStorage files;
    FileStorageSettings settings;
    // The order of these members matters: data refers to files and settings, and saves to modes
    // and stages, so each must come after what it uses and is destroyed before it.
    PersistentDataService data{files, settings};
    SaveService saves{modes, stages};
};
