#include "game/persistence/storage/PersistentDataService.h"

#include "engine/core/Errors.h"
#include "engine/core/Log.h"

using namespace engine;

// A catch block cannot wait for a task, so whatever follows a failure stands after the block.

Task<bool> PersistentDataService::Exists(Entry entry) { return storage_.ExistsAsync(entry.path); }

Task<bool> PersistentDataService::AnyCopyExists(Entry entry) {
    const bool exists = co_await storage_.ExistsAsync(entry.path);
    if (exists || !settings_.KeepBackup()) co_return exists;
    co_return co_await storage_.ExistsAsync(entry.backupPath);
}

Task<void> PersistentDataService::Delete(Entry entry, bool withBackup) {
    try {
        if (withBackup) { // first, or it would stand in for the entry if the game was killed in between
            // Not every storage lets an absent entry be deleted.
            const bool hasBackup = co_await storage_.ExistsAsync(entry.backupPath);
            if (hasBackup) co_await storage_.DeleteAsync(entry.backupPath);
        }
        co_await storage_.DeleteAsync(entry.path);
        DataChanged.emit();
    } catch (const std::exception& error) {
        Log::error("cannot delete " + entry.key + ": " + error.what());
    }
}

Task<void> PersistentDataService::DeleteAllAsync() {
    co_await storage_.DeleteDirectoryAsync(settings_.RootPath());
    DataChanged.emit();
}

Task<void> PersistentDataService::SaveRecord(Entry entry, EncodeBytes encode, CheckBytes isReadable) {
    Bytes bytes = encode();
    co_await Replace(std::move(entry), std::move(bytes), std::move(isReadable), settings_.KeepBackup());
}

Task<void> PersistentDataService::LoadRecord(Entry entry, DecodeBytes decode) {
    std::string problem;
    try {
        const std::optional<Bytes> bytes = co_await storage_.ReadBytesAsync(entry.path);
        decode(bytes);
        co_return;
    } catch (const std::exception& error) {
        problem = error.what();
    }
    if (!settings_.KeepBackup()) {
        Log::error("cannot load " + entry.key + ": " + problem);
        co_return;
    }

    Log::error("cannot load " + entry.path + ", trying its backup copy: " + problem);
    try {
        const bool hasBackup = co_await storage_.ExistsAsync(entry.backupPath);
        if (!hasBackup) {
            Log::error("there is no backup copy " + entry.backupPath);
            co_return;
        }
        const std::optional<Bytes> bytes = co_await storage_.ReadBytesAsync(entry.backupPath);
        if (!decode(bytes)) Log::error("the backup copy of " + entry.key + " is empty");
    } catch (const std::exception& error) {
        Log::error("cannot load the backup copy of " + entry.key + ": " + error.what());
    }
}

Task<void> PersistentDataService::SaveTextRecord(Entry entry, EncodeText encode) {
    try {
        std::string text = encode();
        co_await SaveText(entry, std::move(text));
    } catch (const std::exception& error) {
        Log::error("cannot save " + entry.key + ": " + error.what());
    }
}

Task<void> PersistentDataService::LoadTextRecord(Entry entry, DecodeText decode) {
    std::string problem = "there is no such entry";
    try {
        const std::optional<std::string> text = co_await LoadText(entry);
        if (text) {
            decode(*text);
            co_return;
        }
    } catch (const std::exception& error) {
        problem = error.what();
    }

    Log::error("cannot load " + entry.key + ", trying its backup copy: " + problem);
    try {
        const std::optional<std::string> text = co_await TryReadText(entry.backupPath);
        if (text) {
            decode(*text);
        } else {
            Log::error("there is no backup copy " + entry.backupPath);
        }
    } catch (const std::exception& error) {
        Log::error("cannot load the backup copy of " + entry.key + ": " + error.what());
    }
}

Task<void> PersistentDataService::SaveText(Entry entry, std::string text) {
    std::optional<std::string> current = co_await TryReadText(entry.path);
    if (current) co_await storage_.WriteTextAsync(entry.backupPath, std::move(*current));
    co_await storage_.WriteTextAsync(entry.path, std::move(text));
    DataChanged.emit();
}

Task<std::optional<std::string>> PersistentDataService::LoadText(Entry entry) {
    std::optional<std::string> text = co_await TryReadText(entry.path);
    if (!text) text = co_await TryReadText(entry.backupPath);
    co_return text;
}

Task<void> PersistentDataService::SaveBytes(Entry entry, Bytes bytes, bool withBackup) {
    co_await Replace(
        std::move(entry), std::move(bytes), [](const Bytes&) { return true; }, withBackup);
}

Task<Bytes> PersistentDataService::LoadBytes(Entry entry) {
    std::optional<Bytes> bytes = co_await TryReadBytes(entry.path);
    if (!bytes) bytes = co_await TryReadBytes(entry.backupPath);
    if (!bytes) throw ArgumentError("no entry in " + entry.folder + " for the key " + entry.key);
    co_return std::move(*bytes);
}

Task<void> PersistentDataService::Replace(Entry entry, Bytes bytes, CheckBytes isReadable, bool withBackup) {
    if (!withBackup) entry.backupPath.clear();
    const bool wasGood =
        co_await storage_.ReplaceBytesAsync(entry.path, std::move(bytes), entry.backupPath, std::move(isReadable));
    if (!wasGood) Log::warning(entry.path + " could not be read and was set aside");
    DataChanged.emit();
}

Task<std::optional<std::string>> PersistentDataService::TryReadText(std::string path) {
    try {
        co_return co_await storage_.ReadTextAsync(path);
    } catch (const std::exception&) {
        co_return std::nullopt; // as good as absent: the caller has another copy or a message of its own
    }
}

Task<std::optional<Bytes>> PersistentDataService::TryReadBytes(std::string path) {
    try {
        co_return co_await storage_.ReadBytesAsync(path);
    } catch (const std::exception&) {
        co_return std::nullopt;
    }
}
