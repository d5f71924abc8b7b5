#include "engine/dialogue/DialogueDatabase.h"
#include "game/audio/IAudioService.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/dialogue/DialogueDirector.h"
#include "game/dialogue/popups/DialogueChoice.h"
#include "game/dialogue/popups/LinePopupView.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/evening/OutcomeFlags.h"
#include "game/inn/Keepsakes.h"
#include "game/journal/JournalView.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/persistence/records/ProfileRecord.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/things/IArticyCollectionService.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Conversations in the inn, with the player's presses and nothing else from outside.
struct ConversationTest : GameFixture {
    void SetUp() override {}

    void startStory(const std::string& objects = "") {
        if (objects.empty()) {
            start(buildPath("content"));
        } else {
            linkContent({"story"});
            write("story/90-test.json", "[" + objects + "]");
            start(contentDir());
        }
        reachTitle();
        listen();
        the<ISaveService>().NewGame();
        the<IArticyCollectionService>().UseFirstStartObject();
    }
    void listen() {
        heard_ = the<sig::DialogueLineSignal>().AddListener([this](const EntryRecord& line) { lines.push_back(line); });
    }
    void enterInn(uint64_t from = 0) {
        saves().GameState().FlowObjectId = from;
        the<sig::ScreenSignal>().Fire(ScreenId::Inn);
        ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::Inn; }));
    }
    // Reads to the end of the line on show, and on to the next.
    void readOn() {
        const size_t read = lines.size();
        ASSERT_TRUE(until([&] {
            tap("keyboard/space");
            run(0.3f);
            return lines.size() > read;
        }));
    }
    ISaveService& saves() { return the<ISaveService>(); }
    std::vector<std::string> keys() const {
        std::vector<std::string> keys;
        for (const EntryRecord& line : lines) keys.push_back(line.TextKey);
        return keys;
    }

    std::vector<EntryRecord> lines;

  private:
    Subscription heard_;
};

TEST_F(ConversationTest, ALoadedGameShowsTheSameLineAgainAndNothingTwice) {
    startStory();
    enterInn();
    ASSERT_TRUE(until([this] { return lines.size() == 1; }));
    readOn();
    EXPECT_TRUE(saves().Profile().SeenLineIds.contains(lines[0].ObjectId));
    ASSERT_TRUE(saves().CopyCurrentToSlot(1));
    readOn();
    ASSERT_THAT(keys(), ElementsAre("Ottoline_Greeting", "Ottoline_Umbrellas", "Ottoline_Asks"));

    App::restart();
    frames();
    reachTitle();
    lines.clear();
    listen();
    ASSERT_TRUE(saves().LoadSlot(1));
    the<sig::EnterStoryRequested>().Fire();
    ASSERT_TRUE(until([this] { return lines.size() == 1; }));
    run(3);
    EXPECT_THAT(keys(), ElementsAre("Ottoline_Umbrellas"));
    EXPECT_EQ(saves().GameState().Visitors.size(), 1u);
    readOn();
    EXPECT_THAT(keys(), ElementsAre("Ottoline_Umbrellas", "Ottoline_Asks"));
}

TEST_F(ConversationTest, NothingIsToBeReadOnBehindTheEveningsPage) {
    startStory();
    for (int step = 0; step < 2; ++step) the<IAudioParameterModel>().Advance(); // at the rumor board
    enterInn();
    run(1);
    EXPECT_EQ(the<sig::HintKeySignal>().GetLastArgument<std::string>(), "evening-over");
}

TEST_F(ConversationTest, AGuestWhoArrivesAgainWithoutASeatKeepsTheirs) {
    startStory(R"(
        { "type": "Conversation", "id": 9000, "name": "T", "next": "T_Arrives" },
        { "type": "VisitorArrival", "id": 9001, "name": "T_Arrives", "visit": { "character": "Bram", "seat": 3 }, "next": "T_Again" },
        { "type": "VisitorArrival", "id": 9002, "name": "T_Again", "visit": { "character": "Bram" }, "next": "T_Line" },
        { "type": "SpokenLine", "id": 9003, "name": "T_Line", "speaker": "Bram" })");
    enterInn(9000);
    ASSERT_TRUE(until([this] { return !lines.empty(); }, 20));
    EXPECT_EQ(saves().GameState().Visitors.at(0).SeatIndex, 3);
}

TEST_F(ConversationTest, AMistakeInTheStoryIsLoggedOnceAndTheConversationGoesOn) {
    startStory(R"(
        { "type": "Conversation", "id": 9000, "name": "T", "next": "T_Arrives" },
        { "type": "VisitorArrival", "id": 9001, "name": "T_Arrives", "visit": { "character": "Ottoline" }, "next": "T_NoSpeaker" },
        { "type": "SpokenLine", "id": 9002, "name": "T_NoSpeaker", "next": "T_NoRumor" },
        { "type": "CharacterArrival", "id": 9003, "name": "T_NoRumor", "meeting": { "character": "Ottoline" }, "next": "T_NoText" },
        { "type": "SpokenLine", "id": 9004, "name": "T_NoText", "speaker": "Ottoline" })");
    expectError("T_NoSpeaker refers to no Character");
    expectError("T_NoRumor refers to no");
    enterInn(9000);
    ASSERT_TRUE(until([this] { return !lines.empty(); }, 20));
    EXPECT_THAT(keys(), ElementsAre("T_NoText"));
    EXPECT_EQ(lines[0].Text, "T_NoText") << "a line always has words";
}

// Several things may answer a wait, so some answers come when the story is over.
TEST_F(ConversationTest, EndsOnceAlsoWhenItCannotGoOnWhereItShould) {
    startStory(R"(
        { "type": "Conversation", "id": 9000, "name": "T", "next": "T_Arrives" },
        { "type": "VisitorArrival", "id": 9001, "name": "T_Arrives", "visit": { "character": "Ottoline" }, "next": "T_Last" },
        { "type": "CharacterArrival", "id": 9002, "name": "T_Last", "meeting": { "character": "Ottoline", "group": "MoonInTheWell" } })");
    int endings = 0;
    const auto ended = the<sig::SystemMenuOpenRequested>().AddListener([&] { ++endings; });
    saves().GameState().ResumeNodeId = 424242;
    expectError("no object 424242 to come back to");
    enterInn(9000);
    run(15);
    EXPECT_EQ(endings, 1);
    EXPECT_TRUE(saves().GameState().Visitors.empty());
}

TEST_F(ConversationTest, OnlyWhatWaitsForTheRoomGoesOnWithIt) {
    startStory();
    const auto idOf = [](const char* object) { return DialogueDatabase::instance().findByName(object)->id(); };
    for (const auto& [before, waiting] : {std::pair{"Ottoline_Arrives", "Ottoline_Greeting"},
                                          {"Ottoline_Asks", "Ottoline_Choice"},
                                          {"Table_IsExplained", "Ottoline_Order"},
                                          {"Rain_RiverSand", "Card_RiverNews"}}) {
        enterInn(idOf(before));
        ASSERT_TRUE(until([&] { return saves().GameState().FlowObjectId == idOf(waiting); })) << waiting;
        the<sig::RoomAtRest>().Fire();
        run(9);
        EXPECT_EQ(saves().GameState().FlowObjectId, idOf(waiting)) << waiting;
    }
}

TEST_F(ConversationTest, SkippingStopsAtWhatIsNewAndAtAChoice) {
    startStory();
    saves().Settings().SetBool(SettingKey::ToggleOption, true);
    const auto markSeen = [this](const char* line) {
        saves().Profile().SeenLineIds.add(DialogueDatabase::instance().findByName(line)->id());
    };
    const auto skip = [this] {
        run(1);
        tap("keyboard/ctrl");
        run(20);
    };
    markSeen("Ottoline_Greeting");
    enterInn();
    ASSERT_TRUE(until([this] { return lines.size() == 1; }));
    skip();
    EXPECT_THAT(keys(), ElementsAre("Ottoline_Greeting", "Ottoline_Umbrellas"));

    markSeen("Ottoline_Asks");
    readOn();
    skip();
    EXPECT_THAT(keys(), ElementsAre("Ottoline_Greeting", "Ottoline_Umbrellas", "Ottoline_Asks"));
    EXPECT_EQ(saves().GameState().FlowObjectId, DialogueDatabase::instance().findByName("Ottoline_Choice")->id());

    markSeen("Ottoline_Bees");
    lines.clear();
    enterInn(DialogueDatabase::instance().findByName("Choice_AskAboutJar")->id());
    ASSERT_TRUE(until([this] { return lines.size() == 1; }));
    skip();
    EXPECT_THAT(keys(), ElementsAre("Ottoline_Bees", "Rain_JarStops")) << "which is another bubble";
}

TEST_F(ConversationTest, TheLineAtWhichThePlayerStopsSkippingShowsThatItGoesOn) {
    startStory();
    enterInn();
    ASSERT_TRUE(until([this] { return lines.size() == 1; }));
    auto& skipping = root().CurrentState()->Resolve<sig::SkipModeSignal>();
    skipping.Fire(true);
    ASSERT_TRUE(until([this] { return lines.size() == 2; }));
    frames(3);
    skipping.Fire(false);
    run(1);
    EXPECT_EQ(lines.size(), 2u);
    EXPECT_TRUE(findByName("Continue"));
}

TEST_F(ConversationTest, SkippingGoesOnAfterTheMixingTable) {
    startStory();
    saves().Settings().SetBool(SettingKey::ToggleOption, true);
    for (const char* line : {"Ottoline_Greeting", "Ottoline_Umbrellas"})
        saves().Profile().SeenLineIds.add(DialogueDatabase::instance().findByName(line)->id());
    enterInn();
    ASSERT_TRUE(until([this] { return lines.size() == 1; }));
    run(1);
    tap("keyboard/ctrl");
    for (const ScreenId screen : {ScreenId::DrinkMixing, ScreenId::Inn}) {
        the<sig::ScreenSignal>().Fire(screen);
        ASSERT_TRUE(until([&] { return the<sig::ScreenEnteredSignal>().GetLastArgument<ScreenId>() == screen; }));
        run(1);
        if (screen == ScreenId::Inn) continue;
        saves().GameState().FlowObjectId = lines.front().ObjectId;
        lines.clear();
    }
    run(20);
    EXPECT_EQ(lines.back().TextKey, "Ottoline_Asks");
}

TEST_F(ConversationTest, ALineIsTypedOnWhenMenuOrJournalAreClosed) {
    startStory();
    enterInn();
    ASSERT_TRUE(until([this] { return lines.size() == 1; }));
    run(1);
    const TypewriterText& line = findObjects<WorldAnchoredPopupView>().at(0)->Typewriter();
    for (const char* key : {"keyboard/escape", "keyboard/j"}) {
        tap(key);
        run(10);
        EXPECT_FALSE(line.IsTextComplete()) << key;
        tap("keyboard/escape");
        run(0.7f);
    }
    EXPECT_TRUE(until([&] { return line.IsTextComplete(); }));
}

TEST_F(ConversationTest, ARumorThatIsSettledIsAnnounced) {
    startStory();
    const auto* rumor = dynamic_cast<db::RumorGroup*>(DialogueDatabase::instance().findByName("MoonInTheWell"));
    saves().GameState().HeldCandidateIds = {rumor->rumorGroup().requests()[1]->id()};
    saves().GameState().ObjectStates = {{.ObjectId = rumor->id()}}; // put together on the board
    enterInn(DialogueDatabase::instance().findByName("Pilwick_LitFromBelow")->id());
    EXPECT_TRUE(until(
        [this] {
            tap("keyboard/space");
            run(0.3f);
            return findByName("Settled") != nullptr;
        },
        30));
    EXPECT_EQ(lines.back().TextKey, "Pilwick_YourLoss");
    EXPECT_EQ(db::StoryVariables::Default()->Evening().Outcome(), 0) << "the better of both answers";
}

TEST_F(ConversationTest, WhatWasSettledBeforeTheBoardAskedForItIsAnnouncedAfterwards) {
    startStory();
    const auto* rumor = dynamic_cast<db::RumorGroup*>(DialogueDatabase::instance().findByName("WrongSignpost"));
    saves().GameState().HeldCandidateIds = {rumor->rumorGroup().requests()[0]->id()};
    enterInn(DialogueDatabase::instance().findByName("Maud_SignedBoard")->id());
    ASSERT_TRUE(until(
        [this] {
            tap("keyboard/space");
            run(0.3f);
            return !saves().GameState().ResolvedCandidateIds.empty();
        },
        30));
    run(1);
    EXPECT_FALSE(findByName("Settled"));
    saves().GameState().ObjectStates = {{.ObjectId = rumor->id()}};
    the<IAudioParameterModel>().Restart();
    EXPECT_TRUE(findByName("Settled"));
}

TEST_F(ConversationTest, ATaleOfWhatNoEveningUsesYet) {
    startStory(R"(
        { "type": "Conversation", "id": 9000, "name": "T", "next": "T_Arrives" },
        { "type": "VisitorArrival", "id": 9001, "name": "T_Arrives", "visit": { "character": "Ottoline" }, "next": "T_Loaf" },
        { "type": "NoteShown", "id": 9002, "name": "T_Loaf", "note": { "key": "Loaf" }, "next": "T_SameLoaf" },
        { "type": "NoteShown", "id": 9013, "name": "T_SameLoaf", "note": { "key": "Loaf" }, "next": "T_Sound" },
        { "type": "LoopSound", "id": 9003, "name": "T_Sound", "soundLoop": { "soundState": "Tense" }, "next": "T_Meets" },
        { "type": "CharacterDiscovery", "id": 9004, "name": "T_Meets", "firstMeetings": { "discovered": ["Bram"] }, "next": "T_Later" },
        { "type": "CaptionTransition", "id": 9005, "name": "T_Later", "next": "T_Line" },
        { "type": "SpokenLine", "id": 9006, "name": "T_Line", "speaker": "Ottoline", "next": "T_Eaten" },
        { "type": "NoteRemoval", "id": 9007, "name": "T_Eaten", "noteRemoval": { "key": "Loaf" }, "next": "T_Quiet" },
        { "type": "LoopSound", "id": 9012, "name": "T_Quiet", "soundLoop": { "delayed": true, "loopMode": "Warm" }, "next": "T_Book" },
        { "type": "JournalOpening", "id": 9008, "name": "T_Book", "bookOpening": { "journalTab": "Characters" }, "next": "T_Behind" },
        { "type": "SpokenLine", "id": 9009, "name": "T_Behind", "speaker": "Ottoline", "next": "T_Told" },
        { "type": "SceneFlagsOn", "id": 9010, "name": "T_Told", "next": "T_Card" },
        { "type": "PhaseStart", "id": 9011, "name": "T_Card", "card": { "skipsPage": true } })");
    const auto isLoafThere = [] {
        return std::ranges::any_of(findObjects<FadingSpriteView>(), [](auto* one) { return one->SpriteId == "Loaf"; });
    };
    enterInn(9000);
    ASSERT_TRUE(until([this] { return lines.size() == 1; }, 20));
    EXPECT_EQ(the<sig::ScreenCovered>().DispatchCount, 1);
    EXPECT_TRUE(isLoafThere());
    EXPECT_TRUE(the<IAudioService>().IsLoopPlaying());
    EXPECT_EQ(Audio::param(SoundBank::instance().DialogueParameterName), float(db::ArticyEnumA::Tense));
    EXPECT_TRUE(std::ranges::count(saves().GameState().CharacterEntries, "Bram", &IdListEntry::CharacterId));

    readOn();
    EXPECT_FALSE(isLoafThere());
    EXPECT_TRUE(saves().GameState().NamedFlags.empty());
    EXPECT_FALSE(the<IAudioService>().IsLoopPlaying());
    EXPECT_EQ(saves().GameState().SoundParameterValue, -1) << "it stays off when the evening is loaded";
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::Journal);
    EXPECT_EQ(findObjects<JournalView>().at(0)->CurrentPage().Tab(), JournalTab::Characters);
    run(1);
    tap("keyboard/escape");

    ASSERT_TRUE(until([this] {
        tap("keyboard/space");
        run(0.3f);
        return the<sig::ScreenEnteredSignal>().GetLastArgument<ScreenId>() == ScreenId::Outcome;
    }));
    EXPECT_THAT(keys(), ElementsAre("T_Line", "T_Behind"));
    const OutcomeFlags& ending = *the<SharedValue<OutcomeFlags>>().Value();
    EXPECT_FALSE(ending.OutcomeZero || ending.OutcomeTwo || ending.OutcomeOther);
}

// Both belong at the bottom of the screen.
TEST_F(ConversationTest, AnswersStandBelowWhatIsTold) {
    startStory();
    enterInn(DialogueDatabase::instance().findByName("Bram_OtherRiver")->id());
    ASSERT_TRUE(until([this] { return keys() == std::vector<std::string>{"River_Hums"}; }));
    ASSERT_TRUE(until([this] {
        tap("keyboard/space");
        run(0.3f);
        return findObjects<DialogueChoiceView>().size() == 2;
    }));
    run(2);
    const float foot = findObjects<ReservedSpeakerPopupView>().at(0)->object().rect()->screenBounds().y;
    for (const DialogueChoiceView* answer : findObjects<DialogueChoiceView>()) {
        const Rect place = answer->object().rect()->screenBounds();
        EXPECT_LE(place.y + place.height, foot);
    }
}

TEST_F(ConversationTest, AnswersOnShowFollowTheSettings) {
    startStory();
    enterInn();
    static_cast<InstallerBase*>(root().CurrentState())->Resolve<sig::SkipModeSignal>().Fire(true);
    ASSERT_TRUE(until([] { return findObjects<DialogueChoiceView>().size() == 2; }, 30));
    const Label& words = *findObjects<DialogueChoiceView>().front()->object().getInChildren<Label>();
    const std::string english = words.text();
    const auto& sizes = GameConfig::instance().TextSizeOptions;
    saves().Settings().SetInt(SettingKey::TextOption, int(sizes.size()) - 1);
    the<sig::TextSizeChanged>().Fire(int(sizes.size()) - 1);
    EXPECT_EQ(words.fontSize, float(sizes.back()));
    saves().Settings().SetLanguage(1);
    Locales::select(1);
    the<sig::LanguageChanged>().Fire();
    EXPECT_NE(words.text(), english);
    for (const DialogueChoiceView* answer : findObjects<DialogueChoiceView>())
        EXPECT_TRUE(answer->object().getInChildren<Label>()->fits());
}

struct AnswersTest : ConversationTest, testing::WithParamInterface<const char*> {};

TEST_P(AnswersTest, TakeNoPressThatWasMeantToReadOn) {
    startStory();
    enterInn(DialogueDatabase::instance().findByName("Bram_OtherRiver")->id());
    const auto answers = [] { return findObjects<DialogueChoiceView>(); };
    const auto press = [&] {
        if (GetParam() == std::string_view("mouse/left") && !answers().empty())
            pointAt(answers().front()->object().rect()->screenBounds().center());
        tap(GetParam());
    };
    if (GetParam() == std::string_view("pad/south")) plugPad(PadKind::Xbox);
    pointAt({20, 540}); // the other devices join the mouse
    ASSERT_TRUE(until([&] {
        press();
        run(0.7f);
        return !answers().empty();
    }));
    int presses = 0;
    for (; !answers().empty() && presses < 20; ++presses) {
        press();
        run(0.5f);
    }
    EXPECT_GT(presses, 4) << "nobody has read them yet";
    EXPECT_LT(presses, 8) << "whoever always presses as fast may answer, too";
}

INSTANTIATE_TEST_SUITE_P(By, AnswersTest, testing::Values("mouse/left", "keyboard/space", "pad/south"),
                         [](auto& info) { return std::string(info.param, std::string_view(info.param).find('/')); });

}
