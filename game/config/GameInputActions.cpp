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

const ControlScheme& GameInputActions::Scheme(int fromOne) const {
    const auto& schemes = asset_->schemes();
    if (fromOne < 1 || size_t(fromOne) > schemes.size())
        throw ArgumentError("there is no control scheme " + std::to_string(fromOne));
    return schemes[size_t(fromOne - 1)];
}

const ControlScheme& GameInputActions::Scheme(std::string_view name) const {
    const auto found = std::ranges::find(asset_->schemes(), name, &ControlScheme::name);
    if (found == asset_->schemes().end()) throw ArgumentError("there is no control scheme " + std::string(name));
    return *found;
}
