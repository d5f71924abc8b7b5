#include "game/rumors/papers/LoosePapers.h"

#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "game/config/BoardConfig.h"
#include "game/persistence/records/GameStateEntries.h"
#include "game/rumors/papers/PaperPlaces.h"
#include "game/rumors/papers/ScatterArea.h"
#include "game/things/records/RumorGroupRecord.h"
#include "game/things/texts/RecordTexts.h"

#include <algorithm>

BoardPieceState& StateOfPiece(uint64_t pieceId, std::vector<BoardPieceState>& states) {
    const auto state = std::ranges::find(states, pieceId, &BoardPieceState::PieceId);
    return state == states.end() ? states.emplace_back(BoardPieceState{.PieceId = pieceId}) : *state;
}

std::vector<Vec2> PlacesOf(const std::vector<const RumorPiece*>& pieces, std::vector<BoardPieceState>& states,
                           const ScatterArea& area) {
    std::vector<Vec2> taken;
    for (const RumorPiece* piece : pieces)
        if (const Vec2 place = StateOfPiece(piece->Id, states).BoardPosition; IsWithinArea(place))
            taken.push_back(place);
    for (const RumorPiece* piece : pieces) {
        Vec2& place = StateOfPiece(piece->Id, states).BoardPosition;
        if (!IsWithinArea(place)) taken.push_back(place = EmptiestPlace(taken));
    }
    const Vec2 size = area.Size(); // room is made as if it lay straight: a book that is just being opened does not
    std::vector<Vec2> places;
    for (const RumorPiece* piece : pieces) {
        const Vec2 part = StateOfPiece(piece->Id, states).BoardPosition;
        places.push_back({part.x * size.x, part.y * size.y});
    }
    MakeRoom(places, {{}, size});
    for (Vec2& place : places) place = area.NormalizedToWorld({place.x / size.x, place.y / size.y}).xy();
    return places;
}

void LoosePapers::Setup(engine::Transform& parent, const ScatterArea& area, IAudioEventTracker& tracker,
                        IAppStateService& appState, const RecordTexts& texts) {
    parent_ = parent;
    area_ = area;
    tracker_ = &tracker;
    appState_ = &appState;
    texts_ = &texts;
}

InteractiveItemView& LoosePapers::Add(const RumorPiece& piece, std::vector<BoardPieceState>& states, bool marksNews) {
    const auto& prefabs = BoardConfig::instance().PiecePrefabs;
    if (prefabs.empty()) throw InvalidOperation(std::string(BoardConfig::kPath) + " names no piecePrefabs");
    const auto& prefab = prefabs[size_t(piece.Number) % prefabs.size()];
    auto& paper = *Assets::instantiate(*prefab.get(), parent_.get()).get<InteractiveItemView>();
    paper.CreateSounds(*tracker_, *appState_);
    paper.BindRecord(piece, texts_->NameOf(piece), StateOfPiece(piece.Id, states).Seen, !marksNews);
    paper.RandomTilt(false, true);
    paper.Seen.AddListener([&states](uint64_t id) { StateOfPiece(id, states).Seen = true; }).detach();
    // It rises and falls under a pointer that only passes.
    paper.Raised
        .AddListener([this, &paper] {
            if (paper.IsDragging()) pickUp(paper);
        })
        .detach();
    paper.Lowered
        .AddListener([this, &paper] {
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
    if (Held && Held != &paper) DropHeld();
    Held = paper;
    PickedUp.Fire();
    paper.transform().setParent(parent_.get(), true);
}

void LoosePapers::putDown(Vec2 place) {
    InteractiveItemView& paper = *std::exchange(Held, nullptr);
    paper.SetCarried(false);
    PutDown.Fire(&paper, place);
}

void LoosePapers::LayDown(InteractiveItemView& paper) {
    paper.RandomTilt(false, false);
    paper.KeepInsideBounds(area_->GetWorldBounds());
    makeRoomFor(paper);
}

void LoosePapers::SendBack(InteractiveItemView& paper) {
    paper.transform().setParent(parent_.get(), true);
    paper.transform().setLocalScale({1, 1, 1});
    paper.ReturnHomeAfterDelay();
    makeRoomFor(paper);
}

void LoosePapers::makeRoomFor(InteractiveItemView& paper) {
    std::vector<Ref<InteractiveItemView>> loose;
    for (const auto& other : papers_)
        if (other != &paper && other->transform().parent() == parent_.get()) loose.push_back(other);
    loose.emplace_back(paper);
    std::vector<Vec2> places;
    for (const auto& one : loose) places.push_back(one->RestingPlace().xy());
    MakeRoom(places, area_->GetWorldBounds(), places.size() - 1);
    for (size_t i = 0; i < loose.size(); ++i)
        if (places[i] != loose[i]->RestingPlace().xy()) loose[i]->SlideTo(places[i]);
}

void LoosePapers::SelectFirst() {
    if (!papers_.empty()) papers_.front()->Select();
}

void LoosePapers::GrabSelected(float pointerSpeed) {
    if (Held) return DropHeld();
    const auto selected = std::ranges::find_if(papers_, &InteractiveItemView::IsSelected);
    if (selected == papers_.end() || !(*selected)->Interactable || Time::time() < grabAgainAt_) return;
    pointerSpeed_ = pointerSpeed;
    (*selected)->SetCarried(true);
    pickUp(**selected);
    Held->BringToFront();
}

void LoosePapers::DropHeld() {
    if (!Held) return;
    InteractiveItemView& paper = *Held;
    paper.ClearDragging();
    putDown(paper.transform().position().xy());
    paper.ResetHover();
    grabAgainAt_ = Time::time() + BoardConfig::instance().TweenDuration;
}

void LoosePapers::Update() {
    if (Held && !Held->IsDragging()) Held->MoveByInput(pointerSpeed_);
    linkNeighbours();
}

void LoosePapers::linkNeighbours() {
    std::vector<Vec2> places;
    for (const auto& paper : papers_) places.push_back(paper->transform().position().xy());
    for (int i = 0; i < int(papers_.size()); ++i) {
        const auto next = [&](Direction direction) {
            const int paper = NextPaper(places, i, direction);
            return paper < 0 ? Ref<Selectable>() : Ref<Selectable>(papers_[size_t(paper)]->Control());
        };
        Navigation& navigation = papers_[size_t(i)]->Control().navigation;
        navigation = {navigation.mode, next(Direction::Left), next(Direction::Right), next(Direction::Up),
                      next(Direction::Down)};
    }
}

void LoosePapers::RefreshTexts() {
    for (const auto& paper : papers_) paper->SetText(texts_->NameOf(*paper->Record));
}

std::string LoosePapers::SmallPrint() const {
    const auto isLookedAt = [](const auto& paper) { return paper->IsRaised() || paper->IsSelected(); };
    const auto paper = std::ranges::find_if(papers_, isLookedAt);
    return paper == papers_.end() ? "" : texts_->DescriptionOf(*(*paper)->Record);
}
