#pragma once

#include "framework/DialogueFlow.h"

// The conversation within a screen: who hears what the story pauses on, and what ends each wait.
struct DialogueInstaller : ArticyInstaller {
    void InstallBindings() override;
};
