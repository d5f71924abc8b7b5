#pragma once

#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "framework/ContainerInstallers.h"
#include "framework/InstallerBase.h"

using namespace engine;

// What the engine holds of the game: the root of the state tree, from its first binding to its end.
//   App::start(config, [](Scene&) { return std::make_shared<InstallerRunner<MainInstaller>>(); });
template <class TInstaller> class InstallerRunner : public GameRoot {
  public:
    InstallerRunner() {
        auto container = Container::root();
        Log::info("the game is put together");
        FrameworkLogInstaller::Install(*container);
        root_ = container->make<TInstaller>();
        root_->Initialize(std::move(container));
    }
    TInstaller& Root() const { return *root_; }
    void stop() override { root_->Dispose(); }

  private:
    std::shared_ptr<TInstaller> root_;
};
