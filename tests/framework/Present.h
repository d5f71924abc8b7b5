#pragma once

#include "framework/FrameworkBehaviour.h"
#include "framework/Presenter.h"

// Gives a view its presenter without any state, with the services named by the test.
template <class TPresenter, class... Services> void present(FrameworkBehaviour& view, Services&... services) {
    auto presenter = std::make_shared<TPresenter>(services...);
    presenter->SetView(view);
    view.Keep(presenter);
    presenter->Initialize();
}
