#pragma once

#include "engine/assets/Asset.h"

#include <string>
#include <string_view>

using namespace engine;

// A type's fixed name at the start of its files' names. Records name themselves: renaming a class must lose no save.
template <class T> inline constexpr std::string_view kStoredName = T::kStoredName;
template <> inline constexpr std::string_view kStoredName<std::vector<uint8_t>> = "Bytes";
template <> inline constexpr std::string_view kStoredName<std::string> = "String";
template <> inline constexpr std::string_view kStoredName<bool> = "Boolean";
template <> inline constexpr std::string_view kStoredName<int32_t> = "Int32";
template <> inline constexpr std::string_view kStoredName<int64_t> = "Int64";
template <> inline constexpr std::string_view kStoredName<float> = "Single";
template <> inline constexpr std::string_view kStoredName<double> = "Double";

// Where stored entries lie below the player's data folder.
class IFileStorageSettings {
  public:
    virtual ~IFileStorageSettings() = default;
    virtual const std::string& RootFolder() const = 0;
    virtual const std::string& RecordsFolder() const = 0;
    virtual const std::string& BackupFolder() const = 0;
    virtual const std::string& BytesFolder() const = 0;
    virtual const std::string& ValuesFolder() const = 0;
    virtual const std::string& FileExtension() const = 0;
    virtual bool PrefixTypeName() const = 0;
    virtual bool KeepBackup() const = 0;
    virtual std::string GetFilePath(std::string_view folder, std::string_view name, bool inBackup) const = 0;
    virtual std::string RootPath() const = 0;

    template <class T> std::string GetFilePath(std::string_view folder, std::string_view name, bool inBackup) const {
        const std::string prefix(PrefixTypeName() ? kStoredName<T> : "");
        return GetFilePath(folder, prefix + std::string(name), inBackup);
    }
};

class FileStorageSettings : public ConfigAsset<FileStorageSettings>, public IFileStorageSettings {
  public:
    static constexpr auto kPath = "config/file-storage.json";

    const std::string& RootFolder() const override { return rootFolder_; }
    const std::string& RecordsFolder() const override { return recordsFolder_; }
    const std::string& BackupFolder() const override { return backupFolder_; }
    const std::string& BytesFolder() const override { return bytesFolder_; }
    const std::string& ValuesFolder() const override { return valuesFolder_; }
    const std::string& FileExtension() const override { return fileExtension_; }
    bool PrefixTypeName() const override { return prefixTypeName_; }
    bool KeepBackup() const override { return keepBackup_; }
    using IFileStorageSettings::GetFilePath;
    std::string GetFilePath(std::string_view folder, std::string_view name, bool inBackup) const override;
    std::string RootPath() const override;
    static std::string WithFolderPrefix(std::string_view text) { return "saves" + std::string(text); }

  private:
    std::string rootFolder_ = WithFolderPrefix(""), recordsFolder_ = WithFolderPrefix("-records"),
                backupFolder_ = WithFolderPrefix("-backup"), bytesFolder_ = WithFolderPrefix("-bytes"),
                valuesFolder_ = WithFolderPrefix("-values"), fileExtension_ = ".sav";
    bool prefixTypeName_ = true, keepBackup_ = true;

  public:
    static constexpr auto kFields = fields<&FileStorageSettings::rootFolder_, &FileStorageSettings::recordsFolder_,
                                           &FileStorageSettings::backupFolder_, &FileStorageSettings::bytesFolder_,
                                           &FileStorageSettings::valuesFolder_, &FileStorageSettings::fileExtension_,
                                           &FileStorageSettings::prefixTypeName_, &FileStorageSettings::keepBackup_>();
};
