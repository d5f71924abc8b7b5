#pragma once

#include "game/dialogue_db/StoryEnums.h"

#include <array>
#include <cstdint>
#include <string_view>

// Stored in saved games: numbers never change.
enum class ScreenId : int32_t {
    Title,
    Inn,
    DrinkMixing,
    RumorBoard,
    Location,
    Outcome,
    Intro,
    Carousel,
    SlotBook,
    TimedScreen,
    Reserved10,
};
constexpr auto enumNames(ScreenId) {
    return std::to_array<std::string_view>({"Title", "Inn", "DrinkMixing", "RumorBoard", "Location", "Outcome", "Intro",
                                            "Carousel", "SlotBook", "TimedScreen", "Reserved10"});
}

// What the player is looking at; menus remember the state below them and give it back.
enum class AppStateId : int32_t {
    None,
    TitleMenu,
    AttachedPanel,
    OptionPicker,
    GameMenu,
    MainMenu,
    Reserved6,
    Journal,
    Reserved8,
    DrinkMixing,
    SaveSlotBook,
    ConfirmDialog,
    Location,
    Inn,
    RumorBoard,
    JournalEntryGroup,
    TutorialOverlay,
    SystemMenu,
    Carousel,
    SlotBook,
    Reserved20,
};
constexpr auto enumNames(AppStateId) {
    return std::to_array<std::string_view>(
        {"None",      "TitleMenu", "AttachedPanel", "OptionPicker",      "GameMenu",        "MainMenu",
         "Reserved6", "Journal",   "Reserved8",     "DrinkMixing",       "SaveSlotBook",    "ConfirmDialog",
         "Location",  "Inn",       "RumorBoard",    "JournalEntryGroup", "TutorialOverlay", "SystemMenu",
         "Carousel",  "SlotBook",  "Reserved20"});
}

// What a menu's flow button asks for.
enum class FlowRequest : int32_t { None, StartStory, OpenMainMenu, ShowTimedScreen, Reserved4 };
constexpr auto enumNames(FlowRequest) {
    return std::to_array<std::string_view>({"None", "StartStory", "OpenMainMenu", "ShowTimedScreen", "Reserved4"});
}

// Position of the track in the sound bank's list of music.
enum class MusicId : int32_t {};

// What drinks taste of; position in every taste profile. The story has the same numbers and one for "none".
enum class IngredientCategory : int32_t { Honey, Thorn, Smoke, Moss, Salt };
constexpr std::array<std::string_view, 5> enumNames(IngredientCategory) {
    return {"Honey", "Thorn", "Smoke", "Moss", "Salt"};
}

// How the story sorts its things: the journal's pages, and what stands under a drink.
using JournalTab = db::ArticyEnumE;
using ItemKind = db::ArticyIconKind;

// Where the story sends the player; only an order has a way of its own.
enum class StateKind : int32_t { DrinkOrder, Reserved1, Reserved2 };

// What is known about a character: any sum of 1, 2, 4 … 128.
enum class ObjectFlags : int32_t { None = 0 };
constexpr ObjectFlags operator|(ObjectFlags a, ObjectFlags b) { return ObjectFlags(int32_t(a) | int32_t(b)); }
constexpr ObjectFlags operator&(ObjectFlags a, ObjectFlags b) { return ObjectFlags(int32_t(a) & int32_t(b)); }
constexpr ObjectFlags& operator|=(ObjectFlags& a, ObjectFlags b) { return a = a | b; }
