#pragma once

#include "engine/test/Paths.h"
#include "engine/test/TestApp.h"
#include "game/composition/ConfigTypes.h"

#include <filesystem>

// The game's own configuration, texts, pictures and sounds, but none of its scenes.
struct GameContentFixture : engine::TestApp {
    void SetUp() override {
        registerConfigTypes();
        for (const char* folder : {"art", "audio", "config", "text", "ui"})
            std::filesystem::create_directory_symlink(std::filesystem::path(engine::buildPath("content")) / folder,
                                                      std::filesystem::path(contentDir()) / folder);
        boot();
    }
};
