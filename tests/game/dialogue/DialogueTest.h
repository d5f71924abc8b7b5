#pragma once

#include "engine/test/Paths.h"
#include "game/composition/GameTypes.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "tests/game/persistence/PersistenceTest.h"

// The game's own story, texts and pictures, and games saved in real files.
struct DialogueTest : PersistenceTest {
    void SetUp() override {
        registerGameTypes();
        PersistenceTest::SetUp();
        db::useStory(engine::sourcePath("content/story"));
    }
    template <class T> T& object(std::string_view name) {
        return dynamic_cast<T&>(*engine::DialogueDatabase::instance().findByName(name));
    }
};
