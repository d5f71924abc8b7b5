#pragma once

#include "engine/system/Files.h"
#include "engine/time/Task.h"

#include <optional>
#include <string>

using namespace engine;

// The medium that holds the stored entries. What is written comes back exactly as it was; errors come with the task.
class IStorage {
  public:
    virtual ~IStorage() = default;
    virtual Task<void> WriteTextAsync(std::string path, std::string text) = 0;
    virtual Task<void> WriteBytesAsync(std::string path, Bytes bytes) = 0;
    // Where an entry lies that cannot be read: it is kept under another name.
    virtual Task<void> WriteBytesAnewAsync(std::string path, Bytes bytes) = 0;
    virtual Task<std::optional<std::string>> ReadTextAsync(std::string path) = 0; // nothing: no such entry
    virtual Task<std::optional<Bytes>> ReadBytesAsync(std::string path) = 0;
    virtual Task<void> DeleteAsync(std::string path) = 0;
    virtual Task<void> DeleteDirectoryAsync(std::string path) = 0;
    virtual Task<bool> ExistsAsync(std::string path) = 0;
};
