#pragma once

#include "engine/ui/Selectable.h"
#include "framework/Signal.h"

// What the player does with a button of the scene, which its file names:
//   ButtonSignal LoadClicked;        "loadClicked": "#load"
class ButtonSignal : public EventSignal {
    friend struct engine::FieldCodec<ButtonSignal>;
    Subscription click_;
};

template <> struct engine::FieldCodec<ButtonSignal> {
    static void read(const Json& json, ButtonSignal& signal, FieldReader& reader);
};
