#pragma once

#include "game/shared/InteractiveItemView.h"

class RecordTexts;
class ScatterArea;
struct BoardPieceState;

// What was heard, on pieces of paper that lie about on a board. The player takes them up and puts them down with the
// mouse, or with keyboard and gamepad; where they go is up to the board.
class LoosePapers {
  public:
    EventSignal PickedUp;                       // the one in Held
    Signal<InteractiveItemView*, Vec2> PutDown; // where it was let go
    Ref<InteractiveItemView> Held;

    void Setup(engine::Transform& parent, const ScatterArea& area, IAudioEventTracker& tracker,
               IAppStateService& appState, const RecordTexts& texts);
    InteractiveItemView& Add(const RumorPiece& piece, std::vector<BoardPieceState>& states, bool marksNews);
    void LayDown(InteractiveItemView& paper);  // where it was let go
    void SendBack(InteractiveItemView& paper); // to where it lay before
    void Remove(const std::vector<const RumorPiece*>& pieces);
    void Clear();
    const std::vector<Ref<InteractiveItemView>>& All() const { return papers_; }
    void SetInteractable(bool interactable);
    void RefreshTexts(); // in another language

    void SelectFirst();
    void GrabSelected(float pointerSpeed); // puts down what is held, if anything is
    void DropHeld();                       // where it is
    void Update();
    std::string SmallPrint() const; // of the one the player looks at

  private:
    void pickUp(InteractiveItemView& paper);
    void putDown(Vec2 place);
    void makeRoomFor(InteractiveItemView& paper);
    void linkNeighbours();

    engine::Ref<engine::Transform> parent_;
    engine::Ref<const ScatterArea> area_;
    IAudioEventTracker* tracker_ = nullptr;
    IAppStateService* appState_ = nullptr;
    const RecordTexts* texts_ = nullptr;
    std::vector<Ref<InteractiveItemView>> papers_;
    float pointerSpeed_ = 0, grabAgainAt_ = 0;
};

// The saved state of a piece, which is new when it has none yet.
BoardPieceState& StateOfPiece(uint64_t pieceId, std::vector<BoardPieceState>& states);

// Where each of the pieces will lie. Those that have no place yet get one where the others leave room.
std::vector<Vec2> PlacesOf(const std::vector<const RumorPiece*>& pieces, std::vector<BoardPieceState>& states,
                           const ScatterArea& area);
