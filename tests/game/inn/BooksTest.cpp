#include "engine/core/Types.h"
#include "engine/ui/Selectable.h"
#include "game/config/PageLayouts.h"
#include "game/evening/AudioParameterModel.h"
#include "game/inn/AnimatedPagedBook.h"
#include "game/inn/FlipBook.h"
#include "game/persistence/ISaveService.h"
#include "tests/framework/Present.h"
#include "tests/game/composition/GameFixture.h"

struct BooksTest : GameFixture {
    void SetUp() override {} // the game starts when the test has written its book
    GameObject& book(const char* text) {
        linkContent({"prefabs"});
        write("prefabs/book.json", text);
        start(contentDir());
        return Assets::instantiate(*Assets::get<Prefab>("prefabs/book.json"));
    }
};

TEST_F(BooksTest, FlipBookTurnsInTwoHalves) {
    GameObject& object = book(R"({ "id": "book", "name": "Book", "rect": {}, "components": [
        { "type": "CanvasGroup" }, { "type": "Button" }, { "type": "Image" },
        { "type": "FlipBookView", "frontPages": ["#front"], "openPages": ["#open"], "panel": "#book",
          "closedState": "#front", "openState": "#open", "openButton": "#button", "actionButton": "#book",
          "closeButton": "#book", "tintGraphic": "#book", "revealGroups": ["#book"], "turnDuration": 1 }],
        "children": [{ "id": "front", "rect": {} }, { "id": "open", "rect": {} },
                     { "id": "button", "rect": {}, "components": [{ "type": "Button" }] }] })");
    auto& book = *object.get<FlipBookView>();
    const auto angle = [&](int page) { return object.child(page).transform().localEuler().y; };
    book.Show();
    book.Open();
    EXPECT_FLOAT_EQ(angle(0), 90);
    EXPECT_FLOAT_EQ(angle(1), 0);
    book.TurnToFront();
    run(0.5f);
    EXPECT_NEAR(angle(1), 90, 1);
    EXPECT_NEAR(angle(0), 90, 1);
    run(0.55f);
    EXPECT_NEAR(angle(0), 0, 0.1f);
    EXPECT_EQ(book.TurnedToFront.DispatchCount, 1);
}

TEST_F(BooksTest, AnimatedPageStaysAndTheNextOnePlaysToo) {
    GameObject& object = book(R"({ "id": "page", "name": "Page", "rect": {}, "components": [
        { "type": "CanvasGroup" },
        { "type": "AnimatedPagedBookView", "canvasGroup": "#page", "cells": ["#a", "#b", "#c", "#d"],
          "endMarker": "#end", "slideDistanceX": 30 }],
        "children": [{ "id": "a", "name": "A", "rect": {} }, { "id": "b", "rect": {} }, { "id": "c", "rect": {} },
                     { "id": "d", "rect": {} }, { "id": "end", "name": "End", "rect": {} }] })");
    sig::ShowBookPageSignal showPage;
    sig::EveningEndedSignal ended;
    sig::AutoAdvanceSignal autoAdvance;
    sig::SkipModeSignal skipMode;
    AudioParameterModel evening(ended);
    AudioEventTracker tracker;
    present<AnimatedPagedBookPresenter>(*object.get<AnimatedPagedBookView>(), showPage, evening, the<ISaveService>(),
                                        appState(), autoAdvance, skipMode, tracker);
    const std::string page = PageLayouts::instance().Pages.front().Id;
    evening.JumpToLastStep(); // of an evening that asks for no pages of its own
    for (int steps = 4; steps <= 5; ++steps) {
        showPage.Fire(page);
        EXPECT_EQ(findByName("End"), nullptr);
        run(15);
        EXPECT_EQ(int(evening.Step()), steps);
        EXPECT_NE(findByName("End"), nullptr) << "it is over and still to be seen";
        EXPECT_FLOAT_EQ(findByName("A")->child(0).transform().localPosition().x, 30) << "its first entry has slid";
    }
}
