#pragma once

#include "engine/time/Event.h"
#include "game/persistence/SettingsStore.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/persistence/records/ProfileRecord.h"

#include <memory>

class IPersistentDataService;

// The game's one access to everything it keeps. Slots count from 0. Saving never throws; where an operation answers
// bool, false means that nothing was saved or loaded (and that an error was logged, if it was one). The running game
// and the profile are written beside the game; whatever reads or copies them waits for that.
class ISaveService {
  public:
    virtual ~ISaveService() = default;

    virtual bool IsLoaded() const = 0; // the running game was loaded and not saved since
    virtual SettingsStore& Settings() = 0;
    virtual GameStateRecord& GameState() = 0; // one object for the whole run; loading replaces its content
    virtual ProfileRecord& Profile() = 0;

    virtual void Initialize(IPersistentDataService& data) = 0; // nothing is saved or loaded before
    virtual void NewGame() = 0;

    virtual bool SaveSettings() = 0;
    virtual bool LoadSettings() = 0; // false when none are stored
    virtual bool LoadProfile() = 0;  // the same
    virtual void SaveProfile() = 0;  // at most every ten seconds; a request in between is carried out at their end
    virtual void ResetProfile() = 0;

    virtual void SaveCurrent() = 0;
    virtual bool IsLosingLines() = 0; // the running game can no longer be saved
    Event<bool> LosingLines;          // that answer has changed, to this one
    virtual void FinishSaving() = 0;  // until then a save may still be under way; one that has failed is tried again
    virtual void SaveLooks() = 0; // into the game as it was last saved: what the journal has shown, where papers lie
    virtual bool LoadCurrent() = 0;
    virtual bool HasCurrentSave() = 0;
    virtual void EmptyOperation() = 0;
    virtual void FlushProfile() = 0; // carries out a waiting request now, or one that has failed

    virtual bool CopyCurrentToSlot(int slot) = 0; // the game as it was last saved, not as it stands
    virtual bool LoadSlot(int slot) = 0;
    virtual bool HasSlot(int slot) = 0;
    virtual void DeleteSlot(int slot) = 0;
    // Without loading; null when there is none, or when it belongs to the other game mode.
    virtual std::unique_ptr<GameStateRecord> ReadSlot(int slot) = 0;
    virtual std::unique_ptr<GameStateRecord> ReadCurrentSave() = 0;
};
