#include "engine/text/Label.h"
#include "engine/ui/Controls.h"
#include "game/controls/FlowButton.h"
#include "game/dialogue/popups/DialogueChoice.h"
#include "game/persistence/ISaveService.h"
#include "game/settings/SettingsApplier.h"
#include "game/signals/MenuSignals.h"
#include "game/things/IArticyCollectionService.h"
#include "game/twitch/TwitchPollPanel.h"
#include "tests/game/composition/PlayerFixture.h"
#include "tests/game/twitch/FakeTwitch.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

using Account = TwitchAuthState;
using Chat = TwitchConnectionState;

struct ViewersTest : PlayerFixture {
    void SetUp() override {
        start<FakeTwitchInstaller>(buildPath("content"));
        reachTitle();
    }
    FakeTwitch& twitch() { return dynamic_cast<FakeTwitch&>(the<ITwitchService>()); }

    void openPage() {
        tapOn("mouse/left", "keyboard/space", "pad/south");
        ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::TitleMenu; }));
        run(0.2f);
        use(findObjects<FlowButtonView>().front()->object());
        run(0.2f);
        hand == Hand::Mouse ? click(*findByName("Twitch entry")) : tapOn("", "keyboard/q", "pad/leftShoulder");
        frames(2);
    }
    // What can be pressed on the page besides its fields.
    static std::vector<std::string> buttons() {
        std::vector<std::string> names;
        for (Button* button : findByName("Buttons")->allInChildren<Button>())
            if (button->interactable()) names.push_back(button->object().name);
        return names;
    }
    static std::string selected() { return EventSystem::selected() ? EventSystem::selected()->name : ""; }
};

struct ViewersPageTest : ViewersTest, testing::WithParamInterface<Hand> {};

}

TEST_P(ViewersPageTest, LeadsFromTheAccountIntoTheChatAndOut) {
    takeUp(GetParam());
    twitch().isSetUp = false;
    openPage();
    EXPECT_THAT(buttons(), ElementsAre());
    if (hand != Hand::Mouse) {
        tapOn("", "keyboard/down", "pad/dpadDown");
        EXPECT_EQ(selected(), "Back") << "which is all there is";
    }
    twitch().isSetUp = true;
    twitch().trouble.set(TwitchTrouble::NotApproved);

    use("Account");
    EXPECT_EQ(twitch().account.get(), Account::AwaitingUser);
    EXPECT_THAT(buttons(), ElementsAre("Account"));
    twitch().isAsking.set(true);
    EXPECT_THAT(buttons(), ElementsAre()) << "until it has opened";
    EXPECT_NE(selected(), "Back") << "where a second press would give it up";
    twitch().isAsking.set(false);
    twitch().approve();
    EXPECT_EQ(twitch().login + twitch().channel, "innkeeperinnkeeper");
    EXPECT_THAT(buttons(), ElementsAre("Chat", "Account"));
    EXPECT_EQ(selected(), hand == Hand::Mouse ? "" : "Chat") << "and not another account";
    run(0.5f);
    use("Chat");
    EXPECT_EQ(twitch().chat.get(), Chat::Connecting);
    EXPECT_THAT(buttons(), ElementsAre());
    twitch().join();
    EXPECT_THAT(buttons(), ElementsAre("Chat"));
    use("Chat");
    EXPECT_EQ(twitch().chat.get(), Chat::Joined) << "a double click joins and stays";
    run(0.5f);
    twitch().breakOff();
    EXPECT_THAT(buttons(), ElementsAre("Chat")) << "nobody has to wait until it is back";
    use("Chat");
    EXPECT_EQ(twitch().chat.get(), Chat::Disconnected);

    run(0.5f);
    use("Account");
    hand == Hand::Mouse ? use("Back") : tapOn("", "keyboard/escape", "pad/east");
    run(0.2f);
    EXPECT_EQ(twitch().account.get(), Account::NotAuthorized) << "nobody waits for an approval any more";
    twitch().approve();
    frames(2);
    EXPECT_NE(selected(), "Chat") << "which nobody sees";
}

INSTANTIATE_TEST_SUITE_P(By, ViewersPageTest, testing::Values(Hand::Mouse, Hand::Keyboard, Hand::Gamepad),
                         [](auto& info) { return std::string(enumNames(info.param)[size_t(info.param)]); });

TEST_F(ViewersTest, WhatIsTypedIntoAFieldPressesNothingElse) {
    twitch().approve();
    takeUp(Hand::Mouse);
    openPage();
    GameObject& field = findByName("Channel")->getInChildren<TextField>()->object();
    click(field);
    for (int i = 0; i < 9; ++i) tap("keyboard/backspace");
    press("keyboard/q");
    typeText("#Quelle");
    release("keyboard/q");
    tap("keyboard/enter");
    EXPECT_EQ(twitch().channel, "#Quelle");
    click(field);
    typeText("e");
    tap("keyboard/escape");
    frames(2);
    EXPECT_EQ(twitch().channel, "#Quelle");
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::MainMenu);
    EXPECT_TRUE(field.activeInHierarchy());
}

TEST_F(ViewersTest, ThePageHasRoomForEverythingItSays) {
    openPage();
    const auto check = [] {
        for (const Label* label : findByName("Twitch")->allInChildren<Label>())
            EXPECT_TRUE(label->fits()) << label->object().path() << ": " << label->text();
    };
    for (int language : {0, 1}) {
        the<ISaveService>().Settings().SetLanguage(language);
        ApplyLanguage(the<ISaveService>().Settings());
        for (int account = 0; account <= int(Account::InChat); ++account)
            for (int chat = 0; chat <= int(Chat::Joined); ++chat) {
                twitch().chat.set(Chat(chat));
                twitch().account.setForced(Account(account));
                frames(2);
                check();
            }
        twitch().isAsking.set(true);
        frames(2);
        check();
        twitch().isAsking.set(false);
        for (int trouble = int(TwitchTrouble::NoBrowser); trouble >= 0; --trouble) {
            twitch().trouble.set(TwitchTrouble(trouble));
            frames(2);
            check();
        }
    }
}

TEST_F(ViewersTest, PercentagesHaveOneDecimalRoundedHalfToEven) {
    const struct {
        int votes, total;
        const char* text;
    } cases[] = {{1, 2, "50%"}, {0, 2, "0%"}, {1, 3, "33.3%"}, {2, 3, "66.7%"}, {1, 16, "6.2%"}, {3, 3, "100%"}};
    for (const auto& now : cases) EXPECT_EQ(FormatPercent(now.votes, now.total), now.text);
    Locales::select(1);
    EXPECT_EQ(FormatPercent(1, 3), "33,3%");
}

namespace {

struct PollTest : ViewersTest {
    void SetUp() override {
        ViewersTest::SetUp();
        the<ISaveService>().NewGame();
        the<IArticyCollectionService>().UseFirstStartObject();
        the<sig::ScreenSignal>().Fire(ScreenId::Inn);
    }
    void readToAnswers() {
        ASSERT_TRUE(until([this] {
            tapOn("", "keyboard/space", "pad/south");
            run(0.2f);
            return !findObjects<DialogueChoiceView>().empty();
        }));
        run(0.6f);
    }
    static std::vector<Label*> shares() {
        std::vector<Label*> labels;
        for (Label* label : findObjects<Label>())
            if (label->object().name == "Percent") labels.push_back(label);
        return labels;
    }
    static std::vector<bool> winners() {
        std::vector<bool> won;
        for (Label* share : shares()) won.push_back(share->transform().parent()->find("Won")->object().activeSelf());
        return won;
    }
    static bool isOffered() { return findByName("Viewers") != nullptr; }
};

struct PollByDevice : PollTest, testing::WithParamInterface<Hand> {};

}

TEST_P(PollByDevice, TellsWhatViewersWouldSay) {
    twitch().approve();
    twitch().join();
    readToAnswers();
    takeUp(GetParam());
    use("Viewers");
    ASSERT_TRUE(twitch().poll);
    EXPECT_EQ(twitch().poll->Votes.size(), 2u) << "as many as there are answers";
    const float size = shares()[0]->fontSize;
    const Vec3 place = shares()[0]->transform().localPosition();
    for (int vote : {1, 2, 1, 2}) {
        twitch().vote({vote});
        frames(); // in the midst of the last one's movement
    }
    run(0.3f);
    EXPECT_EQ(shares()[0]->fontSize, size);
    EXPECT_EQ(shares()[0]->transform().localPosition(), place);
    EXPECT_EQ(shares()[0]->text(), shares()[1]->text());
    const std::string share = shares()[0]->text();
    twitch().chat.set(Chat::Connecting);
    frames();
    EXPECT_TRUE(findByName("Gone")) << "the chat";
    twitch().join();
    run(0.5f);
    EXPECT_FALSE(findByName("Gone"));
    EXPECT_EQ(shares()[0]->text(), share);
    use("Viewers");
    use("Viewers");
    run(0.5f);
    EXPECT_FALSE(twitch().poll) << "a double click ends it and begins no other";
    EXPECT_THAT(winners(), ElementsAre(true, true));
    use("Viewers");
    run(0.1f);
    EXPECT_THAT(winners(), ElementsAre(false, false)) << "it is open again";
    const auto poll = twitch().poll;

    use(findObjects<DialogueChoiceView>().front()->object());
    run(0.1f);
    EXPECT_FALSE(twitch().poll);
    EXPECT_FALSE(isOffered());
    poll->RecordVote("1", "late"); // by whoever still holds it
}

INSTANTIATE_TEST_SUITE_P(By, PollByDevice, testing::Values(Hand::Mouse, Hand::Keyboard, Hand::Gamepad),
                         [](auto& info) { return std::string(enumNames(info.param)[size_t(info.param)]); });

TEST_F(PollTest, IsOfferedOnlyWhileThereAreViewersAndAnswers) {
    readToAnswers();
    EXPECT_FALSE(isOffered());
    twitch().approve();
    twitch().join();
    run(1);
    EXPECT_TRUE(isOffered());
    pointAt(findByName("Viewers")->rect()->screenBounds().center());
    twitch().Disconnect();
    EXPECT_FALSE(isOffered());
    frames(2); // the answers have slid down
    tap("mouse/left");
    EXPECT_FALSE(findObjects<DialogueChoiceView>().empty()) << "that press was meant for the viewers";
    run(1);
    use(findObjects<DialogueChoiceView>().front()->object());
    EXPECT_TRUE(findObjects<DialogueChoiceView>().empty());
    twitch().join();
    run(0.5f);
    EXPECT_FALSE(isOffered()) << "there is nothing to vote on";
}

TEST_F(PollTest, OneThatOthersBeganIsShownAsFarAsThereAreAnswers) {
    twitch().approve();
    twitch().join();
    twitch().StartPoll(5);
    const auto poll = twitch().poll;
    readToAnswers();
    twitch().vote({5, 5, 1});
    run(0.2f);
    EXPECT_NE(shares()[0]->text(), shares()[1]->text());
    click(*findByName("Viewers"));
    run(0.5f);
    EXPECT_FALSE(twitch().poll);
    EXPECT_THAT(winners(), ElementsAre(false, false));

    click(*findByName("Viewers"));
    const auto last = twitch().poll;
    the<sig::ScreenSignal>().Fire(ScreenId::Title);
    run(4);
    EXPECT_FALSE(twitch().poll);
    last->RecordVote("1", "late"); // the panel is gone
}
