#pragma once

#include "game/shared/InteractiveItemView.h"

struct BoardPieceState;

// What was heard, on pieces of paper that lie about on a board. The player takes them up and puts them down with the
// mouse, or with keyboard and gamepad; where they go is up to the board.
class LoosePapers {
  public:
    EventSignal PickedUp;                       // the one in Held
    Signal<InteractiveItemView*, Vec2> PutDown; // where it was let go
    Ref<InteractiveItemView> Held;

    void Setup(engine::Transform& parent, IAudioEventTracker& tracker, IAppStateService& appState);
    InteractiveItemView& Add(const RumorPiece& piece, std::vector<BoardPieceState>& states, bool marksNews);
    void Remove(const std::vector<const RumorPiece*>& pieces);
    void Clear();
    const std::vector<Ref<InteractiveItemView>>& All() const { return papers_; }
    void SetInteractable(bool interactable);

    void SelectFirst();
    void GrabSelected(float pointerSpeed); // puts down what is held, if anything is
    void DropHeld();                       // where it is
    void Update();
    std::string SmallPrint() const; // of the one the player looks at

  private:
    void pickUp(InteractiveItemView& paper);
    void putDown(Vec2 place);

    engine::Ref<engine::Transform> parent_;
    IAudioEventTracker* tracker_ = nullptr;
    IAppStateService* appState_ = nullptr;
    std::vector<Ref<InteractiveItemView>> papers_;
    float pointerSpeed_ = 0, grabAgainAt_ = 0;
};

// The saved state of a piece, which is new when it has none yet.
BoardPieceState& StateOfPiece(uint64_t pieceId, std::vector<BoardPieceState>& states);

// Finds a place for each piece that has none yet, where the others leave room.
void GivePlaces(const std::vector<const RumorPiece*>& pieces, std::vector<BoardPieceState>& states);
