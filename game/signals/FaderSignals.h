#pragma once

#include "framework/Signal.h"

#include <functional>
#include <string>

// A transition the story asks for: the screen is covered, the action runs, the screen is shown again.
struct ScreenFadeRequest {
    std::string Caption;
    std::function<void()> Action; // run once
    bool RunActionAtOnce = false; // when the transition starts, not when the screen is covered
    bool PlaySound = false;
};

// The cover over the whole screen, and the camera.
namespace sig {

struct ScreenFadeRequested : Signal<ScreenFadeRequest> {};
struct TransitionFinished : EventSignal {}; // of such a request
struct CaptionTransitionRequested : EventSignal {};
struct ScreenCovered : EventSignal {}; // halfway through a caption transition
struct BlankCoverRequested : EventSignal {};
struct SlowBlankRequested : EventSignal {};
struct WhiteFadeRequested : EventSignal {};
struct TintBlackRequested : EventSignal {};

struct CameraShakeSignal : Signal<float, float> {}; // strength, seconds

}
