#include "game/things/ArticyCollectionService.h"

#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/ISaveService.h"
#include "game/things/RumorMatching.h"

static bool contains(const auto& list, const auto& value) { return std::ranges::find(list, value) != list.end(); }

template <class TEntry> static std::vector<uint64_t> idsOf(const std::vector<TEntry>& entries, uint64_t TEntry::*id) {
    std::vector<uint64_t> ids;
    for (const TEntry& entry : entries) ids.push_back(entry.*id);
    return ids;
}

void ArticyCollectionService::Reset() {
    ServedDrinkKey.clear();
    RequestedCategories.reset();
    RequestActive = WasSkipping = false;
}

void ArticyCollectionService::useStartObject(bool first) {
    const auto& beginnings = DialogueDatabase::instance().all<db::Beginning>();
    if (beginnings.empty()) throw InvalidOperation("the story has no beginning");
    const auto& beginning = beginnings.front()->beginning();
    startObject_ = dynamic_cast<db::Conversation*>(first ? beginning.firstStart() : beginning.secondStart());
    firstStartObjectActive_ = first;
}

db::RumorGroup* ArticyCollectionService::SelectedGroup() const {
    return dynamic_cast<db::RumorGroup*>(DialogueDatabase::instance().find(saves_.GameState().ReferencedObjectId));
}
void ArticyCollectionService::SelectGroup(uint64_t id) {
    if (!rumors_.GetById(id)) throw InvalidOperation("the story has no rumor group " + std::to_string(id));
    saves_.GameState().ReferencedObjectId = id;
    selectionChanged_.Fire();
}
void ArticyCollectionService::ClearSelection() {
    saves_.GameState().ReferencedObjectId = 0;
    selectionChanged_.Fire();
}

std::vector<db::Request*> ArticyCollectionService::HeldCandidates() const {
    std::vector<db::Request*> held;
    for (const uint64_t id : saves_.GameState().HeldCandidateIds)
        if (auto* request = dynamic_cast<db::Request*>(DialogueDatabase::instance().find(id))) held.push_back(request);
    return held;
}
void ArticyCollectionService::AddHeldCandidate(db::Request& candidate) {
    auto& held = saves_.GameState().HeldCandidateIds;
    if (!contains(held, candidate.id())) held.push_back(candidate.id());
}
bool ArticyCollectionService::RemoveHeldCandidate(const db::Request& candidate) {
    return IsHeldCandidate(candidate) && std::erase(saves_.GameState().HeldCandidateIds, candidate.id()) > 0;
}
bool ArticyCollectionService::IsHeldCandidate(const db::Request& candidate) const {
    return contains(HeldCandidates(), &candidate);
}

void ArticyCollectionService::MarkPieceCollected(uint64_t pieceId) {
    if (!IsPieceCollected(pieceId)) saves_.GameState().BoardEntries.push_back({.PieceId = pieceId});
}
bool ArticyCollectionService::IsPieceCollected(uint64_t pieceId) const {
    return contains(CollectedPieceIds(), pieceId);
}
std::vector<uint64_t> ArticyCollectionService::CollectedPieceIds() const {
    return idsOf(saves_.GameState().BoardEntries, &BoardPieceState::PieceId);
}

void ArticyCollectionService::CompleteGroup(std::string_view matchKey) {
    const auto rumors = rumors_.GetAll();
    const auto rumor = std::ranges::find(rumors, matchKey, &RumorGroupRecord::MatchKey);
    if (rumor == rumors.end()) throw InvalidOperation("the story has no rumor group " + std::string(matchKey));
    if (IsCompleted(rumor->Id)) return;
    if (!std::ranges::all_of(rumor->Pieces, [&](const RumorPiece& piece) { return IsPieceCollected(piece.Id); }))
        return Log::error("the rumor " + std::string(matchKey) + " can't be completed, a piece is missing");
    saves_.GameState().ObjectStates.push_back({.ObjectId = rumor->Id});
}
bool ArticyCollectionService::IsCompleted(uint64_t groupId) const { return contains(CompletedGroupIds(), groupId); }
std::vector<uint64_t> ArticyCollectionService::CompletedGroupIds() const {
    return idsOf(saves_.GameState().ObjectStates, &ObjectStateEntry::ObjectId);
}

int ArticyCollectionService::PendingGroupCount() const {
    const std::vector<uint64_t> heard = CollectedPieceIds(), completed = CompletedGroupIds();
    return static_cast<int>(std::ranges::count_if(
        rumors_.GetAll(), [&](const RumorGroupRecord& rumor) { return IsReady(rumor, heard, completed); }));
}
