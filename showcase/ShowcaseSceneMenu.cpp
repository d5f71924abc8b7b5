/*
 * Fills a list with one row for each scene, loads the scene whose row is clicked, and hides
 * canvases by key. A scene is known by its number from 1; its title comes from the table of names,
 * and its file path is made from that title. The same path tells start() which row belongs to the
 * open scene.
 */
#include "showcase/ShowcaseSceneMenu.h"

#include "engine/input/InputActions.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Selectable.h"
#include "showcase/Checks.h"
#include "showcase/Effects.h"

#include <algorithm>

using namespace engine;

namespace {

// The file of each is named alike: showcase/scenes/embers-from-the-hearth.json
constexpr std::array<std::string_view, kShowcaseScenes> kNames{
    "Snow over the roofs",    "Snow against the window", "Rain against the window", "Leaves on the road",
    "Smoke from the chimney", "Embers from the hearth",  "Steam from the kettle",   "Dust in the light",
    "A candle burns",         "Fog from the river",      "Fireflies in the yard",   "Drops over the glass",
    "A drink is done",        "Five ingredients",        "Foam and bubbles",        "All weathers",
    "All that smokes",        "All that glows",          "All that splashes",       "One evening",
    "A fire, start to end",   "A drink, step by step",   "Sparks in three sizes",   "A little fountain",
    "Snowballs at the wall",  "Sparks at the wall",      "Drops at the wall",       "Lanterns to hit",
    "Candles on the floor",   "Weather to place",        "A yard of your own",
};

// Ties a key to the flag it flips, given as a pointer to member, and to the name of the canvas
// that follows the flag.
struct HideKey {
    KeyCode key;
    bool ShowcaseSceneMenu::*hidden;
    std::string_view canvas;
};
constexpr HideKey kHideKeys[] = {
    {KeyCode{108}, &ShowcaseSceneMenu::hideA, "Scene list"},  // L
    {KeyCode{106}, &ShowcaseSceneMenu::hideB, "Effect"},      // J
    {KeyCode{104}, &ShowcaseSceneMenu::hideC, "Hints"},       // H
    {KeyCode{107}, &ShowcaseSceneMenu::hideD, "Scene title"}, // K
};

// Expects 1 to kShowcaseScenes and does not check it. Commas go and spaces become hyphens, so "A
// fire, start to end" gives a-fire-start-to-end. Changing a title therefore means renaming its
// scene file.
std::string fileOf(int number) {
    std::string file(kNames[size_t(number - 1)]);
    std::erase(file, ',');
    std::ranges::replace(file, ' ', '-');
    // Only A to Z are changed, each by 32, whatever the locale.
    std::ranges::transform(file, file.begin(), [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
    return "showcase/scenes/" + file + ".json";
}

}

void ShowcaseSceneMenu::LoadShowcaseScene(int number) {
    // Checked before fileOf(), which would otherwise read outside the table.
    if (number < 1 || number > kShowcaseScenes)
        return Log::error("there is no showcase scene " + std::to_string(number));
    readPicturesAhead(fileOf(number)); // also of what will only be thrown or placed
    Scenes::loadSingle(fileOf(number));
}

void ShowcaseSceneMenu::start() {
    if (restsWithout(*this, list && entry && title, "the menu needs a list, its entries and a title")) return;
    // Without the input file the menu is still built.
    if (const auto pointer = Assets::get<InputActions>("showcase/input.json")) pointer->map("Pointer").enable();
    for (int number = 1; number <= kShowcaseScenes; ++number) {
        const std::string name = std::to_string(number) + "  " + std::string(kNames[size_t(number - 1)]);
        GameObject& row = Assets::instantiate(*entry, list.get());
        row.name = "Scene " + std::to_string(number);
        auto* label = row.getInChildren<Label>();
        auto* button = row.get<Button>();
        if (restsWithout(*this, label && button, "an entry of the menu needs a label and a button")) return;
        label->setText(name);
        // The number is captured by value, because the loop is long over when the click comes. The
        // handler is tied to the row and lasts no longer than it.
        button->onClick.on([number] { LoadShowcaseScene(number); }).tieTo(row);
        // Compares the scene's name with the path, so the open scene has to bear its path as its
        // name. Only its row gets past this line, to set the title and be coloured.
        if (object().scene().name != fileOf(number)) continue;
        title->setText(name);
        label->setColor({1, 0.85f, 0.54f});
    }
}

void ShowcaseSceneMenu::update() {
    for (const HideKey& entry : kHideKeys) {
        if (!Keys::down(entry.key)) continue;
        // The flags begin as false, so the first press hides the canvas and the second shows it
        // again.
        this->*entry.hidden = !(this->*entry.hidden);
        auto* canvas = findInScene<Canvas>(*this, entry.canvas);
        if (!canvas) return Log::error("no canvas \"" + std::string(entry.canvas) + "\" to hide", this);
        canvas->setEnabled(!(this->*entry.hidden));
    }
}
