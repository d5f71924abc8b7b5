#pragma once

#include "game/persistence/storage/IStorage.h"

// One file for each entry. Everything has happened when an operation returns.
class FileStorage : public IStorage {
  public:
    FileStorage() = default;

    engine::Task<void> WriteTextAsync(std::string path, std::string text) override;
    engine::Task<void> WriteBytesAsync(std::string path, engine::Bytes bytes) override;
    engine::Task<void> WriteBytesAnewAsync(std::string path, engine::Bytes bytes) override;
    engine::Task<std::optional<std::string>> ReadTextAsync(std::string path) override;
    engine::Task<std::optional<engine::Bytes>> ReadBytesAsync(std::string path) override;
    engine::Task<void> DeleteAsync(std::string path) override;
    engine::Task<void> DeleteDirectoryAsync(std::string path) override;
    engine::Task<bool> ExistsAsync(std::string path) override;

  protected:
    explicit FileStorage(bool onWorker) : onWorker_(onWorker) {}

  private:
    template <class F> auto Perform(F work) const;
    bool onWorker_ = false;
};

// The same files, read and written beside the game. Whoever uses it must wait for one task before starting the next.
class BackgroundFileStorage : public FileStorage {
  public:
    BackgroundFileStorage() : FileStorage(true) {}
};
