#pragma once

#include "engine/assets/Asset.h"
#include "engine/input/Keys.h"

#include <string>
#include <string_view>

// What the scenes of the showcase share.

inline constexpr engine::KeyCode kA{97}, kD{100}, kRightKey{275}, kLeftKey{276};

// Labels of the stage, found by these names.
inline constexpr std::string_view kEffectName = "Effect name", kEffectCounter = "Effect number";

// One further or back, round the ends; stays where there is nothing.
int stepped(int index, int by, size_t count);
std::string positionText(int number, int count);

// Switches off what the effect itself brings besides its particles.
void quieten(const engine::GameObject& effect, bool light, bool sound);

// For a while only.
engine::GameObject& showFor(float seconds, const engine::Ref<engine::Prefab>& effect, engine::Vec3 position,
                            engine::Quat rotation = {});
