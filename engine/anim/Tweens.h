#pragma once

#include "engine/anim/Curve.h"
#include "engine/core/GameObject.h"

#include <functional>
#include <memory>

namespace engine {

class CanvasGroup;
class SortingGroup;
class Graphic;

enum class Ease {
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    OutQuart,
    OutExpo,
    OutBounce,
    InOutBounce
};
constexpr std::array<std::string_view, 11> enumNames(Ease) {
    return {"Linear",     "InQuad",   "OutQuad", "InOutQuad", "InCubic",    "OutCubic",
            "InOutCubic", "OutQuart", "OutExpo", "OutBounce", "InOutBounce"};
}
float eased(Ease ease, float t);

// A handle on a value that changes over time: copy it freely, it is harmless when stale.
class Tween {
  public:
    Tween() = default;
    Tween& ease(Ease ease);
    Tween& ease(Curve curve);
    Tween& delay(float seconds);
    Tween& pingPong(int loops = -1); // 2: out and back once; -1: for ever
    Tween& onStep(std::function<void(float)> callback);
    Tween& onDone(std::function<void()> callback);
    void cancel(bool complete = false); // complete: jumps to the end and runs onDone
    bool running() const;

  private:
    friend struct TweenAccess;
    struct State;
    std::weak_ptr<State> state_;
};

// They run on inactive objects too and end silently with the object.
namespace Tweens {
Tween move(GameObject& object, Vec3 to, float seconds);
Tween moveX(GameObject& object, float to, float seconds);
Tween moveY(GameObject& object, float to, float seconds);
Tween moveZ(GameObject& object, float to, float seconds);
Tween moveLocal(GameObject& object, Vec3 to, float seconds);
Tween moveLocalX(GameObject& object, float to, float seconds);
Tween moveLocalY(GameObject& object, float to, float seconds);
Tween scale(GameObject& object, Vec3 to, float seconds);
Tween rotate(GameObject& object, Vec3 euler, float seconds);
Tween rotateLocal(GameObject& object, Vec3 euler, float seconds);
Tween rotateY(GameObject& object, float degrees, float seconds);
Tween rotateZ(GameObject& object, float degrees, float seconds);
Tween rotateBy(GameObject& object, Vec3 axis, float degrees, float seconds);
Tween alpha(GameObject& object, float to, float seconds); // its sprite or graphic and those of its active children
Tween alpha(CanvasGroup& group, float to, float seconds);
Tween alpha(SortingGroup& group, float to, float seconds); // as one picture
Tween color(Graphic& graphic, Color to, float seconds);
Tween color(GameObject& object, Color from, Color to, float seconds);
Tween value(GameObject& owner, float from, float to, float seconds); // use with onStep
void cancelAll(GameObject& object, bool complete = false);
int count();
}

}
