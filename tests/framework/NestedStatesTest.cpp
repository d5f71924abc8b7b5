/*
 * Nests installers as states, with House at the root, Inn below it and Conversation below Inn, and
 * checks which rules hear a signal and in what order. House binds the signals and the tests fire
 * them through it. Rules on every level write to one diary, so a single list shows the order
 * across levels.
 */
#include "engine/test/TestApp.h"
#include "framework/InstallerRunner.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

// An inn with a conversation of its own below it.
namespace {

std::vector<std::string> diary;
auto note(std::string text) {
    // The closure owns the text, since the rule calls it long after note() has returned.
    return [text = std::move(text)] { diary.push_back(text); };
}

struct InnEntered : EventSignal {};
struct InnLeft : EventSignal {};
struct Bell : EventSignal {};

struct Conversation : InstallerBase {
    void InstallBindings() override {
        On<sig::InstallerInitializedSignal>().Then(note("conversation"));
        // The last note comes 0.2 seconds after the bell, and only if this state still exists
        // then.
        On<Bell>().Then(note("conversation hears")).Then<WaitOperation>(0.2f).Then(note("conversation goes on"));
    }
};
struct Inn : InstallerBase {
    void InstallBindings() override {
        // The change of state is a step of the chain: Conversation is set up before "inn ready" is
        // written.
        On<sig::InstallerInitializedSignal>().Then(note("inn")).ThenChangeState<Conversation>().Then(note("inn ready"));
        // No expectation contains this text. On a second visit the old Inn is still there when the
        // signal fires, but House hears it first and replaces that Inn, and the new one does not
        // hear the signal that created it.
        On<InnEntered>().Then(note("what has led here is heard again"));
        On<Bell>().Then(note("inn hears"));
        On<InnLeft>().ThenCancelOthers().Then(note("leaving"));
    }
};
struct House : InstallerBase {
    void InstallBindings() override {
        BindSingle<InnEntered, InnLeft, Bell>();
        On<Bell>().Then(note("house hears"));
        On<InnEntered>().ThenChangeState<Inn>();
    }
};

struct NestedStatesTest : TestApp {
    void SetUp() override {
        diary.clear();
        boot([this](Scene&) {
            auto runner = std::make_shared<InstallerRunner<House>>();
            // A bare pointer into the runner, which owns the installer.
            house = &runner->Root();
            return runner;
        });
    }
    template <class TSignal> std::vector<std::string> after() {
        // Cleared first, so the result holds what the signal causes at once. Later notes are found
        // only in diary itself.
        diary.clear();
        house->Resolve<TSignal>().Fire();
        return diary;
    }
    House* house = nullptr;
};

TEST_F(NestedStatesTest, HearFromTheRootDownwards) {
    // If the first visit left rules behind, the second would write lines twice.
    for (int visit = 0; visit < 2; ++visit) {
        EXPECT_THAT(after<InnEntered>(), ElementsAre("inn", "conversation", "inn ready"));
        EXPECT_THAT(after<Bell>(), ElementsAre("house hears", "inn hears", "conversation hears"));
    }
}

TEST_F(NestedStatesTest, WhoLeavesAStateLeavesThoseBelow) {
    after<InnEntered>();
    // Starts the wait of 0.2 seconds in Conversation. Leaving the Inn ends it, so "conversation
    // goes on" is missing after 0.5 seconds.
    after<Bell>();
    after<InnLeft>();
    run(0.5f);
    EXPECT_THAT(diary, ElementsAre("leaving"));
}

TEST_F(NestedStatesTest, AStateThatMovesAwayOutlivesItsParent) {
    after<InnEntered>();
    IInstaller& inn = *house->CurrentState();
    IInstaller& other = inn.CreateChild<Conversation>();
    // Has to happen before the Inn is disposed of, which takes its remaining children along. Of
    // two conversations one is left to hear the bell.
    other.SetParent(house);
    inn.Dispose();
    EXPECT_THAT(after<Bell>(), ElementsAre("house hears", "conversation hears"));
    // Without a parent it is no longer among the children of House, but its rules go on hearing
    // until it is disposed of itself.
    other.SetParent(nullptr);
    EXPECT_TRUE(house->Children().empty());
    EXPECT_THAT(after<Bell>(), ElementsAre("house hears", "conversation hears"));
    other.Dispose();
    EXPECT_THAT(after<Bell>(), ElementsAre("house hears"));
}

}
