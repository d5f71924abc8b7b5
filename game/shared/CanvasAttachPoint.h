#pragma once

#include "engine/ui/Graphic.h"
#include "framework/FrameworkBehaviour.h"

// Where things are hung that belong to no panel in particular.
class CanvasAttachPoint : public FrameworkBehaviour {
  public:
    void DisableCanvas() { object().get<Canvas>()->setEnabled(false); }
    void AttachFirst(Transform& thing) { // below all others; it keeps its local place
        thing.setParent(container_.get(), false);
        thing.setAsFirstSibling();
    }

  private:
    Ref<Transform> container_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &CanvasAttachPoint::container_>();
    static constexpr auto kMethods = std::tuple{method("DisableCanvas", &CanvasAttachPoint::DisableCanvas)};
};
