/*
 * Drives sliders, toggles, dropdowns, text fields, buttons and a scroll area with pointer, key and
 * typed input, then compares what they report and show. Change handlers write into a string, so
 * one comparison covers values, order and missing or surplus messages. Sprites, label texts and
 * row positions are read after frames have run, since controls bring them up to date there. The
 * scroll tests share a fixture holding twenty rows in a view with room for five.
 */
#include "tests/engine/ui/UiApp.h"

#include "engine/text/Label.h"

namespace engine {
namespace {

struct ControlsTest : UiApp {};

TEST_F(ControlsTest, ASliderFollowsPointerAndKeys) {
    // The track runs from x 100 to 500 and the range from 0 to 10, so 40 pixels make one step. 300
    // gives 5, 341 gives 6.025 and rounds to 6, and 900 is held at 10.
    auto& slider = control<Slider>("volume", {100, 100, 400, 40});
    GameObject& handle = add("handle", {0, 0, 20, 40}, &slider.object());
    slider.handle = handle.rect();
    slider.max = 10;
    slider.whole = true;
    std::string log;
    slider.onChanged.on([&](float value) { log += std::to_string(int(value)) + " "; }).detach();
    slider.dragBegan.on([&] { log += "( "; }).detach();
    slider.dragEnded.on([&] { log += ") "; }).detach();

    pointAt({300, 120});
    press("mouse/left");
    pointAt({341, 120});
    pointAt({900, 120});
    release("mouse/left");
    EXPECT_EQ(std::exchange(log, {}), "( 5 6 10 ) ");
    EXPECT_NEAR(handle.transform().position().x, 500, 0.01f);

    tap("keyboard/right");
    // 25 is clamped to 10, the value it has, so no change is told.
    slider.setValue(25);
    EXPECT_EQ(log, ""); // at its end already
    tap("keyboard/left");
    EXPECT_EQ(std::exchange(log, {}), "9 ");
    EXPECT_EQ(selectedName(), "volume");
    slider.setInteractable(false);
    // The left end of the track would mean 0 if the slider still listened.
    pointAt({100, 120});
    tap("mouse/left");
    EXPECT_EQ(slider.value(), 9);
}

TEST_F(ControlsTest, TogglesAndChoicesTellRealChangesOnly) {
    auto& toggle = control<Toggle>("toggle", {100, 100, 50, 50});
    std::string log;
    toggle.onChanged.on([&](bool on) { log += on ? "on " : "off "; }).detach();
    // It starts switched off, so this is no change and stays silent.
    toggle.setOn(false);
    toggle.setOn(true);
    click(toggle.object());
    EXPECT_EQ(std::exchange(log, {}), "on off ");

    auto& choice = control<Dropdown>("choice", {300, 100, 200, 50});
    choice.options.resize(3);
    choice.onChanged.on([&](int index) { log += std::to_string(index) + " "; }).detach();
    // Three options allow 0 to 2, so 7 becomes 2 and is told once; setting 2 afterwards is silent.
    // A click wraps from 2 to 0, while the left key stays at 0, which leaves just the 1 from the
    // right key.
    choice.setValue(7);
    choice.setValue(2);
    click(choice.object()); // round to the first
    tap("keyboard/left");
    tap("keyboard/right");
    EXPECT_EQ(log, "2 0 1 ");
}

TEST_F(ControlsTest, TextIsTypedKeptAndTakenBack) {
    auto& field = control<TextField>("name", {100, 100, 300, 50});
    // The limit counts characters, not bytes: "Zooooë" fills it with six, though ë takes two bytes
    // in UTF-8.
    field.limit = 6;
    std::string ended;
    field.onEndEdit.on([&](const std::string& text) { ended += "[" + text + "]"; }).detach();

    typeText("unheard");
    EXPECT_EQ(field.text(), "");
    click(field.object());
    // The caret starts at the end. Backspace takes the "!", left steps before the ë, and the
    // second backspace takes the o, leaving "Zë".
    typeText("Zoë!");
    tap("keyboard/backspace");
    tap("keyboard/left");
    tap("keyboard/backspace");
    EXPECT_EQ(field.text(), "Zë");
    typeText("oooooo"); // no room for the last two
    EXPECT_EQ(field.text(), "Zooooë");
    tap("keyboard/right");
    // The field is full, so both x are refused and the backspace takes the ë rather than an x.
    // That frees one place for the o.
    typeText("x");
    typeText("x");
    tap("keyboard/backspace");
    typeText("o");
    EXPECT_EQ(field.text(), "Zooooo");
    tap("keyboard/enter");
    EXPECT_FALSE(field.editing());
    EXPECT_EQ(std::exchange(ended, {}), "[Zooooo]");

    tap("keyboard/enter"); // still selected: begins anew and does not end in the same press
    EXPECT_TRUE(field.editing());
    typeText("x");
    tap("keyboard/backspace");
    tap("keyboard/backspace");
    // Escape brings back the text from before this edit, undoing both backspaces, and still
    // reports an end.
    tap("keyboard/escape");
    EXPECT_EQ(std::exchange(ended, {}), "[Zooooo]");

    click(field.object());
    tap("keyboard/backspace");
    // Pressing elsewhere ends the edit too but keeps what was changed, unlike escape.
    pointAt({900, 900});
    tap("mouse/left");
    EXPECT_EQ(ended, "[Zoooo]");
}

TEST_F(ControlsTest, ALongTextStaysWithinItsField) {
    auto& field = control<TextField>("name", {100, 100, 300, 50});
    Label& label = add("text", {110, 100, 280, 50}, &field.object()).add<Label>();
    field.label = label;
    const std::string text = "Überaus lange Namen füllen mehr als ein Feld";
    // The label is 280 wide and holds just the part of the text that fits, so the part wanted is
    // looked for in the label and not in the field. The frame lets the label catch up first.
    auto shows = [&](std::string_view part, const char* when) {
        frames();
        EXPECT_LE(label.measured().x, 280) << when;
        EXPECT_NE(label.text().find(part), std::string::npos) << when << ": " << label.text();
    };
    field.setText(text);
    shows("Überaus lange", "at rest");
    click(field.object());
    shows("ein Feld", "with the caret at its end");
    tap("keyboard/home");
    shows("Überaus lange", "with the caret at its start");
    // Enter ends the edit, and the field shows the beginning again as it does at rest.
    tap("keyboard/enter");
    shows("Überaus lange", "after that");
}

TEST_F(ControlsTest, SpritesShowTheState) {
    write("art/x.png", "");
    auto& button = control("button", {100, 100, 100, 100});
    auto& image = *button.object().get<Image>();
    // Image and button refer to these sprites without owning them. Behind unique_ptr they stay
    // where they are when the vector grows.
    std::vector<std::unique_ptr<Sprite>> owned;
    auto sprite = [&] { return Ref<Sprite>(*owned.emplace_back(std::make_unique<Sprite>())); };
    const Ref<Sprite> normal = sprite(), other = sprite();
    image.setSprite(normal);
    button.targetGraphic = image;
    button.sprites = {sprite(), sprite(), sprite(), sprite()};
    auto expectShown = [&](Ref<Sprite> wanted, const char* when) {
        frames();
        EXPECT_EQ(image.sprite(), wanted) << when;
    };
    expectShown(normal, "at rest");
    pointAt({150, 150});
    expectShown(button.sprites.highlighted, "under the pointer");
    press("mouse/left");
    expectShown(button.sprites.pressed, "pressed");
    release("mouse/left");
    expectShown(button.sprites.selected, "selected");
    auto& group = button.object().add<CanvasGroup>();
    // A group that is switched off does not put the button into its disabled look, unlike
    // setInteractable on the button itself.
    group.interactable = false;
    expectShown(button.sprites.selected, "while its group waits");
    group.interactable = true;
    button.setInteractable(false);
    expectShown(button.sprites.disabled, "out of use");
    button.sprites.disabled = nullptr;
    expectShown(normal, "out of use without a picture for it");
    // The image's own sprite is what the button falls back to. Giving a new one while a state is
    // in force must replace that fallback, which shows once neither selection nor pointer covers
    // it.
    image.setSprite(other);
    button.setInteractable(true);
    expectShown(button.sprites.selected, "selected again");
    EventSystem::select(nullptr);
    pointAt({900, 900});
    expectShown(other, "with another picture given meanwhile");
}

TEST_F(ControlsTest, OneControlIsLitAtATime) {
    write("art/x.png", "");
    std::vector<std::unique_ptr<Sprite>> owned;
    std::map<std::string, Image*> images;
    for (float x : {100.0f, 300.0f, 500.0f}) {
        auto& button = control(std::to_string(int(x)), {x, 100, 100, 100});
        // These images get no sprite of their own, so one that has a sprite is lit, by pointer or
        // by selection.
        button.targetGraphic = *(images[button.object().name] = button.object().get<Image>());
        for (Ref<Sprite>* sprite : {&button.sprites.highlighted, &button.sprites.selected})
            *sprite = *owned.emplace_back(std::make_unique<Sprite>());
    }
    auto lit = [&] {
        frames();
        std::string names;
        for (auto& [name, image] : images) names += image->sprite() ? name + " " : "";
        return names;
    };
    // Whichever of pointer and selection acted last has the light. Moving by one pixel takes it
    // back from the selected 500, and leaving for empty space returns it there.
    pointAt({150, 150});
    EXPECT_EQ(lit(), "100 ");
    findByName("300")->get<Button>()->select();
    EXPECT_EQ(lit(), "300 ") << "the pointer rests";
    tap("keyboard/right");
    EXPECT_EQ(lit(), "500 ");
    pointAt({151, 150});
    EXPECT_EQ(lit(), "100 ") << "the pointer moves";
    pointAt({900, 900});
    EXPECT_EQ(lit(), "500 ") << "on nothing";
    // With nothing selected, a light found at the end could come only from a hover that was not
    // cleared.
    EventSystem::select(nullptr);
    pointAt({150, 150});
    GameObject& panel = *findByName("100");
    panel.setActive(false);
    frames();
    pointAt({900, 900});
    panel.setActive(true);
    EXPECT_EQ(lit(), "") << "it was left while out of sight";
}

struct ScrollTest : UiApp {
    void SetUp() override {
        UiApp::SetUp();
        GameObject& view = add("view", {100, 100, 400, 500}, canvas);
        view.add<Image>();
        area = &view.add<ScrollArea>();
        GameObject& content = add("content", {100, 100, 400, 100}, &view);
        // Pinned at its top edge, the content grows downwards when the layout fits it to 20 rows
        // of 100. Position 0 is the top and 1 the end, 1500 pixels further down.
        content.rect()->pivot = {0.5f, 1};
        area->content = content.rect();
        auto& list = content.add<VerticalLayout>();
        list.fitSize = true;
        for (int i = 0; i < 20; ++i) control("row" + std::to_string(i), {0, 0, 400, 100}, &content);
        area->setPosition({0, 0});
        frames(2);
    }
    Rect place(int row) { return findByName("row" + std::to_string(row))->rect()->screenBounds(); }
    ScrollArea* area = nullptr;
};

TEST_F(ScrollTest, TheSelectedRowIsAlwaysInView) {
    EXPECT_NEAR(place(0).max().y, 600, 0.1f);
    findByName("row0")->get<Button>()->select();
    frames();
    for (int row = 1; row < 20; ++row) {
        tap("keyboard/down");
        ASSERT_EQ(selectedName(), "row" + std::to_string(row));
        // The view reaches from y 100 to 600, so going down, a row's lower edge has to stay at 100
        // or above. Coming back up to row 3, the upper edge is what counts.
        EXPECT_GE(place(row).y, 99.9f);
    }
    EXPECT_NEAR(area->position().y, 1, 1e-4);
    findByName("row3")->get<Button>()->select();
    frames();
    EXPECT_LE(place(3).max().y, 600.1f);
}

TEST_F(ScrollTest, RowsAreDraggedWithoutBeingClickedAndStopAtTheEnds) {
    int clicks = 0;
    for (int i = 0; i < 20; ++i)
        findByName("row" + std::to_string(i))->get<Button>()->onClick.on([&] { ++clicks; }).detach();
    // Row 4 starts between y 100 and 200. Pulled up to 550 it takes the content along, so row 0's
    // lower edge rises from 500 past 650, and no row takes the release for a click.
    drag(*findByName("row4"), {300, 550});
    EXPECT_EQ(clicks, 0);
    EXPECT_GT(place(0).y, 650);
    run(3); // rolls out
    // The target lies far beyond the end; after settling, the last row rests on the view's lower
    // edge.
    drag(*findByName("row16"), {300, 5000}, 0.1f);
    run(3);
    EXPECT_NEAR(area->position().y, 1, 1e-3);
    EXPECT_NEAR(place(19).y, 100, 0.6f);
    pointAt({300, 300});
    for (int i = 0; i < 40; ++i) {
        Input::feedScroll({0, 1});
        frames();
    }
    EXPECT_NEAR(place(0).max().y, 600, 0.6f);
    tap("mouse/left");
    EXPECT_EQ(clicks, 1);
    // The content is 2000 tall and reaches far below the view, so a row does lie at this point.
    EXPECT_TRUE(EventSystem::hits({300, 50}).empty()); // cut off below the view
}

}
}
