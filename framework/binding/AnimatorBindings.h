#pragma once

#include "engine/anim/Animator.h"
#include "framework/binding/Bindable.h"

// A parameter of an animator, by its name or by its place among `Animator::params()`.
class AnimatorParameter {
  public:
    AnimatorParameter(std::string name) : name_(std::move(name)) {}
    AnimatorParameter(const char* name) : name_(name) {}
    AnimatorParameter(int id) : id_(id) {}
    const std::string& NameIn(const Animator& animator) const {
        return id_ < 0 ? name_ : animator.params().at(size_t(id_)).name;
    }

  private:
    std::string name_;
    int id_ = -1;
};

namespace animator_access {
template <auto get> auto parameter(Animator& animator, const AnimatorParameter& which) {
    return (animator.*get)(which.NameIn(animator));
}
template <auto set> void setParameter(Animator& animator, const AnimatorParameter& which, auto value) {
    (animator.*set)(which.NameIn(animator), value);
}
template <auto member> auto& extra(Animator& animator) { return animator.extras.*member; }
template <auto member> auto& goal(Animator& animator, AvatarIKGoal which) {
    return animator.extras.goals.at(size_t(which)).*member;
}
inline Vec3& hint(Animator& animator, AvatarIKHint which) { return animator.extras.hints.at(size_t(which)); }
}

struct AnimatorBindings {
  private:
    using Extras = AnimatorExtras;
    using Limb = AnimatorExtras::Limb;
    template <auto member> static constexpr auto& kExtra = animator_access::extra<member>;
    template <auto member> static constexpr auto& kGoal = animator_access::goal<member>;
    template <auto get, auto set, class T>
    using Parameter =
        Bindable<&animator_access::parameter<get>, &animator_access::setParameter<set, T>, AnimatorParameter>;

  public:
    static constexpr Bindable<&kExtra<&Extras::applyRootMotion>> BindApplyRootMotion{};
    static constexpr Bindable<&kExtra<&Extras::rootPosition>> BindRootPosition{};
    static constexpr Bindable<&kExtra<&Extras::rootRotation>> BindRootRotation{};
    static constexpr Bindable<&Animator::fireEvents> BindFireEvents{};
    static constexpr Bindable<&kExtra<&Extras::stabilizeFeet>> BindStabilizeFeet{};
    static constexpr Parameter<&Animator::getBool, &Animator::setBool, bool> BindBool{};
    static constexpr Parameter<&Animator::getFloat, &Animator::setFloat, float> BindFloat{};
    static constexpr Parameter<&Animator::getInt, &Animator::setInt, int> BindInteger{};
    static constexpr Bindable<&Animator::layerWeight, &Animator::setLayerWeight, int> BindLayerWeight{};
    static constexpr Bindable<&Animator::speed> BindSpeed{};
    static constexpr Bindable<&animator_access::hint, &animator_access::hint, AvatarIKHint> BindIKHintPosition{};
    static constexpr Bindable<&kGoal<&Limb::position>, &kGoal<&Limb::position>, AvatarIKGoal> BindIKPosition{};
    static constexpr Bindable<&kGoal<&Limb::rotation>, &kGoal<&Limb::rotation>, AvatarIKGoal> BindIKRotation{};
    static constexpr Bindable<&kGoal<&Limb::positionWeight>, &kGoal<&Limb::positionWeight>, AvatarIKGoal>
        BindIKPositionWeight{};
    static constexpr Bindable<&kGoal<&Limb::rotationWeight>, &kGoal<&Limb::rotationWeight>, AvatarIKGoal>
        BindIKRotationWeight{};

    // Every new value sets the trigger, false as well as true. By name, the source stays as it is.
    static Binding BindTrigger(Animator& animator, const std::string& name, Property<bool>& source,
                               const BindingFilters<bool>& filters = {}) {
        return {ReactiveBindings::BindSetter([&animator, name](bool) { animator.setTrigger(name); }, source.stream(),
                                             filters),
                animator};
    }
    template <std::invocable SourceGetter>
    static Binding BindTrigger(Animator& animator, const std::string& name, SourceGetter sourceGetter,
                               std::function<void(bool)>, BindingMode, const BindingFilters<bool>& filters = {}) {
        return {ReactiveBindings::BindSetter([&animator, name](bool) { animator.setTrigger(name); },
                                             ReactiveBindings::Polled(std::move(sourceGetter)), filters),
                animator};
    }
    // By id, the source is set back to false each time.
    static Binding BindTrigger(Animator& animator, int id, Property<bool>& source,
                               const BindingFilters<bool>& filters = {}) {
        auto reset = [shared = source.shared()](bool value) { shared->set(value); };
        return {ReactiveBindings::BindSetter(TriggerAndReset(animator, id, reset), source.stream(), filters), animator};
    }
    template <std::invocable SourceGetter>
    static Binding BindTrigger(Animator& animator, int id, SourceGetter sourceGetter,
                               std::function<void(bool)> sourceSetter, const BindingFilters<bool>& filters = {}) {
        return {ReactiveBindings::BindSetter(TriggerAndReset(animator, id, std::move(sourceSetter)),
                                             ReactiveBindings::Polled(std::move(sourceGetter)), filters),
                animator};
    }

  private:
    static std::function<void(bool)> TriggerAndReset(Animator& animator, int id, std::function<void(bool)> setSource) {
        return [&animator, id, setSource = std::move(setSource)](bool) {
            animator.setTrigger(AnimatorParameter(id).NameIn(animator));
            setSource(false);
        };
    }
};
