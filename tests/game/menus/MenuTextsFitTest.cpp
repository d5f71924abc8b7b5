#include "game/controls/FlowButton.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/menus/MenuEntryButton.h"
#include "game/menus/saves/SaveSlotBook.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/StoryStages.h"
#include "game/settings/SettingsApplier.h"
#include "game/settings/SubPage.h"
#include "tests/engine/system/FullDisk.h"
#include "tests/game/composition/GameFixture.h"

namespace {

// What menus say only as they are used: the options of a choice, questions, notices, and what a saved evening is
// called.
struct MenuTextsFitTest : GameFixture, testing::WithParamInterface<int> {
    void SetUp() override {
        GameFixture::SetUp();
        openMenu();
        the<ISaveService>().Settings().SetLanguage(GetParam());
        ApplyLanguage(the<ISaveService>().Settings());
    }
    void press(GameObject& button) {
        button.get<Button>()->click();
        frames(2);
    }
    void press(const char* button) { press(*findByName(button)); }
    void check() {
        frames(2);
        for (const Label* label : findObjects<Label>())
            EXPECT_TRUE(label->fits()) << label->object().path() << " has no room for \"" << label->text() << '"';
    }
    void checkOptions(OptionSelector& selector) {
        for (int before = -1; selector.Index() != before; selector.Step(1)) {
            before = selector.Index();
            check();
        }
    }
    void checkQuestion(const char* button) {
        press(button);
        ASSERT_EQ(appState().CurrentAppState(), AppStateId::ConfirmDialog);
        check();
        press("No");
    }
};

}

TEST_P(MenuTextsFitTest, OfThePicker) {
    the<ISaveService>().SaveCurrent(); // which the question is about
    press("New game");
    check();
    press("Yes");
    checkOptions(*findObjects<OptionSelector>().front());
}

TEST_P(MenuTextsFitTest, OfTheSettings) {
    press(findObjects<FlowButtonView>().front()->object());
    const int language = GetParam();
    for (MenuEntryButton* entry : findObjects<MenuEntryButton>()) {
        entry->Press();
        check();
        for (OptionSelector* selector : findObjects<OptionSelector>())
            if (selector->object().path().find("Language") == std::string::npos) checkOptions(*selector);
        for (const char* button : {"Reset", "Apply"})
            if (findByName(button)) checkQuestion(button);
    }
    EXPECT_EQ(Locales::selected(), language);
}

TEST_P(MenuTextsFitTest, OfTheSavedEvenings) {
    auto& saves = the<ISaveService>();
    for (const int mode : {0, 1}) {
        the<IGameModeProvider>().SetMode(mode);
        int slot = 0;
        for (const auto& stage : DialogueDatabase::instance().objects()) {
            if (the<IStoryStages>().ModeOf(stage->id()) != mode) continue;
            saves.GameState().StageObjectId = stage->id();
            saves.SaveCurrent();
            ASSERT_TRUE(saves.CopyCurrentToSlot(slot++));
        }
        ASSERT_GT(slot, 0);
        the<sig::OpenForLoading>().Fire();
        for (int card = 0; card < slot; ++card) {
            check();
            press("Next");
            run(0.3f);
        }
        auto& view = *findObjects<SaveSlotBookView>().front();
        for (const LocalizedString* notice :
             {&view.NothingToSave, &view.CannotSave, &view.NothingToLoad, &view.CannotLoad}) {
            view.Say(*notice);
            check();
        }
        press("Close book");
    }
    saves.GameState().FlowObjectId = 1; // which no page has
    saves.SaveCurrent();
    the<sig::OpenForLoading>().Fire();
    checkQuestion("Card 2");
    press("Close book");
    the<sig::OpenForSaving>().Fire();
    checkQuestion("Card 1");
    checkQuestion("Tear out");
}

TEST_P(MenuTextsFitTest, OfAFullDisk) {
    auto& saves = the<ISaveService>();
    saves.SaveCurrent();
    ASSERT_TRUE(saves.CopyCurrentToSlot(0));
    const FullDisk disk(50000);
    saves.SaveCurrent();
    expectError("cannot save GameStateRecord-current");
    checkQuestion("Quit");
    checkQuestion("New game");
    press("Load");
    checkQuestion("Card 2");
}

INSTANTIATE_TEST_SUITE_P(In, MenuTextsFitTest, testing::Values(0, 1),
                         [](auto& info) { return std::string(info.param == 0 ? "English" : "German"); });
