#pragma once

#include "game/persistence/ISaveService.h"

#include <algorithm>

// What the player comes to know during the game, one after the other: recipes and mixing items. The running game keeps
// an entry for each in its list `Saved`, in the order in which they were unlocked; what has none is as at the start.
template <class TInterface, auto Saved> class UnlockableRecords : public TInterface {
  public:
    using typename TInterface::Record;

    std::vector<Record*> GetUnlocked(bool latestFirst) override {
        std::vector<Record*> unlocked = select(true);
        if (latestFirst)
            std::ranges::stable_sort(unlocked, std::greater(), [this](auto* r) { return savedPosition(r->Id); });
        return unlocked;
    }
    std::vector<Record*> GetLocked() override { return select(false); }
    void MarkViewed(uint64_t id) override {
        const int position = savedPosition(id);
        if (position >= 0) saved()[position].Seen = true;
    }

  protected:
    explicit UnlockableRecords(ISaveService& saves) : saves_(saves) {}

    void refreshState(Record& record, bool unlockedAtStart) {
        const int position = savedPosition(record.Id);
        record.IsUnlocked = position >= 0 ? saved()[position].Unlocked : unlockedAtStart;
        record.IsViewed = position >= 0 ? saved()[position].Seen : unlockedAtStart;
    }

    ISaveService& saves_;

  private:
    auto& saved() { return saves_.GameState().*Saved; }
    int savedPosition(uint64_t id) {
        const auto found = std::ranges::find(saved(), id, [](const auto& entry) { return entry.ItemId; });
        return found == saved().end() ? -1 : static_cast<int>(found - saved().begin());
    }
    std::vector<Record*> select(bool unlocked) {
        std::vector<Record*> selected;
        for (Record& record : this->GetAll())
            if (record.IsUnlocked == unlocked) selected.push_back(&record);
        return selected;
    }
};
