/*
 * Sends SDL events through the input code and checks which controls they move. Keys are events
 * made by hand from a place and a printed character, while the gamepad is a virtual SDL device
 * whose events come through the SDL queue. Either way the events go to handleInputEvent, and
 * frames() follows before the result is read.
 */
#include "engine/input/InputEvents.h"
#include "engine/input/Keys.h"
#include "engine/test/TestApp.h"

#include <SDL.h>

namespace engine {
namespace {

struct SdlInputTest : TestApp {
    void SetUp() override { boot(); }
    void key(Uint32 type, SDL_Scancode place, SDL_Keycode printed, bool repeat = false) {
        SDL_Event event{};
        event.key = {.type = type, .repeat = repeat, .keysym = {.scancode = place, .sym = printed}};
        detail::handleInputEvent(event);
        frames();
    }
};

TEST_F(SdlInputTest, KeysAreKnownByTheirPrintOrByTheirPlace) {
    struct Case {
        SDL_Scancode place;
        SDL_Keycode printed;
        const char* control;
    };
    // The print decides where a control bears it, so the place of Y that prints z is keyboard/z.
    // Where none does, as with Cyrillic, the place decides.
    const Case cases[] = {
        {SDL_SCANCODE_W, SDLK_w, "keyboard/w"},
        {SDL_SCANCODE_Y, SDLK_z, "keyboard/z"},
        {SDL_SCANCODE_W, 0x446, "keyboard/w"}, // Cyrillic
        {SDL_SCANCODE_1, SDLK_AMPERSAND, "keyboard/1"},
        {SDL_SCANCODE_0, 0xE0, "keyboard/0"},
        {SDL_SCANCODE_RSHIFT, SDLK_RSHIFT, "keyboard/shift"},
        {SDL_SCANCODE_AUDIOPLAY, SDLK_AUDIOPLAY, "keyboard/other"},
    };
    for (const Case& one : cases) {
        key(SDL_KEYDOWN, one.place, one.printed);
        EXPECT_TRUE(Input::find(one.control)->pressed()) << one.control;
        key(SDL_KEYDOWN, one.place, one.printed, true);
        EXPECT_FALSE(Keys::anyDown()) << "a repeated key is no new press";
        // The release carries another print than the press, so it must find the pressed control
        // without it.
        key(SDL_KEYUP, one.place, SDLK_F1); // the layout has changed meanwhile
        EXPECT_FALSE(Input::find(one.control)->pressed()) << one.control;
    }
}

TEST_F(SdlInputTest, GamepadsReportButtonsSticksAndTriggers) {
    // Without this SDL ignores joysticks while the app has no focused window.
    SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1");
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER), 0) << SDL_GetError();
    auto pump = [&] {
        SDL_Event event;
        while (SDL_PollEvent(&event)) detail::handleInputEvent(event);
        frames();
    };
    const int index = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                                SDL_CONTROLLER_BUTTON_MAX, 0);
    ASSERT_GE(index, 0) << SDL_GetError();
    // Takes in the event for the new device, which is what makes the gamepad known.
    pump();
    ASSERT_TRUE(Input::gamepad());
    SDL_Joystick* device = SDL_JoystickOpen(index);
    SDL_JoystickSetVirtualButton(device, SDL_CONTROLLER_BUTTON_DPAD_LEFT, 1);
    // SDL counts downwards on this axis, so the lowest value means fully up.
    SDL_JoystickSetVirtualAxis(device, SDL_CONTROLLER_AXIS_LEFTY, -32767);
    SDL_JoystickSetVirtualAxis(device, SDL_CONTROLLER_AXIS_TRIGGERRIGHT, 32767);
    SDL_JoystickUpdate();
    pump();
    EXPECT_TRUE(Input::find("pad/dpadLeft")->pressed());
    EXPECT_TRUE(Input::find("pad/rightTrigger")->pressed());
    EXPECT_FALSE(Input::find("pad/leftTrigger")->pressed());
    EXPECT_GT(Input::gamepad()->leftStick().y, 0.99f) << "up is positive";
    SDL_JoystickClose(device);
    SDL_JoystickDetachVirtual(index);
    // The removal too arrives as an event.
    pump();
    EXPECT_EQ(Input::gamepad(), nullptr);
}

}
}
