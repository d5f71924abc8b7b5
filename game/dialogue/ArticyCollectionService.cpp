#include "game/dialogue/ArticyCollectionService.h"

#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"

static constexpr size_t kPiecesOfGroup = 3;

static bool contains(const std::vector<uint64_t>& ids, uint64_t id) { return std::ranges::find(ids, id) != ids.end(); }

static const std::vector<db::RumorGroup*>& allGroups() { return DialogueDatabase::instance().all<db::RumorGroup>(); }
static db::RumorGroup* firstGroup() { return allGroups().empty() ? nullptr : allGroups().front(); }

ArticyCollectionService::ArticyCollectionService() : selectedGroup_(firstGroup()) {}

void ArticyCollectionService::Reset() {
    ServedDrinkKey.clear();
    RequestedCategories.reset();
    RequestActive = false;
    selectedGroup_ = firstGroup();
    heldCandidates_.clear();
    collectedPieceIds_.clear();
    completedGroupIds_.clear();
}

void ArticyCollectionService::useStartObject(bool first) {
    const auto& beginnings = DialogueDatabase::instance().all<db::Beginning>();
    if (beginnings.empty()) throw InvalidOperation("the story has no beginning");
    const auto& beginning = beginnings.front()->beginning();
    startObject_ = dynamic_cast<db::Conversation*>(first ? beginning.firstStart() : beginning.secondStart());
    firstStartObjectActive_ = first;
}

void ArticyCollectionService::SelectGroup(uint64_t id) {
    const auto group = std::ranges::find(allGroups(), id, &DatabaseObject::id);
    if (group == allGroups().end()) throw InvalidOperation("the story has no rumor group " + std::to_string(id));
    selectedGroup_ = *group;
    selectionChanged_.Fire();
}

void ArticyCollectionService::ClearSelection() {
    selectedGroup_ = nullptr;
    selectionChanged_.Fire();
}

void ArticyCollectionService::AddHeldCandidate(db::Request& candidate) {
    const bool isHeld = std::ranges::any_of(heldCandidates_, [&](auto* held) { return held->id() == candidate.id(); });
    if (!isHeld) heldCandidates_.push_back(&candidate);
}
bool ArticyCollectionService::RemoveHeldCandidate(const db::Request& candidate) {
    const auto held = std::ranges::find(heldCandidates_, &candidate);
    if (held == heldCandidates_.end()) return false;
    heldCandidates_.erase(held);
    return true;
}
bool ArticyCollectionService::IsHeldCandidate(const db::Request& candidate) const {
    return std::ranges::find(heldCandidates_, &candidate) != heldCandidates_.end();
}

void ArticyCollectionService::MarkPieceCollected(uint64_t pieceId) {
    if (!IsPieceCollected(pieceId)) collectedPieceIds_.push_back(pieceId);
}
bool ArticyCollectionService::IsPieceCollected(uint64_t pieceId) const { return contains(collectedPieceIds_, pieceId); }

void ArticyCollectionService::CompleteGroup(std::string_view matchKey) {
    const auto group = std::ranges::find(allGroups(), matchKey, [](auto* one) { return one->rumorGroup().groupKey(); });
    if (group == allGroups().end()) throw InvalidOperation("the story has no rumor group " + std::string(matchKey));
    if (IsCompleted((*group)->id())) return;
    if (!isEveryPieceCollected(**group))
        return Log::error("the rumor " + std::string(matchKey) + " can't be completed, a piece is missing");
    completedGroupIds_.push_back((*group)->id());
}
bool ArticyCollectionService::IsCompleted(uint64_t groupId) const { return contains(completedGroupIds_, groupId); }

int ArticyCollectionService::PendingGroupCount() const {
    return static_cast<int>(std::ranges::count_if(allGroups(), [&](const db::RumorGroup* group) {
        const bool isReady = isEveryPieceCollected(*group) && group->rumorGroup().rumors().size() == kPiecesOfGroup;
        return isReady && !IsCompleted(group->id());
    }));
}

bool ArticyCollectionService::isEveryPieceCollected(const db::RumorGroup& group) const {
    return std::ranges::all_of(group.rumorGroup().rumors(),
                               [&](const DatabaseObject* piece) { return IsPieceCollected(piece->id()); });
}
