#pragma once

#include "engine/core/GameObject.h"
#include "engine/core/Math.h"

#include <vector>

namespace engine {

// Placed once; without it nothing is selected or pressed, and every call below is harmless.
class EventSystemModule : public Component {
  protected:
    void onEnable() override;
    void onDisable() override;
};

namespace EventSystem {
bool exists();
GameObject* selected();
void select(GameObject* object); // deselect notice, then select notice; nothing when it is selected already
bool pointerOverUi();
// Whether keys or a gamepad were used since the pointer has moved: it is on nothing then, wherever it rests.
bool navigating();
std::vector<GameObject*> hits(Vec2 screen); // UI only, topmost first
}

}
