#pragma once

#include "framework/InstallerBase.h"

// The screens' states, each declared in a file of its own: what it binds, its views' presenters and its rules.
struct TitleScreenInstaller : InstallerBase {
    void InstallBindings() override;
};
