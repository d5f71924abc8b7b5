#pragma once

#include "game/persistence/storage/IStorage.h"

using namespace engine;

// One file for each entry. Everything has happened when an operation returns.
class FileStorage : public IStorage {
  public:
    FileStorage() = default;

    Task<void> WriteTextAsync(std::string path, std::string text) override;
    Task<void> WriteBytesAsync(std::string path, Bytes bytes) override;
    Task<bool> ReplaceBytesAsync(std::string path, Bytes bytes, std::string backupPath, CheckBytes isReadable) override;
    Task<std::optional<std::string>> ReadTextAsync(std::string path) override;
    Task<std::optional<Bytes>> ReadBytesAsync(std::string path) override;
    Task<void> DeleteAsync(std::string path) override;
    Task<void> DeleteDirectoryAsync(std::string path) override;
    Task<bool> ExistsAsync(std::string path) override;

  protected:
    explicit FileStorage(bool onWorker) : onWorker_(onWorker) {}

  private:
    template <class F> auto Perform(F work) const;
    bool onWorker_ = false;
};

// The same files, read and written beside the game: what is read is what was written last, also when that still waits.
class BackgroundFileStorage : public FileStorage {
  public:
    BackgroundFileStorage() : FileStorage(true) {}
};
