#include "game/menus/OptionPicker.h"

#include "engine/ui/EventSystem.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "tests/game/composition/GameFixture.h"

namespace {

struct OptionPickerTest : GameFixture {
    void SetUp() override {
        GameFixture::SetUp();
        openMenu();
        click(*findByName("New game"));
        run(0.3f);
        ASSERT_EQ(appState().CurrentAppState(), AppStateId::OptionPicker);
    }
};

TEST_F(OptionPickerTest, TheWordsChosenAreThoseOfTheNewStory) {
    click(*findByName("Next"));
    click(*findByName("Next"));
    click(*findByName("Next"));                         // there are three
    the<ISaveService>().GameState().FlowObjectId = 214; // a story was played to its end before
    GameObject& confirm = *findByName("Confirm");
    click(confirm);
    click(confirm);
    EXPECT_EQ(the<ISaveService>().GameState().VariantIndex.Value, 2);
    EXPECT_EQ(the<ISaveService>().GameState().FlowObjectId, 0u);
    EXPECT_EQ(the<sig::NewStoryRequested>().DispatchCount, 1) << "a double click begins one story";
    run(0.1f);
    EXPECT_EQ(findByName("Picker"), nullptr);
}

TEST_F(OptionPickerTest, TheWordsOnShowAreConfirmedByAPressOfItsOwn) {
    tap("keyboard/escape");
    run(0.5f);
    EventSystem::select(findByName("New game"));
    tap("keyboard/enter");
    run(0.1f);
    ASSERT_EQ(appState().CurrentAppState(), AppStateId::OptionPicker);
    ASSERT_EQ(EventSystem::selected(), findByName("Choice"));
    for (int i = 0; i < 5; ++i) {
        tap("keyboard/enter");
        run(0.5f);
    }
    EXPECT_EQ(the<sig::NewStoryRequested>().DispatchCount, 0) << "an impatient press chose the words";
    tap("keyboard/right");
    tap("keyboard/enter");
    EXPECT_EQ(the<sig::NewStoryRequested>().DispatchCount, 1);
    EXPECT_EQ(the<ISaveService>().GameState().VariantIndex.Value, 1);
}

TEST_F(OptionPickerTest, CancellingGivesTheMenuBack) {
    tap("keyboard/escape");
    run(0.1f);
    EXPECT_EQ(appState().CurrentAppState(), AppStateId::TitleMenu);
    EXPECT_EQ(findByName("Picker"), nullptr);
}

TEST_F(OptionPickerTest, OnTheOtherRoadTheCatIsAsked) {
    const auto question = [] { return findByName("Question")->get<Label>()->text(); };
    EXPECT_EQ(question(), "How shall the guests speak of you?");
    tap("keyboard/escape");
    run(0.5f);
    click(*findByName("Second story"));
    run(0.3f);
    EXPECT_EQ(question(), "Tonight you are the cat.\nHow shall the guests speak of you?");
}

}
