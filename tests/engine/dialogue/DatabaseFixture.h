/*
 * Collects the errors logged during a test, and at the end drops the story source and fails the
 * test if any error is left.
 */
#pragma once

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"

#include <gtest/gtest.h>

// Leaves no story behind. Any error that a test does not expect fails it.
template <class Base = testing::Test> class DatabaseFixture : public Base {
  protected:
    void SetUp() override {
        engine::Log::setListener([this](engine::Log::Level level, const std::string& text) {
            if (level == engine::Log::Level::Error) errors.push_back(text);
        });
    }
    void TearDown() override {
        engine::DialogueDatabase::setSource(nullptr);
        // The listener captures this fixture, so it must be gone before the fixture is destroyed.
        engine::Log::setListener(nullptr);
        EXPECT_TRUE(errors.empty()) << errors.front();
    }

    engine::DialogueDatabase& database() { return engine::DialogueDatabase::instance(); }

    std::vector<std::string> errors;
};
