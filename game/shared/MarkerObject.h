#pragma once

#include "framework/IInstaller.h"

// Marks the scene of the state that spawned it.
struct MarkerComponent : Component {};

inline void spawnMarkerObject(IInstaller& state) { state.Inject(GameObject::create("Marker").add<MarkerComponent>()); }
