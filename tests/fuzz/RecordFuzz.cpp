// Feeds the reader of saved records with damaged ones. With clang installed:
//   ninja -C build/debug record_fuzz
//   mkdir -p /tmp/corpus
//   build/debug/bin/record_fuzz -max_len=86016 -malloc_limit_mb=8 -max_total_time=300 /tmp/corpus
// The first byte of an input chooses the record type.

#include "game/persistence/SettingsStore.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/persistence/records/ProfileRecord.h"

#include <cstdlib>

namespace {

template <class T> void readTwice(std::span<const uint8_t> bytes) {
    std::unique_ptr<T> record;
    try {
        record = engine::decode<T>(bytes);
    } catch (const engine::DecodeError&) {
        return;
    }
    const std::vector<uint8_t> written = engine::encode(record.get());
    const auto again = engine::decode<T>(written);
    if (engine::encode(again.get()) != written) std::abort();
}

void useTexts(std::span<const uint8_t> bytes) {
    try {
        const auto game = engine::decode<GameStateRecord>(bytes);
        if (!game) return;
        for (const VisitorEntry& visitor : game->Visitors) visitor.CharacterId.str();
        for (const auto& [name, value] : game->ArticyState.IntValues) name.str();
    } catch (const engine::DecodeError&) {
    }
}

}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size == 0) return 0;
    const std::span<const uint8_t> record(data + 1, size - 1);
    switch (*data % 4) {
    case 0:
        readTwice<SettingsStore>(record);
        break;
    case 1:
        readTwice<ProfileRecord>(record);
        break;
    case 2:
        useTexts(record);
        break;
    default:
        readTwice<GameStateRecord>(record);
        break;
    }
    return 0;
}
