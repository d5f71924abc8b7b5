#pragma once

#include "engine/input/Keys.h"
#include "engine/time/Stream.h"
#include "framework/Presenter.h"

namespace engine {
class Button;
}

// Clicks, without those that follow another too quickly.
Stream<Unit> ClickThrottle(Button& button, float interval = 0.1f);

namespace sig {
// For whoever needs it: so far nobody listens.
struct KeyPressedSignal : Signal<KeyCode> {};
}

class KeyPressView : public FrameworkBehaviour {};

// Fires once for every key that goes down, lowest code first.
class KeyPressPresenter : public Presenter<KeyPressView> {
  public:
    explicit KeyPressPresenter(sig::KeyPressedSignal& pressed) : pressed_(pressed) {}
    void Initialize() override;

  private:
    sig::KeyPressedSignal& pressed_;
};
