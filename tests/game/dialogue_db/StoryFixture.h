/*
 * Gives each test a story of its own, loaded from the files it names, and keeps what the database
 * reports. load() sets the source, then subscribes to the database; from there on a reported write
 * ends up in changes, where a test can look at it or clear it. Objects are fetched by technical
 * name and type.
 */
#pragma once

#include "engine/test/Paths.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "tests/engine/dialogue/DatabaseFixture.h"

// One object of every type, with every property set.
inline const std::string kEveryType = engine::sourcePath("tests/game/dialogue_db/every-type.json");
inline const std::string kStoryScripts = engine::sourcePath("content/story/scripts.txt");

struct Change {
    uint64_t id;
    uint32_t instance;
    std::string property;
    engine::DynamicValue before, now;
};

// A story loaded anew for each test.
template <class Base = testing::Test> class StoryTest : public DatabaseFixture<Base> {
  protected:
    void load(std::vector<std::string> files) {
        engine::DialogueDatabase::setSource([files = std::move(files)](engine::DialogueDatabase& database) {
            // A text reads as its key in angle brackets, so tests can tell the two apart.
            database.texts = [](std::string_view key) { return "<" + std::string(key) + ">"; };
            db::loadStory(database, files, kStoryScripts);
        });
        listener_ = this->database().changed.on([this](const engine::PropertyChange& change) {
            changes.push_back({change.id, change.instance, std::string(change.property), change.before, change.now});
        });
    }
    // Throws for a wrong type as well as for a missing name.
    template <class T> T& object(std::string_view name) {
        auto* found = dynamic_cast<T*>(this->database().findByName(name));
        if (!found) throw std::runtime_error("no such object: " + std::string(name));
        return *found;
    }

    std::vector<Change> changes;

  private:
    engine::Subscription listener_;
};
