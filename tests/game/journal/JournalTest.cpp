/*
 * Plays the journal inside the whole game: opening and closing it from the inn and the mixing
 * table, turning its pages by key, gamepad and mouse, and reading what the pages show from the
 * save. The fixture starts a new game, and a test enters a screen before it opens the book. Much
 * turns on one promise: when the book closes, the application state and the enabled input maps are
 * those of the screen below. Opening and closing take time, so the tests let it run between steps,
 * and some act in the middle on purpose.
 */
#include "engine/time/Timers.h"
#include "engine/ui/EventSystem.h"
#include "game/journal/JournalChartPage.h"
#include "game/journal/JournalView.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/DialogueSignals.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/records/DrinkRecipe.h"
#include "game/things/texts/RecordTexts.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>
#include <random>
#include <set>

namespace {

using Maps = std::vector<InputMapId>;
// Compared as a whole vector, so the order counts as well as the maps.
const Maps kJournalMaps{InputMapId::Default, InputMapId::Journal, InputMapId::DefaultUI};

struct JournalTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
        the<ISaveService>().NewGame();
        the<IArticyCollectionService>().UseFirstStartObject();
    }
    // Fires the signal, waits for the state to arrive and lets the screen settle. A failed
    // assertion here leaves this helper only; the test itself goes on.
    void enter(ScreenId screen, AppStateId state) {
        the<sig::ScreenSignal>().Fire(screen);
        ASSERT_TRUE(until([&] { return appState().CurrentAppState() == state; }));
        run(0.5f);
    }
    void enterInn() { enter(ScreenId::Inn, AppStateId::Inn); }
    void enterTable() { enter(ScreenId::DrinkMixing, AppStateId::DrinkMixing); }

    bool isOpen() { return appState().CurrentAppState() == AppStateId::Journal; }
    // Needs a journal on the screen, since it takes the first one found.
    JournalView& book() { return *findObjects<JournalView>().at(0); }
    JournalTab tab() { return book().CurrentPage().Tab(); }
};

}

TEST_F(JournalTest, AButtonThatIsLeftBeforeItIsLetGoIsNotWhatTheNextKeyPresses) {
    enterInn();
    for (const char* name : {"Open journal", "What was said"}) {
        pointAt(findByName(name)->getInChildren<Button>()->object().rect()->screenBounds().center());
        press("mouse/left");
        // The pointer leaves the button before the release, so this is no click. The button must
        // not stay selected either, or the space key would press it.
        pointAt({20, 540});
        release("mouse/left");
        tap("keyboard/space");
        run(0.5f);
        EXPECT_FALSE(isOpen()) << name;
    }
}

// By keyboard, gamepad and mouse, from both screens.
TEST_F(JournalTest, GivesBackWhatWasThereBefore) {
    plugPad(PadKind::Xbox);
    const auto clickOn = [this](const char* parent, const char* name) {
        pointAt({5, 5}); // takes over from the gamepad
        frames(2);
        click(findByName(parent)->transform().find(name)->object());
    };
    // Each pair opens and closes with the same device: keyboard, gamepad, then mouse.
    const std::pair<std::function<void()>, std::function<void()>> ways[] = {
        {[this] { tap("keyboard/j"); }, [this] { tap("keyboard/escape"); }},
        {[this] { tap("pad/select"); }, [this] { tap("pad/east"); }},
        {[&] { clickOn("Open journal", "Button"); }, [&] { clickOn("Book", "Close"); }},
    };
    for (auto enter : {&JournalTest::enterInn, &JournalTest::enterTable}) {
        (this->*enter)();
        const AppStateId state = appState().CurrentAppState();
        // Noted once for each screen and compared after all three ways, so a map lost or left over
        // by one way also shows in the next.
        const Maps maps = appState().GetEnabledMaps();
        for (auto& [open, close] : ways) {
            open();
            run(0.5f);
            ASSERT_TRUE(isOpen());
            EXPECT_EQ(appState().GetEnabledMaps(), kJournalMaps);
            EXPECT_TRUE(book().CurrentPage().IsActive());
            close();
            run(1);
            EXPECT_EQ(appState().CurrentAppState(), state);
            EXPECT_EQ(appState().GetEnabledMaps(), maps);
            EXPECT_TRUE(findObjects<JournalView>().empty());
        }
    }
}

TEST_F(JournalTest, OpenedAgainWhileItClosesItStaysOpen) {
    enterInn();
    const Maps maps = appState().GetEnabledMaps();
    tap("keyboard/j");
    run(0.5f);
    // Starts the closing, and 0.3 seconds later the signal asks for the book again. The book must
    // not finish closing, and must still remember the maps of the inn: had it noted the maps
    // afresh in between, the last close would give back the wrong ones.
    tap("keyboard/j");
    run(0.3f);
    the<sig::OpenJournalSignal>().Fire();
    run(1);
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(appState().GetEnabledMaps(), kJournalMaps);
    tap("keyboard/j");
    run(1);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::Inn);
    EXPECT_EQ(appState().GetEnabledMaps(), maps);
}

// As the story may do with its first words.
TEST_F(JournalTest, OpenedBeforeTheInnHasComeUpItIsShutAsEver) {
    enterInn();
    // Taken on an earlier visit, because when the book opens below the inn has not enabled its own
    // maps yet.
    const Maps maps = appState().GetEnabledMaps();
    enterTable();
    the<sig::ScreenSignal>().Fire(ScreenId::Inn);
    // Catches the inn while its objects are there but its state is not. The assertion on the state
    // makes sure the moment was not missed, as the test would otherwise prove nothing.
    ASSERT_TRUE(until([] { return findByName("Open journal") && findByName("Seats"); }));
    run(0.2f);
    ASSERT_NE(appState().CurrentAppState(), AppStateId::Inn);
    the<sig::OpenJournalSignal>().Fire();
    // The inn has time to finish coming up beneath the book. It must not push the book aside, and
    // closing must lead to the inn and not to the unfinished state the book was opened in.
    run(3);
    EXPECT_TRUE(isOpen());
    tap("keyboard/j");
    run(1);
    EXPECT_TRUE(findObjects<JournalView>().empty());
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::Inn);
    EXPECT_EQ(appState().GetEnabledMaps(), maps);
}

TEST_F(JournalTest, AChangeOfScreenClosesItAndLeavesTheNextOneAlone) {
    enterInn();
    tap("keyboard/j");
    run(0.5f);
    enterTable();
    // Time for a late close, which must not put the state of the inn over that of the table.
    run(1);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::DrinkMixing);
    EXPECT_TRUE(findObjects<JournalView>().empty());
}

TEST_F(JournalTest, ShortcutsLeadToTheirPages) {
    enterInn();
    const std::pair<const char*, JournalTab> keys[] = {{"keyboard/l", JournalTab::Log},
                                                       {"keyboard/r", JournalTab::Rumors}};
    for (auto [key, page] : keys) {
        tap(key);
        run(0.5f);
        EXPECT_EQ(tab(), page);
        tap("keyboard/escape");
        run(1);
    }
}

TEST_F(JournalTest, EveryDeviceReachesEveryPage) {
    plugPad(PadKind::Xbox);
    for (auto enter : {&JournalTest::enterInn, &JournalTest::enterTable}) {
        (this->*enter)();
        // The whole round is repeated in each language, as the pages and marks must stay within
        // reach whatever the texts are.
        for (int language = 0; language < int(Locales::available().size()); ++language) {
            Locales::select(language);
            tap("keyboard/j");
            run(0.5f);
            // The argument takes in the closed pages too; without it only the open one would
            // count, as in the test with random input.
            const size_t pages = book().object().allInChildren<JournalPage>(true).size();
            for (const char* next : {"keyboard/e", "pad/rightShoulder"}) {
                std::set<JournalTab> reached;
                // Turns until a page comes up for the second time. With eight pages, eight inserts
                // succeed, the eighth tap leads back to the first page and the ninth insert fails,
                // which ends the loop.
                while (reached.insert(tab()).second) {
                    tap(next);
                    run(0.5f);
                }
                EXPECT_EQ(reached.size(), pages) << next;
            }
            pointAt({5, 5}); // takes over from the gamepad
            frames(2);
            std::set<JournalTab> clicked;
            for (const char* mark : {"Board mark", "Guests mark", "Items mark", "Log mark", "Papers mark",
                                     "Recipes mark", "Rumors mark", "Shelf mark"}) {
                click(*findByName(mark));
                run(0.5f);
                clicked.insert(tab());
            }
            EXPECT_EQ(clicked.size(), pages);
            tap("keyboard/escape");
            run(1);
        }
    }
}

TEST_F(JournalTest, AGamepadReachesEveryEntry) {
    enterInn();
    plugPad(PadKind::Xbox);
    tap("pad/select");
    run(0.5f);
    while (tab() != JournalTab::Chart) tap("pad/leftShoulder");
    // The page lists the recipes in this order, so an index here is also the place of an entry
    // there.
    const auto recipes = the<IRecipeBook>().GetUnlocked(true);
    const auto isDescribed = [&](size_t recipe) {
        return findByName("Description")->transform().find("Name")->get<Label>()->text() ==
               the<RecordTexts>().NameOf(*recipes.at(recipe));
    };
    EXPECT_TRUE(isDescribed(0));
    // Moving the focus is enough to change the description; nothing is confirmed.
    tap("pad/dpadRight");
    run(0.1f);
    EXPECT_TRUE(isDescribed(1)) << "where the focus is, the page tells";
}

TEST_F(JournalTest, GuestsAreQuotedWithWhatTheyIntroducedThemselvesBy) {
    enterInn();
    constexpr uint64_t kBramIsKnown = 316;
    // Written straight into the save: Bram is known, and by the variant of his name that the
    // quotation must use.
    the<ISaveService>().GameState().CharacterEntries = {
        {.CharacterId = FixedString64("Bram"), .LinkedId = kBramIsKnown, .NameVariant = 1}};
    const auto bram = CharacterCatalogue::instance().GetEntry("Bram");
    // The catalogue is shared, so the sprite set here is cleared again at the end of the test. It
    // is there to be counted: exactly one image of the entry may show it.
    bram->ListIconSelected = Assets::get<Sprite>("art/portraits/marrow.svg");
    tap("keyboard/j");
    run(0.5f);
    click(*findByName("Guests mark"));
    run(0.5f);
    const auto& page = findByName("Description")->transform();
    EXPECT_THAT(page.find("Sayings")->get<Label>()->text(), testing::HasSubstr("Tusk. Bram."));
    const auto icons = findByName("Entry 1")->allInChildren<Image>();
    EXPECT_EQ(std::ranges::count(icons, bram->ListIconSelected, &Image::sprite), 1) << "he is the one described";
    bram->ListIconSelected = {};
}

TEST_F(JournalTest, WhatIsNewIsMarkedUntilItWasLookedAt) {
    enterInn();
    const uint64_t lowTide = 601;
    // isSeen reads the last known recipe, so this one has to stay at the end of the list.
    the<ISaveService>().GameState().KnownRecipes.push_back({.ItemId = lowTide});
    const auto isSeen = [&] { return the<ISaveService>().GameState().KnownRecipes.back().Seen; };
    const auto isMarked = [] {
        return findByName("Recipes mark")->transform().find("Ribbon")->find("New")->object().activeSelf();
    };
    // The book would open at the recipes, but the shortcut leads to the log. The recipe page must
    // not count as looked at just because it was the last one open.
    the<sig::JournalTabSignal>().Fire(JournalTab::Chart); // where the book was closed
    tap("keyboard/l");
    run(0.5f);
    EXPECT_TRUE(isMarked());
    EXPECT_FALSE(isSeen()) << "the log is open, not the recipes";
    click(*findByName("Recipes mark"));
    run(0.5f);
    EXPECT_EQ(tab(), JournalTab::Chart);
    EXPECT_TRUE(isSeen());
    EXPECT_FALSE(isMarked());
}

TEST_F(JournalTest, TheRumorsRememberTheBellThatWasRung) {
    enterInn();
    auto& left = the<ISaveService>().GameState().NamedFlags;
    left.push_back({"Bell"});
    for (const bool hasRung : {false, true}) {
        // The flag exists in both rounds and only its value changes, so the first round shows that
        // an entry in the list alone does not bring the bell up.
        left.back().Done = hasRung;
        tap("keyboard/r");
        run(0.5f);
        EXPECT_EQ(book().CurrentPage().transform().find("Bell")->object().activeSelf(), hasRung);
        tap("keyboard/escape");
        run(1);
    }
}

// Who has used the mouse once and then the keys.
TEST_F(JournalTest, KeysFindSomethingSelectedAfterTheMouseAndOpenTheBookRightAfterTheMenu) {
    enterInn();
    pointAt({5, 5});
    // The second point makes it a movement, which puts keyboard and mouse in charge. The menu must
    // select "Resume" by itself then, or the enter key would have nothing to press.
    pointAt({50, 500});
    frames(2);
    ASSERT_EQ(appState().CurrentInputMode(), InputMode::KeyboardMouse);
    tap("keyboard/escape");
    run(1.1f);
    EXPECT_EQ(EventSystem::selected(), findByName("Resume"));
    tap("keyboard/enter");
    run(0.5f);
    tap("keyboard/j");
    // Just a tenth of a second, because the state has to change as the key is pressed and not when
    // the book has come up.
    run(0.1f);
    EXPECT_TRUE(isOpen());
    while (tab() != JournalTab::Rumors) tap("keyboard/e");
    EXPECT_EQ(EventSystem::selected(), findByName("About")) << "the page tells of itself";
}

TEST_F(JournalTest, ARecipeChosenAtTheTableClosesTheBook) {
    enterTable();
    tap("keyboard/j");
    run(0.5f);
    ASSERT_EQ(tab(), JournalTab::Chart);
    // Entries are named from 1, so "Entry 2" is the recipe at index 1.
    click(*findByName("Entry 2"));
    run(0.2f);
    click(*findByName("Choose"));
    run(1);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::DrinkMixing);
    // The signal keeps its last argument, so no listener is needed to see what was chosen.
    const DrinkRecipe* chosen = the<sig::RecipeSignal>().GetLastArgument<const DrinkRecipe*>();
    EXPECT_EQ(chosen, the<IRecipeBook>().GetUnlocked(true).at(1));
}

// Whatever the player does with the book, one page is open, and the screen below comes back as it was.
TEST_F(JournalTest, RandomHandsNeverLoseTheInput) {
    enterInn();
    plugPad(PadKind::Xbox);
    const Maps maps = appState().GetEnabledMaps();
    // A fixed seed, and plain remainders instead of a distribution, give the same steps on each
    // run, so the step number in a failure can be played again.
    std::mt19937 random(5);
    constexpr const char* kControls[] = {
        "keyboard/j",  "keyboard/escape", "keyboard/q",    "keyboard/e",   "keyboard/pageDown", "keyboard/pageUp",
        "keyboard/up", "keyboard/down",   "keyboard/left", "keyboard/l",   "keyboard/r",        "pad/select",
        "pad/east",    "pad/leftTrigger", "pad/dpadRight", "pad/dpadDown", "mouse/left"};
    for (int i = 0; i < 3000; ++i) {
        if (random() % 4 == 0) pointAt({float(random() % 1920), float(random() % 1080)});
        const std::string_view control = kControls[random() % std::size(kControls)];
        const bool leavesTheInn = control == "mouse/left" || control == "keyboard/escape"; // for the story or the menu
        // With the book shut, these controls could start the story or the menu, and the maps would
        // change for reasons that have nothing to do with the book. With it open they are used
        // like the others.
        if (leavesTheInn && !isOpen()) continue;
        tap(control);
        frames(int(random() % 20) + 1);
        // Passes when there is no book; when there is one, exactly one page must be active, even
        // halfway through a turn.
        for (const JournalView* book : findObjects<JournalView>())
            ASSERT_EQ(book->object().allInChildren<JournalPage>().size(), 1u) << "step " << i;
        const Maps now = appState().GetEnabledMaps();
        // Three things are allowed at any step: the book is open, all input is off during a
        // change, or the maps are those of the inn. A mixture of two screens is not.
        ASSERT_TRUE(isOpen() || now.empty() || now == maps) << "step " << i;
    }
    // The last step may have left the book open or shut; this must end at the inn either way.
    the<sig::JournalCloseRequested>().Fire();
    run(1);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::Inn);
    EXPECT_EQ(appState().GetEnabledMaps(), maps);
}
