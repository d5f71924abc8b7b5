#pragma once

#include "engine/core/Numbers.h"
#include "engine/time/Event.h"
#include "game/persistence/storage/FileStorageSettings.h"
#include "game/persistence/storage/IStorage.h"
#include "game/persistence/storage/Serializers.h"

#include <charconv>
#include <functional>

using namespace engine;

// Keeps data under text keys, in four families: records (as bytes or as text), single values and raw bytes. The same
// key may be used for several types. An entry is copied to the backup folder before it is overwritten, and loading
// falls back to that copy. Errors come with the tasks; loading and deleting only log them.
class IPersistentDataService {
  public:
    virtual ~IPersistentDataService() = default;
    virtual const IFileStorageSettings& Settings() const = 0;
    Event<> DataChanged;

    // Records. The caller leaves `record` alone until the call returns, and `serializer` until the task is done.
    template <class T> Task<bool> ExistsAsync(std::string key) { return Exists(RecordEntry<T>(key)); }
    // Also when a kill or a damaged disk has left only its backup copy.
    template <class T> Task<bool> AnyCopyExistsAsync(std::string key) { return AnyCopyExists(RecordEntry<T>(key)); }
    template <class T> Task<void> SaveAsync(std::string key, const T& record, const IRecordSerializer<T>& serializer) {
        return SaveRecord(
            RecordEntry<T>(key), [&] { return serializer.Serialize(record); },
            [&](const Bytes& bytes) { return serializer.IsReadable(bytes); });
    }
    template <class T> Task<std::unique_ptr<T>> LoadAsync(std::string key, const IRecordSerializer<T>& serializer) {
        std::unique_ptr<T> record;
        DecodeBytes decode = [&](const std::optional<Bytes>& bytes) {
            record = serializer.Deserialize(bytes);
            return record != nullptr;
        };
        co_await LoadRecord(RecordEntry<T>(key), decode);
        co_return record;
    }
    template <class T> Task<void> DeleteAsync(std::string key) {
        return Delete(RecordEntry<T>(key), Settings().KeepBackup());
    }
    template <class T> Task<void> SaveRawAsync(std::string key, Bytes bytes) {
        return SaveBytes(RecordEntry<T>(key), std::move(bytes), false);
    }

    // Records as text. Loading gives a new T when there is nothing to read.
    template <class T>
    Task<void> SaveTextAsync(std::string key, const T& record, const ITextSerializer<T>& serializer) {
        return SaveTextRecord(RecordEntry<T>(key), [&] { return serializer.Serialize(record); });
    }
    template <class T> Task<T> LoadTextAsync(std::string key, const ITextSerializer<T>& serializer) {
        T record{};
        DecodeText decode = [&](const std::string& text) { record = serializer.Deserialize(text); };
        co_await LoadTextRecord(RecordEntry<T>(key), decode);
        co_return record;
    }
    template <class T> Task<void> DeleteRecordAsync(std::string key) { return Delete(RecordEntry<T>(key), true); }

    // Numbers, booleans and texts.
    template <class T> Task<bool> ValueExistsAsync(std::string key) { return Exists(ValueEntry<T>(key)); }
    template <class T> Task<void> SaveValueAsync(std::string key, T value) {
        return SaveText(ValueEntry<T>(key), ValueToText(value));
    }
    template <class T> Task<T> LoadValueAsync(std::string key, T defaultValue) {
        const std::optional<std::string> text = co_await LoadText(ValueEntry<T>(key));
        co_return text ? TextToValue<T>(*text) : defaultValue;
    }
    template <class T> Task<void> DeleteValueAsync(std::string key) { return Delete(ValueEntry<T>(key), true); }

    Task<bool> BytesExistAsync(std::string key) { return Exists(BytesEntry(key)); }
    Task<void> SaveBytesAsync(std::string key, Bytes bytes) {
        return SaveBytes(BytesEntry(key), std::move(bytes), true);
    }
    Task<Bytes> LoadBytesAsync(std::string key) { return LoadBytes(BytesEntry(key)); } // fails without
    Task<void> DeleteBytesAsync(std::string key) { return Delete(BytesEntry(key), true); }

    virtual Task<void> DeleteAllAsync() = 0; // backup copies too

    template <class T> std::string GetRecordPath(std::string_view key) const { return RecordEntry<T>(key).path; }
    template <class T> std::string GetValuePath(std::string_view key) const { return ValueEntry<T>(key).path; }
    std::string GetBytesPath(std::string_view key) const { return BytesEntry(key).path; }

  protected:
    struct Entry {
        std::string key, folder, path, backupPath;
    };
    using EncodeBytes = std::function<Bytes()>;
    using DecodeBytes = std::function<bool(const std::optional<Bytes>&)>; // false: read, but no record
    using EncodeText = std::function<std::string()>;
    using DecodeText = std::function<void(const std::string&)>;

    virtual Task<bool> Exists(Entry entry) = 0;
    virtual Task<bool> AnyCopyExists(Entry entry) = 0;
    virtual Task<void> Delete(Entry entry, bool withBackup) = 0;
    virtual Task<void> SaveRecord(Entry entry, EncodeBytes encode, CheckBytes isReadable) = 0;
    virtual Task<void> LoadRecord(Entry entry, DecodeBytes decode) = 0;
    virtual Task<void> SaveTextRecord(Entry entry, EncodeText encode) = 0;
    virtual Task<void> LoadTextRecord(Entry entry, DecodeText decode) = 0;
    virtual Task<void> SaveText(Entry entry, std::string text) = 0;
    virtual Task<std::optional<std::string>> LoadText(Entry entry) = 0; // nothing: neither entry nor backup
    virtual Task<void> SaveBytes(Entry entry, Bytes bytes, bool withBackup) = 0;
    virtual Task<Bytes> LoadBytes(Entry entry) = 0;

  private:
    template <class T> Entry EntryIn(const std::string& folder, std::string_view key) const {
        return {std::string(key), folder, Settings().GetFilePath<T>(folder, key, false),
                Settings().GetFilePath<T>(folder, key, true)};
    }
    template <class T> Entry RecordEntry(std::string_view key) const {
        return EntryIn<T>(Settings().RecordsFolder(), key);
    }
    template <class T> Entry ValueEntry(std::string_view key) const {
        return EntryIn<T>(Settings().ValuesFolder(), key);
    }
    Entry BytesEntry(std::string_view key) const { return EntryIn<Bytes>(Settings().BytesFolder(), key); }

    template <class T> static std::string ValueToText(const T& value) {
        if constexpr (std::is_same_v<T, std::string>) {
            return value;
        } else if constexpr (std::is_same_v<T, bool>) {
            return value ? "true" : "false";
        } else {
            char text[64];
            return {text, std::to_chars(text, std::end(text), value).ptr};
        }
    }
    template <class T> static T TextToValue(const std::string& text) {
        if constexpr (std::is_same_v<T, std::string>) {
            return text;
        } else if constexpr (std::is_same_v<T, bool>) {
            if (text != "true" && text != "false") throw FormatError("no boolean: " + text);
            return text == "true";
        } else {
            const auto value = numberIn<T>(text);
            if (!value) throw FormatError("no number of this type: " + text);
            return *value;
        }
    }
};
