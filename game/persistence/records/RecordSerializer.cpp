#include "game/persistence/records/RecordSerializer.h"

#include "engine/core/App.h"

using namespace engine;

namespace RecordContainer {

static constexpr size_t kVersionAt = 4, kRecordAt = 36;

Bytes Pack(std::span<const uint8_t> record, size_t size) {
    const size_t needed = kRecordAt + record.size();
    if (needed > size)
        throw InvalidOperation("the record needs " + std::to_string(needed) + " bytes, there is room for " +
                               std::to_string(size));
    const FixedString32 version(App::version());
    const auto length = static_cast<uint16_t>(version.view().size());
    Bytes container(size);
    std::memcpy(&container[kVersionAt], &length, sizeof(length));
    std::ranges::copy(version.view(), container.begin() + kVersionAt + sizeof(length));
    std::ranges::copy(record, container.begin() + kRecordAt);
    return container;
}

Content Unpack(std::span<const uint8_t> container) {
    if (container.size() < kRecordAt) throw DecodeError("the file is too short");
    int32_t format = 0;
    uint16_t versionLength = 0;
    std::memcpy(&format, container.data(), sizeof(format));
    std::memcpy(&versionLength, &container[kVersionAt], sizeof(versionLength));
    if (format != 0) throw DecodeError("unknown format " + std::to_string(format));
    const char* version = reinterpret_cast<const char*>(&container[kVersionAt + sizeof(versionLength)]);
    return {FixedString32::fromStored(versionLength, version), container.subspan(kRecordAt)};
}

}
