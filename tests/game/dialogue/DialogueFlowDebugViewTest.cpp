#include "game/dialogue/DialogueFlowDebugView.h"

#include "engine/dialogue/DialogueDatabase.h"
#include "engine/input/InputActions.h"
#include "tests/game/composition/GameFixture.h"

namespace {

struct DialogueFlowDebugViewTest : GameFixture {
    void SetUp() override {
        linkContent({});
        start(contentDir());
    }
    void startOn(std::string_view name, const char* prefab = "prefabs/conversation/flow-debug.json",
                 bool showFalseBranches = false) {
        reachTitle();
        panel = &Assets::instantiate(*Assets::get<Prefab>(prefab));
        auto& view = *panel->get<DialogueFlowDebugView>();
        view.ShowFalseBranches = panel->get<FlowPlayer>()->includeInvalid = showFalseBranches;
        panel->get<FlowPlayer>()->setStartOn(DialogueDatabase::instance().findByName(name));
        frames();
    }
    std::string label(std::string_view name) { return panel->transform().find(name)->get<Label>()->text(); }
    std::vector<Label*> branches() { return panel->transform().find("Branches")->object().allInChildren<Label>(); }

    GameObject* panel = nullptr;
};

TEST_F(DialogueFlowDebugViewTest, ShowsWhereTheStoryStandsAndGoesOnByAButton) {
    startOn("Ottoline_Greeting");
    EXPECT_EQ(label("Type"), "SpokenLine");
    EXPECT_EQ(label("Id"), "213");
    EXPECT_EQ(label("Technical name"), "Ottoline_Greeting");
    EXPECT_EQ(label("Text"), Locales::text("story", "Ottoline_Greeting"));
    EXPECT_TRUE(panel->transform().find("Preview")->get<Image>()->sprite()) << "the speaker's portrait";
    ASSERT_EQ(branches().size(), 1u);
    const std::string next = Locales::text("story", "Ottoline_Umbrellas");
    EXPECT_EQ(branches()[0]->text(), next);

    InputActions::current()->map("DefaultUI").enable();
    click(branches()[0]->object());
    EXPECT_EQ(Clipboard::get(), next);
    EXPECT_EQ(label("Technical name"), "Ottoline_Umbrellas");
    EXPECT_EQ(branches().size(), 1u) << "the buttons of the last pause are gone";
}

TEST_F(DialogueFlowDebugViewTest, AnyButtonWithWordsCanStandForABranch) {
    write("branch.json", R"({ "rect": {}, "components": [{ "type": "Label" }, { "type": "Button" }] })");
    write("panel.json", R"({ "rect": {}, "components": [{ "type": "Canvas", "order": 90 }, { "type": "FlowPlayer" },
          { "type": "DialogueFlowDebugView", "branchPrefab": "branch.json", "typeLabel": "#words", "idLabel": "#words",
            "technicalNameLabel": "#words", "displayNameLabel": "#words", "textLabel": "#words",
            "previewImage": "#preview", "branchLayoutPanel": "#branches" }],
        "children": [
          { "id": "words", "name": "Text", "rect": {}, "components": [{ "type": "Label" }] },
          { "id": "preview", "rect": {}, "components": [{ "type": "Image" }] },
          { "id": "branches", "name": "Branches", "rect": {}, "children": [
            { "name": "Sample", "rect": {}, "components": [{ "type": "Label" }] }] }] })");
    startOn("", "panel.json");
    EXPECT_TRUE(branches().empty()) << "what the panel was laid out with is gone";
    panel->get<FlowPlayer>()->setStartOn(DialogueDatabase::instance().findByName("Ottoline_Greeting"));
    ASSERT_EQ(branches().size(), 1u);
    branches()[0]->get<Button>()->click();
    EXPECT_EQ(label("Text"), Locales::text("story", "Ottoline_Umbrellas"));
}

}
