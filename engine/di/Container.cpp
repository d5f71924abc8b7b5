#include "engine/di/Container.h"

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"

#include <algorithm>

namespace engine {

namespace {
// Outermost first.
std::vector<std::string_view> chain;

std::string asked(std::string_view contract) {
    std::string text(contract);
    for (auto maker = chain.rbegin(); maker != chain.rend(); ++maker) text += ", asked for by " + std::string(*maker);
    return text;
}
}

detail::Asking::Asking(std::string_view who) { chain.push_back(who); }
detail::Asking::~Asking() { chain.pop_back(); }

std::shared_ptr<Container> Container::root() { return std::shared_ptr<Container>(new Container); }

std::shared_ptr<Container> Container::child() {
    auto made = root();
    made->parent_ = shared_from_this();
    return made;
}

Container::~Container() {
    while (!made_.empty()) {
        auto last = std::move(made_.back());
        made_.pop_back();
    }
}

Container::Binding& Container::Binding::cached() {
    isCached = true;
    return *this;
}

Container::Binding& Container::Binding::single() {
    for (auto& [key, bindings] : owner->bindings_)
        for (auto& other : bindings)
            if (other.get() != this && other->isSingle && other->concreteKey == concreteKey)
                throw InvalidOperation("a second single binding of " + std::string(concrete));
    isSingle = true;
    return cached();
}

Container::Binding& Container::add(detail::ContractKey key, std::string_view contract) {
    Binding& binding = *bindings_[key].emplace_back(std::make_unique<Binding>());
    binding.owner = this;
    binding.contract = contract;
    return binding;
}

void Container::drop(detail::ContractKey key) { bindings_.erase(key); }

void* Container::resolve(detail::ContractKey key, std::string_view contract, bool required) {
    if (key == &detail::contractKey<Container>) return this;

    Container* at = this;
    while (at && !at->bindings_.contains(key)) at = at->parent_.get();
    if (!at) {
        if (!required) return nullptr;
        throw InvalidOperation("nothing is bound to " + asked(contract));
    }
    auto& candidates = at->bindings_.at(key);
    if (candidates.size() > 1) throw InvalidOperation("several bindings of " + asked(contract));

    Binding& binding = *candidates.front();
    if (binding.instance) return binding.instance;
    if (binding.beingMade) throw InvalidOperation("a circle of services: " + asked(contract));

    struct Making {
        Binding& binding;
        detail::Asking asking{binding.concrete};
        explicit Making(Binding& binding) : binding(binding) { binding.beingMade = true; }
        ~Making() { binding.beingMade = false; }
    } making(binding);

    // The binding's own container serves it: what it gives away must not depend on who asked first.
    auto made = binding.create(*at);
    void* instance = made.get();
    at->made_.push_back(std::move(made));
    if (binding.isCached) binding.instance = instance;
    return instance;
}

void Container::inject(Component& component) {
    const TypeInfo* type = findType(component);
    if (!type || !type->inject) return;
    const detail::Asking asking(type->name);
    type->inject(component, *this);
}

void Container::injectTree(GameObject& object) {
    for (Component* component : object.allInChildren<Component>(true)) inject(*component);
}

Ref<GameObject> Container::instantiate(const Prefab& prefab, Transform* parent) {
    GameObject& copy = Assets::instantiate(prefab, parent);
    injectTree(copy);
    return copy;
}

Ref<GameObject> Container::instantiate(const Prefab& prefab, Vec3 position, Quat rotation, Transform* parent) {
    GameObject& copy = Assets::instantiate(prefab, position, rotation, parent);
    injectTree(copy);
    return copy;
}

}
