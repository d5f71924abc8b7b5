/*
 * Handlers for the nodes that put words or a choice before the player. Each is bound to one node
 * type through FlowNodeOperation and answers in Handle by firing signals. The two line handlers
 * get their text from the token resolver and their pace from the saved settings; the choice
 * handler needs only its signals. They hold references throughout, so the services and signals
 * must outlive them.
 */
#pragma once

#include "framework/AudioEvent.h"
#include "framework/DialogueFlow.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"

class IAudioService;
class IDisplayNameService;
class ISaveService;
class TextTokenResolver;

// Somebody in the room speaks. Whoever was not there yet comes in.
class SpokenLineHandler : public FlowNodeOperation<db::SpokenLine> {
  public:
    SpokenLineHandler(ISaveService& saves, TextTokenResolver& texts, IDisplayNameService& names, IAudioService& audio,
                      IAudioEventTracker& tracker, sig::SlotRequestSignal& slotRequest,
                      sig::VisitorStateSignal& visitorState, sig::DialogueLineSignal& line,
                      sig::SuspendChanged& suspend)
        : saves_(saves), texts_(texts), names_(names), audio_(audio), tracker_(tracker), slotRequest_(slotRequest),
          visitorState_(visitorState), line_(line), suspend_(suspend) {}

  protected:
    // Fires in a fixed order: suspend, a slot request for a newcomer, the line, then the visitor's
    // state. The saved visitor is thus current before anybody hears the line.
    void Handle(db::SpokenLine& node) override;

  private:
    // Works on the saved game only, apart from the slot request it fires for a speaker who has no
    // visitor record yet.
    void updateVisitor(const std::string& speaker, const db::SpokenLine& node);

    ISaveService& saves_;
    TextTokenResolver& texts_;
    IDisplayNameService& names_;
    IAudioService& audio_;
    IAudioEventTracker& tracker_;
    sig::SlotRequestSignal& slotRequest_;
    sig::VisitorStateSignal& visitorState_;
    sig::DialogueLineSignal& line_;
    sig::SuspendChanged& suspend_;
};

// What nobody says.
class NarrationEntryHandler : public FlowNodeOperation<db::Narration> {
  public:
    NarrationEntryHandler(ISaveService& saves, TextTokenResolver& texts, sig::DialogueLineSignal& line,
                          sig::SuspendChanged& suspend)
        : saves_(saves), texts_(texts), line_(line), suspend_(suspend) {}

  protected:
    // Uses the reserved speaker id as key and leaves the speaker's name empty, so listeners can
    // tell narration from speech.
    void Handle(db::Narration& node) override;

  private:
    ISaveService& saves_;
    TextTokenResolver& texts_;
    sig::DialogueLineSignal& line_;
    sig::SuspendChanged& suspend_;
};

// The branches behind it are for the player to choose from.
class DoubleFlagSignalHandler : public FlowNodeOperation<db::ChoiceHub> {
  public:
    DoubleFlagSignalHandler(sig::ChoicesAllowedChanged& choicesAllowed, sig::SkipNextSignal& skipNext)
        : choicesAllowed_(choicesAllowed), skipNext_(skipNext) {}

  protected:
    // The node itself is not read, as the branches come from the flow player. Both signals are
    // only switched on here, never off.
    void Handle(db::ChoiceHub&) override {
        choicesAllowed_.Fire(true);
        skipNext_.Fire(true);
    }

  private:
    sig::ChoicesAllowedChanged& choicesAllowed_;
    sig::SkipNextSignal& skipNext_;
};
