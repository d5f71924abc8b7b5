#pragma once

#include "engine/core/Math.h"

#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class GameObject;

// Written inputs with their times, one a line:
//   0.5  click Inn/Table/Glass          2.5  press keyboard/escape      (release, tap)
//   1    point 960 540                  3    type Good evening
//   1.2  drag Glass 400 300             4    picture evening.png
// further: scroll X Y, stick CONTROL X Y, plug PAD, unplug, quit. An object is named by its path or its end.
class InputList {
  public:
    InputList() = default;
    InputList(std::string_view text, const std::string& name); // a line that cannot be read throws FormatError
    static InputList read(const std::string& file);

    void feed(float time); // before each frame; a click or a drag takes several
    bool done() const { return next_ == entries_.size() && coming_.empty(); }

    static Vec2 placeOnScreen(const GameObject& object); // its middle

  private:
    struct Entry {
        float time = 0;
        std::string what;
        std::vector<std::string> words;
        std::string rest;  // all after `what`
        std::string place; // for messages
    };
    void carryOut(const Entry& entry);
    static void check(const Entry& entry);

    std::vector<Entry> entries_;
    size_t next_ = 0;
    std::deque<std::function<void()>> coming_; // one a frame
};

}
