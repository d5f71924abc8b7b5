#pragma once

#include "engine/core/Lifecycle.h"
#include "engine/ui/Graphic.h"

namespace engine::detail {

// All components of a kind in hierarchy order, active or not; looked for again only when the tree has changed. Copy it
// before calling anything that may add objects.
template <class T> const std::vector<T*>& indexed() {
    static std::vector<T*> found;
    static uint64_t version = 0;
    if (version == Lifecycle::treeVersion()) return found;
    found.clear();
    for (GameObject* root : allRoots()) {
        auto below = root->allInChildren<T>(true);
        found.insert(found.end(), below.begin(), below.end());
    }
    version = Lifecycle::treeVersion();
    return found;
}

struct UiItem {
    Graphic* graphic;
    float alpha;
    int clip; // index of the picture's clips; -1: none
    bool blocksRaycasts;
};
// What is visible of the UI now, from the bottom to the top.
struct UiPicture {
    std::vector<UiItem> items;
    std::vector<Rect> clips;
};
const UiPicture& visibleUi(); // good until the next call

GameObject* topmostUi(Vec2 screen);
bool shown(const GameObject& object); // not hidden by a canvas or a group

}
