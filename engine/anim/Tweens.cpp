#include "engine/anim/Tweens.h"

#include "engine/core/Log.h"
#include "engine/core/Phases.h"
#include "engine/core/Transform.h"
#include "engine/render/Renderer.h"
#include "engine/time/Timers.h"
#include "engine/ui/Graphic.h"

#include <algorithm>

namespace engine {

namespace {

using Apply = std::function<float(float)>; // takes the eased progress, gives what onStep hears
using Begin = std::function<Apply()>;      // reads where the value starts

float bounce(float t) {
    constexpr float steep = 7.5625f, width = 2.75f;
    if (t < 1 / width) return steep * t * t;
    const float centre = (t < 2 / width ? 1.5f : t < 2.5f / width ? 2.25f : 2.625f) / width;
    const float floor = t < 2 / width ? 0.75f : t < 2.5f / width ? 0.9375f : 0.984375f;
    return steep * (t - centre) * (t - centre) + floor;
}

template <class F> float inOut(float t, F out) {
    return t < 0.5f ? (1 - out(1 - 2 * t)) / 2 : (1 + out(2 * t - 1)) / 2;
}

template <class T> T between(const T& from, const T& to, float t) { return t == 1 ? to : lerp(from, to, t); }

Quat between(Quat from, Quat to, float t) { return t == 1 ? to : slerp(from, to, t); }

float shortWay(float degrees) { return std::remainder(degrees, 360.0f); }

}

float eased(Ease ease, float t) {
    if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
    const float left = 1 - t;
    switch (ease) {
    case Ease::Linear:
        return t;
    case Ease::InQuad:
        return t * t;
    case Ease::OutQuad:
        return 1 - left * left;
    case Ease::InOutQuad:
        return inOut(t, [](float x) { return 1 - (1 - x) * (1 - x); });
    case Ease::InCubic:
        return t * t * t;
    case Ease::OutCubic:
        return 1 - left * left * left;
    case Ease::InOutCubic:
        return inOut(t, [](float x) { return 1 - (1 - x) * (1 - x) * (1 - x); });
    case Ease::OutQuart:
        return 1 - left * left * left * left;
    case Ease::OutExpo:
        return 1 - std::exp2(-10 * t);
    case Ease::OutBounce:
        return bounce(t);
    case Ease::InOutBounce:
        return inOut(t, bounce);
    }
    return t;
}

struct Tween::State {
    Ref<GameObject> object;
    Ref<Object> target; // what is written to
    Begin begin;
    Apply apply;
    float seconds = 0, time = 0; // time is negative during the delay
    Ease ease = Ease::Linear;
    std::optional<Curve> curve;
    int legs = 1; // -1: for ever
    std::function<void(float)> onStep;
    std::function<void()> onDone;
    bool live = true, finishing = false;

    void show(float progress) {
        if (!apply) apply = begin();
        const float value = apply(curve ? curve->at(progress) : eased(ease, progress));
        if (onStep) detail::guarded("step of a tween", target.get(), [&] { onStep(value); });
    }
    void complete() {
        finishing = true;
        const bool returned = legs > 0 && legs % 2 == 0;
        show(returned ? 0 : 1);
        if (!std::exchange(live, false) || !target) return; // cancelled or destroyed by the step
        if (onDone) detail::guarded("end of a tween", target.get(), onDone);
    }
    void step(float passed) {
        time += passed;
        if (time < 0) return;
        const float legsDone = seconds > 0 ? time / seconds : float(legs > 0 ? legs : 1);
        if (legs > 0 && legsDone >= float(legs)) return complete();
        const float leg = std::floor(legsDone), part = legsDone - leg;
        show(leg == 0 || std::fmod(leg, 2.0f) == 0 ? part : 1 - part);
    }
};

struct TweenAccess {
    using State = Tween::State;
    static std::vector<std::shared_ptr<State>>& all() {
        static auto* all = new std::vector<std::shared_ptr<State>>;
        return *all;
    }
    static Tween start(GameObject& object, Object& target, float seconds, Begin begin) {
        auto state = std::make_shared<State>();
        state->object = object;
        state->target = target;
        state->begin = std::move(begin);
        state->seconds = seconds;
        all().push_back(state);
        Tween tween;
        tween.state_ = state;
        return tween;
    }
    static void cancel(const std::shared_ptr<State>& state, bool complete) {
        if (!state || !state->live || (complete && state->finishing)) return;
        if (complete && state->target) detail::guarded("tween", state->target.get(), [&] { state->complete(); });
        state->live = false;
    }
};

// ---- The handle -----------------------------------------------------------------------------------------------------

namespace {
template <class State, class Change> void with(const std::weak_ptr<State>& state, Change change) {
    if (const auto tween = state.lock(); tween && tween->live) change(*tween);
}
}

Tween& Tween::ease(Ease ease) {
    with(state_, [&](State& state) { state.ease = ease; });
    return *this;
}
Tween& Tween::ease(Curve curve) {
    with(state_, [&](State& state) { state.curve = std::move(curve); });
    return *this;
}
Tween& Tween::delay(float seconds) {
    with(state_, [&](State& state) { state.time = -seconds; });
    return *this;
}
Tween& Tween::pingPong(int loops) {
    with(state_, [&](State& state) { state.legs = loops > 0 ? loops : -1; });
    return *this;
}
Tween& Tween::onStep(std::function<void(float)> callback) {
    with(state_, [&](State& state) { state.onStep = std::move(callback); });
    return *this;
}
Tween& Tween::onDone(std::function<void()> callback) {
    with(state_, [&](State& state) { state.onDone = std::move(callback); });
    return *this;
}
void Tween::cancel(bool complete) { TweenAccess::cancel(state_.lock(), complete); }
bool Tween::running() const {
    const auto state = state_.lock();
    return state && state->live && state->target;
}

// ---- What they change -------------------------------------------------------------------------------------------

namespace {

template <class T, class Get, class Set> Tween change(GameObject& object, T to, float seconds, Get get, Set set) {
    Transform& transform = object.transform();
    return TweenAccess::start(object, object, seconds, [&transform, to, get, set]() -> Apply {
        return [&transform, from = T(get(transform)), to, set](float t) {
            set(transform, between(from, to, t));
            return t;
        };
    });
}

// One number of the position; the others stay whatever they are by then.
using Number = float Vec3::*;
template <Number number> Vec3 with(Vec3 place, float value) {
    return {number == &Vec3::x ? value : place.x, number == &Vec3::y ? value : place.y,
            number == &Vec3::z ? value : place.z};
}
template <Number number> Tween changeWorld(GameObject& object, float to, float seconds) {
    return change(
        object, to, seconds, [](Transform& at) { return at.position().*number; },
        [](Transform& at, float value) { at.setPosition(with<number>(at.position(), value)); });
}
template <Number number> Tween changeLocal(GameObject& object, float to, float seconds) {
    return change(
        object, to, seconds, [](Transform& at) { return at.localPosition().*number; },
        [](Transform& at, float value) { at.setLocalPosition(with<number>(at.localPosition(), value)); });
}

Tween turn(GameObject& object, Number number, float to, float seconds) {
    Transform& transform = object.transform();
    return TweenAccess::start(object, object, seconds, [&transform, number, to]() -> Apply {
        const float from = transform.euler().*number, way = shortWay(to - from);
        return [&transform, number, from, way](float t) {
            Vec3 angles = transform.euler();
            angles.*number = from + way * t;
            transform.setEuler(angles);
            return t;
        };
    });
}

struct Tinted { // a sprite or a graphic
    Ref<SpriteRenderer> sprite;
    Ref<Graphic> graphic;
    Color from;

    explicit operator bool() const { return sprite || graphic; }
    void set(Color color) const {
        if (sprite) sprite->setColor(color);
        if (graphic) graphic->setColor(color);
    }
    void setAlpha(float alpha) const {
        if (*this) set((sprite ? sprite->color() : graphic->color()).withAlpha(alpha));
    }
};

Tinted tintedOf(const GameObject& object) {
    Tinted tinted{.sprite = object.get<SpriteRenderer>(), .graphic = object.get<Graphic>()};
    if (tinted) tinted.from = tinted.sprite ? tinted.sprite->color() : tinted.graphic->color();
    return tinted;
}

void collectTinted(const GameObject& object, std::vector<Tinted>& found) {
    if (Tinted tinted = tintedOf(object)) found.push_back(tinted);
    for (int i = 0; i < object.childCount(); ++i)
        if (object.child(i).activeSelf()) collectTinted(object.child(i), found);
}

}

namespace Tweens {

Tween move(GameObject& object, Vec3 to, float seconds) {
    return change(object, to, seconds, std::mem_fn(&Transform::position), std::mem_fn(&Transform::setPosition));
}
Tween moveX(GameObject& object, float to, float seconds) { return changeWorld<&Vec3::x>(object, to, seconds); }
Tween moveY(GameObject& object, float to, float seconds) { return changeWorld<&Vec3::y>(object, to, seconds); }
Tween moveZ(GameObject& object, float to, float seconds) { return changeWorld<&Vec3::z>(object, to, seconds); }
Tween moveLocal(GameObject& object, Vec3 to, float seconds) {
    return change(object, to, seconds, std::mem_fn(&Transform::localPosition),
                  std::mem_fn(&Transform::setLocalPosition));
}
Tween moveLocalX(GameObject& object, float to, float seconds) { return changeLocal<&Vec3::x>(object, to, seconds); }
Tween moveLocalY(GameObject& object, float to, float seconds) { return changeLocal<&Vec3::y>(object, to, seconds); }
Tween scale(GameObject& object, Vec3 to, float seconds) {
    return change(object, to, seconds, std::mem_fn(&Transform::localScale), std::mem_fn(&Transform::setLocalScale));
}

Tween rotate(GameObject& object, Vec3 euler, float seconds) {
    return change(object, Quat::fromEuler(euler), seconds, std::mem_fn(&Transform::rotation),
                  std::mem_fn(&Transform::setRotation));
}
Tween rotateLocal(GameObject& object, Vec3 euler, float seconds) {
    return change(object, Quat::fromEuler(euler), seconds, std::mem_fn(&Transform::localRotation),
                  std::mem_fn(&Transform::setLocalRotation));
}
Tween rotateY(GameObject& object, float degrees, float seconds) { return turn(object, &Vec3::y, degrees, seconds); }
Tween rotateZ(GameObject& object, float degrees, float seconds) { return turn(object, &Vec3::z, degrees, seconds); }
Tween rotateBy(GameObject& object, Vec3 axis, float degrees, float seconds) {
    Transform& transform = object.transform();
    return TweenAccess::start(object, object, seconds, [&transform, axis, degrees]() -> Apply {
        return [&transform, axis, degrees, from = transform.localRotation()](float t) {
            transform.setLocalRotation(from * Quat::aroundAxis(axis, degrees * t));
            return t;
        };
    });
}

Tween alpha(GameObject& object, float to, float seconds) {
    return TweenAccess::start(object, object, seconds, [&object, to]() -> Apply {
        std::vector<Tinted> tinted;
        collectTinted(object, tinted);
        return [tinted, to](float t) {
            for (const Tinted& one : tinted) one.setAlpha(between(one.from.a, to, t));
            return t;
        };
    });
}
template <class Group> static Tween groupAlpha(Group& group, float to, float seconds) {
    return TweenAccess::start(group.object(), group, seconds, [&group, to]() -> Apply {
        return [&group, from = group.alpha, to](float t) { return group.alpha = between(from, to, t); };
    });
}
Tween alpha(CanvasGroup& group, float to, float seconds) { return groupAlpha(group, to, seconds); }
Tween alpha(SortingGroup& group, float to, float seconds) { return groupAlpha(group, to, seconds); }
Tween color(Graphic& graphic, Color to, float seconds) {
    return TweenAccess::start(graphic.object(), graphic, seconds, [&graphic, to]() -> Apply {
        return [&graphic, from = graphic.color(), to](float t) {
            graphic.setColor(between(from, to, t));
            return t;
        };
    });
}
Tween color(GameObject& object, Color from, Color to, float seconds) {
    return TweenAccess::start(object, object, seconds, [&object, from, to]() -> Apply {
        return [tinted = tintedOf(object), from, to](float t) {
            tinted.set(between(from, to, t));
            return t;
        };
    });
}
Tween value(GameObject& owner, float from, float to, float seconds) {
    return TweenAccess::start(owner, owner, seconds,
                              [from, to]() -> Apply { return [from, to](float t) { return between(from, to, t); }; });
}

void cancelAll(GameObject& object, bool complete) {
    const auto all = TweenAccess::all(); // what ends may start others
    for (const auto& state : all)
        if (state->object == &object) TweenAccess::cancel(state, complete);
}

int count() {
    return int(std::ranges::count_if(TweenAccess::all(), [](auto& state) { return state->live && state->target; }));
}

}

void phases::stepTweens() {
    auto& all = TweenAccess::all();
    const size_t count = all.size(); // what starts meanwhile waits for the next frame
    const float passed = Time::delta();
    for (size_t i = 0; i < count; ++i) {
        auto* const state = all[i].get(); // stays in the list until the end of this function
        if (!state->live || !state->target) continue;
        detail::guarded("tween", state->target.get(), [&] { state->step(passed); });
    }
    // What callbacks have captured may start tweens when it ends, so that goes last.
    const auto ended = std::ranges::stable_partition(all, [](auto& state) { return state->live && state->target; });
    const std::vector gone(std::move_iterator(ended.begin()), std::move_iterator(ended.end()));
    all.erase(ended.begin(), ended.end());
}

int phases::clearTweens() {
    const int left = Tweens::count();
    const auto dropped = std::exchange(TweenAccess::all(), {});
    return left;
}

}
