/*
 * Checks which control hints the list on the screen shows, and in what order. The fixture fills
 * the shared hint table for one screen, reaches the title, puts a gamepad in use and then enters
 * that screen. The tests fire hint keys or change device and read the label texts back.
 */
#include "game/input/ListMenu.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

ControlHintItem hint(PromptAction action, const char* text, int order, std::vector<std::string> showKeys = {},
                     std::vector<std::string> hideKeys = {}) {
    // A hint without show keys is visible from the start; one with show keys waits until one is
    // fired.
    return {action, {"hints", text}, showKeys.empty(), order, std::move(showKeys), std::move(hideKeys)};
}

struct ListMenuTest : GameFixture {
    void SetUp() override {
        startWith({ScreenId::Reserved10});
        // Lower order numbers come first: 2, 2, 3 gives "Put down", "Pick up", "Journal", while
        // "carry" waits for its key.
        ControlHints::instance().Groups = {
            {ScreenId::Reserved10,
             {hint(PromptAction::Journal, "journal", 3), hint(PromptAction::PickUp, "pickUp", 2),
              hint(PromptAction::Back, "putDown", 2, {}, {"taken"}),
              hint(PromptAction::Move, "carry", 1, {"taken"}, {"free"})}}};
        reachTitle();
        plugPad(PadKind::Xbox);
        // The list shows for a gamepad in use, not for one merely plugged in.
        tap("pad/west");
        the<sig::ScreenSignal>().Fire(ScreenId::Reserved10);
        frames(2);
    }
    void TearDown() override {
        // The game goes first, so the table is released once nothing in the game shows it.
        GameFixture::TearDown();
        ControlHints::release();
    }
    std::vector<std::string> shown() {
        std::vector<std::string> texts;
        for (ListMenuView* list : findObjects<ListMenuView>())
            for (Label* label : list->object().allInChildren<Label>()) texts.push_back(label->text());
        return texts;
    }
};

}

TEST_F(ListMenuTest, HintsFollowWhatHappensOnTheScreen) {
    EXPECT_THAT(shown(), ElementsAre("Put down", "Pick up", "Journal")) << "the later of two equals comes first";
    the<sig::HintKeySignal>().Fire("taken");
    EXPECT_THAT(shown(), ElementsAre("Carry", "Pick up", "Journal"));
    the<sig::HintKeySignal>().Fire("free");
    // "free" hides "Carry" but does not bring "Put down" back.
    EXPECT_THAT(shown(), ElementsAre("Pick up", "Journal"));
    the<sig::ScreenSignal>().Fire(ScreenId::Title);
    frames(2);
    EXPECT_THAT(shown(), ElementsAre());
}

TEST_F(ListMenuTest, TheSameHintsReturnWithTheGamepad) {
    the<sig::HintKeySignal>().Fire("taken");
    pointAt({400, 300});
    frames(2);
    EXPECT_THAT(shown(), ElementsAre());
    tap("pad/west");
    frames(2);
    EXPECT_THAT(shown(), ElementsAre("Carry", "Pick up", "Journal"));
}
