#pragma once

#include "game/things/IArticyCollectionService.h"

class IRumorRecordService;
class ISaveService;

class ArticyCollectionService : public IArticyCollectionService {
  public:
    ArticyCollectionService(ISaveService& saves, IRumorRecordService& rumors) : saves_(saves), rumors_(rumors) {}
    void Reset() override;

    void UseFirstStartObject() override { useStartObject(true); }
    void UseSecondStartObject() override { useStartObject(false); }
    bool FirstStartObjectActive() const override { return firstStartObjectActive_; }
    db::Conversation* StartObject() const override { return startObject_; }

    EventSignal& SelectionChanged() override { return selectionChanged_; }
    db::RumorGroup* SelectedGroup() const override;
    void SelectGroup(uint64_t id) override;
    void ClearSelection() override;

    std::vector<db::Request*> HeldCandidates() const override;
    void AddHeldCandidate(db::Request& candidate) override;
    bool RemoveHeldCandidate(const db::Request& candidate) override;
    bool IsHeldCandidate(const db::Request& candidate) const override;

    void MarkPieceCollected(uint64_t pieceId) override;
    bool IsPieceCollected(uint64_t pieceId) const override;
    std::vector<uint64_t> CollectedPieceIds() const override;

    void CompleteGroup(std::string_view matchKey) override;
    bool IsCompleted(uint64_t groupId) const override;
    std::vector<uint64_t> CompletedGroupIds() const override;
    bool AllReadyGroupsCompleted() const override { return PendingGroupCount() == 0; }
    int PendingGroupCount() const override;

  private:
    void useStartObject(bool first);

    ISaveService& saves_;
    IRumorRecordService& rumors_;
    bool firstStartObjectActive_ = false;
    db::Conversation* startObject_ = nullptr;
    EventSignal selectionChanged_;
};
