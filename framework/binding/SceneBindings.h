/*
 * Offers the values of game objects, behaviours, transforms, particle systems and materials as
 * constexpr callables that make a Binding from a getter and setter or from a member. The functions
 * in scene_access are such accessors where a value needs converting or more than one call.
 * BindChildren goes another way: it fills a parent from a list, then follows the list's events and
 * turns their indexes into living children. So nothing but the list may add or remove living
 * children of that parent, or the indexes no longer match.
 */
#pragma once

#include "engine/anim/ParticleSystem.h"
#include "engine/assets/Asset.h"
#include "engine/assets/Project.h"
#include "engine/core/Transform.h"
#include "engine/render/Material.h"
#include "engine/ui/RectTransform.h"
#include "framework/binding/Bindable.h"

namespace scene_access {
// As a mask whose bits are the layer's number itself.
inline LayerMask layerAsMask(const GameObject& object) { return {uint32_t(object.layer)}; }
// Undoes layerAsMask: layer 5 reads as bits 5, and bits 5 set layer 5. The usual shifted mask, 1
// << 5 = 32, would set layer 32.
inline void setLayerFromMask(GameObject& object, LayerMask mask) { object.layer = int(mask.bits); }
inline void setPlaying(ParticleSystem& particles, bool playing) {
    if (!playing) return particles.stop();
    for (ParticleSystem* one : particles.object().allInChildren<ParticleSystem>())
        if (!one->isPlaying()) one->play(false); // the others would begin again
}
}

struct GameObjectBindings {
    static constexpr Bindable<&GameObject::activeSelf, &GameObject::setActive> BindActiveSelf{};
    static constexpr Bindable<&GameObject::layer> BindLayer{};
    static constexpr Bindable<&scene_access::layerAsMask, &scene_access::setLayerFromMask> BindLayerMask{};
    static constexpr Bindable<&GameObject::name> BindName{};
    static constexpr Bindable<&GameObject::tag> BindTag{};

    // Keeps one child of `parent` for each item: made from the prefab, or by `make`, and filled by `added`, which is
    // also called when another item takes a child over. `removed` sees a child before it goes.
    template <class T> using ChildCallback = std::function<void(const T&, GameObject&)>;
    using MakeChild = std::function<GameObject&(const Prefab&, Transform&)>;
    template <class T>
    static void BindChildren(GameObject& parent, ObservableList<T>& items, const Prefab& prefab,
                             ChildCallback<std::type_identity_t<T>> added = {},
                             ChildCallback<std::type_identity_t<T>> removed = {}) {
        auto make = [](const Prefab& made, Transform& under) -> GameObject& {
            return Assets::instantiate(made, &under);
        };
        // Six arguments fit only the other overload, so this does not call itself.
        BindChildren<T>(parent, items, prefab, make, std::move(added), std::move(removed));
    }
    template <class T>
    static void BindChildren(GameObject& parent, ObservableList<T>& items, const Prefab& prefab, MakeChild make,
                             ChildCallback<std::type_identity_t<T>> added,
                             ChildCallback<std::type_identity_t<T>> removed);

  private:
    // Those that are destroyed stay among the children until the frame ends, and do not count.
    static GameObject* LivingChild(const GameObject& parent, int index) {
        // `index` goes down at living children only, as && skips the rest. With a destroyed child,
        // A and B, index 1 passes the first untouched, becomes 0 at A and returns B. An index past
        // the last living child gives null.
        for (int i = 0; i < parent.childCount(); ++i)
            if (parent.child(i).alive() && index-- == 0) return &parent.child(i);
        return nullptr;
    }
    static GameObject& ChildAt(const GameObject& parent, int index) {
        if (GameObject* child = LivingChild(parent, index)) return *child;
        throw RangeError(parent.path() + " has no child " + std::to_string(index));
    }
};

struct BehaviourBindings {
    static constexpr Bindable<&Component::enabled, &Component::setEnabled> BindEnabled{};
};

struct TransformBindings { // also for a RectTransform
    static constexpr Bindable<&Transform::position, &Transform::setPosition> BindPosition{};
    static constexpr Bindable<&Transform::rotation, &Transform::setRotation> BindRotation{};
    static constexpr Bindable<&Transform::localScale, &Transform::setLocalScale> BindLocalScale{};
};

// The same for something visible of the UI, without asking for its transform first.
template <const auto& bindTransform> struct CanvasElementBindable {
    template <class... Arguments> Binding operator()(Component& element, Arguments&&... arguments) const {
        const Binding binding = bindTransform(element.transform(), std::forward<Arguments>(arguments)...);
        // The transform can outlive the element, so the binding must end with either of them.
        binding.AlsoEndsWith(element);
        return binding;
    }
};
struct CanvasElementBindings {
    static constexpr CanvasElementBindable<TransformBindings::BindPosition> BindPosition{};
    static constexpr CanvasElementBindable<TransformBindings::BindRotation> BindRotation{};
    static constexpr CanvasElementBindable<TransformBindings::BindLocalScale> BindLocalScale{};
};

struct ParticleSystemBindings {
    static constexpr Bindable<&ParticleSystem::isPlaying, &scene_access::setPlaying> BindIsPlaying{};
    static constexpr Bindable<&ParticleSystem::time> BindTime{};
};

// Many objects can wear a material: its bindings stay when they go, until they are ended.
struct MaterialBindings {
    static constexpr Bindable<&Material::color> BindColor{};
    static constexpr Bindable<&Material::texture> BindMainTexture{};
    static constexpr Bindable<&Material::effect> BindShader{};
};

template <class T>
void GameObjectBindings::BindChildren(GameObject& parent, ObservableList<T>& items, const Prefab& prefab,
                                      MakeChild make, ChildCallback<std::type_identity_t<T>> added,
                                      ChildCallback<std::type_identity_t<T>> removed) {
    // Runs long after this call, so it keeps copies of `make` and `added` and a Ref to the prefab.
    // `make` must not be empty and has to put the child under the given transform itself.
    auto add = [&parent, prefab = Ref<const Prefab>(prefab), make, added](int index, const T& item) {
        // Looked up before the new child exists, which would otherwise count too. Null means that
        // the item goes last.
        GameObject* next = LivingChild(parent, index);
        GameObject& child = make(*prefab, parent.transform());
        // Sibling indexes count destroyed children as well, so the place comes from `next` and not
        // from `index`. With two destroyed children before A and B, an item added at 1 takes
        // sibling index 3 and goes in front of B.
        if (next) child.transform().setSiblingIndex(next->transform().siblingIndex());
        if (added) added(item, child);
    };
    // The child object stays and `removed` is not called, so `added` must overwrite what the
    // former item left on it.
    auto replace = [&parent, added](int index, const T& item) {
        GameObject& child = ChildAt(parent, index);
        if (added) added(item, child);
    };
    auto remove = [&parent, removed](int index, const T& item) {
        GameObject& child = ChildAt(parent, index);
        if (removed) removed(item, child);
        // From here the child no longer counts: after A of A, B, C is removed, index 0 means B
        // within the same frame.
        destroy(child);
    };
    // Must come before the filling: children still alive would be found by LivingChild and shift
    // the indexes.
    for (int i = parent.childCount() - 1; i >= 0; --i) destroy(parent.child(i));
    for (size_t i = 0; i < items.size(); ++i) add(int(i), items[i]);
    // The handlers hold a plain reference to the parent, so they are tied to it and end when it
    // goes.
    items.added.on(add).tieTo(parent);
    items.replaced.on(replace).tieTo(parent);
    items.removed.on(remove).tieTo(parent);
}
