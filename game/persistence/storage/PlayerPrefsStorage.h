#pragma once

#include "game/persistence/storage/IStorage.h"

using namespace engine;

// Keeps every entry in the player preferences, under its path; bytes as Base64.
class PlayerPrefsStorage : public IStorage {
  public:
    Task<void> WriteTextAsync(std::string key, std::string text) override;
    Task<void> WriteBytesAsync(std::string key, Bytes bytes) override;
    Task<bool> ReplaceBytesAsync(std::string key, Bytes bytes, std::string backupKey, CheckBytes isReadable) override;
    Task<std::optional<std::string>> ReadTextAsync(std::string key) override;
    Task<std::optional<Bytes>> ReadBytesAsync(std::string key) override;
    Task<void> DeleteAsync(std::string key) override;           // fails when there is no such entry
    Task<void> DeleteDirectoryAsync(std::string path) override; // clears every preference, whatever the path
    Task<bool> ExistsAsync(std::string key) override;
};
