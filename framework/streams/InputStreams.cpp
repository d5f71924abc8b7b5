/*
 * Offers button clicks as a throttled stream and fires a signal for pressed keys, asked for in
 * every frame.
 */
#include "framework/streams/InputStreams.h"

#include "engine/time/Timers.h"
#include "engine/ui/Selectable.h"

constexpr int kHighestKeyCode = 509;

Stream<Unit> ClickThrottle(Button& button, float interval) {
    // The button is held by reference and must outlive the subscriptions. With an interval of 0.1,
    // a click 0.05 seconds after one that passed is dropped.
    const Stream<Unit> clicks([&button](auto observer) { return button.onClick.on([observer] { observer(Unit{}); }); });
    return clicks.throttleFirst(interval);
}

void KeyPressPresenter::Initialize() {
    Subscriptions += everyFrame([this] {
        if (!Keys::anyDown()) return;
        std::vector<KeyCode> down; // collected first: a listener may change what is pressed
        // Codes 5 and 9 pressed in one frame fire as 5, then 9; code 0 is not asked for.
        for (int code = 1; code <= kHighestKeyCode; ++code)
            if (Keys::down(KeyCode(code))) down.push_back(KeyCode(code));
        for (KeyCode key : down) pressed_.Fire(key);
    });
}
