#pragma once

#include <SDL_keycode.h>

#include <string_view>

namespace engine {

struct KeyEntry {
    std::string_view name; // "keyboard/…"
    SDL_Keycode key;
    int code; // as in KeyCode
};

// Letters, digits and signs are named by themselves and have their ASCII number in all three columns.
inline constexpr std::string_view kSignKeys = "abcdefghijklmnopqrstuvwxyz0123456789-=[]\\;',./`";

inline constexpr KeyEntry kNamedKeys[] = {
    {"space", SDLK_SPACE, 32},
    {"enter", SDLK_RETURN, 13},
    {"escape", SDLK_ESCAPE, 27},
    {"backspace", SDLK_BACKSPACE, 8},
    {"tab", SDLK_TAB, 9},
    {"delete", SDLK_DELETE, 127},
    {"up", SDLK_UP, 273},
    {"down", SDLK_DOWN, 274},
    {"right", SDLK_RIGHT, 275},
    {"left", SDLK_LEFT, 276},
    {"insert", SDLK_INSERT, 277},
    {"home", SDLK_HOME, 278},
    {"end", SDLK_END, 279},
    {"pageUp", SDLK_PAGEUP, 280},
    {"pageDown", SDLK_PAGEDOWN, 281},
    {"f1", SDLK_F1, 282},
    {"f2", SDLK_F2, 283},
    {"f3", SDLK_F3, 284},
    {"f4", SDLK_F4, 285},
    {"f5", SDLK_F5, 286},
    {"f6", SDLK_F6, 287},
    {"f7", SDLK_F7, 288},
    {"f8", SDLK_F8, 289},
    {"f9", SDLK_F9, 290},
    {"f10", SDLK_F10, 291},
    {"f11", SDLK_F11, 292},
    {"f12", SDLK_F12, 293},
    {"pad0", SDLK_KP_0, 256},
    {"pad1", SDLK_KP_1, 257},
    {"pad2", SDLK_KP_2, 258},
    {"pad3", SDLK_KP_3, 259},
    {"pad4", SDLK_KP_4, 260},
    {"pad5", SDLK_KP_5, 261},
    {"pad6", SDLK_KP_6, 262},
    {"pad7", SDLK_KP_7, 263},
    {"pad8", SDLK_KP_8, 264},
    {"pad9", SDLK_KP_9, 265},
    {"padPeriod", SDLK_KP_PERIOD, 266},
    {"padDivide", SDLK_KP_DIVIDE, 267},
    {"padMultiply", SDLK_KP_MULTIPLY, 268},
    {"padMinus", SDLK_KP_MINUS, 269},
    {"padPlus", SDLK_KP_PLUS, 270},
    {"padEnter", SDLK_KP_ENTER, 271},
    {"capsLock", SDLK_CAPSLOCK, 301},
    {"shift", SDLK_LSHIFT, 304},
    {"shift", SDLK_RSHIFT, 304},
    {"ctrl", SDLK_LCTRL, 306},
    {"ctrl", SDLK_RCTRL, 306},
    {"alt", SDLK_LALT, 308},
    {"altGr", SDLK_RALT, 307},
    {"leftMeta", SDLK_LGUI, 310},
    {"rightMeta", SDLK_RGUI, 309},
    {"printScreen", SDLK_PRINTSCREEN, 316},
    {"other", SDLK_UNKNOWN, 0}, // every key without a name of its own
};

}
