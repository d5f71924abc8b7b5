#pragma once

union SDL_Event;

namespace engine::detail {

// The window hands over every event. Acted upon in the frame's input phase, in order.
void handleInputEvent(const SDL_Event& event);

void showTextInput(bool on);
void openControllers();
void closeControllers();
void closeDevices(); // when the program's run ends: the next one begins with nothing held or plugged in

}
