#pragma once

#include "engine/core/GameObject.h"
#include "engine/core/Log.h"
#include "engine/core/Scene.h"

// What a scene lacks is said once, then the part that needs it rests.
inline bool restsWithout(engine::Component& part, bool given, std::string_view lack) {
    if (given) return false;
    engine::Log::error(lack, &part);
    part.setEnabled(false);
    return true;
}

// Within the asker's own scene: while the next one opens, the last one is still there under the same names.
template <class T> T* findInScene(const engine::Component& asker, std::string_view name = {}) {
    for (engine::GameObject* root : asker.object().scene().roots())
        for (T* found : root->allInChildren<T>())
            if (name.empty() || found->object().name == name) return found;
    return nullptr;
}
