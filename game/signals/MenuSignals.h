#pragma once

#include "framework/Signal.h"
#include "game/config/AchievementId.h"
#include "game/config/GameEnums.h"

#include <string>

// The pages of the settings menu.
enum class MainMenuEntryId : int32_t { General, Audio, Display, Controls, Text, Twitch, Reserved6 };
constexpr std::array<std::string_view, 7> enumNames(MainMenuEntryId) {
    return {"General", "Audio", "Display", "Controls", "Text", "Twitch", "Reserved6"};
}

// Menus, settings and what they start.
namespace sig {

struct FlowRequested : Signal<FlowRequest> {};
struct NewGameStarted : EventSignal {}; // a new-game button was pressed; the story itself starts with the next
struct NewStoryRequested : EventSignal {};
struct EnterStoryRequested : EventSignal {}; // of a game that was just loaded
struct ClosePickerRequested : EventSignal {};
struct OpenForSaving : EventSignal {};
struct OpenForLoading : EventSignal {};
struct OpenMenuRequested : EventSignal {};
struct MenuOpened : EventSignal {}; // the game menu stands
struct MainMenuOpenRequested : EventSignal {};
struct MainMenuClosed : EventSignal {};
struct MenuEntrySelected : Signal<MainMenuEntryId> {}; // the page behind it opens, all others close
struct SystemMenuOpenRequested : EventSignal {};

// For whoever needs them: so far nobody fires these, or nobody listens.
struct EmptySlotChosen : EventSignal {};   // in the book opened for loading
struct HideBookRequested : EventSignal {}; // closes the book of saved evenings without a sound
struct MenuClosed : EventSignal {};        // it is gone again

struct ConfirmRequested : Signal<std::string, int> {}; // question, seconds until it counts as declined
struct ConfirmAnswered : Signal<bool> {};

struct PromptStyleSignal : Signal<int> {}; // the setting InputOption has this new value
struct LanguageChanged : EventSignal {};
struct TextSizeChanged : Signal<int> {};
struct DecorationChangedSignal : EventSignal {}; // of the speech popups
struct SkipButtonVisibilityChanged : Signal<bool> {};
struct SkipSeenLinesOnlyOn : EventSignal {};
struct SkipSeenLinesOnlyOff : EventSignal {};

// Something has happened that control-hints.json may show or hide control hints at. Not every one has hints.
struct HintKeySignal : Signal<std::string> {};
struct RefreshHintsSignal : EventSignal {};

struct AchievementSignal : Signal<AchievementId> {};

}
