#pragma once

#include "game/things/records/IRecordList.h"

#include <vector>

// One thing that somebody said.
struct RumorPiece {
    static constexpr TextTable kTexts = TextTable::Pieces;

    uint64_t Id = 0;
    std::string NameKey, DescriptionKey;
    int32_t Number = 0;
    int32_t TextVariant = 0;
};

// A whole rumor: pieces that belong together, and the requests that guests make because of it.
struct RumorGroupRecord {
    static constexpr TextTable kTexts = TextTable::Rumors;

    uint64_t Id = 0;
    std::string NameKey, DescriptionKey;
    std::string MatchKey; // picture and completion are found by it
    bool GroupFlag = false;
    std::vector<RumorPiece> Pieces;
    std::vector<uint64_t> CandidateIds;
    int32_t TextVariant = 0;
};

class IRumorRecordService : public IRecordList<RumorGroupRecord> {
  public:
    virtual const RumorGroupRecord* GetById(uint64_t groupId) = 0; // null when there is none
    virtual const RumorPiece* GetPiece(uint64_t pieceId) = 0;      // the first of any group, or null
};
