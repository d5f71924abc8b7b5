/*
 * A small display is built from a prefab written by the test and connected to a model and a
 * signal. It has to show the model's number at once, and later follow both.
 */
#include "game/inn/ParameterDisplay.h"

#include "engine/core/Types.h"
#include "game/evening/FmodIntParameterModel.h"
#include "tests/framework/Present.h"
#include "tests/game/config/GameContentFixture.h"

using ParameterDisplayTest = GameContentFixture;

TEST_F(ParameterDisplayTest, ShowsTheNumberFromTheStartAndTheLatestNotice) {
    // Comes before loading, because the prefab below names this type. Its "#value" and "#message"
    // point to the children with those ids.
    registerTypes<ParameterDisplayView>();
    write("display.json", R"({ "name": "Display", "rect": {}, "components": [
        { "type": "ParameterDisplayView", "value": "#value", "message": "#message" }], "children": [
        { "id": "value", "name": "Value", "rect": {}, "components": [{ "type": "Label" }] },
        { "id": "message", "name": "Message", "rect": {}, "components": [{ "type": "Label" }] }] })");
    GameObject& display = Assets::instantiate(*Assets::get<Prefab>("display.json"));
    const auto textOf = [](const char* name) { return findByName(name)->get<Label>()->text(); };

    FmodIntParameterModel model;
    sig::TextNoticeSignal notices;
    present<ParameterDisplayPresenter>(*display.get<ParameterDisplayView>(), model, notices);
    // Nothing has been changed or fired yet, so the presenter must have written the starting value
    // by itself.
    EXPECT_EQ(textOf("Value"), "0");
    model.Increment();
    notices.Fire("Snow.");
    EXPECT_EQ(textOf("Value"), "1");
    EXPECT_EQ(textOf("Message"), "Snow.");
}
