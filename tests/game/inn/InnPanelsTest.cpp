/*
 * A timed notice is shown through its real presenter and a real input manager, with signals that
 * the test fires by hand. The notice has to appear only for its own key, take the input away while
 * it is up, ignore a key that comes too early and hand the input back once it closes.
 */
#include "game/inn/InnPanels.h"
#include "game/input/InputDeviceManager.h"
#include "tests/framework/Present.h"
#include "tests/game/persistence/PersistenceTest.h"

#include <gmock/gmock.h>

namespace {

struct InnPanelsTest : PersistenceTest {
    void SetUp() override {
        PersistenceTest::SetUp();
        input.emplace(stateChanged, stateChanging, promptStyle, saves);
    }
    void TearDown() override {
        // The manager was built with the base fixture's saves, so it goes before that fixture is
        // taken down.
        input.reset();
        PersistenceTest::TearDown();
    }
    sig::AppStateChangedSignal stateChanged;
    sig::AppStateChangingSignal stateChanging;
    sig::PromptStyleSignal promptStyle;
    std::optional<InputDeviceManager> input;
};

}

TEST_F(InnPanelsTest, ANoticeStaysUntilItCanHaveBeenRead) {
    auto& notice = GameObject::createUi("Notice").add<TimedNoticeView>();
    notice.NoticeKey = "Umbrella";
    sig::ActivateSpriteSignal requested;
    sig::NoticeFinished closed;
    sig::FastForwardStopped stopped;
    present<TimedNoticePresenter>(notice, requested, closed, static_cast<IAppStateService&>(*input), stopped);
    input->EnableMap(InputMapId::Journal);

    // Another key, or the right key with false, must leave the notice closed.
    requested.Fire("Bell", true);
    requested.Fire("Umbrella", false);
    EXPECT_FALSE(notice.IsActive());
    requested.Fire("Umbrella", true);
    EXPECT_EQ(stopped.DispatchCount, 1) << "the talk would go on unread";
    EXPECT_TRUE(notice.IsActive());
    EXPECT_THAT(input->GetEnabledMaps(), testing::IsEmpty());

    run(1);
    tap("keyboard/a");
    EXPECT_TRUE(notice.IsActive());
    // Now 3.5 seconds have passed, so a tap counts. There are two of them, yet the notice may
    // report its end only once.
    run(2.5f);
    tap("keyboard/a");
    tap("keyboard/a");
    EXPECT_FALSE(notice.IsActive());
    EXPECT_EQ(closed.DispatchCount, 1);
    EXPECT_THAT(input->GetEnabledMaps(),
                testing::UnorderedElementsAre(InputMapId::DefaultUI, InputMapId::InGame, InputMapId::Inn));
}
