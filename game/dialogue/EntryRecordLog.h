/*
 * Keeps the journal's lines for reading in entries_ and their ids in the saved game. Nothing is
 * collected until Initialise has subscribed to the line signal; Rebuild is for a changed language
 * or another saved game.
 */
#pragma once

#include "game/dialogue/IEntryRecordLog.h"
#include "game/signals/DialogueSignals.h"

class IArticyObjectRecordService;
class IDisplayNameService;
class ISaveService;
class TextTokenResolver;

// The running game keeps the same lines without their texts, so that they can be read again in another language.
class EntryRecordLog : public IEntryRecordLog {
  public:
    EntryRecordLog(sig::DialogueLineSignal& lines, ISaveService& saves, IArticyObjectRecordService& characters,
                   IDisplayNameService& names, TextTokenResolver& texts)
        : lines_(lines), saves_(saves), characters_(characters), names_(names), texts_(texts) {}

    const std::deque<EntryRecord>& Entries() const override { return entries_; }
    void Initialise() override;
    // Leaves the saved list alone, so a later Rebuild brings the lines back.
    void Clear() override { entries_.clear(); }
    void Rebuild() override;

  private:
    void Add(const EntryRecord& entry);
    void trim();
    NameVariantPair speakerOf(const EntryRecord& entry) const;
    std::optional<EntryRecord> Build(const PairListRecord& saved) const;

    sig::DialogueLineSignal& lines_;
    ISaveService& saves_;
    IArticyObjectRecordService& characters_;
    IDisplayNameService& names_;
    TextTokenResolver& texts_;
    std::deque<EntryRecord> entries_;
    // The listener captures this log, so the subscription belongs to it.
    Subscription listening_;
};
