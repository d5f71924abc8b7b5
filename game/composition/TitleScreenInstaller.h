#pragma once

#include "framework/InstallerBase.h"

class TitleScreenInstaller : public InstallerBase {
  protected:
    void InstallBindings() override;
};
