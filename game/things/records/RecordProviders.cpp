/*
 * Finds mixing items and journal texts by their string keys, searching the records from front to
 * back.
 */
#include "game/things/records/RecordProviders.h"

template <class TRecord>
static const TRecord* findByKey(std::span<const TRecord> records, std::string_view key, std::string TRecord::*member) {
    // The member pointer serves as the projection; with equal keys the first record wins.
    const auto record = std::ranges::find(records, key, member);
    return record == records.end() ? nullptr : &*record;
}

const MixingItemRecord* ArticyRecordService::GetByKey(std::string_view itemKey) {
    return findByKey(GetAll(), itemKey, &MixingItemRecord::ItemKey);
}

const KeyedTextRecord* KeyedTextProvider::Get(std::string_view key) {
    return findByKey(GetRecords(), key, &KeyedTextRecord::Key);
}
