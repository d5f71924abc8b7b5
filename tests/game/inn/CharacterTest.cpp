#include "engine/core/Types.h"
#include "game/inn/AnimatedCharacter.h"
#include "tests/framework/Present.h"
#include "tests/game/config/GameContentFixture.h"

using CharacterTest = GameContentFixture;

// Somebody who comes back in the same evening is shown by the picture that was kept of them.
TEST_F(CharacterTest, WhoReturnsIsSeenAgain) {
    registerTypes<CharacterView>();
    write("guest.json", R"({ "id": "guest", "components": [
        { "type": "SortingGroup" }, { "type": "CharacterView", "id": "Bram", "figure": "#guest" }] })");
    auto& view = *Assets::instantiate(*Assets::get<Prefab>("guest.json")).get<CharacterView>();
    sig::LeaveSignal leave;
    sig::LeftSignal left;
    sig::VisitorStateSignal pose;
    SharedList<ISceneCharacter> room;
    const float& visible = view.get<SortingGroup>()->alpha;

    for (int visit = 1; visit <= 3; ++visit) {
        present<StaticCharacterPresenter>(view, leave, room, pose, left);
        run(1);
        EXPECT_EQ(room.Count(), 1);
        EXPECT_EQ(visible, 1);
        leave.Fire("Ottoline");
        leave.Fire("Bram");
        run(1);
        EXPECT_EQ(room.Count(), 0);
        EXPECT_EQ(visible, 0);
        EXPECT_EQ(left.DispatchCount, visit);
    }
}

TEST_F(CharacterTest, AHotspotIsSetOffByItsId) {
    registerTypes<AnimatedCharacterView, ToggleOnHotspot, ToggleOffHotspot>();
    write("graph.json", R"({ "params": { "switched": "trigger", "isOn": "bool" }, "layers": [] })");
    write("guest.json", R"({ "components": [
        { "type": "AnimatedCharacterView", "hotspots": ["#on", "#off"] }], "children": [
        { "id": "on", "components": [{ "type": "Animator", "graph": "graph.json" },
                                     { "type": "ToggleOnHotspot", "id": "light", "animator": "#on" }] },
        { "id": "off", "components": [{ "type": "Animator", "graph": "graph.json" },
                                      { "type": "ToggleOffHotspot", "id": "dark", "animator": "#off" }] }] })");
    GameObject& guest = Assets::instantiate(*Assets::get<Prefab>("guest.json"));
    const auto isOn = [&](int part) { return guest.child(part).get<Animator>()->getBool("isOn"); };
    guest.child(1).get<Animator>()->setBool("isOn", true);

    auto& view = *guest.get<AnimatedCharacterView>();
    view.TriggerHotspots("light");
    EXPECT_TRUE(isOn(0) && isOn(1));
    view.TriggerHotspots("dark");
    EXPECT_TRUE(isOn(0) && !isOn(1));
}
