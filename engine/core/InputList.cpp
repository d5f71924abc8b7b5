/*
 * Plays written inputs back as if a user made them. The constructor turns each line into an entry,
 * checks it and sorts the entries by time. Before each frame `feed` takes the next due entry, if
 * no steps are waiting, and carryOut splits it into steps in `coming_`. One step runs per call, so
 * a long drag delays the entries after it. Pads, pictures and quitting act at once instead of
 * being queued.
 */
#include "engine/core/InputList.h"

#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Transform.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/system/Files.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>

namespace engine {

namespace {

struct Command {
    std::string_view name;
    size_t words;   // that it needs
    size_t numbers; // of them, the last ones
};
// The numbers are the last of the needed words: `stick` needs three words, of which the second and
// third must be numbers. Further words are accepted.
constexpr Command kCommands[] = {
    {"point", 2, 2},  {"press", 1, 0},   {"release", 1, 0}, {"tap", 1, 0},  {"click", 1, 0},
    {"drag", 3, 2},   {"scroll", 2, 2},  {"stick", 3, 2},   {"type", 1, 0}, {"plug", 1, 0},
    {"unplug", 0, 0}, {"picture", 1, 0}, {"quit", 0, 0},
};
// The order matters: carryOut casts the index of a name to PadKind.
constexpr std::string_view kPads[] = {"PlayStation", "Xbox", "SwitchPro", "Other"};
constexpr int kDragFrames = 12;

// A word that doesn't parse becomes infinity, so one test rejects it together with written
// infinities and NaN.
bool isNumber(std::string_view word) { return std::isfinite(numberIn<float>(word).value_or(INFINITY)); }
float number(std::string_view word) { return numberIn<float>(word).value_or(0); }

// Strips blanks on both sides of the word, so that `text` is empty after the last one and the
// caller's loop adds no empty word. From "  drag Glass 400" it returns "drag" and leaves "Glass
// 400". Where a search finds nothing, `min` turns npos into the end of the text.
std::string_view takeWord(std::string_view& text) {
    constexpr std::string_view space = " \t\r";
    text.remove_prefix(std::min(text.find_first_not_of(space), text.size()));
    const std::string_view word = text.substr(0, text.find_first_of(space));
    text.remove_prefix(word.size());
    text.remove_prefix(std::min(text.find_first_not_of(space), text.size()));
    return word;
}

// The slash put before both sides makes only whole names match: "Glass" finds "Inn/Table/Glass"
// but not "Inn/WineGlass". Of several matches the first in tree order wins.
GameObject& objectAt(std::string_view path) {
    const std::string end = "/" + std::string(path);
    GameObject* found =
        detail::findObject([&](const GameObject& object) { return ("/" + object.path()).ends_with(end); });
    if (!found) throw ArgumentError("no active object \"" + std::string(path) + "\"");
    return *found;
}

}

InputList::InputList(std::string_view text, const std::string& name) {
    int lineNumber = 0;
    while (!text.empty()) {
        std::string_view line = text.substr(0, text.find('\n'));
        // The last line may lack a newline, and size + 1 would then reach past the end.
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        ++lineNumber;

        Entry entry{.place = name + ":" + std::to_string(lineNumber)};
        const std::string_view time = takeWord(line);
        if (time.empty() || time[0] == '#') continue;
        if (!isNumber(time)) throw FormatError(entry.place + ": expected a time, not \"" + std::string(time) + "\"");
        entry.time = number(time);
        entry.what = takeWord(line);
        // Taken before the loop below uses up `line`. It keeps inner blanks, which `type` needs,
        // and an empty line gives npos + 1, which is 0.
        entry.rest = line.substr(0, line.find_last_not_of(" \t\r") + 1);
        while (!line.empty()) entry.words.emplace_back(takeWord(line));
        check(entry);
        entries_.push_back(std::move(entry));
    }
    // Stable, so entries with the same time run in the order they were written.
    std::ranges::stable_sort(entries_, {}, &Entry::time);
}

// Runs for every entry while reading, so carryOut can index `words` and convert numbers without
// testing again.
void InputList::check(const Entry& entry) {
    const auto command = std::ranges::find(kCommands, entry.what, &Command::name);
    const bool known = command != std::end(kCommands);
    bool valid = known && entry.words.size() >= command->words;
    // Counts back from the last needed word: for `drag` these are words[2], then words[1]. The
    // size test above must come first.
    for (size_t i = 0; valid && i < command->numbers; ++i) valid = isNumber(entry.words[command->words - 1 - i]);
    if (valid && entry.what == "plug") valid = std::ranges::find(kPads, entry.words[0]) != std::end(kPads);
    if (!valid) throw FormatError(entry.place + ": cannot read \"" + entry.what + " " + entry.rest + "\"");
}

InputList InputList::read(const std::string& file) {
    const auto content = Files::read(file);
    if (!content) throw ArgumentError("no input list " + file);
    return InputList(Files::decodeText(*content), file);
}

void InputList::feed(float time) {
    // The entry's first step runs in this same call. `next_` moves on before carryOut, so an entry
    // is tried once even if it throws.
    if (coming_.empty() && next_ < entries_.size() && entries_[next_].time <= time) {
        const Entry& entry = entries_[next_++];
        detail::guarded(entry.place.c_str(), nullptr, [&] { carryOut(entry); });
    }
    if (coming_.empty()) return;
    // Taken off the queue before it runs, so a step that throws is not repeated.
    const auto now = std::move(coming_.front());
    coming_.pop_front();
    now();
}

void InputList::carryOut(const Entry& entry) {
    const auto& words = entry.words;
    auto then = [this](std::function<void()> action) { coming_.push_back(std::move(action)); };
    // An unknown control throws while the steps are being queued, not in a later frame. The step
    // copies its values because it outlives this call.
    auto button = [&](std::string control, bool down) {
        if (!Input::find(control)) throw ArgumentError("no control \"" + control + "\"");
        then([=] { Input::feedButton(control, down); });
    };
    auto point = [&](Vec2 at) { then([=] { Input::feedPointer(at); }); };

    if (entry.what == "point") point({number(words[0]), number(words[1])});
    // `tap` matches both lines, so it presses in one frame and releases in the next.
    if (entry.what == "press" || entry.what == "tap") button(words[0], true);
    if (entry.what == "release" || entry.what == "tap") button(words[0], false);
    if (entry.what == "click") {
        // The place is worked out once, when the entry begins; an object that moves afterwards is
        // not followed.
        point(placeOnScreen(objectAt(entry.rest)));
        button("mouse/left", true);
        button("mouse/left", false);
    }
    if (entry.what == "drag") {
        const Vec2 from = placeOnScreen(objectAt(words[0])), to{number(words[1]), number(words[2])};
        point(from);
        button("mouse/left", true);
        // Starts at 1 because `from` has been queued already, and ends exactly on `to`. From x 100
        // to 400, step 3 of 12 is at 175. With the first point, press and release, a drag takes 15
        // frames.
        for (int i = 1; i <= kDragFrames; ++i) point(lerp(from, to, float(i) / kDragFrames));
        button("mouse/left", false);
    }
    if (entry.what == "scroll") then([at = Vec2{number(words[0]), number(words[1])}] { Input::feedScroll(at); });
    if (entry.what == "stick")
        then([control = words[0], at = Vec2{number(words[1]), number(words[2])}] { Input::feedStick(control, at); });
    if (entry.what == "type") then([text = entry.rest] { Input::feedText(text); });
    if (entry.what == "plug") Input::plugPad(PadKind(std::ranges::find(kPads, words[0]) - kPads));
    if (entry.what == "unplug") Input::unplugPad();
    if (entry.what == "picture") savePicture(entry.rest);
    if (entry.what == "quit") App::quit();
}

// For UI the world corners serve directly as screen positions: corners at (100, 200) and (300,
// 260) give (200, 230). Other objects need the main camera to project them.
Vec2 InputList::placeOnScreen(const GameObject& object) {
    if (const RectTransform* rect = object.rect()) {
        const auto corners = rect->worldCorners();
        return ((corners[0] + corners[2]) * 0.5f).xy();
    }
    const Camera* camera = Camera::main();
    if (!camera) throw InvalidOperation("no camera shows " + object.path());
    return camera->worldToScreen(object.transform().position()).xy();
}

}
