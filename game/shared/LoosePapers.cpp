/*
 * Keeps the papers on a board and brings two ways of carrying them, mouse and keys, to the same
 * pickUp and putDown. Add creates a paper and listens to it: a drag arrives through Raised and
 * Lowered, while GrabSelected and DropHeld serve the keys and Update moves the paper between them.
 * Held is the one paper in hand, and the board learns of it through PickedUp and PutDown. Setup
 * must come before Add, which needs the parent, the tracker and the app state.
 */
#include "game/shared/LoosePapers.h"

#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "game/config/BoardConfig.h"
#include "game/dialogue/records/RumorGroupRecord.h"
#include "game/persistence/records/GameStateEntries.h"
#include "game/shared/ScatterArea.h"

#include <algorithm>

// The reference points into the vector and is good only until the next new entry makes it grow.
BoardPieceState& StateOfPiece(uint64_t pieceId, std::vector<BoardPieceState>& states) {
    const auto state = std::ranges::find(states, pieceId, &BoardPieceState::PieceId);
    return state == states.end() ? states.emplace_back(BoardPieceState{.PieceId = pieceId}) : *state;
}

void GivePlaces(const std::vector<const RumorPiece*>& pieces, std::vector<BoardPieceState>& states) {
    std::vector<Vec2> taken;
    // Places already given are gathered first, so that a new one keeps clear of pieces later in
    // the list too. This pass also creates missing entries, so the references taken in the next
    // one stay valid.
    for (const RumorPiece* piece : pieces)
        if (const Vec2 place = StateOfPiece(piece->Id, states).BoardPosition; IsWithinArea(place))
            taken.push_back(place);
    for (const RumorPiece* piece : pieces) {
        Vec2& place = StateOfPiece(piece->Id, states).BoardPosition;
        // The new place joins the taken ones at once, or the next piece could land on it.
        if (!IsWithinArea(place)) taken.push_back(place = EmptiestPlace(taken));
    }
}

void LoosePapers::Setup(engine::Transform& parent, IAudioEventTracker& tracker, IAppStateService& appState) {
    parent_ = parent;
    tracker_ = &tracker;
    appState_ = &appState;
}

InteractiveItemView& LoosePapers::Add(const RumorPiece& piece, std::vector<BoardPieceState>& states, bool marksNews) {
    const auto& prefabs = BoardConfig::instance().PiecePrefabs;
    // Numbers beyond the list start over: 7 with three prefabs gives index 1. The list must not be
    // empty.
    const auto& prefab = prefabs[size_t(piece.Number) % prefabs.size()];
    auto& paper = *Assets::instantiate(*prefab.get(), parent_.get()).get<InteractiveItemView>();
    paper.CreateSounds(*tracker_, *appState_);
    paper.BindRecord(piece, StateOfPiece(piece.Id, states).Seen, !marksNews);
    paper.RandomTilt(false, true);
    // Looks the state up anew each time, as the vector may have grown since. The vector itself
    // must outlive the paper.
    paper.Seen.AddListener([&states](uint64_t id) { StateOfPiece(id, states).Seen = true; }).detach();
    // It rises and falls under a pointer that only passes.
    paper.Raised
        .AddListener([this, &paper] {
            if (paper.IsDragging()) pickUp(paper);
        })
        .detach();
    paper.Lowered
        .AddListener([this, &paper] {
            // Lowered also comes when a pointer merely leaves a paper, which puts nothing down.
            if (Held != &paper) return;
            EventSystem::select(nullptr); // the press has selected it
            putDown(Input::mouse()->position());
        })
        .detach();
    papers_.push_back(paper);
    return paper;
}

void LoosePapers::Remove(const std::vector<const RumorPiece*>& pieces) {
    std::erase_if(papers_, [&](const auto& paper) {
        const bool isAmongThem = std::ranges::find(pieces, paper->Record) != pieces.end();
        // Destroyed while the list is being filtered, so no reference to a destroyed paper stays
        // behind in it.
        if (isAmongThem) destroy(paper->object());
        return isAmongThem;
    });
}

void LoosePapers::Clear() {
    for (const auto& paper : papers_) destroy(paper->object());
    papers_.clear();
}

void LoosePapers::SetInteractable(bool interactable) {
    for (const auto& paper : papers_) paper->Interactable = interactable;
}

void LoosePapers::pickUp(InteractiveItemView& paper) {
    // Set before the signal, whose listeners look for the paper in Held.
    Held = paper;
    PickedUp.Fire();
    // Keeps its place on the screen while it changes parent.
    paper.transform().setParent(parent_.get(), true);
}

void LoosePapers::putDown(Vec2 place) {
    // Held is emptied before PutDown fires, so listeners find the hand free. Something must be
    // held here.
    InteractiveItemView& paper = *std::exchange(Held, nullptr);
    PutDown.Fire(&paper, place);
}

void LoosePapers::SelectFirst() {
    if (!papers_.empty()) papers_.front()->Select();
}

void LoosePapers::GrabSelected(float pointerSpeed) {
    if (Held) return DropHeld();
    const auto selected = std::ranges::find_if(papers_, &InteractiveItemView::IsSelected);
    // The time check keeps a paper just dropped from being taken up again at once.
    if (selected == papers_.end() || !(*selected)->Interactable || Time::time() < grabAgainAt_) return;
    pointerSpeed_ = pointerSpeed;
    (*selected)->SetNavigationLocked(true); // the same keys move it now
    // Comes before BringToFront, which moves the paper to the end of its siblings and so needs the
    // final parent.
    pickUp(**selected);
    Held->BringToFront();
}

void LoosePapers::DropHeld() {
    if (!Held) return;
    InteractiveItemView& paper = *Held;
    paper.SetNavigationLocked(false);
    // If the mouse was dragging it, onEndDrag now does nothing, and the paper is not put down
    // twice.
    paper.ClearDragging();
    putDown(paper.transform().position().xy());
    paper.ResetHover();
    // With a TweenDuration of 0.25, a drop at 10.0 allows the next grab from 10.25 on.
    grabAgainAt_ = Time::time() + BoardConfig::instance().TweenDuration;
}

void LoosePapers::Update() {
    // A paper dragged by the mouse is moved by its own onDrag instead.
    if (Held && !Held->IsDragging()) Held->MoveByInput(pointerSpeed_);
}

std::string LoosePapers::SmallPrint() const {
    const auto isLookedAt = [](const auto& paper) { return paper->IsRaised() || paper->IsSelected(); };
    // If one paper is raised and another selected, the one added first wins.
    const auto paper = std::ranges::find_if(papers_, isLookedAt);
    return paper == papers_.end() ? "" : (*paper)->Record->Description;
}
