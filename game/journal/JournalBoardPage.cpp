#include "game/journal/JournalBoardPage.h"

#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/dialogue/IArticyCollectionService.h"
#include "game/input/IAppStateService.h"
#include "game/persistence/ISaveService.h"
#include "game/rumors/RumorMatching.h"
#include "game/rumors/RumorTexts.h"

void JournalBoardPage::update() {
    Pieces.Update();
    smallPrint_->setText(Pieces.SmallPrint());
}

void JournalBoardPage::SetPieces(const std::vector<const RumorPiece*>& pieces, std::vector<BoardPieceState>& states) {
    Pieces.Clear();
    GivePlaces(pieces, states);
    hasNews_ = false;
    for (const RumorPiece* piece : pieces) {
        const BoardPieceState& state = StateOfPiece(piece->Id, states);
        hasNews_ |= !state.Seen;
        InteractiveItemView& paper = Pieces.Add(*piece, states, true);
        paper.transform().setPosition(scatterArea_->NormalizedToWorld(state.BoardPosition));
        paper.Interactable = true;
    }
    introduction_->setActive(pieces.empty());
}

Vec2 JournalBoardPage::Settle(InteractiveItemView& piece) const {
    piece.RandomTilt(false, false);
    return scatterArea_->WorldToNormalized(piece.KeepInsideBounds(scatterArea_->GetWorldBounds()).xy());
}

void JournalBoardPagePresenter::Initialize() {
    View->Pieces.Setup(View->PieceParent(), tracker_, appState_);
    Subscriptions += View->RefreshRequested.AddListener([this] {
        RefreshRumorTexts(rumors_, texts_, saves_.Settings());
        const auto pieces =
            LoosePieces(rumors_.GetAll(), collection_.CollectedPieceIds(), collection_.CompletedGroupIds());
        View->SetPieces(pieces, saves_.GameState().BoardEntries);
    });
    Subscriptions += View->Pieces.PutDown.AddListener([this](InteractiveItemView* piece, Vec2) {
        const Vec2 place = View->Settle(*piece);
        if (IsWithinArea(place)) StateOfPiece(piece->Record->Id, saves_.GameState().BoardEntries).BoardPosition = place;
    });
    Subscriptions += GameConfig::instance().InputActions()[DefaultUIActions::Select].performed.on([this](InputAction&) {
        if (View->IsActive() && appState_.CurrentAppState() == AppStateId::Journal)
            View->Pieces.GrabSelected(saves_.Settings().GetFloat(SettingKey::PointerSpeed));
    });
}
