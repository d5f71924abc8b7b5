#pragma once

#include "framework/OneShotOperation.h"

// In the project scene, which outlives all screens.
struct EventSystemSpawner : Operation<> {
    void OnExecute() override;
};

// So that no screen waits for them later.
struct PreloadConfigAssets : Operation<> {
    void OnExecute() override;
};
