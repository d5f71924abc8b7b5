#pragma once

#include "framework/InstallerBase.h"

// The root of the game's states: what every screen shares, and the rules that lead from screen to screen.
class MainInstaller : public InstallerBase {
  protected:
    void InstallBindings() override;

  private:
    void bindSignals();
    void bindServices();
    void bindPresenters();
    void declareRules();
};
