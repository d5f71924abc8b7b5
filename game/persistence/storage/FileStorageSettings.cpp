#include "game/persistence/storage/FileStorageSettings.h"

#include "engine/system/Files.h"

using namespace engine;

std::string FileStorageSettings::RootPath() const {
    return Files::absolute(Files::combine({Files::dataDir(), rootFolder_}));
}

std::string FileStorageSettings::GetFilePath(std::string_view folder, std::string_view name, bool inBackup) const {
    const std::string file = std::string(name) + fileExtension_;
    return Files::absolute(
        Files::combine({Files::dataDir(), rootFolder_, inBackup ? std::string_view(backupFolder_) : "", folder, file}));
}
