#pragma once

#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"

#include <algorithm>

// What the player comes to know during the game, one after the other: recipes and mixing items. The running game keeps
// an entry for each in its list `Saved`, in the order in which they were unlocked; what has none is as at the start.
template <class TInterface, auto Saved> class UnlockableRecords : public TInterface {
  public:
    using typename TInterface::Record;

    std::span<const Record> GetAll() override { return records_.GetAll(); }
    std::vector<const Record*> GetUnlocked(bool latestFirst) override {
        std::vector<const Record*> unlocked = select(true);
        if (latestFirst)
            std::ranges::stable_sort(unlocked, std::greater(), [this](auto* r) { return savedPosition(r->Id); });
        return unlocked;
    }
    std::vector<const Record*> GetLocked() override { return select(false); }
    bool IsUnlocked(const Record& record) override {
        const int position = savedPosition(record.Id);
        return position >= 0 ? saved()[position].Unlocked : isUnlockedAtStart(record, modes_.GetMode());
    }
    bool IsViewed(const Record& record) override {
        const int position = savedPosition(record.Id);
        return position >= 0 ? saved()[position].Seen : isUnlockedAtStart(record, modes_.GetMode());
    }
    void MarkViewed(uint64_t id) override {
        const int position = savedPosition(id);
        if (position >= 0) saved()[position].Seen = true;
    }

  protected:
    UnlockableRecords(IRecordList<Record>& records, ISaveService& saves, IGameModeProvider& modes)
        : records_(records), saves_(saves), modes_(modes) {}
    virtual bool isUnlockedAtStart(const Record& record, int mode) const = 0;

  private:
    auto& saved() { return saves_.GameState().*Saved; }
    int savedPosition(uint64_t id) {
        const auto found = std::ranges::find(saved(), id, [](const auto& entry) { return entry.ItemId; });
        return found == saved().end() ? -1 : static_cast<int>(found - saved().begin());
    }
    std::vector<const Record*> select(bool unlocked) {
        std::vector<const Record*> selected;
        for (const Record& record : records_.GetAll())
            if (IsUnlocked(record) == unlocked) selected.push_back(&record);
        return selected;
    }

    IRecordList<Record>& records_;
    ISaveService& saves_;
    IGameModeProvider& modes_;
};
