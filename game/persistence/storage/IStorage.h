#pragma once

#include "engine/system/Files.h"
#include "engine/time/Task.h"

#include <optional>
#include <string>

// The medium that holds the stored entries. What is written comes back exactly as it was; errors come with the task.
class IStorage {
  public:
    virtual ~IStorage() = default;
    virtual engine::Task<void> WriteTextAsync(std::string path, std::string text) = 0;
    virtual engine::Task<void> WriteBytesAsync(std::string path, engine::Bytes bytes) = 0;
    // Where an entry lies that cannot be read: it is kept under another name.
    virtual engine::Task<void> WriteBytesAnewAsync(std::string path, engine::Bytes bytes) = 0;
    virtual engine::Task<std::optional<std::string>> ReadTextAsync(std::string path) = 0; // nothing: no such entry
    virtual engine::Task<std::optional<engine::Bytes>> ReadBytesAsync(std::string path) = 0;
    virtual engine::Task<void> DeleteAsync(std::string path) = 0;
    virtual engine::Task<void> DeleteDirectoryAsync(std::string path) = 0;
    virtual engine::Task<bool> ExistsAsync(std::string path) = 0;
};
