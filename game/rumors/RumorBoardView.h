#pragma once

#include "engine/time/Routines.h"
#include "framework/ButtonSignal.h"
#include "framework/FrameworkBehaviour.h"
#include "game/rumors/RumorCard.h"
#include "game/rumors/papers/LoosePapers.h"
#include "game/rumors/papers/ScatterArea.h"

// The cork board. What was heard lies about on it; the pieces dropped on the top card are pinned to its places, and the
// card is handed in. Whether they make a rumor is for the presenter to say.
class RumorBoardView : public FrameworkBehaviour {
  public:
    LoosePapers Pieces;
    Signal<std::vector<const RumorPiece*>> PiecesSubmitted;
    EventSignal BoardFinished, NextRumorReady; // a finished card was put away: the last one, or not
    ButtonSignal HintRequested;

    void Setup(IAudioEventTracker& tracker, IAppStateService& appState, const RecordTexts& texts);
    void SetInteractable(bool interactable) { canvasGroup_->interactable = interactable; }
    void ShowHintButton(bool shown) { hintButton_->setActive(shown); }
    void PlayHintUnlock() { boardAnimator_->setTrigger("hint"); }
    bool IsBusy() const { return shownCard_ || isSubmitting_; } // judging, or showing what came of it
    bool CanBeHandedIn() const;

    void BuildCardStack(int count); // one for each rumor that can be put together
    void PlacePieces(const std::vector<const RumorPiece*>& pieces, std::vector<BoardPieceState>& states);
    void SelectFirstPiece();

    void Submit();
    void ReturnSubmittedPieces();
    void ShowRumorResult(const std::string& name, const std::string& text, Ref<Sprite> picture,
                         const std::vector<const RumorPiece*>& stillNeeded, bool isLast);
    void DismissShownCard();

  protected:
    void update() override;

  private:
    bool isPinned(const InteractiveItemView& piece) const;
    void putDown(InteractiveItemView& piece, Vec2 place);
    void pin(InteractiveItemView& piece, engine::Transform& slot);
    void refreshSubmitNudge();
    std::string smallPrint();
    void shake(GameObject& object, float angle);
    void alignToTopCard();
    Routine reveal(std::string name, std::string text, Ref<Sprite> picture, std::vector<const RumorPiece*> stillNeeded,
                   bool isLast);
    Routine putAway();

    Ref<CanvasGroup> canvasGroup_;
    Ref<Animator> boardAnimator_;
    Ref<ScatterArea> scatterArea_;
    Ref<engine::Transform> pieceParent_;
    Ref<Prefab> cardPrefab_;
    Ref<engine::Transform> cardParent_;
    Ref<GameObject> pinOverlay_; // lies on the top card, with the places for the pieces
    std::vector<Ref<engine::Transform>> slots_;
    std::vector<Ref<GameObject>> threads_; // from each place to the next, while both are taken
    Ref<GameObject> strip_;                // below the board; only there with something on it
    Ref<Label> smallPrint_;                // of the piece the player looks at
    LocalizedString task_;                 // stands there otherwise
    LocalizedString refusal_;              // stands there after a wrong answer
    Ref<GameObject> hintButton_, submitRoot_;
    Ref<Button> submitButton_;
    Ref<CanvasGroup> revealGlow_, backdrop_;
    Ref<GameObject> revealOverlay_, continuePrompt_;
    Ref<engine::Transform> revealParent_, revealTarget_, usedCardTarget_;
    float revealScale_ = 1, revealDuration_ = 0.5f, cardReturnDuration_ = 0.5f;

    std::optional<AudioEvent> revealSound_;
    std::vector<const RumorPiece*> pinnedPieces_; // in the order pinned
    std::optional<std::string> refusedOver_;      // the small print that the refusal stands in place of
    std::vector<Ref<RumorCard>> blankCards_;      // the last one lies on top
    Bag subscriptions_;
    Subscription nudge_;
    Tween shake_;
    Vec3 revealGlowHome_;
    Ref<RumorCard> shownCard_; // waits to be put away
    bool isSubmitting_ = false, isDismissing_ = false, isLast_ = false;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &RumorBoardView::HintRequested, &RumorBoardView::canvasGroup_,
               &RumorBoardView::boardAnimator_, &RumorBoardView::scatterArea_, &RumorBoardView::pieceParent_,
               &RumorBoardView::cardPrefab_, &RumorBoardView::cardParent_, &RumorBoardView::pinOverlay_,
               &RumorBoardView::slots_, &RumorBoardView::threads_, &RumorBoardView::strip_,
               &RumorBoardView::smallPrint_, &RumorBoardView::task_, &RumorBoardView::refusal_,
               &RumorBoardView::hintButton_, &RumorBoardView::submitRoot_, &RumorBoardView::submitButton_,
               &RumorBoardView::revealGlow_, &RumorBoardView::backdrop_, &RumorBoardView::revealOverlay_,
               &RumorBoardView::continuePrompt_, &RumorBoardView::revealParent_, &RumorBoardView::revealTarget_,
               &RumorBoardView::usedCardTarget_, &RumorBoardView::revealScale_, &RumorBoardView::revealDuration_,
               &RumorBoardView::cardReturnDuration_>();
    static constexpr auto kMethods = std::tuple{method("Submit", &RumorBoardView::Submit)};
};

// The place next to where a piece was dropped; of two just as near the earlier one.
size_t NearestSlot(Vec2 place, const std::vector<Vec2>& slots);
