/*
 * Checks how a schedule picks a value for a moment, and how screen effects take the player's input
 * away and give it back. The schedule test is plain data in and value out. The effects test builds
 * a small prefab with an overlay, presents it over a real input manager, fires effects by name and
 * lets time run, comparing the enabled maps with those noted at the start.
 */
#include "engine/core/Types.h"
#include "game/config/GameConfig.h"
#include "game/inn/ScreenEffects.h"
#include "game/inn/TimeOfDaySchedule.h"
#include "game/input/InputDeviceManager.h"
#include "tests/framework/Present.h"
#include "tests/game/persistence/PersistenceTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(TimeOfDayScheduleTest, FirstWindowOfTheYearThatFitsCounts) {
    TimeOfDaySchedule schedule;
    // The windows overlap on purpose: on 12/24 both 1 and 2 fit and the one listed first wins. An
    // end is exclusive, so 12/27 0:00 already falls back to 2. Window 3 runs backwards over New
    // Year and gives 0 on 12/31.
    schedule.Windows = {{1, {12, 24}, {12, 27}}, {2, {12, 20}, {12, 28}}, {3, {12, 30}, {1, 5}}, {4, {2, 29}, {3, 2}}};
    const struct {
        DateTime moment;
        int year, value;
    } cases[] = {
        {{2026, 12, 23, 23, 59}, 2026, 2}, {{2026, 12, 24, 0, 0}, 2026, 1}, {{2026, 12, 26, 23, 59}, 2026, 1},
        {{2026, 12, 27, 0, 0}, 2026, 2},   {{2026, 12, 31, 0, 0}, 2026, 0}, {{2026, 12, 25, 0, 0}, 2027, 0},
        {{2026, 3, 1, 12, 0}, 2026, 4}, // although that year has no 29th of February
    };
    for (const auto& [moment, year, value] : cases)
        EXPECT_EQ(schedule.ValueAt(moment, year), value) << moment.month << "/" << moment.day << " in " << year;
}

TEST_F(PersistenceTest, ScreenEffectsGiveBackTheInputTheyFound) {
    sig::AppStateChangedSignal stateChanged;
    sig::AppStateChangingSignal stateChanging;
    sig::PromptStyleSignal promptStyle;
    InputDeviceManager appState(stateChanged, stateChanging, promptStyle, saves);
    AudioEventTracker tracker;
    sig::ScreenEffectSignal effects;
    sig::CameraShakeSignal shake;
    sig::InputRestoreSignal restore;
    registerTypes<ScreenEffectView>();
    write("effects.json", R"({ "name": "Effects", "components": [{ "type": "ScreenEffectView", "overlay": "#dark" }],
                              "children": [{ "id": "dark", "name": "Dark", "active": false }] })");
    auto& view = *Assets::instantiate(*Assets::get<Prefab>("effects.json")).get<ScreenEffectView>();
    present<ScreenEffectPresenter>(view, tracker, effects, shake, restore, appState);
    appState.EnableOnlyMaps({InputMapId::Inn, InputMapId::DefaultUI});
    const auto before = appState.GetEnabledMaps();

    effects.Fire("block");
    effects.Fire("dark");
    // Two effects hold the input at once. The second finds it already empty, yet both together
    // must end with the maps from before the first.
    EXPECT_THAT(appState.GetEnabledMaps(), ElementsAre());
    EXPECT_NE(findByName("Dark"), nullptr);
    run(GameConfig::instance().ShakeDuration + 0.1f);
    EXPECT_EQ(appState.GetEnabledMaps(), before);
    EXPECT_EQ(findByName("Dark"), nullptr);

    effects.Fire("hush");
    effects.Fire("release soon");
    // The release comes between 2.9 and 3.1 seconds after it was asked for.
    run(2.9f);
    EXPECT_THAT(appState.GetEnabledMaps(), ElementsAre());
    run(0.2f);
    EXPECT_EQ(appState.GetEnabledMaps(), before);

    appState.DisableAllMaps();
    effects.Fire("dark"); // as the evening begins
    // The maps change while the effect runs, so putting back the empty set it found would leave
    // the player without input.
    appState.EnableOnlyMaps(before);
    run(GameConfig::instance().ShakeDuration + 0.1f);
    EXPECT_EQ(appState.GetEnabledMaps(), before);

    effects.Fire("a text of the story that is no effect");
    effects.Fire("shake");
    EXPECT_EQ(shake.GetLastArgument<float>(), GameConfig::instance().ShakeDuration);
}
