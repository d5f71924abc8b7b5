#pragma once

#include "engine/core/Log.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/dialogue_db/TemplateObjects.h"

#include <gtest/gtest.h>

// One object of every type, with every property set.
inline const std::string kEveryType = QUODDLE_SOURCE_DIR "/tests/game/dialogue_db/every-type.json";

struct Change {
    uint64_t id;
    uint32_t instance;
    std::string property;
    engine::DynamicValue before, now;
};

// A story loaded anew for each test. Any error that a test does not expect fails it.
template <class Base = testing::Test> class StoryTest : public Base {
  protected:
    void SetUp() override {
        engine::Log::setListener([this](engine::Log::Level level, const std::string& text) {
            if (level == engine::Log::Level::Error) errors.push_back(text);
        });
    }
    void TearDown() override {
        engine::DialogueDatabase::setSource(nullptr);
        engine::Log::setListener(nullptr);
        EXPECT_TRUE(errors.empty()) << errors.front();
    }

    void load(std::vector<std::string> files) {
        engine::DialogueDatabase::setSource([files = std::move(files)](engine::DialogueDatabase& database) {
            database.texts = [](std::string_view key) { return "<" + std::string(key) + ">"; };
            db::loadStory(database, files);
        });
        listener_ = database().changed.on([this](const engine::PropertyChange& change) {
            changes.push_back({change.id, change.instance, std::string(change.property), change.before, change.now});
        });
    }
    engine::DialogueDatabase& database() { return engine::DialogueDatabase::instance(); }
    template <class T> T& object(std::string_view name) {
        auto* found = dynamic_cast<T*>(database().findByName(name));
        if (!found) throw std::runtime_error("no such object: " + std::string(name));
        return *found;
    }

    std::vector<std::string> errors;
    std::vector<Change> changes;

  private:
    engine::Subscription listener_;
};
