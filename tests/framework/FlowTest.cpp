/*
 * Sends paused story nodes through a dialogue view and records which operation took each of them.
 * StoryInstaller pairs the view with its presenter and declares one chain for the pause signal: a
 * handler for each of three node types, then Passed for nodes that none of them takes. The fixture
 * puts the view on the same object as a flow player while the application boots.
 */
#include "engine/core/Types.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "engine/test/TestApp.h"
#include "framework/DialogueFlow.h"
#include "framework/InstallerRunner.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// The operations have no link to the fixture, so they write to this list, which SetUp empties for
// each test.
std::vector<std::string> handled;

// The nodes carry no data, and the derived ones even report the same typeName. Only their C++ type
// tells a handler which one is its own.
struct StoryNode : DatabaseObject {
    std::string_view typeName() const override { return "StoryNode"; }
    void load(StoryLoader&) override {}
    std::unique_ptr<DatabaseObject> createEmpty() const override { return nullptr; }
    void copyPropertiesInto(DatabaseObject&, DatabaseObject&) const override {}
};
struct LineNode : StoryNode {};
struct ChoiceNode : StoryNode {};
struct BrokenNode : StoryNode {};

template <class TNode> struct Handler : FlowNodeOperation<TNode> {
    void Handle(TNode&) override {
        handled.push_back(simpleName<TNode>() == "BrokenNode" ? "broken" : std::string(simpleName<TNode>()));
        // Thrown after the note is written, so the list shows that the handler was reached.
        if constexpr (std::is_same_v<TNode, BrokenNode>) throw InvalidOperation("torn page");
    }
};
struct Passed : Operation<> {
    void OnExecute() override { handled.push_back("passed"); }
};

struct StoryView : DialogueFlowBridge {};
struct StoryPresenter : DialogueFlowPresenter<StoryView> {
    using DialogueFlowPresenter::DialogueFlowPresenter;
};

struct StoryInstaller : ArticyInstaller {
    void InstallBindings() override {
        ArticyInstaller::InstallBindings();
        BindPresenters<Pair<StoryPresenter, StoryView>>();
        // The order is that of the attempts. A ChoiceNode goes by the first two handlers and ends
        // at the third, so "passed" is not written for it.
        On<sig::FlowPausedSignal>()
            .Then<Handler<LineNode>>()
            .Then<Handler<BrokenNode>>()
            .Then<Handler<ChoiceNode>>()
            .Then<Passed>();
    }
};

struct FlowTest : TestApp {
    StoryView* view = nullptr;
    // The source is set through a static function and would otherwise reach into later tests.
    ~FlowTest() override { DialogueDatabase::setSource(nullptr); }
    void SetUp() override {
        handled.clear();
        // Fills in nothing, so the tests need no story content.
        DialogueDatabase::setSource([](DialogueDatabase&) {});
        boot([this](Scene&) {
            GameObject& object = GameObject::create("Story");
            object.add<FlowPlayer>();
            view = &object.add<StoryView>();
            return std::make_shared<InstallerRunner<StoryInstaller>>();
        });
    }
};

TEST_F(FlowTest, TheFirstHandlerThatMatchesEndsTheRunAlsoWhenItThrows) {
    LineNode line;
    ChoiceNode choice;
    BrokenNode broken;
    StoryNode other;
    // Announced beforehand because the exception is logged and does not come back out of Fire; the
    // loop goes on to the last node.
    expectError("torn page");
    for (DatabaseObject* node :
         {(DatabaseObject*)&line, (DatabaseObject*)&choice, (DatabaseObject*)&broken, (DatabaseObject*)&other})
        view->FlowPaused().Fire(node);
    EXPECT_THAT(handled, ElementsAre("LineNode", "ChoiceNode", "broken", "passed"));
}

TEST_F(FlowTest, TheBridgeReportsWhatThePlayerPausesOn) {
    LineNode line;
    view->SetStartNode(&line, true); // nothing on offer behind it: that is no error
    EXPECT_THAT(handled, ElementsAre("LineNode"));
    // Destroying the object also ends the presenter's listening, so the signal fired next adds
    // nothing.
    view->DestroyGameObject();
    view->FlowPaused().Fire(&line);
    EXPECT_EQ(handled.size(), 1u);
}

}
