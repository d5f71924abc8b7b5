/*
 * Decides which rumor pieces are on offer and whether a chosen set makes up a rumor, comparing ids
 * only. MatchRumor reuses IsReady, passing the submitted pieces where the heard ones normally go.
 * The returned pointers lead into the caller's records, which must outlive them.
 */
#include "game/things/RumorMatching.h"

#include <algorithm>

static bool contains(const RumorIds& ids, uint64_t id) { return std::ranges::find(ids, id) != ids.end(); }
static auto isAmong(const RumorIds& ids) {
    return [&ids](const RumorPiece& piece) { return contains(ids, piece.Id); };
}

bool IsReady(const RumorGroupRecord& rumor, const RumorIds& heard, const RumorIds& completed) {
    return rumor.Pieces.size() == kPiecesOfRumor && std::ranges::all_of(rumor.Pieces, isAmong(heard)) &&
           !contains(completed, rumor.Id);
}

std::vector<const RumorPiece*> LoosePieces(std::span<const RumorGroupRecord> rumors, const RumorIds& heard,
                                           const RumorIds& completed) {
    std::vector<const RumorPiece*> pieces;
    for (const RumorGroupRecord& rumor : rumors) {
        if (contains(completed, rumor.Id)) continue;
        // With rumors {1,2,3} completed and {3,4,5} open, and 1, 3 and 4 heard, this gives 3 and
        // 4: a shared piece still shows through its open rumor.
        for (const RumorPiece& piece : rumor.Pieces)
            if (contains(heard, piece.Id) && std::ranges::find(pieces, piece.Id, &RumorPiece::Id) == pieces.end())
                pieces.push_back(&piece);
    }
    return pieces;
}

const RumorGroupRecord* MatchRumor(std::span<const RumorGroupRecord> rumors,
                                   const std::vector<const RumorPiece*>& pieces, const RumorIds& completed) {
    if (pieces.size() != kPiecesOfRumor) return nullptr;
    RumorIds submitted;
    for (const RumorPiece* piece : pieces) submitted.push_back(piece->Id);
    const auto match = std::ranges::find_if(
        rumors, [&](const RumorGroupRecord& rumor) { return IsReady(rumor, submitted, completed); });
    return match == rumors.end() ? nullptr : &*match;
}
