#pragma once

#include "framework/Signal.h"

#include <string>

// The viewers of a stream vote on what the player is offered.
namespace sig {

struct ShowPoll : Signal<std::string> {}; // by the name of the panel that shows it
struct ResetPoll : Signal<std::string> {};
struct EndPollSignal : EventSignal {};
struct TwitchCommandSignal : Signal<std::string> {}; // what viewers set off in the room, by its id

// For whoever needs them: so far nobody fires these, or nobody listens.
struct ShowOptionsSignal : EventSignal {}; // to the panels that follow them
struct HideOptionsSignal : EventSignal {};

}

inline constexpr const char* kAnswersPanel = "Answers"; // viewers vote on what the player is to say
