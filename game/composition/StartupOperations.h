#pragma once

#include "framework/OneShotOperation.h"

class IGameModeProvider;

// Both put something into the project scene, which outlives all screens: a place for views that are made while playing,
// and what makes controls answer.
struct PrefabSpawner : Operation<> {
    void OnExecute() override;
};
struct EventSystemSpawner : Operation<> {
    void OnExecute() override;
};

// So that no screen waits for them later.
struct PreloadConfigAssets : Operation<> {
    void OnExecute() override;
};

// What only the second game mode shows.
void reloadCatalogues(IGameModeProvider& modes);
