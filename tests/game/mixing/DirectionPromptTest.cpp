#include "game/mixing/panels/DirectionPrompt.h"
#include "game/config/GameConfig.h"
#include "tests/framework/Present.h"
#include "tests/game/composition/GameFixture.h"

namespace {

struct DirectionPromptTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        reachTitle();
        view = Assets::instantiate(*Assets::get<Prefab>("prefabs/mixing/direction-prompt.json"))
                   .get<DirectionPromptView>();
        present<DirectionPromptPresenter>(*view, the<IAudioEventTracker>(), started, completed, failed);
        started.Fire();
        frames();
    }
    std::vector<SpriteRenderer*> arrows() { return view->object().allInChildren<SpriteRenderer>(); }
    // The key of an arrow, or with `wrong` another one.
    void pressFor(size_t arrow, bool wrong = false) {
        const std::string picture = arrows()[arrow]->sprite()->path(); // "ui/prompts/keyboard-up.svg"
        const size_t begin = picture.rfind('-') + 1;
        const std::string key = picture.substr(begin, picture.find('.', begin) - begin);
        tap("keyboard/" + (!wrong ? key : key == "up" ? "down" : "up"));
        frames();
    }

    sig::DirectionPromptRequested started;
    sig::DirectionPromptCompleted completed;
    sig::DirectionPromptFailed failed;
    DirectionPromptView* view = nullptr;
};

}

TEST_F(DirectionPromptTest, FiveArrowsInOrderCompleteIt) {
    ASSERT_EQ(arrows().size(), 5u);
    for (size_t i = 0; i < 5; ++i) {
        EXPECT_TRUE(i == 0 || arrows()[i]->sprite() != arrows()[i - 1]->sprite());
        pressFor(i);
        EXPECT_EQ(arrows()[i]->color().b, 0.015686275f) << i;
    }
    run(2.9f);
    EXPECT_EQ(completed.DispatchCount, 0);
    run(0.2f);
    EXPECT_EQ(completed.DispatchCount, 1);
    EXPECT_TRUE(arrows().empty());
    EXPECT_EQ(failed.DispatchCount, 0);
}

TEST_F(DirectionPromptTest, MistakeOrDelayBeginsAgainFromTheFirst) {
    pressFor(0, true);
    run(5);
    EXPECT_EQ(failed.DispatchCount, 0) << "there was nothing to lose yet";

    pressFor(0);
    pressFor(1, true);
    EXPECT_EQ(failed.DispatchCount, 1);
    EXPECT_EQ(arrows()[0]->color(), Color());
    pressFor(0);
    run(GameConfig::instance().DirectionStepSeconds + 0.1f);
    EXPECT_EQ(failed.DispatchCount, 2);
    for (size_t i = 0; i < 5; ++i) pressFor(i);
    run(3.1f);
    EXPECT_EQ(completed.DispatchCount, 1);
}
