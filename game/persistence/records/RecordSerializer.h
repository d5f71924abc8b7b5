#pragma once

#include "engine/core/Log.h"
#include "engine/records/Codec.h"
#include "game/persistence/storage/Serializers.h"

using namespace engine;

// Every stored record lies in a container of a fixed size: a format code (0), the version of the game that wrote it in
// 32 bytes, the record, and zeros to the end.
namespace RecordContainer {
Bytes Pack(std::span<const uint8_t> record, size_t size); // throws when it does not fit
struct Content {
    FixedString32 Version;
    std::span<const uint8_t> Record; // with the zeros after it
};
Content Unpack(std::span<const uint8_t> container); // throws when it is none, or of another format
}

// How records of type T are stored.
template <class T> class RecordSerializer : public IRecordSerializer<T> {
  public:
    explicit RecordSerializer(size_t size, void (*afterLoad)(T&) = nullptr) : size_(size), afterLoad_(afterLoad) {}

    Bytes Serialize(const T& record) const override { return RecordContainer::Pack(encode(&record), size_); }
    std::unique_ptr<T> Deserialize(const std::optional<Bytes>& bytes) const override {
        if (!bytes) throw ArgumentError("nothing is stored");
        const RecordContainer::Content content = RecordContainer::Unpack(*bytes);
        Log::info(std::string(T::kStoredName) + " saved by version " + content.Version.str());
        auto record = decode<T>(content.Record);
        if (!record) throw DecodeError("an empty record is stored");
        if (afterLoad_) afterLoad_(*record);
        return record;
    }
    bool IsReadable(const Bytes& bytes) const override {
        try {
            return decode<T>(RecordContainer::Unpack(bytes).Record) != nullptr;
        } catch (const DecodeError&) {
            return false;
        }
    }

  private:
    size_t size_;
    void (*afterLoad_)(T&);
};
