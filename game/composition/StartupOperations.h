#pragma once

#include "framework/OneShotOperation.h"

// The event system is an object of its own that outlives all scenes.
struct EventSystemSpawner : Operation<> {
    void OnExecute() override;
};

// So that no screen waits for them later.
struct PreloadConfigAssets : Operation<> {
    void OnExecute() override;
};
