#include "engine/core/Types.h"
#include "game/dialogue/popups/DialogueChoice.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/mixing/table/DraggableItem.h"
#include "game/signals/PollSignals.h"
#include "game/signals/StorySignals.h"
#include "tests/game/config/GameContentFixture.h"
#include "tests/game/mixing/MixingTableFixture.h"

#include <gmock/gmock.h>

#include <random>

namespace {

constexpr Vec2 kOverGlass{1.14f, 1.9f}, kOverPot{6.4f, 0.8f};

}

// The story of the first evening from the door to the drink and on.
TEST_F(MixingTableTest, EveningGoesOnBehindTheServedDrink) {
    the<sig::ScreenSignal>().Fire(ScreenId::Inn);
    ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
    const auto offered = [] { return !findObjects<DialogueChoiceView>().empty(); };
    for (int i = 0; i < 3000 && !offered(); ++i) {
        tap("keyboard/space");
        frames();
    }
    ASSERT_TRUE(offered());
    the<IArticyCollectionService>().RequestedMixingItem = &the<IMixingItemService>().GetAll()[0]; // by an older order
    run(1);
    click(findObjects<DialogueChoiceView>().front()->object());
    ASSERT_TRUE(until([this] { // and reads on
        tap("keyboard/space");
        return isAtTable();
    }));
    run(0.5f);

    pour("Honey", 0.6f);
    pour("Smoke", 1);
    run(2);
    tap("keyboard/enter");
    ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
    EXPECT_TRUE(db::StoryVariables::Default()->Serving().OrderMatched());
    EXPECT_EQ(the<ISaveService>().GameState().Visitors.front().ServedDrinkKey.str(), "SecondBestBlanket");
    ASSERT_TRUE(until([this] { return lines.back() == "Ottoline_Delighted"; }));
}

struct MixingByHandTest : MixingTableTest, testing::WithParamInterface<Hand> {
    void enterTable() {
        MixingTableTest::enterTable();
        takeUp(GetParam());
        frames(2);
    }
    void mixAndServe(std::string_view main, std::string_view side, float full = 1) {
        pour(main, 0.6f);
        pour(side, full);
        run(2);
        serve();
        run(0.2f);
    }
    bool isServed() {
        return until([this] { return appState().CurrentAppState() == AppStateId::Inn; });
    }
};

TEST_P(MixingByHandTest, WrongDrinkIsRefusedPouredOutAndMixedAgain) {
    order();
    enterTable();
    pour("Salt", 0.4f);
    run(2);
    const size_t said = lines.size();
    serve();
    serve(); // a double click is one question
    run(0.2f);
    EXPECT_EQ(lines.size(), said + 1);
    EXPECT_EQ(lines.back(), "Reaction_AnyDrink");
    EXPECT_TRUE(isAtTable());

    emptyGlass();
    EXPECT_EQ(mix().Fill(), 0);
    mixAndServe("Thorn", "Honey");
    EXPECT_TRUE(isServed());
    EXPECT_EQ(the<IArticyCollectionService>().ServedDrinkKey, "ApologyToAHedgehog")
        << "a drink, though not the one ordered";
}

TEST_P(MixingByHandTest, OpenRequestTakesOnlyWhatItAsksFor) {
    the<IArticyCollectionService>().SelectGroup(500); // wants mostly thorn, or mostly honey
    enterTable();
    mixAndServe("Moss", "Smoke");
    EXPECT_EQ(lines.back(), "Reaction_AnyDrink");
    EXPECT_TRUE(isAtTable());

    emptyGlass();
    mixAndServe("Honey", "Smoke");
    EXPECT_TRUE(isServed());
    EXPECT_THAT(the<ISaveService>().GameState().HeldCandidateIds, testing::ElementsAre(511u));
    EXPECT_EQ(db::StoryVariables::Default()->Evening().ChosenRequest(), 1);
}

TEST_P(MixingByHandTest, BaseItemAddsWhatTheGlassLacks) {
    the<ISaveService>().GameState().KnownBaseItems.push_back({.ItemId = 620, .Unlocked = true});
    order();
    enterTable();
    putUnderGlass("Item");
    ASSERT_TRUE(mix().BaseItem());
    EXPECT_EQ(mix().BaseItem()->ItemKey, "WarmPebble"); // tastes of smoke
    mixAndServe("Honey", "Smoke", 0.8f);
    EXPECT_TRUE(isServed());
    EXPECT_EQ(the<IArticyCollectionService>().ServedDrinkKey, "SecondBestBlanket");
    EXPECT_THAT(the<ISaveService>().GameState().DiscoveredBaseItems, testing::ElementsAre(620u));
}

INSTANTIATE_TEST_SUITE_P(By, MixingByHandTest, testing::Values(Hand::Mouse, Hand::Keyboard, Hand::Gamepad),
                         [](auto& info) { return std::string(enumNames(Hand{})[size_t(info.param)]); });

// It has a face, and it can be reached by keys like all that stands beside it.
TEST_F(MixingTableTest, PotJumpsWhenItIsPoked) {
    enterTable();
    const Transform& body = *findByName("Pot")->transform().find("Body");
    const auto jumps = [&] { return until([&] { return body.localPosition().y > 0.1f; }, 0.5f); };
    pointAtWorld({6.4f, -2.6f});
    frames(2);
    tap("mouse/left");
    EXPECT_TRUE(jumps());
    run(1);
    the<sig::TwitchCommandSignal>().Fire("pot");
    EXPECT_TRUE(jumps());
    run(1);
    takeUp(Hand::Gamepad);
    for (const Vec2 way : {Vec2{1, 0}, {1, 0}, {1, 0}, {1, 0}, {1, 0}, {1, -1}}) moveFocus(way);
    tap("pad/south");
    EXPECT_TRUE(jumps());
    tap("pad/north");
    run(0.2f);
    EXPECT_EQ(lines.back(), "Reaction_EmptyGlass") << "nothing is held, so the bell rings";
}

TEST_F(MixingTableTest, OnlyTheThingThatWasReachedLastGlows) {
    enterTable();
    const auto glowing = [] {
        std::vector<std::string> names;
        for (const TableThingView* one : findObjects<TableThingView>()) {
            const Transform* light = one->transform().find("Body")->find("Light");
            if (light && light->object().activeSelf()) names.push_back(one->object().name);
        }
        return names;
    };
    const Vec2 honey = thing("Honey").transform().position().xy();
    pointAtWorld(honey);
    frames(2);
    EXPECT_THAT(glowing(), testing::ElementsAre("Honey"));
    for (int i = 0; i < 2; ++i) moveFocus({1, 0});
    EXPECT_THAT(glowing(), testing::ElementsAre("Moss"));
    pointAtWorld(honey + Vec2{0.1f, 0});
    frames(2);
    EXPECT_THAT(glowing(), testing::ElementsAre("Honey")) << "the mouse takes over again";
    takeUp(Hand::Gamepad);
    moveFocus({1, 0});
    pointAtWorld(honey);
    pointAtWorld(honey + Vec2{0.1f, 0}); // where it was before
    EXPECT_THAT(glowing(), testing::ElementsAre("Honey"));
    const auto isMarked = [](const Label* taste) {
        return taste->object().name == "Honey" && taste->transform().localScale().x > 1;
    };
    EXPECT_TRUE(std::ranges::any_of(findObjects<Label>(), isMarked));
}

// Whatever overlaps the place where it is poured does pour, and keys need not lift it.
TEST_F(MixingTableTest, PoursOverAnEdgeToo) {
    enterTable();
    takeUp(Hand::Keyboard);
    moveFocus({1, 0});
    tap("keyboard/space");
    steer({1, 0});
    const Transform& honey = thing("Honey").transform();
    ASSERT_TRUE(until([&] { return honey.position().x > 1.14f - 1.4f; }));
    steer({});
    EXPECT_TRUE(until([this] { return mix().Fill() > 0.2f; }, 3));
    tap("keyboard/space");
    run(1);

    takeUp(Hand::Mouse);
    grab("Glass");
    for (const float x : {4.8f, 8.1f}) {
        pointAtWorld({x, 0.8f});
        EXPECT_TRUE(until([] { return findObjects<DrinkMixingTableView>().front()->Lip().has_value(); }, 0.5f)) << x;
        pointAtWorld({3, 0.8f});
        run(0.5f);
    }
}

TEST_F(MixingTableTest, DrinkIsNotTakenWhileItIsPouredOut) {
    order();
    enterTable();
    pour("Honey", 0.6f);
    pour("Smoke", 1);
    run(0.7f);
    grab("Glass");
    pointAtWorld(kOverPot);
    ASSERT_TRUE(until([] { return findObjects<DrinkMixingTableView>().front()->Lip().has_value(); }, 1));
    run(0.6f);
    tap("keyboard/enter");
    run(3);
    ASSERT_TRUE(isAtTable());
    EXPECT_FALSE(findObjects<DrinkMixingTableView>().front()->IsHeld());
    EXPECT_GT(mix().Fill(), 0.3f) << "what had not run out yet";
    EXPECT_LT(mix().Fill(), 0.9f);
}

TEST_F(MixingTableTest, RestsWhileTheJournalLiesOnTop) {
    order();
    enterTable();
    grab("Honey");
    pointAtWorld(kOverGlass);
    ASSERT_TRUE(until([this] { return mix().Fill() > 0.1f; }, 5));
    tap("keyboard/j");
    run(1);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::Journal);
    const float fill = mix().Fill();
    release("mouse/left");
    grab("Smoke");
    pointAtWorld(kOverGlass);
    tap("keyboard/enter");
    run(2);
    EXPECT_LE(mix().Fill(), fill);
    EXPECT_TRUE(lines.empty()) << "nothing was served";
    release("mouse/left");

    tap("keyboard/escape");
    ASSERT_TRUE(until([this] { return isAtTable(); }));
    pour("Smoke", 0.4f);
}

TEST_F(MixingTableTest, OrderIsOfferedAgainOnceTheDrinkHasAName) {
    order();
    enterTable();
    const auto isOffered = [] { return findByName("Order again")->transform().child(0).object().activeInHierarchy(); };
    pour("Honey", 0.6f);
    EXPECT_FALSE(isOffered());
    pour("Smoke", 1);
    run(2);
    EXPECT_TRUE(isOffered());
    const auto& asked = the<sig::OrderAdvanceSignal>();
    const int before = asked.DispatchCount;
    grab("Honey");
    tap("keyboard/tab");
    EXPECT_EQ(asked.DispatchCount, before) << "the hands are full";
    letGo();
    tap("keyboard/tab");
    EXPECT_EQ(asked.DispatchCount, before + 1);
    click(findByName("Order again")->transform().child(0).object());
    tap("keyboard/space");
    EXPECT_EQ(asked.DispatchCount, before + 2) << "the key is for the things on the table again";
    grab("Honey");
    const int hints = the<sig::HintKeySignal>().DispatchCount;
    the<sig::OrderDoneSignal>().Fire();
    run(0.5f);
    EXPECT_FALSE(isOffered());
    EXPECT_EQ(the<sig::HintKeySignal>().DispatchCount, hints) << "they are still those of a full hand";
}

// However a thing was taken and put down again, the bell rings and the music box opens.
TEST_F(MixingTableTest, WhatKeysHaveTakenTheMousePutsDown) {
    the<ISaveService>().GameState().KnownBaseItems.push_back({.ItemId = 620, .Unlocked = true});
    enterTable();
    const auto& opened = root().CurrentState()->Resolve<sig::PropOpenedSignal>();
    for (const char* name : {"Honey", "Glass", "Item"}) {
        takeUp(Hand::Keyboard);
        take(name);
        takeUp(Hand::Mouse);
        grab(name);
        letGo();
        ASSERT_FALSE(thing(name).IsHeld());
        const size_t said = lines.size();
        const int before = opened.DispatchCount;
        serve();
        tap("keyboard/o");
        run(1);
        EXPECT_EQ(lines.size(), said + 1) << name;
        EXPECT_EQ(opened.DispatchCount, before + 1) << name;
    }
    takeUp(Hand::Keyboard);
    take("Item");
    takeUp(Hand::Mouse);
    grab("Honey");
    EXPECT_TRUE(thing("Honey").IsHeld() && !thing("Item").IsHeld()) << "it has one hand";
}

TEST_F(MixingTableTest, MusicBoxShowsWhatIsPlayedAndOpensForAWhile) {
    enterTable();
    the<sig::MusicSignal>().Fire(MusicId(2));
    EXPECT_TRUE(findByName("Fiddle") && !findByName("Hearth"));
    the<sig::MusicSignal>().Fire(MusicId(99));
    EXPECT_TRUE(findByName("Hearth") && !findByName("Fiddle"));

    const GameObject& dancer = *findByName("Dancer");
    const auto isDancing = [&] { return dancer.transform().localPosition().y > 0.5f; };
    pointAtWorld({-7.5f, -3.5f});
    frames(2);
    tap("mouse/left");
    run(1.2f);
    EXPECT_TRUE(isDancing());
    run(2.5f);
    EXPECT_FALSE(isDancing());
    tap("keyboard/o");
    run(1.2f);
    EXPECT_TRUE(isDancing());
}

TEST_F(MixingTableTest, ShadowLiesBelowWhatTilts) {
    enterTable();
    pour("Honey", 0.4f);
    run(1);
    for (const char* name : {"Honey", "Glass"}) {
        const Transform& shadow = *thing(name).transform().find("Shadow");
        const float width = shadow.localScale().x;
        grab(name);
        pointAtWorld({6.4f, 0.2f}); // into the pot
        run(0.6f);
        EXPECT_GT(shadow.localScale().x, 1.3f * width) << name;
        EXPECT_LT(shadow.position().x, thing(name).transform().position().x - 0.5f) << name;
        letGo();
        run(1);
        EXPECT_NEAR(shadow.localScale().x, width, 0.01f) << name;
    }
}

TEST_F(MixingTableTest, GlassIsHeardWhenItIsSetDownAndPouredOut) {
    enterTable();
    grab("Glass");
    run(2);
    int before = Audio::playingCount();
    release("mouse/left");
    run(0.32f);
    EXPECT_EQ(Audio::playingCount(), before + 2) << "it stands, and it splashes";

    pour("Honey", 0.8f);
    grab("Glass");
    pointAtWorld({3, 0.8f});
    run(4);
    before = Audio::playingCount();
    pointAtWorld(kOverPot);
    run(0.5f);
    EXPECT_EQ(Audio::playingCount(), before + 2) << "what leaves the glass, and what falls into the pot";
    letGo();
}

// However a bottle is held, there is as much in it.
TEST_F(MixingTableTest, BottleLosesNothingByTilting) {
    enterTable();
    auto& liquid = *findByName("Smoke")->allInChildren<BottleLiquid>().front();
    const auto amount = [&] {
        const Mesh& mesh = liquid.mesh();
        float area = 0;
        for (size_t i = 0; i < mesh.triangles.size(); i += 3) {
            if (mesh.colors[size_t(mesh.triangles[i])] != liquid.Colour) continue; // the rim lies on top
            const Vec3 a = mesh.vertices[size_t(mesh.triangles[i])];
            const Vec3 b = mesh.vertices[size_t(mesh.triangles[i + 1])] - a,
                       c = mesh.vertices[size_t(mesh.triangles[i + 2])] - a;
            area += std::abs(b.x * c.y - b.y * c.x) / 2;
        }
        return area;
    };
    const float standing = amount();
    EXPECT_GT(standing, 1);
    grab("Smoke");
    pointAtWorld(kOverGlass);
    run(1);
    ASSERT_LT(liquid.transform().euler().z, 300); // it pours
    EXPECT_NEAR(amount(), standing, 0.01f);
}

TEST_F(MixingTableTest, BaseItemStandsUnderTheDrinkAndGoesBack) {
    the<ISaveService>().GameState().KnownBaseItems.push_back({.ItemId = 620, .Unlocked = true});
    enterTable();
    const Transform& item = findByName("Item")->transform();
    const Vec3 home = item.position();
    putUnderGlass("Item");
    EXPECT_TRUE(mix().BaseItem());
    click(findByName("Taste")->transform().find("Base item")->object()); // its picture
    run(0.5f);
    EXPECT_FALSE(mix().BaseItem());
    EXPECT_LT((item.position() - home).length(), 0.01f);
    putUnderGlass("Item");
    EXPECT_TRUE(mix().BaseItem());
    grab("Item");
    pointAtWorld({-1, 3});
    run(0.5f);
    letGo();
    EXPECT_FALSE(mix().BaseItem());
    EXPECT_LT((item.position() - home).length(), 0.01f);
    grab("Item");
    pointAtWorld({2.6f, -2}); // at the edge of the coaster
    run(0.5f);
    letGo();
    EXPECT_TRUE(mix().BaseItem());
}

TEST_F(MixingTableTest, AnotherThingUnderTheGlassSendsTheFirstBackAndMakesAnotherDrink) {
    for (const uint64_t id : {620, 621})
        the<ISaveService>().GameState().KnownBaseItems.push_back({.ItemId = id, .Unlocked = true});
    enterTable();
    for (DraggableItem* item : findObjects<DraggableItem>()) item->object().name = item->Key;
    const Transform& pebble = thing("WarmPebble").transform();
    const Vec3 home = pebble.position();
    putUnderGlass("WarmPebble");
    mix().Changes.Flush();
    putUnderGlass("GooseFeather");
    ASSERT_TRUE(mix().BaseItem());
    EXPECT_EQ(mix().BaseItem()->ItemKey, "GooseFeather");
    EXPECT_LT((pebble.position() - home).length(), 0.01f);
    bool isAnother = false;
    const auto changed = mix().Changes.Changed.AddListener([&](int) { isAnother = true; });
    mix().Changes.Flush();
    EXPECT_TRUE(isAnother);
}

TEST_F(MixingTableTest, ThingUnderATiltedGlassGoesHomeUpright) {
    the<ISaveService>().GameState().KnownBaseItems.push_back({.ItemId = 620, .Unlocked = true});
    enterTable();
    pour("Honey", 0.6f);
    putUnderGlass("Item");
    takeUp(Hand::Keyboard);
    take("Glass");
    carry(thing("Glass").transform(), kOverPot);
    run(0.5f);
    click(findByName("Taste")->transform().find("Base item")->object());
    run(1);
    ASSERT_FALSE(mix().BaseItem());
    EXPECT_NEAR(std::remainder(thing("Item").transform().euler().z, 360), 0, 0.1f);
}

TEST_F(MixingTableTest, GlassServedFromTheHandIsNotSetDownOnItsWay) {
    order();
    enterTable();
    pour("Honey", 0.6f);
    pour("Smoke", 1);
    run(2);
    grab("Glass");
    pointAtWorld({0, 1.9f});
    run(0.5f);
    tap("keyboard/enter");
    EXPECT_FALSE(thing("Glass").Interactable) << "the guest takes it";
    const auto& splash = *thing("Glass").transform().find("Drops")->object().get<ParticleSystem>();
    EXPECT_FALSE(until([&] { return splash.aliveCount() > 0; }, 0.6f));
}

// One frame may take so long that it leads from the pot to the glass.
TEST_F(MixingTableTest, BottlePoursIntoTheGlassStraightFromThePot) {
    enterTable();
    grab("Honey");
    pointAtWorld(kOverPot);
    run(1.5f);
    frameSeconds = 0.1f;
    pointAtWorld(kOverGlass);
    frameSeconds = 1.0f / 60;
    EXPECT_TRUE(until([this] { return mix().Fill() > 0.1f; }, 3));
}

TEST_F(MixingTableTest, GlassIsAtRestOnceItIsPutDown) {
    enterTable();
    grab("Honey");
    pointAtWorld({1.14f, 1.9f});
    ASSERT_TRUE(until([&] { return mix().Fill() >= 0.36f; }));
    release("mouse/left");
    grab("Glass");
    ASSERT_TRUE(mix().IsPouring);
    EXPECT_LT(mix().FinishedPortions(), 2);
    release("mouse/left");
    EXPECT_FALSE(mix().IsPouring);
    EXPECT_EQ(mix().FinishedPortions(), 2);
}

TEST_F(MixingTableTest, DrinkIsAtRestOnceAQuickHandRings) {
    enterTable();
    pour("Honey", 0.9f);
    run(0.2f);
    EXPECT_FALSE(mix().IsPouring);
}

TEST_F(MixingTableTest, ASecondThingUnderTheDrinkSendsTheFirstBack) {
    for (const uint64_t id : {620, 621})
        the<ISaveService>().GameState().KnownBaseItems.push_back({.ItemId = id, .Unlocked = true});
    enterTable();
    const auto items = findObjects<DraggableItem>();
    ASSERT_EQ(items.size(), 2u);
    const Vec3 home = items[0]->transform().position();
    for (DraggableItem* item : items) {
        item->object().name = item->Key;
        putUnderGlass(item->Key);
        ASSERT_TRUE(mix().BaseItem());
        EXPECT_EQ(mix().BaseItem()->ItemKey, item->Key);
    }
    run(1);
    EXPECT_LT((items[0]->transform().position() - home).length(), 0.01f);
}

TEST_F(MixingTableTest, ThingsStandInARowOrInAPlaceOfTheirOwnUntilADrinkIsServed) {
    EXPECT_FALSE(findByName("Dish for the ember"));
    for (uint64_t id = 620; id <= 625; ++id)
        the<ISaveService>().GameState().KnownBaseItems.push_back({.ItemId = id, .Unlocked = true});
    enterTable();
    const GameObject* dish = findByName("Dish for the ember");
    ASSERT_TRUE(dish) << "it shows only while something stands there";
    const Transform& shelf = findByName("Shelf")->transform();
    auto items = findObjects<DraggableItem>();
    ASSERT_EQ(items.size(), 6u);
    for (DraggableItem* item : items) {
        const bool isEmber = item->Key == "StoveEmber";
        EXPECT_EQ(item->transform().parent(), isEmber ? &dish->transform() : &shelf);
        EXPECT_TRUE(item->Interactable);
    }
    root().CurrentState()->Resolve<sig::DisableMixingItemsSignal>().Fire();
    for (DraggableItem* item : items) EXPECT_FALSE(item->Interactable);
    root().CurrentState()->Resolve<sig::EnableMixingItemsSignal>().Fire();
    for (DraggableItem* item : items) EXPECT_TRUE(item->Interactable);
}

struct BottleTest : GameContentFixture {};

TEST_F(BottleTest, LiesInItsSlotUntilItIsTaken) {
    registerTypes<IngredientBottleView, BottleLiquid>();
    write("rack.json", R"({ "name": "Rack", "children": [
        { "id": "slot", "name": "Slot" },
        { "name": "Bottle", "pos": [1, 0],
          "components": [{ "type": "IngredientBottleView", "body": "#body", "liquid": "#drink", "drops": "#drops",
                           "slot": "#slot" }],
          "children": [{ "id": "body", "name": "Body" },
                       { "id": "drink", "name": "Drink", "components": [{ "type": "BottleLiquid" }] },
                       { "id": "drops", "name": "Drops", "components": [{ "type": "ParticleSystem" }] }] }] })");
    const Transform& rack = Assets::instantiate(*Assets::get<Prefab>("rack.json")).transform();
    Transform& slot = *rack.find("Slot");
    auto& bottle = *rack.find("Bottle")->object().get<IngredientBottleView>();
    AudioEventTracker tracker;
    bottle.Setup(tracker);
    frames();
    EXPECT_NEAR(bottle.transform().euler().z, 90, 0.01f);
    bottle.PickUp();
    run(0.5f);
    EXPECT_NEAR(bottle.transform().euler().z, 0, 0.01f);
    slot.setPosition({0, 2, 0});
    bottle.PutDown();
    bottle.ReturnHome();
    run(0.5f);
    EXPECT_NEAR(bottle.transform().euler().z, 90, 0.01f);
    EXPECT_LT((bottle.transform().position() - Vec3(1, 2, 0)).length(), 0.01f);
}

// Whatever hands do, the glass is there afterwards and a drink can be served.
// Others play with --gtest_repeat=30 --gtest_shuffle.
TEST_F(MixingTableTest, RandomHandsNeverTakeTheWayForwardAway) {
    order();
    enterTable();
    std::mt19937 random(7u + unsigned(testing::UnitTest::GetInstance()->random_seed()));
    const auto any = [&](auto... choices) { return std::array{choices...}[random() % sizeof...(choices)]; };
    plugPad(PadKind::Xbox);
    const auto isServed = [this] { return appState().CurrentAppState() == AppStateId::Inn; };
    for (int i = 0; i < 4000 && !isServed(); ++i) {
        switch (random() % 6) {
        case 0:
        case 1:
            pointAtWorld({float(random() % 180) / 10 - 9, float(random() % 80) / 10 - 4});
            break;
        case 2:
            pointAtWorld(findByName(any("Honey", "Smoke", "Salt", "Glass", "Pot"))->transform().position().xy());
            frames();
            press("mouse/left");
            break;
        case 3:
            release("mouse/left");
            break;
        case 4:
            tap(any("keyboard/space", "pad/south", "pad/east", "keyboard/right", "keyboard/tab", "pad/north",
                    "keyboard/j", "keyboard/escape", "keyboard/o"));
            break;
        case 5:
            Input::feedStick("pad/leftStick", any(Vec2{1, 0}, Vec2{-1, 0}, Vec2{0, 1}, Vec2{}));
        }
        frames(int(random() % 12) + 1);
    }
    Input::feedStick("pad/leftStick", {});
    release("mouse/left");
    pointAt({960, 1000});
    run(6);
    for (int i = 0; i < 5 && !isAtTable() && !isServed(); ++i) { // what is still open on top
        tap("keyboard/escape");
        run(1.5f);
    }
    if (isAtTable()) {
        if (mix().Fill() > 0) emptyGlass();
        pour("Honey", 0.6f);
        pour("Smoke", 1);
        run(2);
        tap("keyboard/enter");
    }
    EXPECT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
}
