/*
 * Saved games are put together by hand, the inn is entered with them, and the tests look at what
 * stands in the room. The usual path is withGuests, which copies the current game and replaces its
 * guests, then enterInn, which makes the copy current and waits for the screen. After that,
 * signals play the part of the story: lines, arrivals, departures, drinks and changes of place.
 * Some are shared by the whole game, others belong to the inn's own state and are resolved from
 * the current state after entering. Results are read from scene objects, animators and the saved
 * game.
 */
#include "engine/anim/Animator.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "framework/SharedValue.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/popups/LinePopupView.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/evening/IFmodIntParameterModel.h"
#include "game/inn/CharacterView.h"
#include "game/inn/InnOperations.h"
#include "game/inn/InnSceneView.h"
#include "game/inn/Keepsakes.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/IStoryStages.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/StorySignals.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>
#include <malloc.h>
#include <map>

using testing::ElementsAre;

namespace {

struct InnReturnTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
        the<ISaveService>().NewGame();
        the<IArticyCollectionService>().UseFirstStartObject();
    }
    // Replaces the whole current game, so whatever a test wants to keep must already be in the
    // record it passes.
    void enterInn(const GameStateRecord& game) {
        the<ISaveService>().GameState() = game;
        // Counted before firing, because the inn may already be open from an earlier visit. Only a
        // higher count proves that this visit has begun.
        const int entered = the<sig::ScreenEnteredSignal>().DispatchCount;
        the<sig::ScreenSignal>().Fire(ScreenId::Inn);
        ASSERT_TRUE(until([&] { return the<sig::ScreenEnteredSignal>().DispatchCount > entered; }));
        run(1.5f);
    }
    // Who sits where, and what stands before them.
    std::vector<std::string> room() {
        std::vector<std::string> seen;
        // Positions are in tenths and cut off, not rounded: a guest at x = 1.0 becomes "Wren 10".
        // Guests come first and glasses after them, so two lists can be compared as they are.
        for (auto* guest : findObjects<CharacterView>())
            seen.push_back(guest->Id + " " + std::to_string(int(guest->transform().position().x * 10)));
        for (auto* glass : findObjects<ServedItemSlot>())
            seen.push_back(glass->object().getInChildren<SpriteRenderer>()->sprite()->path() + " " +
                           std::to_string(int(glass->transform().position().x * 10)));
        return seen;
    }
    GameStateRecord withGuests(std::vector<VisitorEntry> guests) {
        // This is a copy, and nothing changes in the game until enterInn is called with it.
        GameStateRecord game = the<ISaveService>().GameState();
        game.FlowObjectId = 212; // in the middle of a conversation, before a line and a choice
        game.Visitors = std::move(guests);
        return game;
    }
    // Seats count from 0. An empty drink key means that nothing stands before the guest.
    static VisitorEntry guest(const char* id, int seat, const char* drink = "", int pose = 0) {
        VisitorEntry entry;
        entry.CharacterId = id;
        entry.SeatIndex = seat;
        entry.ServedDrinkKey = drink;
        entry.ArrivalValue = pose;
        return entry;
    }
};

}

TEST_F(InnReturnTest, FiftyVisitsFindTheSameRoomAndLeaveNothingBehind) {
    const GameStateRecord game =
        withGuests({guest("Ottoline", 0, "SecondBestBlanket"), guest("Bram", 3, "LowTide", 3), guest("Wren", 2)});
    // A reference into the catalogue that all tests share, so it is set back further down. Until
    // then Wren sits 0.3 beside her seat, at 0.7 + 0.3 = 1.0.
    Vec3& beside = CharacterCatalogue::instance().GetEntry("Wren")->SpawnLocalPosition;
    beside = {0.3f, 0, 0};
    // Three visits come before the measuring, so that what is loaded once and then kept does not
    // count as left behind.
    for (int i = 0; i < 3; ++i) enterInn(game);
    EXPECT_EQ(std::ranges::count(room(), "Wren 10"), 1) << "seat 3 is at 0.7";
    const auto first = room();
    const size_t parts = findObjects<Component>().size(), memory = mallinfo2().uordblks;
    // Wren has no drink, which leaves two glasses for three guests.
    EXPECT_EQ(first.size(), 5u) << "three guests, two drinks";
    for (int i = 0; i < 50; ++i) enterInn(game);
    EXPECT_EQ(room(), first);
    EXPECT_EQ(findObjects<Component>().size(), parts);
    beside = {};
    // Half a million bytes over fifty visits allow about 10,000 for each. The heap is never
    // exactly equal, but a room that stayed behind should show.
    EXPECT_LT(mallinfo2().uordblks, memory + 500'000);
}

TEST_F(InnReturnTest, TheWeatherGoesWithTheMusic) {
    enterInn(withGuests({}));
    // Counts the pictures below "Time of day". No frame runs between the signal and the count, so
    // the weather must change while the signal is being handled.
    const auto weather = [] { return findByName("Time of day")->allInChildren<SpriteRenderer>().size(); };
    for (int music : {1, 5, 8, 10}) { // rain, a song while it snows, the other half in the morning, a missing verse
        the<sig::MusicSignal>().Fire(MusicId(music));
        EXPECT_GT(weather(), 0u) << music;
    }
    // Comes last on purpose: the music before it did have weather, so zero means that this was
    // removed.
    the<sig::MusicSignal>().Fire(MusicId(7));
    EXPECT_EQ(weather(), 0u) << "nothing belongs to it";
}

TEST_F(InnReturnTest, GuestsTurnToWhoeverSpeaks) {
    enterInn(withGuests({guest("Ottoline", 1), guest("Bram", 3), guest("Wren", 4)}));
    std::map<std::string, Animator*> guests;
    for (auto* view : findObjects<CharacterView>()) guests[view->Id] = view->get<Animator>();
    const auto look = [&](const char* id) { return guests.at(id)->getInt("look"); };

    the<sig::DialogueLineSignal>().Fire({.SpeakerKey = "Bram", .Text = "The river is late.", .TypingSpeed = 0.05f});
    run(0.8f);
    // A positive look goes towards the higher seats. Bram is on seat 3, so Ottoline on seat 1
    // looks up the row, Wren on seat 4 looks back down it, and the speaker himself looks straight
    // ahead.
    EXPECT_THAT((std::vector{look("Ottoline"), look("Bram"), look("Wren")}), ElementsAre(1, 0, -1));
    EXPECT_TRUE(guests.at("Bram")->getBool("talking"));
    EXPECT_FALSE(guests.at("Wren")->getBool("talking"));
    run(3);
    EXPECT_FALSE(guests.at("Bram")->getBool("talking")) << "all is said";
}

TEST_F(InnReturnTest, PilwicksBubblePointsPastHisDesk) {
    enterInn(withGuests({guest("Pilwick", 2)}));
    the<sig::DialogueLineSignal>().Fire({.SpeakerKey = "Pilwick", .Text = "It is a desk."});
    run(1);
    // The bubble belongs to the interface and the hair to the world, so both are compared in
    // screen coordinates. The middle of the tail has to meet the hair, with more room allowed in
    // height than sideways.
    const Rect tail = findObjects<WorldAnchoredPopupView>().at(0)->transform().find("Tail")->asRect()->screenBounds();
    const Vec2 hair =
        Camera::main()->worldToScreen(findByName("Hair")->getInChildren<SpriteRenderer>()->transform().position()).xy();
    EXPECT_NEAR(tail.x + tail.width / 2, hair.x, 20);
    EXPECT_NEAR(tail.y, hair.y, 70);
}

TEST_F(InnReturnTest, TheCameraStaysWithTheGuests) {
    const GameConfig& config = GameConfig::instance();
    const auto camera = [] { return Camera::main()->transform().position(); };
    enterInn(withGuests({guest("Ottoline", 1), guest("Bram", 2)})); // who were not in focus, and one speaks
    run(config.CameraMoveTime);
    EXPECT_NEAR(camera().z, config.PairCameraFraming.x, 0.01f);
    // Seat 1 is at -2.1 and seat 2 at 0.7, so the middle is (-2.1 + 0.7) / 2 = -0.7.
    EXPECT_NEAR(camera().x, -0.7f, 0.01f) << "between the two";
    the<sig::CharacterArrivedSignal>().Fire("Bram", 540);
    run(config.CameraMoveTime + 0.1f);
    EXPECT_NEAR(camera().x, 0.7f, 0.01f) << "he has something on his mind";

    // Belongs to the state that is current now, so it can be resolved only once the inn has been
    // entered.
    auto& leave = root().CurrentState()->Resolve<sig::LeaveSignal>();
    leave.Fire("Bram");
    run(2);
    // Ottoline is alone now, and the camera goes to her seat. When she has left too, it returns to
    // the default framing.
    EXPECT_NEAR(camera().x, -2.1f, 0.01f);
    leave.Fire("Ottoline");
    run(2);
    EXPECT_NEAR(camera().z, config.DefaultCameraFraming.x, 0.01f);
}

TEST_F(InnReturnTest, WhoeverIsServedDrinks) {
    enterInn(withGuests({guest("Ottoline", 2)}));
    run(4); // she has finished her sentence
    the<IArticyCollectionService>().ServedDrinkKey = "LowTide";
    auto& room = *root().CurrentState();
    // A reference that keeps counting, while the next line keeps the number as it was before the
    // drink was served.
    const int& answers = room.Resolve<sig::ServingFinishedSignal>().DispatchCount;
    const int before = answers;
    room.Resolve<sig::ServeSignal>().Fire();
    // A missing object, a missing picture and a picture without a sprite all give an empty text,
    // so the checks below need only one comparison for "no glass here".
    const auto glass = [](const char* place) {
        const auto* object = findByName(place);
        const auto* picture = object ? object->getInChildren<SpriteRenderer>() : nullptr;
        return picture && picture->sprite() ? picture->sprite()->path() : "";
    };
    EXPECT_EQ(glass("Served drink"), "art/drinks/low-tide.svg");
    // The glass moves from the "Served drink" object to the "Drink" object. Checking both makes
    // sure that it is not seen twice.
    ASSERT_TRUE(until([&] { return glass("Drink") == "art/drinks/low-tide.svg"; }, 3));
    EXPECT_EQ(glass("Served drink"), "") << "it is in her hand";
    // Sent while she still holds the glass. The new pose has to wait until the glass is back on
    // the counter, and then "Open" must follow within half a second.
    the<sig::VisitorStateSignal>().Fire({.CharacterId = "Ottoline", .PoseIndex1 = 1});
    ASSERT_TRUE(until([&] { return glass("Served drink") != ""; }, 4));
    EXPECT_EQ(answers, before) << "she says nothing with the glass at her mouth";
    auto* ottoline = findObjects<CharacterView>().at(0)->get<Animator>();
    EXPECT_TRUE(until([&] { return ottoline->isIn("Open"); }, 0.5f));

    const auto sip = [&] { the<SharedList<ISceneCharacter>>()[0]->Drink(); };
    sip();
    ASSERT_TRUE(until([&] { return ottoline->isIn("Sip"); }, 1));
    // Changing the place has to end a sip that is under way and also refuse the one asked for
    // right afterwards.
    the<sig::ShowSpriteSignal>().Fire("AtTheWell", false);
    sip();
    run(0.1f);
    EXPECT_FALSE(ottoline->isIn("Sip")) << "there is no table out there";
    // Back indoors the glass stands on the counter again, although the sip was broken off while it
    // was in use.
    the<sig::ShowSpriteSignal>().Fire("Indoors", false);
    run(0.1f);
    EXPECT_EQ(glass("Served drink"), "art/drinks/low-tide.svg");
}

// On the counter, in the hand and at the mouth it is one and the same glass, whoever drinks.
TEST_F(InnReturnTest, GlassesDoNotJump) {
    using Glass = std::pair<Vec3, float>; // where it is, and how large
    // Finds the seat from the glass's x alone, since it hangs on different objects as it moves.
    // Seats are 2.8 apart: a glass at 7.3 gives (7.3 + 4.4) / 2.8 = 4.18, which is seat 4. The
    // rounding leaves about 1.4 to either side, enough for the way from counter to mouth.
    const auto glasses = [] {
        std::map<long, Glass> ofSeats;
        for (const auto* picture : findObjects<SpriteRenderer>()) {
            const Transform& at = picture->transform();
            if (picture->sprite() && picture->sprite()->path() == "art/drinks/low-tide.svg")
                ofSeats[std::lround((at.position().x + 4.4f) / 2.8f)] = {at.position(), at.worldScale().x};
        }
        return ofSeats;
    };
    // Two rounds, because there are more drinkers to try than seats in a row.
    for (const auto& ids : {std::vector{"Ottoline", "Bram", "Marrow", "Maud", "Pilwick"}, {"Senna", "Wren"}}) {
        std::vector<VisitorEntry> guests;
        for (const char* id : ids) guests.push_back(guest(id, int(guests.size()), "LowTide"));
        enterInn(withGuests(guests));
        run(4); // nobody speaks any more
        for (size_t i = 0; i < ids.size(); ++i) the<SharedList<ISceneCharacter>>()[i]->Drink();
        // Taken after everyone was told to drink but before a frame has run, so the very first
        // step of the movement is compared as well.
        auto before = glasses();
        // One frame at a time, with each glass compared to where it was a frame ago. The limit is
        // therefore on a single step: a glass may travel far, but not 0.15 at once.
        for (int step = 0; step < 270; ++step, frames(1)) {
            auto now = glasses();
            // A glass that vanishes for even one frame while changing hands is caught here, and
            // the lookups below rely on every seat having its glass.
            ASSERT_EQ(now.size(), ids.size());
            for (auto& [seat, glass] : now) {
                ASSERT_LT((glass.first - before[seat].first).length(), 0.15f) << ids[size_t(seat)] << " at " << step;
                ASSERT_NEAR(glass.second, before[seat].second, 0.05f) << ids[size_t(seat)] << " at " << step;
            }
            before = std::move(now);
        }
    }
}

// The room changes with them, and somebody may leave at the same time.
TEST_F(InnReturnTest, NobodyHoldsUpTheStoryByLeaving) {
    listenToLines();
    int departures = 0;
    // Goes through the whole story and picks each object whose only connection leads straight to a
    // departure. New departures of this kind are tested without being listed here.
    for (const auto* before : DialogueDatabase::instance().all<DatabaseObject>()) {
        const auto pins = before->instructionPins();
        if (pins.size() != 1 || pins[0].Connections.size() != 1) continue;
        const auto* leaving = dynamic_cast<const db::VisitorDeparture*>(pins[0].Connections[0].Target());
        if (!leaving) continue;
        // A set, so that somebody who is leaving and is already one of the two does not sit there
        // twice. The room then holds two guests, otherwise three, seated in alphabetical order.
        std::set<std::string> here{"Bram", "Ottoline", leaving->departure().character()->technicalName()};
        std::vector<VisitorEntry> guests;
        for (const std::string& id : here) guests.push_back(guest(id.c_str(), int(guests.size())));
        GameStateRecord game = withGuests(guests);
        game.FlowObjectId = before->id();
        // Cleared before entering, because a line that is spoken during enterInn's own 1.5 seconds
        // counts too. With the 1.5 allowed below, that makes the three seconds of the message.
        lines.clear();
        enterInn(game);
        EXPECT_TRUE(until([this] { return !lines.empty(); }, 1.5f))
            << "three seconds after " << before->technicalName();
        ++departures;
    }
    // Without this, a story in which the search finds nothing would pass.
    EXPECT_GT(departures, 0);
}

TEST_F(InnReturnTest, WhatNobodyDrinksStaysUntilSomebodyNeedsThePlace) {
    GameStateRecord game = withGuests({guest("Marrow", 4, "LowTide"), guest("Bram", 3, "LowTide")});
    // Both have the same drink and both leave. Only the flag differs, so it alone decides whose
    // glass is still there.
    game.FlagsOf("Marrow")["abstains"] = true;
    enterInn(game);
    for (const char* id : {"Marrow", "Bram"}) root().CurrentState()->Resolve<sig::LeaveSignal>().Fire(id);
    run(1);
    game = the<ISaveService>().GameState();
    // The list of visitors is emptied, so the glass that is found again must have been remembered
    // elsewhere in the saved game.
    game.Visitors.clear();
    enterInn(game);
    EXPECT_THAT(room(), ElementsAre("art/drinks/low-tide.svg 73"));
    EXPECT_TRUE(findByName("Served drink")->getInChildren<ParticleSystem>()) << "it steams";
    game.Visitors = {guest("Wren", 4)};
    enterInn(game);
    // Wren brings no drink and takes seat 4, where the glass stood. One entry means that she is
    // there and the glass is not.
    EXPECT_EQ(room().size(), 1u);
}

// She steps out for a moment, and from then on the room and the saved game know that the jar is gone.
TEST_F(InnReturnTest, OttolinePutsHerJarAway) {
    GameStateRecord game = withGuests({guest("Ottoline", 2)});
    game.FlagsOf("Ottoline")["jar"] = true;
    enterInn(game);
    const auto* ottoline = findObjects<CharacterView>().at(0);
    // A reference to the live value, so the waiting below can follow her as she fades out and back
    // in.
    const float& visible = ottoline->get<SortingGroup>()->alpha;
    EXPECT_TRUE(findByName("Jar"));
    // With "moon" set as well, the moon takes the place of the jar instead of standing next to it.
    the<sig::FlagsRestoreSignal>().Fire("Ottoline", {{"jar", true}, {"moon", true}});
    frames(2);
    EXPECT_TRUE(findByName("Moon") && !findByName("Jar")) << "its scarf is off";

    auto& saved = the<ISaveService>().GameState();
    the<sig::VisitorStateSignal>().Fire({.CharacterId = "Ottoline", .PoseIndex1 = 5, .PoseIndex3 = -1});
    // She has to be gone first and fully back afterwards. Looking only at the end would also pass
    // if she had never left.
    EXPECT_TRUE(until([&] { return visible < 0.05f; }, 1));
    EXPECT_TRUE(until([&] { return visible == 1; }, 1));
    EXPECT_FALSE(findByName("Jar") || findByName("Moon"));
    EXPECT_FALSE(saved.FlagsOf("Ottoline")["jar"]);
    // The flag on her entry holds only while this visit lasts. Firing the next screen must clear
    // it at once, as no frame runs before the second check.
    EXPECT_TRUE(saved.Visitors.at(0).StateFlag);
    the<sig::ScreenSignal>().Fire(ScreenId::Location);
    EXPECT_FALSE(saved.Visitors.at(0).StateFlag);
}

TEST_F(InnReturnTest, TheCatIsWhereTheStoryHasLastSeenIt) {
    // Looks for views that exist, not for visible ones, so a cat that has moved on must be gone
    // and not merely transparent.
    const auto places = [] {
        std::vector<std::string> seen;
        for (const auto* place : findObjects<ChangingSpriteView>())
            if (place->SpriteId.starts_with("Cat")) seen.push_back(place->SpriteId);
        return seen;
    };
    GameStateRecord game = withGuests({});
    enterInn(game);
    EXPECT_THAT(places(), ElementsAre("CatAtTheWarmEnd"));
    // Several places may be on record, and the last cat in the list wins. The umbrella between
    // them is not a place for a cat and must not disturb this.
    game.NamedFlags = {{"CatOnTheLoaf"}, {"Umbrella"}, {"CatInTheBoat"}};
    enterInn(game);
    EXPECT_THAT(places(), ElementsAre("CatInTheBoat"));
    the<sig::ShowSpriteSignal>().Fire("CatOnTheLoaf", false);
    run(1);
    EXPECT_THAT(places(), ElementsAre("CatOnTheLoaf"));

    the<sig::ShowSpriteSignal>().Fire("AtTheWell", false);
    // Nothing may appear at the well, but the new place has to be remembered: it is where the cat
    // is found after the return indoors.
    the<sig::ShowSpriteSignal>().Fire("CatByTheJar", false); // it is not out there
    run(1);
    EXPECT_TRUE(places().empty());
    the<sig::ShowSpriteSignal>().Fire("Indoors", false);
    run(1);
    EXPECT_THAT(places(), ElementsAre("CatByTheJar"));
}

TEST_F(InnReturnTest, SlipsInTheGuestBookAreRumorsThatNobodyHasComeBackTo) {
    GameStateRecord game = withGuests({});
    // Slips show if at least one entry has neither Mark nor Enabled. In the last row 500 is marked
    // but 540 is not, so there are slips, while no entries at all give none.
    for (const auto& [rumors, slips] : {std::pair{std::vector<ObjectStateEntry>{}, false},
                                        {{{.ObjectId = 500}}, true},
                                        {{{.ObjectId = 500, .Mark = true}}, false},
                                        {{{.ObjectId = 500, .Enabled = true}}, false},
                                        {{{.ObjectId = 500, .Mark = true}, {.ObjectId = 540}}, true}}) {
        game.ObjectStates = rumors;
        enterInn(game);
        EXPECT_EQ(findByName("Slips between the pages") != nullptr, slips);
    }
}

TEST_F(InnReturnTest, ThingsFadeIn) {
    enterInn(withGuests({}));
    // Takes the opacity of the whole group if the view has one, otherwise that of its first
    // picture. Zero also stands for a view that is not there at all.
    const auto visible = [](const char* id) {
        for (const auto* view : findObjects<FadingSpriteView>()) {
            if (view->SpriteId != id) continue;
            const auto* figure = view->get<SortingGroup>();
            return figure ? figure->alpha : view->object().getInChildren<SpriteRenderer>()->color().a;
        }
        return 0.0f;
    };
    for (const char* id : {"Loaf", "Umbrella", "Cups", "TeaForTheSecond", "CatOnTheLoaf"}) {
        the<sig::ShowSpriteSignal>().Fire(id, false);
        // Early enough to catch the fade on its way: above 0 it has begun, below 0.5 it has not
        // jumped. A second later it must have reached exactly 1.
        run(0.1f);
        EXPECT_GT(visible(id), 0) << id;
        EXPECT_LT(visible(id), 0.5f) << id;
        run(1);
        EXPECT_EQ(visible(id), 1) << id;
    }
    the<sig::ActivateSpriteSignal>().Fire("Umbrella", true);
    run(2);
    EXPECT_EQ(findByName("Open")->get<SpriteRenderer>()->color().a, 1);

    // Each pair names where to go and what must be gone afterwards. The second leads back, so both
    // directions are tried. For a moment both places exist, and only after the change is the old
    // one removed.
    for (const auto& [place, left] : {std::pair{"AtTheWell", "Hearth"}, {"Indoors", "Well"}}) {
        the<sig::ShowSpriteSignal>().Fire(place, false);
        run(0.1f);
        EXPECT_TRUE(findByName("Hearth") && findByName("Well")) << "one gives way to the other";
        EXPECT_GT(findByName("Far end of the room")->get<CanvasGroup>()->alpha, 0);
        run(1);
        EXPECT_FALSE(findByName(left));
    }
}

// Seats, poses and characters come and go with the game's versions.
TEST_F(InnReturnTest, UnknownThingsInASavedGameDoNotStopIt) {
    // Ottoline and Bram are known, but their seats 77 and -5 are not, and neither is pose 99. They
    // still have to appear somewhere, while "Nobody" is left out.
    GameStateRecord game = withGuests({guest("Ottoline", 77, "", 99), guest("Nobody", 1), guest("Bram", -5)});
    game.MusicId = MusicId(77);
    game.ReferencedObjectId = 123456;
    game.HeldCandidateIds = {123456};
    game.BoardEntries.push_back({.PieceId = 123456});
    game.ObjectStates.push_back({.ObjectId = 123456});
    game.KnownBaseItems.push_back({.ItemId = 123456, .Unlocked = true});
    game.NamedFlags.push_back({"Nothing"});
    enterInn(game);
    // Only the names are compared, since it does not matter which seats the two are given.
    EXPECT_THAT(room(), ElementsAre(testing::StartsWith("Ottoline"), testing::StartsWith("Bram")));
    EXPECT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
}

TEST_F(InnReturnTest, ASavedGameKnowsHowManyEveningsHavePassed) {
    auto& saves = the<ISaveService>();
    std::vector<uint64_t> cards[2];
    // Sorts the cards by story: the mode is used as the index, so it has to be 0 or 1. A card
    // without a mode fails at value().
    for (const auto* card : DialogueDatabase::instance().all<db::PhaseStart>())
        cards[the<IStoryStages>().ModeOf(card->id()).value()].push_back(card->id());
    // The first story starts without a card, so its second card comes after two evenings. The
    // second story starts with one, so its second card comes after a single evening and its first
    // after none.
    for (const auto& [stage, evenings] : {std::pair{cards[0].at(1), 2},
                                          {the<IStoryStages>().FirstStageId(), 0},
                                          {cards[1].at(1), 1},
                                          {cards[1].at(0), 0}}) { // the second story begins with a card
        saves.GameState().StageObjectId = stage;
        saves.SaveCurrent();
        ASSERT_TRUE(saves.LoadCurrent());
        // Saving the same stage twice must not count an evening twice.
        saves.SaveCurrent(); // as the card between two evenings does before the inn opens
        CountEvenings(saves, the<IStoryStages>(), the<IFmodIntParameterModel>());
        EXPECT_EQ(the<IFmodIntParameterModel>().Value().get(), evenings);
    }
}
