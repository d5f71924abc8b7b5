#pragma once

#include "engine/input/InputActions.h"
#include "game/config/InputEnums.h"

#include <array>
#include <string_view>

using namespace engine;

// The maps of config/input.json with their actions, in the file's order.
// clang-format off
#define INPUT_MAPS(MAP)                                                                                               \
    MAP(DefaultUI, Point, Navigate, Click, Scroll, Cancel, Select)                                                    \
    MAP(Default, Back, Previous, Next, Secondary, HoldLeft, HoldRight)                                                \
    MAP(InGame, Menu)                                                                                                 \
    MAP(Journal, PreviousTab, NextTab, NextPage, PreviousPage, ChooseRecipe, CloseJournal)                            \
    MAP(DrinkMixing, PickUp, Submit, Confirm, OpenProp, MovePointer, Journal, Serve)                                  \
    MAP(Inn, Look, AutoAdvance, Advance, OpenRumors, OpenLog, OpenNotice, Journal, SkipSeen)                          \
    MAP(Rumor, Submit, Point, Select, MoveItem, Drop, Hint)                                                           \
    MAP(Tutorial, Continue, ClickAway)
// clang-format on

// enum class InnActions { None, Look, AutoAdvance, … }: each action's number in its map.
#define MAP(name, ...) enum class name##Actions : int{None, __VA_ARGS__};
INPUT_MAPS(MAP)
#undef MAP

// Everything the player can do, as the file of input actions has it:
//   Subscriptions += GameConfig::instance().InputActions()[InnActions::Journal].performed.on(…);
class GameInputActions {
  public:
    GameInputActions(); // throws when the file has other maps or actions

    InputActions& Asset() const { return *asset_; } // and what is done to all actions at once
    const ControlScheme& Scheme(int fromOne) const; // throws when it is unknown
    InputMap& Map(InputMapId id) const { return *maps_.at(size_t(id)); }

#define MAP(name, ...)                                                                                                 \
    InputAction& operator[](name##Actions action) const { return Map(InputMapId::name).action(int(action)); }
    INPUT_MAPS(MAP)
#undef MAP

  private:
    Ref<InputActions> asset_;
    std::array<InputMap*, enumNames(InputMapId{}).size()> maps_;
};

struct InputMapNames {
    InputMapId Id;
    std::string_view Actions; // "Look, AutoAdvance, …"
};
#define MAP(name, ...) {InputMapId::name, #__VA_ARGS__},
inline constexpr auto kInputMaps = std::to_array<InputMapNames>({INPUT_MAPS(MAP)});
#undef MAP
#undef INPUT_MAPS
