#include "game/menus/ConfirmDialog.h"

#include "engine/ui/EventSystem.h"
#include "game/menus/Question.h"
#include "tests/game/composition/GameFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ConfirmDialogTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        openMenu();
    }
    void ask(int seconds = 0) {
        question.emplace(the<sig::ConfirmRequested>(), the<sig::ConfirmAnswered>());
        question->Ask(
            "Is it late?", [this](bool yes) { answers.push_back(yes); }, seconds);
        run(0.4f); // nobody answers without having read
    }
    std::string selected() { return EventSystem::selected() ? EventSystem::selected()->name : ""; }

    std::optional<Question> question;
    std::vector<bool> answers;
};

}

TEST_F(ConfirmDialogTest, IsAnsweredByEveryDevice) {
    ask();
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::ConfirmDialog);
    EXPECT_EQ(selected(), "No");
    tap("keyboard/enter");
    EXPECT_THAT(answers, ElementsAre(false));
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::TitleMenu);
    EXPECT_EQ(selected(), "New game") << "where the player was";

    ask();
    tap("keyboard/left");
    tap("keyboard/enter");
    ask();
    EXPECT_EQ(selected(), "No") << "whatever the last answer was";
    tap("keyboard/escape");
    ask();
    click(*findByName("Yes"));
    EXPECT_THAT(answers, ElementsAre(false, true, false, true));
    EXPECT_FALSE(App::quitRequested());
}

TEST_F(ConfirmDialogTest, TimeRunsOutOnceAndCountsAsNo) {
    ask(3);
    EXPECT_EQ(findByName("Countdown")->get<Label>()->text(), "3");
    run(2.5f);
    EXPECT_THAT(answers, IsEmpty());
    run(1);
    EXPECT_THAT(answers, ElementsAre(false));

    ask(3);
    click(*findByName("Yes"));
    ask();
    run(5);
    EXPECT_THAT(answers, ElementsAre(false, true)) << "the old countdown is over";
    EXPECT_EQ(findByName("Countdown"), nullptr);
}

TEST_F(ConfirmDialogTest, SecondQuestionTakesThePlaceOfTheFirst) {
    the<sig::ConfirmRequested>().Fire("First?", 3);
    the<sig::ConfirmRequested>().Fire("Second?", 0);
    run(4);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::ConfirmDialog);
    tap("keyboard/escape");
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::TitleMenu);
}

TEST_F(ConfirmDialogTest, ChangeOfScreenIsANo) {
    ask();
    the<sig::ScreenSignal>().Fire(ScreenId::Title);
    EXPECT_THAT(answers, ElementsAre(false));
    run(0.1f);
    EXPECT_EQ(findByName("Dialog"), nullptr);
}
