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
    for (const InputMapNames& expected : kInputMaps) {
        InputMap& map = Map(expected.Id);
        std::string actions;
        for (int i = 1; i <= map.actionCount(); ++i) actions += (i > 1 ? ", " : "") + map.action(i).name();
        if (actions != expected.Actions)
            throw InvalidOperation(std::string(path) + ": the actions of " + map.name() + " must be " +
                                   std::string(expected.Actions));
    }
}

const ControlScheme& GameInputActions::Scheme(int fromOne) const {
    const auto& schemes = asset_->schemes();
    if (fromOne < 1 || size_t(fromOne) > schemes.size())
        throw ArgumentError("there is no control scheme " + std::to_string(fromOne));
    return schemes[size_t(fromOne - 1)];
}
