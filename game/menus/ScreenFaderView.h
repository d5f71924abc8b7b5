#pragma once

#include "engine/anim/Tweens.h"
#include "engine/text/Label.h"
#include "framework/FrameworkBehaviour.h"

// The cover over the whole screen. The latest request decides how it looks; what an earlier transition still has to do
// (its action, its signals) happens all the same, in its time and once.
class ScreenFaderView : public FrameworkBehaviour {
  public:
    EventSignal Finished; // of a transition with an action
    EventSignal Covered;  // halfway through a transition with the default caption

    void Setup();
    void SetPendingCaption(std::string caption) { pendingCaption_ = std::move(caption); } // of the next quick ones
    void ShowQuick();
    void HideQuick();
    void ShowBlankQuick() { cover("", quickDuration_); }
    void ShowBlankSlow() { cover("", transitionDuration_ / 2); }
    void FadeToWhite();
    void TintBlack() { tint_->setColor({0, 0, 0, 1}); }
    void PlayCaptionTransition();
    void PlayCaptionTransition(const std::string& caption) { coverAndUncover(caption, nullptr, nullptr); } // no signal
    void PlayTransition(std::string caption, std::function<void()> action, bool runAtOnce);

  private:
    void cover(const std::string& caption, float seconds);
    void uncover(float seconds);
    void coverAndUncover(const std::string& caption, std::function<void()> whenCovered, std::function<void()> atEnd);

    Ref<CanvasGroup> group_;
    Ref<Label> caption_;
    Ref<Graphic> tint_;
    LocalizedString defaultCaption_;
    float quickDuration_ = 0.15f, transitionDuration_ = 3, whiteDuration_ = 3;
    std::string pendingCaption_;
    Tween fade_;
    int latest_ = 0;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &ScreenFaderView::group_, &ScreenFaderView::caption_, &ScreenFaderView::tint_,
               &ScreenFaderView::defaultCaption_, &ScreenFaderView::quickDuration_,
               &ScreenFaderView::transitionDuration_, &ScreenFaderView::whiteDuration_>();
};
