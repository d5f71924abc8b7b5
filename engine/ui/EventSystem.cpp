#include "engine/ui/EventSystem.h"

#include "engine/input/Input.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Selection.h"
#include "engine/ui/UiTree.h"

namespace engine {

namespace {
std::vector<Ref<EventSystemModule>> modules;
Ref<GameObject> current;
bool navigatingNow = false, revealPending = false;

template <class Call> void notify(GameObject* object, const char* what, Call call) {
    if (!object) return;
    std::vector<Ref<Component>> listeners; // they may change what the object consists of
    for (auto& component : object->components())
        if (component->alive() && dynamic_cast<SelectHandler*>(component.get())) listeners.emplace_back(*component);
    for (auto& listener : listeners)
        if (Component* component = listener.get())
            detail::guarded(what, component, [&] { call(dynamic_cast<SelectHandler&>(*component)); });
}
}

void EventSystemModule::onEnable() { modules.emplace_back(*this); }
void EventSystemModule::onDisable() {
    std::erase_if(modules, [&](auto& module) { return !module || module == this; });
}

bool EventSystem::exists() {
    return std::ranges::any_of(modules, [](auto& module) { return bool(module); });
}

GameObject* EventSystem::selected() {
    GameObject* object = exists() ? current.get() : nullptr;
    return object && object->activeInHierarchy() ? object : nullptr;
}

void EventSystem::select(GameObject* object) { detail::selectBy(object, nullptr); }
bool EventSystem::pointerOverUi() {
    return exists() && Input::mouse() && detail::topmostUi(Input::mouse()->position());
}

void detail::selectBy(GameObject* object, const PointerEvent* event) {
    if (!EventSystem::exists()) return;
    if (object && !object->alive()) object = nullptr;
    GameObject* previous = EventSystem::selected();
    current = object; // also in place of one that is out of sight and would come back selected
    if (previous == object) return;
    revealPending = object && !event;
    if (revealPending) navigatingNow = true;
    notify(previous, "onDeselect", [&](SelectHandler& handler) { handler.onDeselect(event); });
    if (current == object) notify(object, "onSelect", [&](SelectHandler& handler) { handler.onSelect(event); });
}

Selectable* detail::selectedControl() {
    GameObject* object = EventSystem::selected();
    return object ? object->get<Selectable>() : nullptr;
}

bool detail::isLit(const Selectable& control) {
    const Selectable *selected = selectedControl(), *pointed = pointedAt() ? pointedAt()->get<Selectable>() : nullptr;
    if (selected && (navigatingNow || !pointed || !pointed->reacts())) return selected == &control;
    return pointed == &control;
}

void detail::forgetSelection(const GameObject& object) {
    if (current == &object) current = nullptr;
}

void detail::clearSelection() {
    current = nullptr;
    navigatingNow = revealPending = false;
}

void detail::setNavigating(bool navigating) { navigatingNow = navigating; }
bool EventSystem::navigating() { return navigatingNow; }

void detail::revealSelection() {
    if (!std::exchange(revealPending, false)) return;
    GameObject* object = EventSystem::selected();
    if (!object || !object->rect()) return;
    for (Transform* at = object->transform().parent(); at; at = at->parent())
        if (auto* area = at->object().get<ScrollArea>()) area->reveal(*object->rect());
}

}
