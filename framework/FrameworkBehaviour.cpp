#include "framework/FrameworkBehaviour.h"

#include "framework/Presenter.h"

void FrameworkBehaviour::DestroyGameObject() {
    onDestroy(); // while the view's references still read: presenters tidy up through them
    destroy(object());
}

void FrameworkBehaviour::Keep(std::shared_ptr<PresenterBase> presenter) { presenters_.push_back(std::move(presenter)); }

void FrameworkBehaviour::onDestroy() {
    if (std::exchange(isDestroyed_, true)) return;
    Destroyed.Fire();
}
