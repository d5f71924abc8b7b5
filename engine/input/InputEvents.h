#pragma once

union SDL_Event;

namespace engine::detail {

// The window hands over every event it does not keep to itself. Acted upon in the frame's input phase, in order.
void handleInputEvent(const SDL_Event& event);

}
