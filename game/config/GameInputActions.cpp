#include "game/config/GameInputActions.h"

#include <algorithm>
#include <string>

using namespace engine;

GameInputActions::GameInputActions() {
    constexpr auto path = "config/input.json";
    asset_ = Assets::get<InputActions>(path);
    if (!asset_) throw InvalidOperation(std::string("missing configuration ") + path);
    std::ranges::transform(enumNames(InputMapId{}), maps_.begin(),
                           [&](std::string_view name) { return &asset_->map(name); });
}
