#include "game/dialogue/DialogueDirector.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/PollSignals.h"
#include "game/things/IArticyCollectionService.h"

FlowDecision DecideFlow(const FlowState& state, const std::vector<Branch>& branches) {
    if ((state.Held != Hold::None || state.Suspended) && !state.ChoicesAllowed) return FlowDecision::Wait;
    if (branches.empty()) return FlowDecision::End;
    const auto isAnswer = [](const Branch& branch) { return dynamic_cast<db::Narration*>(branch.target) != nullptr; };
    return state.ChoicesAllowed && std::ranges::all_of(branches, isAnswer) ? FlowDecision::Offer : FlowDecision::GoOn;
}

void DialogueDirector::Initialize() {
    DialogueFlowPresenter::Initialize();
    Subscriptions += start_.AddListener([this] { command([this] { startConversation(); }); });
    Subscriptions += resume_.AddListener([this] { command([this] { resumeConversation(); }); });
    Subscriptions += continue_.AddListener([this](bool force) { command([this, force] { goOn(force); }); });
    Subscriptions += roomAtRest_.AddListener([this] {
        if (state_.Held == Hold::ForRoom) command([this] { goOn(true); });
    });
    Subscriptions += continueWithText_.AddListener([this](const std::string&) { command([this] { goOn(true); }); });
    Subscriptions += choiceSelected_.AddListener([this](int index) { command([this, index] { choose(index); }); });
    Subscriptions +=
        startObject_.AddListener([this](DatabaseObject* object) { command([this, object] { startAt(object); }); });
    Subscriptions += recordStart_.AddListener([this] { recordStart(); });
    Subscriptions += hold_.AddListener([this](Hold held) { state_.Held = held; });
    Subscriptions += suspend_.AddListener([this](bool suspended) { state_.Suspended = suspended; });
    Subscriptions += choicesAllowed_.AddListener([this](bool allowed) { state_.ChoicesAllowed = allowed; });
    Subscriptions += evening_.SecondStepReached().AddListener([this] {
        state_.Held = Hold::ForGame;
        hints_.Fire("evening-over");
    });
}

// Whoever hears what the story has paused on may want it to move: then it does so when all have heard.
void DialogueDirector::command(std::function<void()> moveFlow) {
    if (!View->alive()) return; // its screen is being left, perhaps for a game that was just loaded
    if (isAnnouncing_)
        afterAnnouncing_ = std::move(moveFlow);
    else
        moveFlow();
}
template <class Report> void DialogueDirector::announce(Report report) {
    const bool isOutermost = !std::exchange(isAnnouncing_, true);
    engine::detail::guarded("announcement", nullptr, report);
    if (!isOutermost) return;
    isAnnouncing_ = false;
    if (const auto moveFlow = std::exchange(afterAnnouncing_, nullptr)) moveFlow();
}

void DialogueDirector::OnFlowPaused(DatabaseObject* object) {
    state_.ChoicesAllowed = state_.Suspended = hasEnded_ = false;
    if (std::exchange(isBack_, false) && !saves_.IsLoaded()) return;
    saves_.GameState().FlowObjectId = object->id();
    announce([&] { DialogueFlowPresenter::OnFlowPaused(object); });
}

void DialogueDirector::OnBranchesChanged(const std::vector<Branch>& branches) {
    announce([&] {
        switch (DecideFlow(state_, branches)) {
        case FlowDecision::Wait:
            break;
        case FlowDecision::End:
            end();
            break;
        case FlowDecision::GoOn:
            goOnNextFrame_ = nextFrame([this] { command([this] { play(); }); });
            break;
        case FlowDecision::Offer:
            offer(branches);
            break;
        }
    });
}

void DialogueDirector::startConversation() {
    const uint64_t saved = saves_.GameState().FlowObjectId;
    DatabaseObject* object = saved ? DialogueDatabase::instance().find(saved) : nullptr;
    isBack_ = object != nullptr;
    if (saved && !object) Log::error("the story has no object " + std::to_string(saved) + "; it starts anew");
    if (!object) object = collection_.StartObject();
    if (!object) return Log::error("the story does not know where to start");
    const bool isEveningOver = evening_.Step() == EveningStep::Page || evening_.Step() == EveningStep::Over;
    state_.Held = isEveningOver ? Hold::ForGame : Hold::None;
    hints_.Fire(isEveningOver ? "evening-over" : "conversation");
    startAt(object);
}

void DialogueDirector::startAt(DatabaseObject* object) {
    if (!object) {
        Log::error("the story turns off to an object that does not exist");
        return announce([this] { end(); });
    }
    goOnNextFrame_.end();
    View->SetStartNode(object, false);
}

void DialogueDirector::resumeConversation() {
    uint64_t& node = saves_.GameState().ResumeNodeId;
    if (!node) return;
    DatabaseObject* object = DialogueDatabase::instance().find(node);
    if (!object) {
        Log::error("the story has no object " + std::to_string(node) + " to come back to");
        node = 0;
        return announce([this] { end(); }); // this time for good
    }
    state_.Held = Hold::None;
    startAt(object);
}

void DialogueDirector::recordStart() {
    const DatabaseObject* current = View->CurrentObject();
    if (!current) return;
    saves_.GameState().FlowObjectId = current->id();
    Log::info("the story will go on at " + current->technicalName());
}

void DialogueDirector::goOn(bool force) {
    if (force) state_.Held = Hold::None;
    if (state_.Held == Hold::None) play();
}

void DialogueDirector::play() {
    goOnNextFrame_.end();
    choices_.clear();
    if (hasEnded_ || !View->CurrentObject()) return;
    if (View->HasBranches()) return View->Play();
    announce([this] { end(); });
}

void DialogueDirector::offer(const std::vector<Branch>& branches) {
    goOnNextFrame_.end();
    choices_ = branches;
    state_.Held = Hold::ForGame; // a press to read on takes none of them
    for (int i = 0; i < int(branches.size()); ++i)
        choiceOffered_.Fire({.Index = i, .Enabled = true, .Target = branches[i].target});
    if (branches.size() > 1) showPoll_.Fire(kAnswersPanel);
    choicesPresented_.Fire();
    hints_.Fire("answers");
}

void DialogueDirector::choose(int index) {
    if (index < 0 || index >= int(choices_.size())) return;
    const Branch chosen = choices_[index];
    choices_.clear();
    resetPoll_.Fire(kAnswersPanel);
    hints_.Fire("conversation");
    state_.Held = Hold::None;
    View->PlayBranch(chosen);
    play(); // what the player has said needs no reading
}

void DialogueDirector::end() {
    goOnNextFrame_.end();
    state_.Held = Hold::ForGame;
    hasEnded_ = true;
    GameStateRecord& game = saves_.GameState();
    if (game.ResumeNodeId == 0 && !View->RetainEntriesOnEnd) {
        const std::vector<VisitorEntry> visitors = game.Visitors;
        for (const VisitorEntry& visitor : visitors) leave_.Fire(visitor.CharacterId.str());
        game.Visitors.clear();
    }
    ended_.Fire();
}
