#pragma once

#include "engine/anim/Tweens.h"
#include "framework/FrameworkBehaviour.h"
#include "game/dialogue/popups/TypewriterText.h"

// A speech bubble: as tall as its words, with a tail to whoever speaks, and never over the edge of the screen.
class WorldAnchoredPopupView : public FrameworkBehaviour {
  public:
    void Setup(); // may be repeated
    TypewriterText& Typewriter() const { return *typewriter_; }
    bool IsBusy() const { return isBusy_; } // fading

    void ShowText(const std::string& text, float pace, bool instant);
    void Hide(bool instant);
    void MoveOver(Vec2 speaker); // the tail reaches them where the bubble can't
    void ShowSpeakerObject(const std::string& key, const Prefab* prefab);
    void SetName(const std::string& name);
    void SetNameVisible(bool visible) { nameLabel_->setEnabled(visible); }
    void SetNameColor(Color color);
    void SetFontSize(int size, int step); // the step chooses among the widths
    void StopTypingWith(AppStateId cover) { typewriter_->StopTypingWith(cover); }
    void ShowContinueIndicator() { continueIndicator_->setActive(true); }

  private:
    void fitBubble(const std::string& text);

    Ref<TypewriterText> typewriter_;
    Ref<Label> textLabel_, nameLabel_;
    Ref<CanvasGroup> group_;
    Ref<RectTransform> bubble_, tail_; // without a tail it stays where it was laid out
    Ref<Transform> speakerObjectParent_;
    Ref<GameObject> continueIndicator_;
    std::vector<float> widths_;                               // one for each text size
    float marginX_ = 48, marginTop_ = 40, marginBottom_ = 40; // around the words
    float edge_ = 24;                                         // kept free at the sides of the screen
    float tailLength_ = 52;                                   // at least
    float ceiling_ = 0;                                       // and above, where news may stand

    std::map<std::string, Ref<GameObject>> speakerObjects_;
    Ref<GameObject> speakerObject_;
    Tween fade_;
    bool isBusy_ = false;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &WorldAnchoredPopupView::typewriter_, &WorldAnchoredPopupView::textLabel_,
               &WorldAnchoredPopupView::nameLabel_, &WorldAnchoredPopupView::group_, &WorldAnchoredPopupView::bubble_,
               &WorldAnchoredPopupView::tail_, &WorldAnchoredPopupView::speakerObjectParent_,
               &WorldAnchoredPopupView::continueIndicator_, &WorldAnchoredPopupView::widths_,
               &WorldAnchoredPopupView::marginX_, &WorldAnchoredPopupView::marginTop_,
               &WorldAnchoredPopupView::marginBottom_, &WorldAnchoredPopupView::edge_,
               &WorldAnchoredPopupView::ceiling_>();
};

// For what nobody in the room says.
class ReservedSpeakerPopupView : public WorldAnchoredPopupView {};
