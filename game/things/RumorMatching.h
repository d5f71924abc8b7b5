#pragma once

#include "game/things/records/RumorGroupRecord.h"

// What makes a rumor, by ids: of the pieces the player has heard and of the rumors put together so far.
using RumorIds = std::vector<uint64_t>;

inline constexpr size_t kPiecesOfRumor = 3;

// All of it was heard, but it is not put together yet.
bool IsReady(const RumorGroupRecord& rumor, const RumorIds& heard, const RumorIds& completed);

// What hangs on the board: everything heard that belongs to an open rumor, once.
std::vector<const RumorPiece*> LoosePieces(std::span<const RumorGroupRecord> rumors, const RumorIds& heard,
                                           const RumorIds& completed);

// The open rumor that consists of just these pieces, in any order; null when there is none.
const RumorGroupRecord* MatchRumor(std::span<const RumorGroupRecord> rumors,
                                   const std::vector<const RumorPiece*>& pieces, const RumorIds& completed);
