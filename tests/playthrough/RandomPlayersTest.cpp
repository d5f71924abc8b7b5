#include "engine/records/Codec.h"
#include "game/endings/EndingScreens.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/records/DrinkRecipe.h"
#include "tests/playthrough/Player.h"

#include <gmock/gmock.h>

#include <random>

namespace {

// Without what depends on the hour, on where papers happen to fall and which of them the hand passes, and on whether
// the card that tells of a settled rumor has come yet.
GameStateRecord lastingPart(GameStateRecord game) {
    game.SavedAt = {};
    for (BoardPieceState& piece : game.BoardEntries) piece = {.PieceId = piece.PieceId};
    for (ObjectStateEntry& rumor : game.ObjectStates) rumor.Mark = false;
    return game;
}

// The members that are not the same, counted as in the record's list.
std::vector<int> differences(const GameStateRecord& expected, const GameStateRecord& found) {
    std::vector<int> different;
    auto compare = [&, number = 0](auto member) mutable {
        GameStateRecord changed = expected;
        changed.*member = found.*member;
        if (encode(&changed) != encode(&expected)) different.push_back(number);
        ++number;
    };
    GameStateRecord::kMembers.apply([&](auto... members) { (compare(members), ...); });
    return different;
}

// Somebody who answers, mixes and looks about as they please, and changes the device when they feel like it.
// Hundreds of them play with --gtest_repeat=100 --gtest_shuffle.
struct RandomPlayersTest : Player, testing::WithParamInterface<int> {
    void SetUp() override {
        const int round = GTEST_FLAG_GET(shuffle) ? testing::UnitTest::GetInstance()->random_seed() : 0;
        seed_ = unsigned(GetParam() + 100 * round);
        random_.seed(seed_);
        frameSeconds = 1.0f / 20;
        GameFixture::SetUp();
        takeUp(Hand(GetParam() % 3));
    }

    static bool hasEnded() { return isAt<FlagScreenView>() || isAt<TimedScreenView>(); }
    template <class TView> static bool isAt() { return !findObjects<TView>().empty(); }

    void playOn() {
        if (isAt<TitleScreenView>()) return findBack(); // an ending has closed by itself
        if (chance(150) == 0) return pressAnything();   // also while one screen gives way to the next
        const bool isAtWork = takes(InputMapId::DrinkMixing) || takes(InputMapId::Rumor);
        mayLookAbout() && chance(isAtWork ? 4 : 60) == 0 ? lookAbout() : followStory();
    }

  private:
    int chance(int of) { return int(random_() % unsigned(of)); }
    int decide(int of) { // the same at the same place: a loaded game has to go on as it did before
        if (std::exchange(decidedAt_, place()) != place())
            decisions_.seed(seed_ + unsigned(std::hash<std::string>()(place())));
        return int(decisions_() % unsigned(of));
    }

    void followStory() {
        if (takes(InputMapId::DrinkMixing)) return mixAnything();
        if (takes(InputMapId::Rumor)) return putRumorTogether();
        if (state() == AppStateId::Location && findByName("Continue")) return use("Continue");
        if (state() == AppStateId::Inn && !answers().empty()) return answerAnything();
        if (state() != AppStateId::Location) readOn();
        run(0.3f);
    }
    void answerAnything() {
        run(1);
        const auto offered = answers();
        if (!offered.empty()) answer(size_t(decide(int(offered.size()))));
    }

    void mixAnything() {
        constexpr std::string_view kBottles[] = {"Honey", "Thorn", "Smoke", "Moss", "Salt"};
        if (mix().Fill() > 0) emptyGlass(); // the last one was refused
        const auto recipes = the<IDrinkRecipeService>().GetAll();
        const TasteProfile& drink = recipes[size_t(decide(int(recipes.size())))].Profile;
        const auto portions = [&](int count) { return size_t(std::ranges::find(drink, count) - drink.begin()); };
        pour(kBottles[portions(3)], 0.6f);
        pour(kBottles[decide(8) ? portions(2) : size_t(decide(5))], 1);
        run(2);
        serve();
        run(4);
    }

    // A change of screen closes whatever has been opened, so nothing is opened while the next one is on its way.
    bool isAtRest() {
        if (!mayLookAbout()) return false;
        if (state() != AppStateId::Inn || !answers().empty()) return true;
        const auto saved = saves().ReadCurrentSave(); // with every line
        return saved && saved->FlowObjectId == saves().GameState().FlowObjectId;
    }

    void lookAbout() {
        if (!isAtRest()) return;
        const AppStateId below = state();
        switch (chance(5)) {
        case 0:
            if (below != AppStateId::Inn && below != AppStateId::DrinkMixing) return;
            openJournal();
            for (int pages = chance(6); pages > 0; --pages) {
                tap(chance(2) ? "keyboard/e" : "keyboard/pageDown");
                run(0.3f);
            }
            if (state() != AppStateId::Journal) return; // the story has gone on to the next screen
            return goBackTo(below, "Close");
        case 1:
            openMenu();
            return goBackTo(below, "Resume");
        case 2:
            openMenu();
            use("Settings");
            return pressAnything();
        case 3:
            return takeUpAnything();
        case 4:
            saveAndLoad();
        }
    }

    // The saved game, and everything that is played from there, twice.
    void saveAndLoad() {
        save("Card 2");
        const auto saved = saves().ReadSlot(1);
        ASSERT_TRUE(saved) << "at " << place();
        loadSaved(*saved);
        for (int steps = chance(40); steps > 0 || !isAtRest(); --steps) {
            if (hasEnded()) return;
            followStory();
        }
        const auto reached = saves().ReadCurrentSave();

        loadSaved(*saved);
        for (int steps = 0; saves().ReadCurrentSave()->FlowObjectId != reached->FlowObjectId; ++steps) {
            ASSERT_LT(steps, 400) << "at " << place();
            followStory();
        }
        expectStored(*reached);
    }
    void loadSaved(const GameStateRecord& saved) {
        chance(2) ? openMenu() : returnToTitle();
        load("Card 3");
        decidedAt_.clear();
        expectStored(saved);
    }
    void expectStored(const GameStateRecord& expected) {
        const auto stored = saves().ReadCurrentSave();
        ASSERT_TRUE(stored);
        EXPECT_THAT(differences(lastingPart(expected), lastingPart(*stored)), testing::IsEmpty()) << "at " << place();
    }

    // Presses this and that without looking, then finds the way back.
    void pressAnything() {
        constexpr const char* kControls[] = {
            "keyboard/enter", "keyboard/space",  "keyboard/escape",  "keyboard/tab", "keyboard/left", "keyboard/right",
            "keyboard/up",    "keyboard/down",   "keyboard/q",       "keyboard/e",   "keyboard/j",    "keyboard/l",
            "keyboard/r",     "keyboard/f",      "keyboard/h",       "keyboard/o",   "mouse/left",    "mouse/left",
            "mouse/right",    "keyboard/pageUp", "keyboard/pageDown"};
        for (int presses = 5 + chance(30); presses > 0 && !App::quitRequested(); --presses) {
            if (chance(3) == 0) pointAt({float(chance(1920)), float(chance(1080))});
            tap(kControls[chance(int(std::size(kControls)))]);
            if (chance(2)) run(0.5f);
        }
        findBack();
    }
    void findBack() {
        using enum AppStateId;
        constexpr AppStateId kStory[] = {Inn, DrinkMixing, RumorBoard, Location, TutorialOverlay};
        for (int tries = 0; !hasEnded() && !std::ranges::count(kStory, state()); ++tries) {
            ASSERT_LT(tries, 60) << "no way back from " << enumNames(state())[size_t(state())];
            if (App::quitRequested()) {
                App::shutDown();
                GameFixture::SetUp();
                hand = Hand::Keyboard; // the gamepad went with it
            }
            if (state() == TitleMenu && isAt<TitleScreenView>()) {
                saves().HasCurrentSave() ? load("Card 1") : startStory();
            } else {
                tap("keyboard/escape");
                run(1);
            }
        }
        run(3.5f); // the music box has closed again
        for (const TableThingView* thing : findObjects<TableThingView>())
            if (thing->IsHeld()) tap("keyboard/space");
        if (isAtBoard() && board().Pieces.Held) tap("keyboard/space");
        takeUpAnything();
    }
    void takeUpAnything() { // not the gamepad once its buttons were swapped in the settings
        takeUp(Hand(chance(saves().Settings().GetInt(SettingKey::InputOption) ? 2 : 3)));
    }

    unsigned seed_ = 0;
    std::mt19937 random_, decisions_;
    std::string decidedAt_;
};

}

// The chapter, and for most of them the other winter, which is short.
TEST_P(RandomPlayersTest, ReachTheStorysEnd) {
    openTitleMenu();
    startStory(GetParam() == 0 ? "New game" : "Second story");
    for (int turns = 0; !hasEnded() && !HasFailure(); ++turns) {
        ASSERT_LT(turns, 10000) << "got stuck at " << place();
        playOn();
    }
    EXPECT_FALSE(HasFailure()) << "at " << place();
    const size_t rumors = isAt<FlagScreenView>() ? 4 : 0;
    EXPECT_EQ(the<IArticyCollectionService>().CompletedGroupIds().size(), rumors);
    run(1); // nobody leaves without having seen it
    use("Close");
    openTitleMenu();
}

INSTANTIATE_TEST_SUITE_P(Seed, RandomPlayersTest, testing::Range(0, 4));
