#pragma once

#include "engine/core/Transform.h"
#include "engine/render/Material.h"

namespace engine {

// What everything visible shares, whether it stands in the world or in the UI.
class Painted : public Component {
  public:
    bool glow = false;    // light: added to what lies below instead of covering it
    Material& material(); // its own copy, made on first use
    bool hasMaterial() const { return own_ || shared_; }

  protected:
    const Material* drawnWith() const { return own_ ? own_.get() : shared_.get(); }

  private:
    Ref<Material> shared_;
    std::unique_ptr<Material> own_;

  public:
    static constexpr auto kFields = fieldsOf(field("glow", &Painted::glow), field("material", &Painted::shared_));
};

}
