#include "game/rumors/RumorBoardPresenter.h"

#include "engine/time/Timers.h"
#include "engine/ui/EventSystem.h"
#include "game/config/BoardConfig.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/input/InputMapSteps.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/MixingSignals.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/RumorMatching.h"
#include "game/things/catalogues/ThingCatalogues.h"
#include "game/things/texts/RecordTexts.h"

static db::StoryVariableNamespace11& board() { return db::StoryVariables::Default()->Board(); }

void RumorBoardPresenter::Initialize() {
    View->Setup(tracker_, appState_, texts_);
    hintSound_.emplace(tracker_, SoundBank::instance().UiClick);
    listenToView();
    startBoard();
    View->ShowHintButton(board().HintKnown());
    listenToInput();
    Subscriptions += languageChanged_.AddListener([this] { View->Pieces.RefreshTexts(); });
}

void RumorBoardPresenter::listenToView() {
    Subscriptions += View->Pieces.PickedUp.AddListener([this] { hints_.Fire(std::string(kHeldHints)); });
    Subscriptions += View->Pieces.PutDown.AddListener([this](auto*, Vec2) {
        hints_.Fire(std::string(kFreeHints));
        if (View->CanBeHandedIn()) hints_.Fire("card-full");
    });
    Subscriptions += View->PiecesSubmitted.AddListener([this](const auto& pieces) { onPiecesSubmitted(pieces); });
    Subscriptions += View->HintRequested.AddListener([this] { showHint(); });
    Subscriptions += View->BoardFinished.AddListener([this] { leave(); });
    Subscriptions += View->NextRumorReady.AddListener([this] {
        for (InputMapId map : kRumorBoardMaps) appState_.EnableMap(map);
        hints_.Fire(std::string(kFreeHints));
        if (!appState_.IsPointing()) View->SelectFirstPiece();
    });
}

void RumorBoardPresenter::listenToInput() {
    const auto on = [this](RumorActions action, void (*act)(RumorBoardPresenter&)) {
        Subscriptions += GameConfig::instance().InputActions()[action].performed.on([this, act](InputAction&) {
            if (appState_.CurrentAppState() == AppStateId::RumorBoard) act(*this);
        });
    };
    on(RumorActions::Submit, [](auto& self) { self.View->Submit(); });
    on(RumorActions::Select,
       [](auto& self) { self.View->Pieces.GrabSelected(self.saves_.Settings().GetFloat(SettingKey::PointerSpeed)); });
    on(RumorActions::Drop, [](auto& self) { self.View->Pieces.DropHeld(); });
    on(RumorActions::Hint, [](auto& self) {
        self.showHint();
        self.hintSound_->Play();
    });
    Subscriptions += appState_.AnyButtonPressed().AddListener([this] {
        if (appState_.CurrentAppState() == AppStateId::RumorBoard) View->DismissShownCard();
    });
    Subscriptions += appState_.InputModeChanged().AddListener([this](InputMode) { View->Pieces.DropHeld(); });
    Subscriptions += appState_.SelectionRequested().AddListener([this] {
        if (appState_.CurrentAppState() == AppStateId::RumorBoard) View->SelectFirstPiece();
    });
}

std::vector<const RumorPiece*> RumorBoardPresenter::loosePieces() const {
    return LoosePieces(rumors_.GetAll(), collection_.CollectedPieceIds(), collection_.CompletedGroupIds());
}

void RumorBoardPresenter::startBoard() {
    remainingRumors_ = collection_.PendingGroupCount();
    if (remainingRumors_ <= 0) return leave();
    View->Show();
    View->BuildCardStack(remainingRumors_);
    Subscriptions += after(BoardConfig::instance().PieceSpawnDelay, [this] {
        View->PlacePieces(loosePieces(), saves_.GameState().BoardEntries);
        if (appState_.CurrentAppState() == AppStateId::RumorBoard) onStateChanged(AppStateId::RumorBoard);
    });
    Subscriptions += stateChanged_.AddListener([this](AppStateId state) { onStateChanged(state); });
}

// Another screen may lie on top of the board for a while.
void RumorBoardPresenter::onStateChanged(AppStateId state) {
    const bool isOpen = state == AppStateId::RumorBoard;
    View->SetInteractable(isOpen);
    if (!isOpen) return View->Pieces.DropHeld();
    if (!appState_.IsPointing()) View->SelectFirstPiece();
}

void RumorBoardPresenter::onPiecesSubmitted(const std::vector<const RumorPiece*>& pieces) {
    const RumorGroupRecord* rumor = MatchRumor(rumors_.GetAll(), pieces, collection_.CompletedGroupIds());
    hints_.Fire("card-empty");
    rumor ? complete(*rumor) : countFailure();
}

void RumorBoardPresenter::complete(const RumorGroupRecord& rumor) {
    appState_.DisableAllMaps(); // until the next one
    hints_.Fire("rumor-told");
    EventSystem::select(nullptr);
    --remainingRumors_;
    collection_.CompleteGroup(rumor.MatchKey);
    View->ShowRumorResult(texts_.NameOf(rumor), texts_.DescriptionOf(rumor),
                          SpriteCatalogue::instance().GetSprite(rumor.MatchKey), loosePieces(), remainingRumors_ <= 0);
    achievements_.Fire(AchievementId::RumorCompleted);
}

void RumorBoardPresenter::countFailure() {
    if (++failedSubmissions_ >= BoardConfig::instance().FailuresBeforeHint) {
        UnlockHint();
        View->ShowHintButton(true);
    }
    View->ReturnSubmittedPieces();
}

void RumorBoardPresenter::UnlockHint() {
    board().SetHintKnown(true);
    View->PlayHintUnlock();
}

// The pieces of a rumor that can be put together stir; those of the next one a moment later.
void RumorBoardPresenter::showHint() {
    if (View->IsBusy() || !board().HintKnown()) return;
    constexpr float kSecondsEach = 1;
    float delay = 0;
    for (const RumorGroupRecord& rumor : rumors_.GetAll()) {
        if (!IsReady(rumor, collection_.CollectedPieceIds(), collection_.CompletedGroupIds())) continue;
        Subscriptions += after(delay, [this, &rumor] {
            for (const auto& item : View->Pieces.All())
                if (std::ranges::find(rumor.Pieces, item->Record->Id, &RumorPiece::Id) != rumor.Pieces.end())
                    item->PlayTrigger();
        });
        delay += kSecondsEach;
    }
}

void RumorBoardPresenter::leave() {
    evening_.Advance();
    Subscriptions += after(0.5f, [this] { screens_.Fire(ScreenId::Inn); });
}
