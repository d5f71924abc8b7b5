/*
 * Opens screens from the title by firing their signal, leafs through them with simulated keys and
 * compares what is on view with the data behind it. Button states and label texts are read from
 * the live objects, so the game has to run on after a press before they are compared. The last
 * test holds two keys together and watches a stored setting instead of a screen.
 */
#include "game/persistence/ISaveService.h"
#include "game/title/Carousel.h"
#include "game/title/RandomSlotBook.h"
#include "tests/game/composition/GameFixture.h"

// What there is to look through beside the title, as the player has it.
struct GalleryTest : GameFixture {
    void open(ScreenId screen) {
        openMenu();
        the<sig::ScreenSignal>().Fire(screen);
        run(3);
    }
    bool isUsable(const char* button) {
        GameObject* object = findByName(button);
        return object && object->get<Button>()->interactable();
    }
    std::string leafThrough(const char* key) { // every page's words and number, until there are no more
        std::string pages;
        for (int i = 0; i < 20; ++i) {
            std::string page;
            for (Label* label : findObjects<Label>())
                if (label->object().name == "Words" || label->object().name == "Page number")
                    page += label->text() + "\n";
            // A key that turned nothing leaves the same text, so the end shows when the new page
            // repeats the tail of what is gathered. The page number keeps neighbours with equal
            // words apart. Without such labels the loop ends at once, as an empty page matches
            // too.
            if (pages.ends_with(page)) break;
            pages += page;
            tap(key);
            run(0.1f);
        }
        return pages;
    }
};

TEST_F(GalleryTest, CardsTurnOnePageAtATimeFromEndToEnd) {
    open(ScreenId::Carousel);
    auto* view = findObjects<CarouselView>().front();
    const int pages = CarouselConfig::instance().PageCount();
    ASSERT_GT(pages, 1);
    // Here 1 goes back and -1 goes forward: the first page refuses 1, and after the loop the last
    // one refuses -1.
    EXPECT_FALSE(view->Move(1));
    EXPECT_FALSE(isUsable("Previous"));
    for (int page = 1; page < pages; ++page) {
        EXPECT_TRUE(isUsable("Next"));
        tap("keyboard/e");
        EXPECT_FALSE(view->Move(-1)) << "it is still sliding";
        run(2);
    }
    EXPECT_FALSE(view->Move(-1));
    EXPECT_FALSE(isUsable("Next"));
    EXPECT_TRUE(isUsable("Previous"));

    tap("keyboard/escape");
    run(3);
    EXPECT_EQ(the<sig::ScreenEnteredSignal>().GetLastArgument<ScreenId>(), ScreenId::Title);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::TitleMenu) << "it swallows no click";
}

TEST_F(GalleryTest, GuestBookShowsEveryEntryAndKeepsItsHands) {
    open(ScreenId::SlotBook);
    const auto hands = [] {
        std::vector<std::pair<std::string, float>> hands;
        for (Label* label : findObjects<Label>())
            if (label->object().name == "Words") hands.emplace_back(label->text(), label->transform().euler().z);
        return hands;
    };
    const auto firstPage = hands();
    EXPECT_FALSE(isUsable("Previous"));
    const std::string all = leafThrough("keyboard/e");
    for (const LocalizedString& entry : SlotTextCatalogue::instance().Entries)
        EXPECT_NE(all.find(entry.text()), std::string::npos) << entry.text();
    EXPECT_FALSE(isUsable("Next"));
    leafThrough("keyboard/q");
    EXPECT_EQ(hands(), firstPage);

    tap("keyboard/escape");
    run(3);
    EXPECT_EQ(the<sig::ScreenEnteredSignal>().GetLastArgument<ScreenId>(), ScreenId::Title);
}

TEST_F(GalleryTest, HoldingTwoButtonsTogetherWakesTheOwlOnce) {
    openMenu();
    const auto option = [this] { return the<ISaveService>().Settings().GetInt(SettingKey::MenuOption); };
    const int before = option();
    press("keyboard/k");
    run(3);
    press("keyboard/l");
    run(0.5f);
    release("keyboard/k");
    run(2);
    EXPECT_EQ(option(), before) << "one of them alone, or both for a moment";
    // The other key is still down, so both are held from here on. A second change within the same
    // hold would bring the old value back: with 0 before, once gives 1 and twice gives 0.
    press("keyboard/k");
    run(5);
    EXPECT_EQ(option(), 1 - before);
}
