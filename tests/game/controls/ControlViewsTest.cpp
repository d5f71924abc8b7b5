/*
 * Clicks a bare button carrying one of the sound views and counts what is playing afterwards.
 * Sounds come from the real sound files through one shared tracker, and a view is silent until it
 * has been connected to that.
 */
#include "engine/ui/EventSystem.h"
#include "game/audio/SoundEmitter.h"
#include "game/controls/SignalButton.h"
#include "game/controls/SoundButtonView.h"
#include "tests/framework/Present.h"
#include "tests/game/config/GameContentFixture.h"

namespace {

struct ControlViewsTest : GameContentFixture {
    void SetUp() override {
        GameContentFixture::SetUp();
        object = &GameObject::createUi("Button");
        button = &object->add<Button>();
    }
    int playing() {
        // Counted before time runs on; the two seconds let short sounds end, so that they are not
        // counted again by the next check.
        const int count = Audio::playingCount();
        run(2);
        return count;
    }
    AudioEventTracker tracker;
    GameObject* object = nullptr;
    Button* button = nullptr;
};

}

TEST_F(ControlViewsTest, SoundButtonSoundsEvenWhenTheClickHidesIt) {
    auto& view = object->add<SoundButtonView>();
    button->click();
    EXPECT_EQ(view.Clicked.DispatchCount, 1);
    EXPECT_EQ(playing(), 0) << "no sounds yet";
    view.SetupSounds(tracker, true);
    button->click();
    EXPECT_EQ(playing(), 0) << "only the highlight sounds";
    view.SetupSounds(tracker, false);
    // Hides the view from within the click that should sound, so the sound must not depend on the
    // view staying visible.
    const auto hiding = view.Clicked.AddListener([&] { view.Hide(); });
    button->click();
    EXPECT_EQ(playing(), 1);
}

TEST_F(ControlViewsTest, DisabledControlIsSilent) {
    auto& view = object->add<SoundEmitterView>();
    present<SoundEmitterPresenter>(view, tracker);
    button->click();
    EXPECT_EQ(playing(), 1);
    // From here neither a click nor a direct call for the focus sound may be heard.
    button->setInteractable(false);
    button->click();
    view.PlayFocus();
    EXPECT_EQ(playing(), 0);
}
