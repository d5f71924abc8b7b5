#include "game/journal/JournalBoardPage.h"

#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/input/IAppStateService.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/RumorMatching.h"

void JournalBoardPage::update() {
    Pieces.Update();
    smallPrint_->setText(Pieces.SmallPrint());
}

void JournalBoardPage::SetPieces(const std::vector<const RumorPiece*>& pieces, std::vector<BoardPieceState>& states) {
    Pieces.Clear();
    const auto places = PlacesOf(pieces, states, *scatterArea_);
    hasNews_ = false;
    for (size_t i = 0; i < pieces.size(); ++i) {
        hasNews_ |= !StateOfPiece(pieces[i]->Id, states).Seen;
        InteractiveItemView& paper = Pieces.Add(*pieces[i], states, true);
        paper.transform().setPosition(places[i]);
        paper.Interactable = true;
    }
    introduction_->setActive(pieces.empty());
}

void JournalBoardPage::KeepPlaces(std::vector<BoardPieceState>& states) const {
    for (const auto& paper : Pieces.All()) {
        const Vec2 place = scatterArea_->WorldToNormalized(paper->RestingPlace().xy());
        if (IsWithinArea(place)) StateOfPiece(paper->Record->Id, states).BoardPosition = place;
    }
}

void JournalBoardPagePresenter::Initialize() {
    View->Setup(tracker_, appState_, texts_);
    Subscriptions += View->RefreshRequested.AddListener([this] {
        const auto pieces =
            LoosePieces(rumors_.GetAll(), collection_.CollectedPieceIds(), collection_.CompletedGroupIds());
        View->SetPieces(pieces, saves_.GameState().BoardEntries);
    });
    Subscriptions += appState_.InputModeChanged().AddListener([this](InputMode) { View->Pieces.DropHeld(); });
    Subscriptions += View->Pieces.PutDown.AddListener([this](InteractiveItemView* piece, Vec2) {
        View->Pieces.LayDown(*piece);
        View->KeepPlaces(saves_.GameState().BoardEntries);
    });
    Subscriptions += GameConfig::instance().InputActions()[DefaultUIActions::Select].performed.on([this](InputAction&) {
        if (View->IsActive() && appState_.CurrentAppState() == AppStateId::Journal)
            View->Pieces.GrabSelected(saves_.Settings().GetFloat(SettingKey::PointerSpeed));
    });
}
