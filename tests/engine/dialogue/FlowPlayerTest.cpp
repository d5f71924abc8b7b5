/*
 * Plays small graphs and checks where the flow pauses and which ways on it offers. Nodes are
 * joined pin to pin, scripts are lambdas under a number, and setStartOn or play moves the flow. As
 * it moves, the fixture's listeners write the name of the pause and then the number of branches
 * into log, while targets() names the branches at hand.
 */
#include "engine/dialogue/FlowPlayer.h"

#include "tests/engine/dialogue/StoryFixture.h"

using namespace engine;

namespace {

class FlowPlayerTest : public StoryFixture {
  protected:
    void SetUp() override {
        StoryFixture::SetUp();
        onPause = player.paused.on([this](DatabaseObject* object) { log.push_back(object->technicalName()); });
        onBranches = player.branchesUpdated.on(
            [this](const std::vector<Branch>& branches) { log.push_back(std::to_string(branches.size())); });
    }
    std::vector<std::string> targets() {
        std::vector<std::string> names;
        for (const Branch& branch : player.branches())
            names.push_back(branch.target->technicalName() + (branch.valid ? "" : "?"));
        return names;
    }
    using Names = std::vector<std::string>;

    FlowPlayer player;
    Names log;
    Subscription onPause, onBranches;
};

TEST_F(FlowPlayerTest, ReportsEachPauseBeforeTheCallReturns) {
    Node &first = node("first"), &second = node("second");
    connect(first.exits[0], second);

    player.setStartOn(&first);
    // One branch, as the node's second exit leads nowhere.
    EXPECT_EQ(log, (Names{"first", "1"}));
    player.play(player.branches().front());
    EXPECT_EQ(log, (Names{"first", "1", "second", "0"})); // no way on is the end, and is reported
    EXPECT_EQ(player.startOn(), &second);

    // Null leaves the flow nowhere and reports nothing: the log keeps its four entries.
    player.setStartOn(nullptr);
    EXPECT_EQ(log.size(), 4u);
    EXPECT_TRUE(player.branches().empty());
}

TEST_F(FlowPlayerTest, LooksAheadWithoutLeavingTraces) {
    Node &start = node("start"), &opens = node("opens"), &isOpen = node("isOpen"), &in = node("in"), &out = node("out");
    opens.kind = FlowKind::Instruction;
    opens.instruction = std::make_shared<InstructionScript>(1);
    isOpen.kind = FlowKind::Condition;
    isOpen.condition = std::make_shared<ConditionScript>(2);
    scripts().instructions[1] = [](GlobalVariables& variables) { variables.setBool(0, true); };
    scripts().conditions[2] = [](GlobalVariables& variables) { return variables.getBool(0); };
    connect(start.exits[0], opens);  // this way the door is opened first
    connect(start.exits[0], isOpen); // this way it is still shut
    connect(opens.exits[0], isOpen);
    // Exit 0 is taken when the condition holds, exit 1 when it does not.
    connect(isOpen.exits[0], in);
    connect(isOpen.exits[1], out);

    player.setStartOn(&start);
    // The first way sets Door.Open for the condition behind it and gives "in". That must be undone
    // before the second way is tried, or it would give "in" too.
    EXPECT_EQ(targets(), (Names{"in", "out"}));
    EXPECT_FALSE(variables().getBool(0));
    player.play(player.branches()[0]);
    EXPECT_TRUE(variables().getBool(0));
}

TEST_F(FlowPlayerTest, LeavesOutWaysThatAreShutUnlessAsked) {
    Node &start = node("start"), &shut = node("shut"), &open = node("open");
    shut.entrances[0].Condition = std::make_shared<ConditionScript>(1);
    scripts().conditions[1] = [](GlobalVariables&) { return false; };
    connect(start.exits[0], shut);
    connect(start.exits[0], open);

    player.setStartOn(&start);
    EXPECT_EQ(targets(), (Names{"open"}));
    player.includeInvalid = true;
    // Starting again gathers the branches with the flag set; their order stays that of the
    // connections.
    player.setStartOn(&start);
    EXPECT_EQ(targets(), (Names{"shut?", "open"}));
}

TEST_F(FlowPlayerTest, GoesThroughContainersAndJumps) {
    Node &house = node("house"), &room = node("room"), &garden = node("garden"), &jump = node("jump");
    connect(house.entrances[0], room);             // into the house
    // The room leads to an exit pin of the house, not to an entrance, and that is what leaves the
    // container.
    connect(room.exits[0], house, house.exits[0]); // and out of it again
    connect(house.exits[0], jump);
    jump.kind = FlowKind::Jump;
    jump.jump = &garden;

    player.setStartOn(&house);
    ASSERT_EQ(targets(), (Names{"room"}));
    player.play(player.branches()[0]);
    // The way runs out of the room, through the exit of the house and over the jump without a
    // stop, so the target is the garden.
    EXPECT_EQ(targets(), (Names{"garden"}));
}

TEST_F(FlowPlayerTest, ReadsVariablesAfterThePauseWasHandled) {
    Node &start = node("start"), &next = node("next");
    next.entrances[0].Condition = std::make_shared<ConditionScript>(1);
    scripts().conditions[1] = [](GlobalVariables& variables) { return variables.getBool(0); };
    connect(start.exits[0], next);
    // If the condition were read before this handler ran, the way would be shut and the log would
    // end in "0".
    const auto opens = player.paused.on([this](DatabaseObject*) { variables().setBool(0, true); });

    player.setStartOn(&start);
    EXPECT_EQ(log, (Names{"start", "1"}));
}

TEST_F(FlowPlayerTest, AHandlerMayMoveTheFlowOn) {
    Node &start = node("start"), &next = node("next");
    connect(start.exits[0], next);
    const auto moves = player.paused.on([&](DatabaseObject* object) {
        // Only start has a way on; at next, front() would be called on an empty list.
        if (object == &start) player.play(player.branches().front());
    });

    player.setStartOn(&start);
    EXPECT_EQ(log, (Names{"start", "next", "0"})); // the pause that was left reports no branches
}

TEST_F(FlowPlayerTest, IgnoresABranchOfAnEarlierPause) {
    Node &start = node("start"), &next = node("next");
    connect(start.exits[0], next);
    player.setStartOn(&start);
    const Branch old = player.branches().front();
    player.play(old);
    log.clear();
    player.play(old);
    EXPECT_TRUE(log.empty());
}

TEST_F(FlowPlayerTest, ACircleWithoutAPauseIsAnError) {
    Node &start = node("start"), &left = node("left"), &right = node("right");
    // Left and right jump to each other, so the look ahead from start never meets a pause.
    left.kind = right.kind = FlowKind::Jump;
    left.jump = &right;
    right.jump = &left;
    connect(start.exits[0], left);

    player.setStartOn(&start);
    EXPECT_TRUE(player.branches().empty());
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_NE(errors[0].find("start"), std::string::npos);
    // Otherwise TearDown would fail the test for the expected error.
    errors.clear();
}

}
