#include "engine/ui/UiTree.h"

#include "engine/ui/Controls.h"
#include "engine/ui/EventSystem.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {

struct Node {
    GameObject* object;
    int parent; // -1: none
    Canvas* canvas;
    CanvasGroup* group;
    ScrollArea* scroll;
    std::vector<Graphic*> graphics;
};

struct State {
    bool visible = false, blocksRaycasts = true;
    float alpha = 1;
    int clip = -1;
    std::optional<int> layer; // none: above all canvases
};

void addNodes(GameObject& object, int parent, std::vector<Node>& nodes) {
    if (!object.alive()) return;
    Canvas* canvas = object.get<Canvas>();
    if (parent >= 0 || canvas || object.rect()) {
        nodes.push_back({&object, parent, canvas, object.get<CanvasGroup>(), object.get<ScrollArea>(), {}});
        for (auto& component : object.components())
            if (auto* graphic = dynamic_cast<Graphic*>(component.get()); graphic && graphic->alive() && object.rect())
                nodes.back().graphics.push_back(graphic);
        parent = int(nodes.size()) - 1;
    }
    for (int i = 0; i < object.childCount(); ++i) addNodes(object.child(i), parent, nodes);
}

const std::vector<Node>& uiNodes() {
    static std::vector<Node> nodes;
    static uint64_t version = 0;
    if (std::exchange(version, Lifecycle::treeVersion()) == Lifecycle::treeVersion()) return nodes;
    nodes.clear();
    for (GameObject* root : detail::allRoots()) addNodes(*root, -1, nodes);
    return nodes;
}

Rect intersection(Rect a, Rect b) {
    const Vec2 low{std::max(a.x, b.x), std::max(a.y, b.y)};
    const Vec2 high{std::min(a.max().x, b.max().x), std::min(a.max().y, b.max().y)};
    return {low.x, low.y, std::max(0.0f, high.x - low.x), std::max(0.0f, high.y - low.y)};
}

State stateOf(const Node& node, const State& above, std::vector<Rect>& clips) {
    State state = above;
    if (!node.object->alive() || !node.object->activeSelf()) state.visible = false;
    if (!state.visible) return state;
    if (node.canvas && node.canvas->alive()) {
        state.visible = node.canvas->enabled();
        // A canvas without an order of its own stays where it lies in the one around it.
        if (!state.layer || node.canvas->order != 0) state.layer = state.layer.value_or(0) + node.canvas->order;
    }
    if (node.group && node.group->alive()) {
        state.alpha *= node.group->alpha;
        state.blocksRaycasts &= node.group->blocksRaycasts;
    }
    if (node.scroll && node.scroll->alive() && node.object->rect()) {
        const Rect area = node.object->rect()->screenBounds();
        clips.push_back(state.clip < 0 ? area : intersection(clips[size_t(state.clip)], area));
        state.clip = int(clips.size()) - 1;
    }
    return state;
}

}

const detail::UiPicture& detail::visibleUi() {
    static UiPicture picture;
    static std::vector<State> states;
    static std::vector<std::pair<int, UiItem>> layered;
    const auto& nodes = uiNodes();
    picture.items.clear();
    picture.clips.clear();
    layered.clear();
    states.resize(nodes.size());

    bool sorted = true;
    for (size_t i = 0; i < nodes.size(); ++i) {
        const Node& node = nodes[i];
        State top;
        top.visible = node.parent < 0 && node.object->alive() && node.object->activeInHierarchy();
        const State state = states[i] =
            stateOf(node, node.parent < 0 ? top : states[size_t(node.parent)], picture.clips);
        if (!state.visible) continue;
        const int layer = state.layer.value_or(std::numeric_limits<int>::max());
        for (Graphic* graphic : node.graphics) {
            if (!graphic->alive() || !graphic->enabled()) continue;
            sorted &= layered.empty() || layered.back().first <= layer;
            layered.push_back({layer, {graphic, state.alpha, state.clip, state.blocksRaycasts}});
        }
    }
    if (!sorted) std::ranges::stable_sort(layered, {}, &std::pair<int, UiItem>::first);
    for (auto& [layer, item] : layered) picture.items.push_back(item);
    return picture;
}

namespace {
template <class Visit> void visitHits(Vec2 screen, Visit visit) {
    const detail::UiPicture& ui = detail::visibleUi();
    for (size_t i = ui.items.size(); i-- > 0;) {
        const detail::UiItem& item = ui.items[i];
        if (!item.blocksRaycasts || !item.graphic->raycastTarget) continue;
        if (item.clip >= 0 && !ui.clips[size_t(item.clip)].contains(screen)) continue;
        if (item.graphic->covers(screen) && !visit(item.graphic->object())) return;
    }
}
}

GameObject* detail::topmostUi(Vec2 screen) {
    GameObject* found = nullptr;
    visitHits(screen, [&](GameObject& object) {
        found = &object;
        return false;
    });
    return found;
}

std::vector<GameObject*> EventSystem::hits(Vec2 screen) {
    std::vector<GameObject*> found;
    visitHits(screen, [&](GameObject& object) {
        if (found.empty() || found.back() != &object) found.push_back(&object);
        return true;
    });
    return found;
}

bool detail::shown(const GameObject& object) {
    if (!object.activeInHierarchy()) return false;
    for (const Transform* at = &object.transform(); at; at = at->parent()) {
        const auto* canvas = at->object().get<Canvas>();
        const auto* group = at->object().get<CanvasGroup>();
        if ((canvas && !canvas->enabled()) || (group && group->alpha <= 0)) return false;
    }
    return true;
}

}
