/*
 * Starts the whole game, places a prefab of rarely used parts in it and works them through real
 * clicks and signals. SetUp writes the files, brings the game to its title and instantiates the
 * parts; the tests then fetch them by object name through part. One test places them a second
 * time, because it needs them in the inn. Two others stay with the parts of SetUp, and the one
 * about weather builds its own small room.
 */
#include "engine/input/InputActions.h"
#include "game/controls/SpriteStateButton.h"
#include "game/inn/InnSceneView.h"
#include "game/mixing/panels/ChartMesh.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

namespace {

// Parts that a scene may place and that the game's own scenes do without, worked as a scene works them: by buttons.
struct ScenePartsTest : GameFixture {
    void SetUp() override {
        linkContent({});
        write("elsewhere.json", R"({ "objects": [{ "name": "Elsewhere" }] })");
        // The button Show calls six methods on six parts, so a single click tests them together.
        // The parts start in the opposite state, with the label disabled and the arrow inactive,
        // so that a call that did nothing would be noticed. Leave loads the other scene through a
        // loader on the same object.
        write("parts.json", R"({
            "name": "Parts", "rect": {}, "components": [{ "type": "Canvas", "order": 200 }], "children": [
              { "id": "fan", "name": "Fan", "rect": { "pos": [-500, 200], "size": [360, 360] }, "components": [{ "type": "FanChartMesh" }] },
              { "name": "Chart", "rect": { "pos": [0, 200], "size": [360, 360] }, "components": [{ "type": "ChartMesh" }] },
              { "id": "leaf", "name": "Leaf", "rect": { "pos": [500, 200] }, "components": [
                { "type": "Image", "sprite": "ui/saying-normal.svg" },
                { "type": "SpriteStateButton", "index": 3, "background": "#leaf", "icon": "#leaf",
                  "normalSprite": "ui/saying-normal.svg", "highlightSprite": "ui/saying-highlighted.svg",
                  "selectedSprite": "ui/saying-selected.svg" }] },
              { "id": "news", "name": "News", "rect": { "pos": [-500, -200] }, "components": [
                { "type": "Image", "sprite": "ui/icon-journal.svg" }, { "type": "Button" },
                { "type": "HudBadgeView", "clicked": "#news", "icon": "#news", "badge": "#badge",
                  "badgeSprite": "ui/icon-journal-new.svg", "shownPosition": [0, 66], "bouncePosition": [0, 58] }],
                "children": [{ "id": "badge", "name": "Badge", "rect": { "pos": [0, 7] } }] },
              { "id": "words", "name": "Words", "rect": {}, "components": [
                { "type": "Label", "enabled": false }, { "type": "TextEnableRefresher", "textEnabled": true }] },
              { "id": "marker", "name": "Signpost", "components": [{ "type": "InnMarker", "target": "#arrow" }],
                "children": [{ "id": "arrow", "name": "Arrow", "active": false }] },
              { "id": "lamp", "name": "Lamp", "components": [{ "type": "ToggleOnHotspot" }] },
              { "name": "Show", "rect": { "pos": [0, -200] }, "components": [{ "type": "Image" }, { "type": "Button", "onClick": [
                { "target": "#news", "method": "ShowBadge" }, { "target": "#words", "method": "Refresh" },
                { "target": "#leaf", "method": "Select" }, { "target": "#marker", "method": "Show" },
                { "target": "#lamp", "method": "PlaySound" },
                { "target": "#fan", "method": "SetMaterialFloat", "arg": 0.5 }] }] },
              { "id": "leave", "name": "Leave", "rect": { "pos": [500, -200] }, "components": [{ "type": "Image" },
                { "type": "SceneReferenceLoader", "scene": "elsewhere.json" },
                { "type": "Button", "onClick": [{ "target": "#leave", "method": "Load" }] }] }] })");
        // The game starts after the files are written, and the parts are placed once the title is
        // reached.
        start(contentDir());
        reachTitle();
        InputActions::current()->map("DefaultUI").enable();
        place();
        frames();
    }
    void place() { parts = Assets::instantiate(*Assets::get<Prefab>("parts.json")); }
    template <class T = Image> T& part(const char* name) { return *parts->transform().find(name)->get<T>(); }

    // Turns false once the object is gone, which the click on Leave uses to see that the old scene
    // was dropped.
    Ref<GameObject> parts;
};

TEST_F(ScenePartsTest, ChartsReachAsFarAsTheirValues) {
    for (const char* name : {"Fan", "Chart"}) {
        // Both charts are fetched as FanChartMesh, so one body serves the two types.
        auto& chart = part<FanChartMesh>(name);
        const auto reaches = [&] { // of the five corners
            std::vector<float> reaches;
            // The vertices fall into five blocks of equal size, one for each corner; the length of
            // the second vertex in a block is how far that corner reaches.
            const size_t corners = chart.mesh().vertices.size() / 5;
            for (size_t i = 0; i < 5; ++i) reaches.push_back(chart.mesh().vertices.at(i * corners + 1).length());
            return reaches;
        };
        // Read before any values are set, and above zero: a corner with the value 0 still reaches
        // this far.
        const float least = reaches()[0];
        EXPECT_GT(least, 0) << name;
        // One unit of value is one ring further out. The value 7 is held at 3 rings, and the sixth
        // value, 9, has no corner and is ignored.
        chart.SetValues(std::array{0.0f, 1.0f, 2.5f, 3.0f, 7.0f, 9.0f});
        const float ring = reaches()[1] - least;
        EXPECT_THAT(reaches(), testing::Pointwise(testing::FloatNear(0.01f), {least, least + ring, least + 2.5f * ring,
                                                                              least + 3 * ring, least + 3 * ring}))
            << name;
        // A shorter array changes just the corners it has values for: the first moves to 1, while
        // the fifth stays at 3 rings.
        chart.SetValues(std::array{1.0f});
        EXPECT_NEAR(reaches()[0], least + ring, 0.01f) << name;
        EXPECT_NEAR(reaches()[4], least + 3 * ring, 0.01f) << name;
    }
}

TEST_F(ScenePartsTest, ButtonsWorkTheOthers) {
    auto& leaf = part<SpriteStateButton>("Leaf");
    const auto look = [&] { return part("Leaf").sprite(); };
    // Taken before the click, as the click leaves the pointer on the leaf and its picture
    // highlighted.
    const auto plain = look();
    click(part("Leaf").object());
    const auto highlighted = look();
    EXPECT_EQ(leaf.Clicked.GetLastArgument<int>(), 3);
    EXPECT_NE(highlighted, plain);

    // Counted just before the click, so that sounds already playing do not matter and exactly one
    // new one is expected.
    const int playing = Audio::playingCount();
    click(part("Show").object());
    EXPECT_EQ(Audio::playingCount(), playing + 1) << "the lamp, which no guest lists";
    run(0.2f);
    // Select gives the leaf its third picture, different from both the plain and the highlighted
    // one.
    EXPECT_TRUE(look() != plain && look() != highlighted);
    EXPECT_TRUE(part<Label>("Words").enabled());
    EXPECT_EQ(part<FanChartMesh>("Fan").material().getFloat("amount"), 0.5f);
    EXPECT_TRUE(part<InnMarker>("Signpost").IsShown() && findByName("Arrow"));
    EXPECT_TRUE(findByName("Badge"));
    // The badge goes away by itself, so it has to be seen before this wait and be gone after it.
    run(2);
    EXPECT_FALSE(findByName("Badge"));

    click(part("Leave").object());
    EXPECT_TRUE(until([] { return findByName("Elsewhere"); }));
    // The new scene can be found first; a few more frames pass before the old parts are expected
    // to be gone.
    frames();
    EXPECT_FALSE(parts);
}

TEST_F(ScenePartsTest, AFaultyPartOfTheWeatherStopsNothing) {
    write("rain.json", R"({ "name": "Rain", "components": [{ "type": "GeneralSettingsView" }] })");
    write("room.json", R"({ "components": [{ "type": "InnSceneView", "variantEntries": [
        { "group": 1, "key": 1, "prefab": "rain.json" }] }] })");
    auto& room = *Assets::instantiate(*Assets::get<Prefab>("room.json")).get<InnSceneView>();
    // Announced before LoadVariants, since the presenter of the rain fails while the room is being
    // set up. The rain has to appear all the same.
    expectError("Rain: presenter");
    room.LoadVariants(1, root());
    room.ShowVariant(1);
    EXPECT_TRUE(findByName("Rain"));
}

TEST_F(ScenePartsTest, AClickInTheRoomFollowsTheMarker) {
    // A saved game and a start object have to be there before the signal asks for the inn.
    the<ISaveService>().NewGame();
    the<IArticyCollectionService>().UseFirstStartObject();
    the<sig::ScreenSignal>().Fire(ScreenId::Inn);
    ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
    place();
    auto& marker = part<InnMarker>("Signpost");
    // The room is given the marker of the newly placed parts, whose arrow is still inactive.
    findObjects<InnSceneView>().at(0)->Marker = marker;
    const auto opensJournal = [this] {
        pointAt({960, 1000});
        tap("mouse/left");
        run(1);
        return appState().CurrentAppState() == AppStateId::Journal;
    };
    // The miss is tested first, because a hit leaves the inn for the journal.
    EXPECT_FALSE(opensJournal());
    marker.Show();
    EXPECT_TRUE(opensJournal());
}

}
