#pragma once

#include "game/things/records/EntryRecord.h"

#include <deque>

// The lines the player has read lately, for the journal.
class IEntryRecordLog {
  public:
    virtual ~IEntryRecordLog() = default;
    virtual const std::deque<EntryRecord>& Entries() const = 0; // oldest first
    virtual void Initialise() = 0;                              // from now on it keeps every line that is shown
    virtual void Clear() = 0;
    virtual void Rebuild() = 0; // from the running game, in the current language
};
