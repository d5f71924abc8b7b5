#pragma once

#include "game/persistence/storage/IPersistentDataService.h"

// Starts no threads: with a storage that works at once, everything has happened when an operation returns.
class PersistentDataService : public IPersistentDataService {
  public:
    PersistentDataService(IStorage& storage, const IFileStorageSettings& settings)
        : storage_(storage), settings_(settings) {}

    const IFileStorageSettings& Settings() const override { return settings_; }
    engine::Task<void> DeleteAllAsync() override;

  protected:
    engine::Task<bool> Exists(Entry entry) override;
    engine::Task<void> Delete(Entry entry, bool withBackup) override;
    engine::Task<void> SaveRecord(Entry entry, EncodeBytes encode, CheckBytes isReadable) override;
    engine::Task<void> LoadRecord(Entry entry, DecodeBytes decode) override;
    engine::Task<void> SaveTextRecord(Entry entry, EncodeText encode) override;
    engine::Task<void> LoadTextRecord(Entry entry, DecodeText decode) override;
    engine::Task<void> SaveText(Entry entry, std::string text) override;
    engine::Task<std::optional<std::string>> LoadText(Entry entry) override;
    engine::Task<void> SaveBytes(Entry entry, engine::Bytes bytes, bool withBackup) override;
    engine::Task<engine::Bytes> LoadBytes(Entry entry) override;

  private:
    engine::Task<void> Replace(Entry entry, engine::Bytes bytes, CheckBytes isReadable, bool withBackup);
    engine::Task<std::optional<std::string>> TryReadText(std::string path);
    engine::Task<std::optional<engine::Bytes>> TryReadBytes(std::string path);

    IStorage& storage_;
    const IFileStorageSettings& settings_;
};
