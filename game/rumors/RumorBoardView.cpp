#include "game/rumors/RumorBoardView.h"

#include "engine/core/Random.h"
#include "engine/time/Timers.h"
#include "game/config/BoardConfig.h"
#include "game/config/SoundBank.h"
#include "game/persistence/records/GameStateEntries.h"
#include "game/things/RumorMatching.h"

#include <algorithm>

void RumorBoardView::Setup(IAudioEventTracker& tracker, IAppStateService& appState, const RecordTexts& texts) {
    revealSound_.emplace(tracker, SoundBank::instance().RumorRevealEvent);
    revealGlowHome_ = revealGlow_->transform().position();
    Pieces.Setup(*pieceParent_, *scatterArea_, tracker, appState, texts);
    subscriptions_ += submitButton_->onClick.on([this] { Submit(); });
    subscriptions_ += Pieces.PutDown.AddListener([this](auto* piece, Vec2 place) { putDown(*piece, place); });
}

void RumorBoardView::update() {
    Pieces.Update();
    for (size_t i = 0; i < threads_.size(); ++i)
        threads_[i]->setActive(slots_[i]->childCount() > 0 && slots_[i + 1]->childCount() > 0);
    submitRoot_->setActive(CanBeHandedIn());
    const std::string words = IsBusy() ? "" : smallPrint();
    smallPrint_->setText(words);
    strip_->setActive(!words.empty());
}

// A refusal stays until the player takes up or looks at another piece.
std::string RumorBoardView::smallPrint() {
    const std::string ofPiece = Pieces.SmallPrint();
    if (Pieces.Held || refusedOver_ != ofPiece) refusedOver_.reset();
    if (refusedOver_) return refusal_.text();
    return ofPiece.empty() && !blankCards_.empty() ? task_.text() : ofPiece;
}

bool RumorBoardView::CanBeHandedIn() const {
    return !IsBusy() && !Pieces.Held && pinnedPieces_.size() == kPiecesOfRumor;
}

bool RumorBoardView::isPinned(const InteractiveItemView& piece) const {
    return std::ranges::find(pinnedPieces_, piece.Record) != pinnedPieces_.end();
}

// ---- Laying it out --------------------------------------------------------------------------------------------------

void RumorBoardView::BuildCardStack(int count) {
    const Vec2 tilt = BoardConfig::instance().CardTiltRange;
    for (int i = 0; i < count; ++i) { // leaning this way and that
        GameObject& card = Assets::instantiate(*cardPrefab_, cardParent_.get());
        card.transform().setLocalEuler({0, 0, Random::range(tilt.x, tilt.y) * (i % 2 ? 1.0f : -1.0f)});
        blankCards_.push_back(card.get<RumorCard>());
    }
    alignToTopCard();
}

void RumorBoardView::alignToTopCard() {
    const Vec3 tilt{0, 0, blankCards_.back()->transform().localEuler().z};
    pinOverlay_->transform().setLocalEuler(tilt);
    pinOverlay_->setActive(true);
    revealGlow_->transform().setLocalEuler(tilt);
    revealGlow_->object().setActive(false);
}

void RumorBoardView::PlacePieces(const std::vector<const RumorPiece*>& pieces, std::vector<BoardPieceState>& states) {
    const auto places = PlacesOf(pieces, states, *scatterArea_);
    for (size_t i = 0; i < pieces.size(); ++i) Pieces.Add(*pieces[i], states, false).MoveTo(places[i]);
}

void RumorBoardView::SelectFirstPiece() {
    if (!IsBusy()) Pieces.SelectFirst();
}

// ---- Pinning them ---------------------------------------------------------------------------------------------------

void RumorBoardView::putDown(InteractiveItemView& piece, Vec2 place) {
    if (!blankCards_.empty() && blankCards_.back()->Contains(place)) {
        std::vector<Vec2> slots;
        for (const auto& slot : slots_) slots.push_back(slot->position().xy());
        pin(piece, *slots_[NearestSlot(place, slots)]);
    } else {
        std::erase(pinnedPieces_, piece.Record);
        Pieces.LayDown(piece);
    }
    refreshSubmitNudge();
}

void RumorBoardView::pin(InteractiveItemView& piece, engine::Transform& slot) {
    if (slot.childCount() > 0) {
        auto& occupant = *slot.child(0).object().get<InteractiveItemView>();
        std::erase(pinnedPieces_, occupant.Record);
        Pieces.SendBack(occupant);
    }
    piece.transform().setParent(&slot, false);
    piece.transform().setLocalPosition({});
    piece.DropSound->Play();
    if (!isPinned(piece)) pinnedPieces_.push_back(piece.Record);
}

size_t NearestSlot(Vec2 place, const std::vector<Vec2>& slots) {
    const auto distance = [place](Vec2 slot) { return (slot - place).length(); };
    return size_t(std::ranges::min_element(slots, {}, distance) - slots.begin());
}

// ---- Handing them in ------------------------------------------------------------------------------------------------

// Reminds the player now and then that the card can be handed in.
void RumorBoardView::refreshSubmitNudge() {
    if (pinnedPieces_.size() < kPiecesOfRumor || nudge_.live()) return nudge_.end();
    const auto nudge = [this] {
        shake_.cancel();
        submitButton_->transform().setEuler({});
        shake(submitButton_->object(), BoardConfig::instance().NudgeShakeAngle);
    };
    nudge();
    nudge_ = every(BoardConfig::instance().NudgePeriod, nudge);
}

void RumorBoardView::shake(GameObject& object, float angle) {
    const auto swing = [&object](float degrees) {
        return Tweens::rotateBy(object, {0, 0, 1}, degrees, 0.1f).pingPong(2);
    };
    shake_ = swing(angle).onDone([this, swing, angle] { shake_ = swing(-angle); });
}

void RumorBoardView::Submit() {
    if (!CanBeHandedIn()) return;
    isSubmitting_ = true;
    nudge_.end();
    PiecesSubmitted.Fire(pinnedPieces_);
}

void RumorBoardView::ReturnSubmittedPieces() {
    for (const auto& piece : Pieces.All())
        if (isPinned(*piece)) Pieces.SendBack(*piece);
    pinnedPieces_.clear();
    isSubmitting_ = false;
    refusedOver_ = Pieces.SmallPrint();
    shake(blankCards_.back()->object(), BoardConfig::instance().FailShakeAngle);
}

// ---- The finished card ----------------------------------------------------------------------------------------------

void RumorBoardView::ShowRumorResult(const std::string& name, const std::string& text, Ref<Sprite> picture,
                                     const std::vector<const RumorPiece*>& stillNeeded, bool isLast) {
    routines().start(reveal(name, text, picture, stillNeeded, isLast));
}

Routine RumorBoardView::reveal(std::string name, std::string text, Ref<Sprite> picture,
                               std::vector<const RumorPiece*> stillNeeded, bool isLast) {
    Pieces.SetInteractable(false);
    submitButton_->setInteractable(false);
    revealGlow_->object().setActive(true);
    revealSound_->Play();
    Tweens::alpha(*backdrop_, 1, revealDuration_);
    Tweens::alpha(*revealGlow_, 1, revealDuration_);
    co_await seconds(revealDuration_);

    const Ref<RumorCard> card = blankCards_.back();
    blankCards_.pop_back();
    card->Fill(name, text, picture);
    for (const auto& piece : Pieces.All()) // what is a part of another rumor, too, goes back
        if (isPinned(*piece) && std::ranges::count(stillNeeded, piece->Record->Id, &RumorPiece::Id) > 0) {
            std::erase(pinnedPieces_, piece->Record);
            Pieces.SendBack(*piece);
        }
    Pieces.Remove(pinnedPieces_);
    pinnedPieces_.clear();
    pinOverlay_->setActive(false);
    card->transform().setParent(revealParent_.get(), true);
    GameObject* const both[] = {&card->object(), &revealGlow_->object()};
    for (GameObject* object : both) Tweens::rotate(*object, {}, revealDuration_ / 2).ease(Ease::InOutCubic);
    co_await seconds(revealDuration_ / 2);

    Tweens::alpha(*backdrop_, 0, revealDuration_);
    Tweens::alpha(*revealGlow_, 0, revealDuration_);
    const Vec3 middle = revealTarget_->position();
    for (GameObject* object : both) Tweens::move(*object, middle, revealDuration_).ease(Ease::InOutCubic);
    co_await seconds(revealDuration_);

    Tweens::scale(card->object(), Vec3{1, 1, 1} * revealScale_, revealDuration_).ease(Ease::InOutCubic);
    co_await seconds(revealDuration_);

    revealGlow_->transform().setPosition(revealGlowHome_);
    revealOverlay_->setActive(true);
    continuePrompt_->setActive(true);
    shownCard_ = card;
    isLast_ = isLast;
    isSubmitting_ = false;
}

void RumorBoardView::DismissShownCard() {
    if (shownCard_ && !std::exchange(isDismissing_, true)) routines().start(putAway());
}

Routine RumorBoardView::putAway() {
    GameObject& card = shownCard_->object();
    continuePrompt_->setActive(false);
    Tweens::scale(card, {1, 1, 1}, revealDuration_).ease(Ease::InOutCubic);
    co_await seconds(revealDuration_);
    Tweens::move(card, usedCardTarget_->position(), cardReturnDuration_).ease(Ease::InOutCubic);
    Tweens::alpha(*revealOverlay_->get<CanvasGroup>(), 0, cardReturnDuration_);
    co_await seconds(cardReturnDuration_);

    card.transform().setAsFirstSibling();
    revealOverlay_->setActive(false);
    Pieces.SetInteractable(true);
    shownCard_ = nullptr;
    isDismissing_ = false;
    if (isLast_) {
        BoardFinished.Fire();
        co_return;
    }
    submitButton_->setInteractable(true);
    alignToTopCard();
    NextRumorReady.Fire();
}
