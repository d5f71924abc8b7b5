#include "game/persistence/storage/PlayerPrefsStorage.h"

#include "engine/core/Errors.h"
#include "engine/system/Base64.h"
#include "engine/system/Prefs.h"

using namespace engine;

namespace {

void savePreferences() {
    if (!Prefs::save()) throw InvalidOperation("the player preferences cannot be written");
}

}

Task<void> PlayerPrefsStorage::WriteTextAsync(std::string key, std::string text) {
    Prefs::setString(key, text);
    savePreferences();
    co_return;
}

Task<void> PlayerPrefsStorage::WriteBytesAsync(std::string key, Bytes bytes) {
    return WriteTextAsync(std::move(key), base64(bytes));
}

Task<bool> PlayerPrefsStorage::ReplaceBytesAsync(std::string key, Bytes bytes, std::string backupKey,
                                                 CheckBytes isReadable) {
    const bool exists = Prefs::has(key);
    const std::string current = Prefs::getString(key);
    const std::optional<Bytes> currentBytes = fromBase64(current);
    const bool isGood = !exists || (currentBytes && isReadable(*currentBytes));
    if (!isGood) {
        backupKey = key + ".damaged";
        while (Prefs::has(backupKey)) backupKey += "+";
    }
    if (exists && !backupKey.empty()) Prefs::setString(backupKey, current);
    co_await WriteBytesAsync(std::move(key), std::move(bytes));
    co_return isGood;
}

Task<std::optional<std::string>> PlayerPrefsStorage::ReadTextAsync(std::string key) {
    if (key.empty()) throw ArgumentError("a stored entry needs a path");
    if (!Prefs::has(key)) co_return std::nullopt;
    co_return Prefs::getString(key);
}

Task<std::optional<Bytes>> PlayerPrefsStorage::ReadBytesAsync(std::string key) {
    const std::optional<std::string> text = co_await ReadTextAsync(key);
    if (!text) co_return std::nullopt;
    std::optional<Bytes> bytes = fromBase64(*text);
    if (!bytes) throw FormatError("the preference " + key + " holds no Base64");
    co_return bytes;
}

Task<void> PlayerPrefsStorage::DeleteAsync(std::string key) {
    if (!Prefs::has(key)) throw InvalidOperation("there is no preference " + key);
    Prefs::remove(key);
    savePreferences();
    co_return;
}

Task<void> PlayerPrefsStorage::DeleteDirectoryAsync(std::string) {
    Prefs::clear();
    savePreferences();
    co_return;
}

Task<bool> PlayerPrefsStorage::ExistsAsync(std::string key) { co_return Prefs::has(key); }
