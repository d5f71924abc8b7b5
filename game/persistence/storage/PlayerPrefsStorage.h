#pragma once

#include "game/persistence/storage/IStorage.h"

// Keeps every entry in the player preferences, under its path; bytes as Base64.
class PlayerPrefsStorage : public IStorage {
  public:
    engine::Task<void> WriteTextAsync(std::string key, std::string text) override;
    engine::Task<void> WriteBytesAsync(std::string key, engine::Bytes bytes) override;
    engine::Task<void> WriteBytesAnewAsync(std::string key, engine::Bytes bytes) override;
    engine::Task<std::optional<std::string>> ReadTextAsync(std::string key) override;
    engine::Task<std::optional<engine::Bytes>> ReadBytesAsync(std::string key) override;
    engine::Task<void> DeleteAsync(std::string key) override;           // fails when there is no such entry
    engine::Task<void> DeleteDirectoryAsync(std::string path) override; // clears every preference, whatever the path
    engine::Task<bool> ExistsAsync(std::string key) override;
};
