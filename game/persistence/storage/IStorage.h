#pragma once

#include "engine/system/Files.h"
#include "engine/time/Task.h"

#include <functional>
#include <optional>
#include <string>

using namespace engine;

using CheckBytes = std::function<bool(const Bytes&)>;

// The medium that holds the stored entries. What is written comes back exactly as it was; errors come with the task.
class IStorage {
  public:
    virtual ~IStorage() = default;
    virtual Task<void> WriteTextAsync(std::string path, std::string text) = 0;
    virtual Task<void> WriteBytesAsync(std::string path, Bytes bytes) = 0;
    // Keeps the entry of before at `backupPath`, unless that is empty. One that is not readable is neither lost, for a
    // newer version of the game may know it, nor does it replace the good copy of an earlier one: it is set aside under
    // another name, and the answer is false.
    virtual Task<bool> ReplaceBytesAsync(std::string path, Bytes bytes, std::string backupPath,
                                         CheckBytes isReadable) = 0;
    virtual Task<std::optional<std::string>> ReadTextAsync(std::string path) = 0; // nothing: no such entry
    virtual Task<std::optional<Bytes>> ReadBytesAsync(std::string path) = 0;
    virtual Task<void> DeleteAsync(std::string path) = 0;
    virtual Task<void> DeleteDirectoryAsync(std::string path) = 0;
    virtual Task<bool> ExistsAsync(std::string path) = 0;
};
