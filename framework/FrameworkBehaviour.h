#pragma once

#include "engine/core/Fields.h"
#include "engine/core/GameObject.h"
#include "framework/Signal.h"

#include <memory>
#include <vector>

class PresenterBase;

// Base of every view: a component that shows things and has one signal for each thing the player can do with it.
class FrameworkBehaviour : public Component {
  public:
    static constexpr auto kFields = fields<>();

    EventSignal Destroyed; // once
    bool IsDestroyed() const { return isDestroyed_; }
    void Show() { object().setActive(true); }
    void Hide() { object().setActive(false); }
    bool IsActive() const { return object().activeInHierarchy(); }
    void DestroyGameObject(); // its presenters are disposed when this returns

    void Keep(std::shared_ptr<PresenterBase> presenter); // for as long as the view's own memory lasts
    bool HasPresenter() const { return !presenters_.empty(); }

  protected:
    void onDestroy() override; // an override calls this one

  private:
    std::vector<std::shared_ptr<PresenterBase>> presenters_;
    bool isDestroyed_ = false;
};
