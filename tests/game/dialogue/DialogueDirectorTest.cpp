#include "game/dialogue/DialogueDirector.h"

#include "game/dialogue_db/TemplateObjects.h"

#include <gtest/gtest.h>

TEST(FlowDecisionTest, DependsOnWhatWaitsAndOnWhereTheBranchesLead) {
    db::Narration answer, otherAnswer;
    db::SpokenLine line;
    const auto to = [](std::vector<DatabaseObject*> targets) {
        std::vector<Branch> branches(targets.size());
        for (size_t i = 0; i < targets.size(); ++i) branches[i].target = targets[i];
        return branches;
    };
    const FlowState free{}, held{.Held = Hold::ForRoom}, suspended{.Suspended = true}, choosing{.ChoicesAllowed = true},
        heldChoosing{.Held = Hold::ForGame, .Suspended = true, .ChoicesAllowed = true};
    struct Case {
        const char* what;
        FlowState state;
        std::vector<Branch> branches;
        FlowDecision decision;
    };
    for (const Case& c : {
             Case{"a line follows", free, to({&line}), FlowDecision::GoOn},
             Case{"the player reads", suspended, to({&line}), FlowDecision::Wait},
             Case{"the room is busy", held, to({&line}), FlowDecision::Wait},
             Case{"the last line is still read", suspended, {}, FlowDecision::Wait},
             Case{"nothing follows", free, {}, FlowDecision::End},
             Case{"answers without a hub", free, to({&answer, &otherAnswer}), FlowDecision::GoOn},
             Case{"two answers", choosing, to({&answer, &otherAnswer}), FlowDecision::Offer},
             Case{"a single answer", choosing, to({&answer}), FlowDecision::Offer},
             Case{"an answer and a line", choosing, to({&answer, &line}), FlowDecision::GoOn},
             Case{"a choice outranks every wait", heldChoosing, to({&answer}), FlowDecision::Offer},
             Case{"a hub without answers", choosing, {}, FlowDecision::End},
         })
        EXPECT_EQ(DecideFlow(c.state, c.branches), c.decision) << c.what;
}
