#include "game/evening/IAudioParameterModel.h"
#include "game/menus/ScreenFaderPresenter.h"
#include "game/persistence/ISaveService.h"
#include "tests/game/composition/GameFixture.h"

namespace {

// Its own signals, so that no screen really changes.
struct ScreenFaderTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
        view = findObjects<ScreenFaderView>().front();
        presenter = std::make_shared<ScreenFaderPresenter>(
            the<IAudioEventTracker>(), the<ISaveService>(), the<IAudioParameterModel>(), captionRequested,
            fadeRequested, blankRequested, slowBlankRequested, finished, screenRequested, screenEntered, covered,
            whiteRequested, blackRequested, caption);
        presenter->SetView(*view);
        presenter->Initialize();
    }
    void TearDown() override {
        presenter->Dispose();
        presenter.reset();
        GameFixture::TearDown();
    }

    CanvasGroup& cover() { return *view->object().getInChildren<CanvasGroup>(true); }
    bool isCovered() { return cover().object().activeSelf() && cover().alpha == 1; }
    bool isClear() { return !cover().object().activeSelf(); }
    void enter(ScreenId screen) {
        screenRequested.Fire(screen);
        run(0.5f);
        EXPECT_TRUE(isCovered());
        screenEntered.Fire(screen);
        run(0.3f);
    }

    ScreenFaderView* view = nullptr;
    std::shared_ptr<ScreenFaderPresenter> presenter;
    sig::CaptionTransitionRequested captionRequested;
    sig::ScreenFadeRequested fadeRequested;
    sig::BlankCoverRequested blankRequested;
    sig::SlowBlankRequested slowBlankRequested;
    sig::TransitionFinished finished;
    sig::ScreenSignal screenRequested;
    sig::ScreenEnteredSignal screenEntered;
    sig::ScreenCovered covered;
    sig::WhiteFadeRequested whiteRequested;
    sig::TintBlackRequested blackRequested;
    SharedValue<TimedCaption> caption;
};

}

TEST_F(ScreenFaderTest, ScreensAreCoveredUntilTheyAreEntered) {
    enter(ScreenId::DrinkMixing);
    EXPECT_TRUE(isClear());
    enter(ScreenId::Location); // without a caption
    EXPECT_TRUE(isClear());
}

TEST_F(ScreenFaderTest, InnStaysCoveredUntilItsFirstEveningBegins) {
    enter(ScreenId::Inn);
    run(5);
    EXPECT_TRUE(isCovered());
    the<IAudioParameterModel>().Restart();
    run(0.3f);
    EXPECT_TRUE(isClear());

    the<ISaveService>().GameState().FlowObjectId = 7; // a story is under way
    enter(ScreenId::Inn);
    EXPECT_TRUE(isClear());
    the<IAudioParameterModel>().JumpToLastStep(); // the next evening
    enter(ScreenId::Inn);
    EXPECT_TRUE(isCovered());
}

TEST_F(ScreenFaderTest, TimedCaptionUncoversOnlyItsOwnScreen) {
    caption.Set(std::make_shared<TimedCaption>("Some nights before", 2.0f));
    enter(ScreenId::Location);
    EXPECT_TRUE(isCovered());
    run(2);
    EXPECT_TRUE(isClear());

    enter(ScreenId::Location);
    run(1);
    screenRequested.Fire(ScreenId::Inn);
    run(2);
    EXPECT_TRUE(isCovered()) << "the next screen is not there yet";
}

TEST_F(ScreenFaderTest, ItsOwnCaptionFollowsTheLanguage) {
    Locales::select(1);
    captionRequested.Fire();
    EXPECT_EQ(cover().object().getInChildren<Label>()->text(), "Später am Abend …");
}

TEST_F(ScreenFaderTest, TransitionRunsItsActionOnceUnderTheCover) {
    int runs = 0;
    const ScreenFadeRequest request{.Caption = "", .Action = [&] { ++runs; }};
    fadeRequested.Fire(request);
    EXPECT_EQ(runs, 1) << "no story is running: at once";
    run(3.2f);
    EXPECT_EQ(runs, 1);
    EXPECT_EQ(finished.DispatchCount, 1);
    EXPECT_TRUE(isClear());

    the<ISaveService>().GameState().FlowObjectId = 7;
    fadeRequested.Fire(request);
    run(1.4f);
    EXPECT_EQ(runs, 1);
    run(0.2f);
    EXPECT_EQ(runs, 2);
}

TEST_F(ScreenFaderTest, OlderFadeNeverTakesAwayANewerCover) {
    int runs = 0;
    the<ISaveService>().GameState().FlowObjectId = 7;
    fadeRequested.Fire({.Caption = "", .Action = [&] { ++runs; }});
    run(1);
    slowBlankRequested.Fire();
    run(4);
    EXPECT_TRUE(isCovered());
    EXPECT_EQ(runs, 1);
    EXPECT_EQ(finished.DispatchCount, 1);

    screenEntered.Fire(ScreenId::DrinkMixing); // begins to uncover
    run(0.05f);
    captionRequested.Fire();
    run(1.6f);
    EXPECT_EQ(covered.DispatchCount, 1);
    run(1.6f);
    EXPECT_TRUE(isClear());
}

// Whoever wanted something done under the cover is gone with their screen.
TEST_F(ScreenFaderTest, ActionsAreDroppedWithTheirScreen) {
    the<ISaveService>().GameState().FlowObjectId = 1; // the story is running
    int done = 0;
    for (int i = 0; i < 2; ++i) {
        fadeRequested.Fire({.Action = [&] { ++done; }});
        run(0.5f);
        if (i == 0) screenRequested.Fire(ScreenId::Inn);
        run(4);
    }
    EXPECT_EQ(done, 1);
}
