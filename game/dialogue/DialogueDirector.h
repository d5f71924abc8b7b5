#pragma once

#include "framework/DialogueFlow.h"
#include "game/signals/DialogueSignals.h"

class IArticyCollectionService;
class IAudioParameterModel;
class ISaveService;
namespace sig {
struct HintKeySignal;
struct ResetPoll;
struct ShowPoll;
}

// The conversation of a screen, beside its flow player.
class DialogueView : public DialogueFlowBridge {
  public:
    bool RetainEntriesOnEnd = false; // the guests stay when the conversation is over
    const DatabaseObject* CurrentObject() const { return player().startOn(); }
    bool HasBranches() const { return !player().branches().empty(); }

    static constexpr auto kFields = fields<DialogueFlowBridge, &DialogueView::RetainEntriesOnEnd>();
};

// What the branches at a pause lead to.
enum class FlowDecision {
    Wait,  // for the player or the game
    End,   // the conversation is over
    GoOn,  // by itself
    Offer, // the player chooses
};
struct FlowState {
    Hold Held = Hold::None;      // waits for the game: only a forced continue, a choice or a resumption goes on
    bool Suspended = false;      // waits for the player
    bool ChoicesAllowed = false; // at this pause
};
FlowDecision DecideFlow(const FlowState& state, const std::vector<Branch>& branches);

// Leads the conversation: announces each object the story pauses on, and goes on when nothing waits any more. It never
// moves the story while it announces: a command given meanwhile is carried out afterwards.
class DialogueDirector : public DialogueFlowPresenter<DialogueView> {
  public:
    DialogueDirector(sig::FlowPausedSignal& flowPaused, ISaveService& saves, IArticyCollectionService& collection,
                     IAudioParameterModel& evening, sig::StartRequested& start, sig::ContinueRequested& goOn,
                     sig::RoomAtRest& roomAtRest, sig::RecordStartRequested& recordStart, sig::HoldChanged& hold,
                     sig::SuspendChanged& suspend, sig::ChoicesAllowedChanged& choicesAllowed,
                     sig::StartObjectAssigned& startObject, sig::DialogueChoiceSignal& choiceOffered,
                     sig::ChoicesPresented& choicesPresented, sig::ChoiceSelected& choiceSelected,
                     sig::ResumeRequested& resume, sig::ContinueWithTextSignal& continueWithText,
                     sig::LeaveSignal& leave, sig::ConversationEnded& ended, sig::HintKeySignal& hints,
                     sig::ShowPoll& showPoll, sig::ResetPoll& resetPoll)
        : DialogueFlowPresenter(flowPaused), saves_(saves), collection_(collection), evening_(evening), start_(start),
          continue_(goOn), roomAtRest_(roomAtRest), recordStart_(recordStart), hold_(hold), suspend_(suspend),
          choicesAllowed_(choicesAllowed), startObject_(startObject), choiceOffered_(choiceOffered),
          choicesPresented_(choicesPresented), choiceSelected_(choiceSelected), resume_(resume),
          continueWithText_(continueWithText), leave_(leave), ended_(ended), hints_(hints), showPoll_(showPoll),
          resetPoll_(resetPoll) {}
    void Initialize() override;

  private:
    void OnFlowPaused(DatabaseObject* object) override;
    void OnBranchesChanged(const std::vector<Branch>& branches) override;
    void OnDispose() override { goOnNextFrame_.end(); }

    void command(std::function<void()> moveFlow);
    template <class Report> void announce(Report report);
    void startConversation();
    void startAt(DatabaseObject* object);
    void resumeConversation();
    void recordStart();
    void goOn(bool force);
    void play();
    void offer(const std::vector<Branch>& branches);
    void choose(int index);
    void end();

    ISaveService& saves_;
    IArticyCollectionService& collection_;
    IAudioParameterModel& evening_;
    sig::StartRequested& start_;
    sig::ContinueRequested& continue_;
    sig::RoomAtRest& roomAtRest_;
    sig::RecordStartRequested& recordStart_;
    sig::HoldChanged& hold_;
    sig::SuspendChanged& suspend_;
    sig::ChoicesAllowedChanged& choicesAllowed_;
    sig::StartObjectAssigned& startObject_;
    sig::DialogueChoiceSignal& choiceOffered_;
    sig::ChoicesPresented& choicesPresented_;
    sig::ChoiceSelected& choiceSelected_;
    sig::ResumeRequested& resume_;
    sig::ContinueWithTextSignal& continueWithText_;
    sig::LeaveSignal& leave_;
    sig::ConversationEnded& ended_;
    sig::HintKeySignal& hints_;
    sig::ShowPoll& showPoll_;
    sig::ResetPoll& resetPoll_;

    FlowState state_;
    bool hasEnded_ = false;       // until the story pauses again
    bool isBack_ = false;         // from another screen: the object the story stands on was announced before
    std::vector<Branch> choices_; // on offer
    Subscription goOnNextFrame_;
    bool isAnnouncing_ = false;
    std::function<void()> afterAnnouncing_;
};
