/*
 * Drives the tutorial overlay by signals and simulated presses. An open request takes the app
 * state over from drink mixing if there is something to explain, which the static UsePrimary flag
 * decides; a press then fires the proceed signal. Once the flag is down, the overlay closes, is
 * destroyed and gives the table back. The flag is shared by all tests, so it has to be reset after
 * each.
 */
#include "game/dialogue/tutorial/TutorialOverlay.h"
#include "game/input/InputDeviceManager.h"
#include "game/persistence/records/GameStateRecord.h"
#include "tests/framework/Present.h"
#include "tests/game/persistence/PersistenceTest.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct TutorialOverlayTest : PersistenceTest {
    void SetUp() override {
        PersistenceTest::SetUp();
        input.emplace(stateChanged, stateChanging, promptStyle, saves);
        input->SetAppState(AppStateId::DrinkMixing);
        input->EnableMap(InputMapId::DrinkMixing);
        overlay = &GameObject::create("Overlay").add<EmptyClickDetector>();
        present<TutorialOverlayPresenter>(*overlay, proceed, show, close, record, lock, unlock, saves,
                                          static_cast<IAppStateService&>(*input), open, hints);
        overlay->Hide();
    }
    void TearDown() override {
        EmptyClickDetector::UsePrimary = false;
        // The manager was handed the saves of the base fixture, so it goes before they do.
        input.reset();
        PersistenceTest::TearDown();
    }
    bool tableIsFree() {
        return input->CurrentAppState() == AppStateId::DrinkMixing &&
               input->GetEnabledMaps() == std::vector{InputMapId::DrinkMixing};
    }

    sig::AppStateChangedSignal stateChanged;
    sig::AppStateChangingSignal stateChanging;
    sig::PromptStyleSignal promptStyle;
    sig::ProceedSignal proceed;
    sig::TutorialOpenRequested open;
    sig::HintKeySignal hints;
    sig::TutorialShowRequested show;
    sig::TutorialCloseRequested close;
    sig::TutorialRecordRequested record;
    sig::TutorialLockRequested lock;
    sig::TutorialUnlockRequested unlock;
    std::optional<InputDeviceManager> input;
    Ref<EmptyClickDetector> overlay;
};

}

TEST_F(TutorialOverlayTest, TheStoryOpensItAndTheLastWordClosesIt) {
    open.Fire();
    EXPECT_TRUE(tableIsFree()) << "there is nothing to explain";

    EmptyClickDetector::UsePrimary = true;
    open.Fire();
    EXPECT_TRUE(overlay->IsActive());
    EXPECT_EQ(input->CurrentAppState(), AppStateId::TutorialOverlay);
    EXPECT_EQ(hints.GetLastArgument<std::string>(), kExplanationHints);
    tap("keyboard/space");
    tap("mouse/left");
    EXPECT_EQ(proceed.DispatchCount, 2);
    EXPECT_EQ(close.DispatchCount, 0);

    // Lowers the flag while proceed is being dispatched, as the end of an explanation would. Two
    // taps follow, yet the overlay closes only once.
    const auto lastWord = proceed.AddListener([] { EmptyClickDetector::UsePrimary = false; });
    tap("keyboard/space");
    tap("keyboard/space");
    frames();
    EXPECT_EQ(close.DispatchCount, 1);
    // The reference turns false when its object is destroyed.
    EXPECT_FALSE(overlay);
    EXPECT_TRUE(tableIsFree());
    EXPECT_EQ(hints.GetLastArgument<std::string>(), kFreeHints);
}

TEST_F(TutorialOverlayTest, APlayerWhoHasToWaitCannotReadOn) {
    EmptyClickDetector::UsePrimary = true;
    open.Fire();
    lock.Fire();
    tap("keyboard/space");
    unlock.Fire();
    // Selecting in the same frame as the unlock is ignored; after the frames have run, a press
    // counts again.
    overlay->FireSelected();
    EXPECT_EQ(proceed.DispatchCount, 0) << "the press that frees it does not count";
    frames();
    tap("keyboard/space");
    EXPECT_EQ(proceed.DispatchCount, 1);
}
