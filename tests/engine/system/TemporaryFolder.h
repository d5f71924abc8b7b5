/*
 * Makes a uniquely named folder, points engine::Files at it and deletes it on destruction, leaving
 * the data folder setting as it is.
 */
#pragma once

#include "engine/system/Files.h"

#include <cstdlib>
#include <filesystem>

// An empty data folder for one test.
struct TemporaryFolder {
    std::string path = std::filesystem::temp_directory_path() / "quoddle-XXXXXX";

    TemporaryFolder() {
        // mkdtemp replaces the six X in place, so `path` holds the real name from here on.
        if (!mkdtemp(path.data())) std::abort();
        engine::Files::setDataDir(path);
    }
    ~TemporaryFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    std::string operator/(std::string_view name) const { return engine::Files::combine({path, name}); }
};
