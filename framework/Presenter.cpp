#include "framework/Presenter.h"

#include "framework/internal/TypeName.h"

void PresenterBase::Release() {
    Subscriptions.clear();
    OnDispose();
}

void PresenterBase::Dispose() {
    viewDestroyed_.end();
    Release();
    Disposed.Fire(this);
    OnAfterDispose();
}

void PresenterBase::watch(FrameworkBehaviour& view) {
    viewDestroyed_ = view.Destroyed.AddListener([this] { Dispose(); });
}

void PresenterBase::rejectView(const FrameworkBehaviour& view, const std::type_info& expected) const {
    throw InvalidOperation(typeName(typeid(*this)) + " presents a " + typeName(expected) + ", not a " +
                           typeName(typeid(view)));
}
