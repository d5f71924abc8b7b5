#pragma once

#include "game/dialogue/IArticyCollectionService.h"

class ArticyCollectionService : public IArticyCollectionService {
  public:
    ArticyCollectionService();
    void Reset() override;

    void UseFirstStartObject() override { useStartObject(true); }
    void UseSecondStartObject() override { useStartObject(false); }
    bool FirstStartObjectActive() const override { return firstStartObjectActive_; }
    db::Conversation* StartObject() const override { return startObject_; }

    EventSignal& SelectionChanged() override { return selectionChanged_; }
    db::RumorGroup* SelectedGroup() const override { return selectedGroup_; }
    void SelectGroup(uint64_t id) override;
    void ClearSelection() override;

    const std::vector<db::Request*>& HeldCandidates() const override { return heldCandidates_; }
    void AddHeldCandidate(db::Request& candidate) override;
    bool RemoveHeldCandidate(const db::Request& candidate) override;
    bool IsHeldCandidate(const db::Request& candidate) const override;

    void MarkPieceCollected(uint64_t pieceId) override;
    bool IsPieceCollected(uint64_t pieceId) const override;
    const std::vector<uint64_t>& CollectedPieceIds() const override { return collectedPieceIds_; }

    void CompleteGroup(std::string_view matchKey) override;
    bool IsCompleted(uint64_t groupId) const override;
    const std::vector<uint64_t>& CompletedGroupIds() const override { return completedGroupIds_; }
    bool AllReadyGroupsCompleted() const override { return PendingGroupCount() == 0; }
    int PendingGroupCount() const override;

  private:
    void useStartObject(bool first);
    bool isEveryPieceCollected(const db::RumorGroup& group) const;

    bool firstStartObjectActive_ = false;
    db::Conversation* startObject_ = nullptr;
    EventSignal selectionChanged_;
    db::RumorGroup* selectedGroup_ = nullptr;
    std::vector<db::Request*> heldCandidates_;
    std::vector<uint64_t> collectedPieceIds_, completedGroupIds_;
};
