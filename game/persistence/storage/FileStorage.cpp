#include "game/persistence/storage/FileStorage.h"

#include "engine/core/Errors.h"

#include <filesystem>

using namespace engine;

namespace {

template <class F> Task<std::invoke_result_t<F>> performNow(F work) { co_return work(); }

bool replace(const std::string& path, const Bytes& bytes, const std::string& backupPath, const CheckBytes& isReadable) {
    std::optional<Bytes> current;
    bool isGood = false;
    try {
        current = Files::read(path);
        isGood = !current || isReadable(*current);
    } catch (const std::exception&) { // as good as damaged
    }
    if (!isGood) {
        Files::writeAnew(path, bytes);
        return false;
    }
    if (current && !backupPath.empty()) Files::keepAs(path, backupPath);
    Files::write(path, bytes);
    return true;
}

const std::string& checked(const std::string& path) {
    if (path.empty()) throw ArgumentError("a stored entry needs a path");
    return path;
}

}

template <class F> auto FileStorage::Perform(F work) const {
    return onWorker_ ? runInOrder(std::move(work)) : performNow(std::move(work));
}

Task<void> FileStorage::WriteTextAsync(std::string path, std::string text) {
    return Perform([path = std::move(path), text = std::move(text)] { Files::write(checked(path), text); });
}

Task<void> FileStorage::WriteBytesAsync(std::string path, Bytes bytes) {
    return Perform([path = std::move(path), bytes = std::move(bytes)] { Files::write(checked(path), bytes); });
}

Task<bool> FileStorage::ReplaceBytesAsync(std::string path, Bytes bytes, std::string backupPath,
                                          CheckBytes isReadable) {
    return Perform(
        [path = std::move(path), bytes = std::move(bytes), backupPath = std::move(backupPath),
         isReadable = std::move(isReadable)] { return replace(checked(path), bytes, backupPath, isReadable); });
}

Task<std::optional<std::string>> FileStorage::ReadTextAsync(std::string path) {
    return Perform([path = std::move(path)]() -> std::optional<std::string> {
        const auto content = Files::read(checked(path));
        if (!content) return std::nullopt;
        return Files::decodeText(*content);
    });
}

Task<std::optional<Bytes>> FileStorage::ReadBytesAsync(std::string path) {
    return Perform([path = std::move(path)] { return Files::read(checked(path)); });
}

Task<void> FileStorage::DeleteAsync(std::string path) {
    return Perform([path = std::move(path)] { Files::remove(checked(path)); });
}

Task<void> FileStorage::DeleteDirectoryAsync(std::string path) {
    return Perform([path = std::move(path)] {
        if (std::filesystem::is_directory(path)) Files::removeTree(path);
    });
}

Task<bool> FileStorage::ExistsAsync(std::string path) {
    return Perform([path = std::move(path)] { return Files::exists(checked(path)); });
}
