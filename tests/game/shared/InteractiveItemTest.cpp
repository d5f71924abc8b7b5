/*
 * Works one item view as a pointer, a drag or a held key would, and checks where the note comes to
 * rest and which signals it sends. SetUp builds the view from a prefab written on the spot, gives
 * it sounds and a record, and puts it at (500, 400), from where the drag cases start. Positions
 * change over time, so the tests let time run before they compare them.
 */
#include "engine/core/Types.h"
#include "engine/ui/RectTransform.h"
#include "game/config/BoardConfig.h"
#include "game/config/GameConfig.h"
#include "game/input/InputDeviceManager.h"
#include "game/shared/InteractiveItemView.h"
#include "game/things/records/RumorGroupRecord.h"
#include "tests/game/persistence/PersistenceTest.h"

namespace {

constexpr Bounds kBoard{{0, 0}, {1000, 800}};

// A note of 200 by 100 pixels in the middle of a board of 1000 by 800.
struct InteractiveItemTest : PersistenceTest {
    // The base comes first because the manager is built on its saves, and the manager exists
    // before CreateSounds is handed it.
    void SetUp() override {
        PersistenceTest::SetUp();
        manager.emplace(stateChanged, stateChanging, promptStyle, saves);
        registerTypes<InteractiveItemView>();
        write("note.json", R"({"id": "note", "rect": {"size": [200, 100]},
            "components": [{"type": "Button"}, {"type": "InteractiveItemView",
                            "label": "#label", "marker": "#marker", "selectable": "#note"}],
            "children": [{"id": "label", "rect": {}, "components": [{"type": "Label"}]},
                         {"id": "marker", "name": "Marker", "rect": {}}]})");
        GameObject& object = Assets::instantiate(*Assets::get<Prefab>("note.json"));
        note = object.get<InteractiveItemView>();
        note->CreateSounds(tracker, *manager);
        note->BindRecord(piece, "Heard at the ford", false, false);
        note->transform().setPosition({500, 400});
    }
    void TearDown() override {
        // The manager goes before the base fixture whose saves it was given, in the reverse order
        // of SetUp.
        manager.reset();
        PersistenceTest::TearDown();
    }
    Vec3 place() { return note->transform().position(); }
    bool marked() { return note->transform().find("Marker")->object().activeSelf(); }
    void dragBy(Vec2 way) {
        note->Interactable = true;
        // Grabs the note 20 right and 10 up from its centre, so a view that snapped its centre to
        // the pointer would miss the expected rests.
        const Vec2 start = place().xy() + Vec2{20, 10};
        note->onBeginDrag({start});
        note->onDrag({start + way});
        note->onEndDrag({start + way});
    }

    sig::AppStateChangedSignal stateChanged;
    sig::AppStateChangingSignal stateChanging;
    sig::PromptStyleSignal promptStyle;
    std::optional<InputDeviceManager> manager;
    AudioEventTracker tracker;
    RumorPiece piece{.Id = 7};
    InteractiveItemView* note = nullptr;
};

}

TEST_F(InteractiveItemTest, FliesInBeforeThePointerCanRaiseIt) {
    note->MoveTo({400, 300});
    // MoveTo puts the note 550 below its target at once, with x already right: 300 - 550 = -250,
    // under the lower edge of the board.
    EXPECT_EQ(place(), Vec3(400, -250));
    note->onPointerEnter({});
    EXPECT_FALSE(note->IsRaised());
    run(300 / BoardConfig::instance().FlyInSpeed + 0.1f);
    EXPECT_EQ(place(), Vec3(400, 300));

    // The marker stays until the note is raised for the first time, which also sends Seen once.
    EXPECT_TRUE(marked());
    note->onPointerEnter({});
    EXPECT_TRUE(note->IsRaised());
    EXPECT_FALSE(marked());
    EXPECT_EQ(note->Seen.DispatchCount, 1);
    run(1);
    EXPECT_FLOAT_EQ(note->transform().localScale().x, BoardConfig::instance().RaisedScale);
    note->onPointerExit({});
    EXPECT_EQ(note->Lowered.DispatchCount, 1);
}

TEST_F(InteractiveItemTest, ComesToRestInsideTheBoard) {
    // The rests follow from half the note's size, 100 by 50: its centre may lie between 100 and
    // 900 across and 50 and 750 up. A drag of 398 ends at 898 and would swing past 900, so it
    // stops there. The corner case lands at (940, 10) and is brought back to (900, 50). A drag of
    // 1.5 gets no swing, one of 3 does.
    const float swing = BoardConfig::instance().SlideDistance;
    const struct {
        const char* what;
        Vec2 way, rest;
    } cases[] = {
        {"hardly moved", {1.5f, 0}, {501.5f, 400}},
        {"swings on", {3, 0}, {503 + swing, 400}},
        {"swings no further than the edge", {398, 0}, {900, 400}},
        {"sticks out at a corner", {440, -390}, {900, 50}},
    };
    for (const auto& [what, way, rest] : cases) {
        // Each case starts from the same place and scale, since the one before has moved the note
        // and the limits assume its plain size.
        note->transform().setPosition({500, 400});
        note->transform().setLocalScale({1, 1, 1});
        dragBy(way);
        const Vec3 target = note->KeepInsideBounds(kBoard);
        EXPECT_NEAR(target.x, rest.x, 0.01f) << what;
        EXPECT_NEAR(target.y, rest.y, 0.01f) << what;
        run(2);
        EXPECT_EQ(place(), target) << what;
    }
}

TEST_F(InteractiveItemTest, IsPushedAtTheChosenSpeed) {
    const auto& speeds = GameConfig::instance().MoveSpeedRanges.OtherItems;
    manager->EnableOnlyMaps({InputMapId::DefaultUI});
    press("keyboard/right");
    frames();
    // Setting 0 gives the slowest speed of the range and 2 the fastest; a step is 100 * speed *
    // the frame's time.
    for (const auto& [setting, speed] : {std::pair(0.0f, speeds.Min), std::pair(2.0f, speeds.Max)}) {
        const float start = place().x;
        note->MoveByInput(setting);
        EXPECT_NEAR(place().x - start, 100 * speed * Time::delta(), 0.01f);
    }
}
