#pragma once

#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/menus/ScreenFaderView.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/ScreenSignals.h"

#include <optional>

class IAudioParameterModel;
class ISaveService;

// Words on the cover while a second-mode game begins.
struct TimedCaption {
    std::string Text;
    float Seconds = 0;
};

// Covers the screen from the request for a new one until the player may see it. The inn stays covered until its first
// evening has begun.
class ScreenFaderPresenter : public Presenter<ScreenFaderView> {
  public:
    ScreenFaderPresenter(IAudioEventTracker& tracker, ISaveService& saves, IAudioParameterModel& evening,
                         sig::CaptionTransitionRequested& captionRequested, sig::ScreenFadeRequested& fadeRequested,
                         sig::BlankCoverRequested& blankRequested, sig::SlowBlankRequested& slowBlankRequested,
                         sig::TransitionFinished& finished, sig::ScreenSignal& screenRequested,
                         sig::ScreenEnteredSignal& screenEntered, sig::ScreenCovered& covered,
                         sig::WhiteFadeRequested& whiteRequested, sig::TintBlackRequested& blackRequested,
                         SharedValue<TimedCaption>& caption);
    void Initialize() override;

  private:
    void onFadeRequested(const ScreenFadeRequest& request);
    void onScreenRequested();
    void onScreenEntered(ScreenId screen);
    bool staysCovered(ScreenId screen) const;

    IAudioEventTracker& tracker_;
    ISaveService& saves_;
    IAudioParameterModel& evening_;
    sig::CaptionTransitionRequested& captionRequested_;
    sig::ScreenFadeRequested& fadeRequested_;
    sig::BlankCoverRequested& blankRequested_;
    sig::SlowBlankRequested& slowBlankRequested_;
    sig::TransitionFinished& finished_;
    sig::ScreenSignal& screenRequested_;
    sig::ScreenEnteredSignal& screenEntered_;
    sig::ScreenCovered& covered_;
    sig::WhiteFadeRequested& whiteRequested_;
    sig::TintBlackRequested& blackRequested_;
    SharedValue<TimedCaption>& caption_;

    std::optional<AudioEvent> transitionSound_;
    int screensRequested_ = 0; // whoever had something done under the cover is gone with their screen
    Subscription captionEnds_; // uncovers the screen that a timed caption has kept covered
    bool armed_ = false;       // the next evening begins: the next entry stays covered
    bool held_ = false;        // covered until the evening restarts
};
