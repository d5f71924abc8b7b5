#pragma once

#include "game/persistence/storage/IPersistentDataService.h"

using namespace engine;

// Starts no threads: with a storage that works at once, everything has happened when an operation returns.
class PersistentDataService : public IPersistentDataService {
  public:
    PersistentDataService(IStorage& storage, const IFileStorageSettings& settings)
        : storage_(storage), settings_(settings) {}

    const IFileStorageSettings& Settings() const override { return settings_; }
    Task<void> DeleteAllAsync() override;

  protected:
    Task<bool> Exists(Entry entry) override;
    Task<bool> AnyCopyExists(Entry entry) override;
    Task<void> Delete(Entry entry, bool withBackup) override;
    Task<void> SaveRecord(Entry entry, EncodeBytes encode, CheckBytes isReadable) override;
    Task<void> LoadRecord(Entry entry, DecodeBytes decode) override;
    Task<void> SaveTextRecord(Entry entry, EncodeText encode) override;
    Task<void> LoadTextRecord(Entry entry, DecodeText decode) override;
    Task<void> SaveText(Entry entry, std::string text) override;
    Task<std::optional<std::string>> LoadText(Entry entry) override;
    Task<void> SaveBytes(Entry entry, Bytes bytes, bool withBackup) override;
    Task<Bytes> LoadBytes(Entry entry) override;

  private:
    Task<void> Replace(Entry entry, Bytes bytes, CheckBytes isReadable, bool withBackup);
    Task<std::optional<std::string>> TryReadText(std::string path);
    Task<std::optional<Bytes>> TryReadBytes(std::string path);

    IStorage& storage_;
    const IFileStorageSettings& settings_;
};
