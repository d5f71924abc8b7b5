/*
 * Handlers for nodes that change the scene rather than speak: the end of an evening, loops, music,
 * transitions, the journal, the tutorial and the story's end. Some write to the saved game and
 * drive a service, others only pass the node on as signals. Most finish within Handle; the music
 * handler may go on later, and therefore keeps subscriptions of its own. The flags at the story's
 * end are shared through SharedValue instead of being fired.
 */
#pragma once

#include "framework/AudioEvent.h"
#include "framework/DialogueFlow.h"
#include "framework/SharedValue.h"
#include "game/dialogue/tutorial/EmptyClickDetector.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/evening/OutcomeFlags.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/JournalSignals.h"
#include "game/signals/ScreenSignals.h"
#include "game/signals/StorySignals.h"

class IArticyCollectionService;
class IAudioParameterModel;
class IAudioService;
class ISaveService;

// What the story does with the evening, the screen and the music.

// The evening is over: page or rumor board, then the card of the next one.
class PhaseStartHandler : public FlowNodeOperation<db::PhaseStart> {
  public:
    PhaseStartHandler(ISaveService& saves, IAudioParameterModel& evening, IArticyCollectionService& collection,
                      sig::HoldChanged& hold)
        : saves_(saves), evening_(evening), collection_(collection), hold_(hold) {}

  protected:
    void Handle(db::PhaseStart& node) override;

  private:
    ISaveService& saves_;
    IAudioParameterModel& evening_;
    IArticyCollectionService& collection_;
    sig::HoldChanged& hold_;
};

// Without a delay the loop is started only if none is playing, so a running one is not
// interrupted. With a delay, a known mode stops it first and decides how long the silence lasts.
class LoopSoundHandler : public FlowNodeOperation<db::LoopSound> {
  public:
    LoopSoundHandler(IAudioEventTracker& tracker, IAudioService& audio, ISaveService& saves)
        : tracker_(tracker), audio_(audio), saves_(saves) {}

  protected:
    void Handle(db::LoopSound& node) override;

  private:
    IAudioEventTracker& tracker_;
    IAudioService& audio_;
    ISaveService& saves_;
};

// Other music, and short announcements: some at once, the others with the music.
class MusicAnnouncementHandler : public FlowNodeOperation<db::MusicAnnouncement> {
  public:
    MusicAnnouncementHandler(ISaveService& saves, sig::ScreenFadeRequested& fade, sig::MusicSignal& music,
                             sig::ScreenEffectSignal& effect, sig::AnnouncementShown& shown, sig::HoldChanged& hold,
                             sig::ScreenSignal& screen)
        : saves_(saves), fade_(fade), music_(music), effect_(effect), shown_(shown), hold_(hold), screen_(screen) {}

  protected:
    void Handle(db::MusicAnnouncement& node) override;

  private:
    // Defined in the source file, since only references to it are needed here.
    struct Announcement;
    void proceed(const Announcement& announcement);
    // The last stage, reached directly or as the fader's action.
    void changeMusic(const Announcement& announcement);

    ISaveService& saves_;
    sig::ScreenFadeRequested& fade_;
    sig::MusicSignal& music_;
    sig::ScreenEffectSignal& effect_;
    sig::AnnouncementShown& shown_;
    sig::HoldChanged& hold_;
    sig::ScreenSignal& screen_;
    // The wait and the listener both capture this handler. Ending proceedLater_ calls the stage
    // off, which a new music node and a change of screen both do.
    Subscription proceedLater_, screenChange_;
};

// Takes nothing from the node: being paused on it is the whole request.
class SignalNodeHandler : public FlowNodeOperation<db::CaptionTransition> {
  public:
    SignalNodeHandler(sig::HoldChanged& hold, sig::CaptionTransitionRequested& transition)
        : hold_(hold), transition_(transition) {}

  protected:
    void Handle(db::CaptionTransition&) override {
        // The hold comes first, so that it is in place before any listener acts on the transition.
        hold_.Fire(Hold::ForRoom);
        transition_.Fire();
    }

  private:
    sig::HoldChanged& hold_;
    sig::CaptionTransitionRequested& transition_;
};

class SignalEnumNodeHandler : public FlowNodeOperation<db::JournalOpening> {
  public:
    SignalEnumNodeHandler(sig::OpenJournalSignal& open, sig::JournalTabSignal& tab) : open_(open), tab_(tab) {}

  protected:
    void Handle(db::JournalOpening& node) override {
        // The tab is sent before the journal is opened, so that it can open on the right page.
        tab_.Fire(node.bookOpening().journalTab());
        open_.Fire();
    }

  private:
    sig::OpenJournalSignal& open_;
    sig::JournalTabSignal& tab_;
};

// The first begins a tutorial, which clicks lead through; the second ends it.
class ClickModeToggleHandler : public FlowNodeOperation<db::ClickModeToggle> {
  public:
    explicit ClickModeToggleHandler(sig::SuspendChanged& suspend) : suspend_(suspend) {}

  protected:
    void Handle(db::ClickModeToggle&) override {
        // The mode is kept by EmptyClickDetector, not by this handler, so the nodes have to come
        // in pairs: a third would begin a tutorial again. Suspend is fired only when the toggle
        // returns false.
        if (!EmptyClickDetector::ToggleMode()) suspend_.Fire(true);
    }

  private:
    sig::SuspendChanged& suspend_;
};

// The story ends here. On: whatever became of the requests, the closing picture has no variant for it.
template <class TNode, bool locked> class SceneFlagsHandler : public FlowNodeOperation<TNode> {
  public:
    explicit SceneFlagsHandler(SharedValue<OutcomeFlags>& flags) : flags_(flags) {}

  protected:
    void Handle(TNode&) override {
        // Written before Ready, so whoever waits for Ready finds the choice already made. It is
        // set in both variants, so a later node overrides an earlier one.
        flags_->OutcomeLocked = locked;
        flags_->Ready = true;
    }

  private:
    SharedValue<OutcomeFlags>& flags_;
};
using SceneFlagsOnHandler = SceneFlagsHandler<db::SceneFlagsOn, true>;
using SceneFlagsOffHandler = SceneFlagsHandler<db::SceneFlagsOff, false>;
