/*
 * Takes the collection service through its public calls against the sample story and checks what
 * it reports after each step. Collected pieces make a group pending once it is whole, and
 * completing the group takes it off the pending count and puts it among the completed ids.
 * Selection, held requests and the start object are tested apart from that path. The last test
 * saves, begins a new game and loads again, so that the answers are shown to follow the current
 * game.
 */
#include "game/things/ArticyCollectionService.h"

#include "game/things/records/RecordServices.h"
#include "tests/game/dialogue/DialogueTest.h"

using namespace engine;

namespace {

// The sample story has one group of three pieces, which are called by the numbers 501 to 503.
struct CollectionTest : DialogueTest {
    void SetUp() override {
        DialogueTest::SetUp();
        rumors.emplace();
        collection.emplace(saves, *rumors);
    }
    // Optionals put off the construction until the base SetUp has run. The collection is built
    // from rumors and declared after it, so it is also destroyed first.
    std::optional<RumorRecordService> rumors;
    std::optional<ArticyCollectionService> collection;
};

TEST_F(CollectionTest, AGroupIsPendingFromItsThirdPieceUntilItIsCompleted) {
    EXPECT_TRUE(collection->AllReadyGroupsCompleted());
    collection->MarkPieceCollected(501);
    // A repeated piece must not pass for the missing one: three calls have been made by line's end
    // of this block, but the list holds only 501 and 502.
    collection->MarkPieceCollected(501);
    collection->MarkPieceCollected(502);
    EXPECT_EQ(collection->CollectedPieceIds(), (std::vector<uint64_t>{501, 502}));
    EXPECT_EQ(collection->PendingGroupCount(), 0);

    // A known group that still lacks a piece is refused with a logged error and stays uncompleted,
    // whereas a name that no group has throws.
    expectError("MoonInTheWell");
    collection->CompleteGroup("MoonInTheWell");
    EXPECT_TRUE(collection->CompletedGroupIds().empty());

    collection->MarkPieceCollected(503);
    EXPECT_EQ(collection->PendingGroupCount(), 1);
    EXPECT_FALSE(collection->AllReadyGroupsCompleted());
    collection->CompleteGroup("MoonInTheWell");
    // Completing a group again is allowed and leaves a single 500 in the list.
    collection->CompleteGroup("MoonInTheWell");
    EXPECT_EQ(collection->PendingGroupCount(), 0);
    EXPECT_EQ(collection->CompletedGroupIds(), std::vector<uint64_t>{500});
    EXPECT_THROW(collection->CompleteGroup("Nobody"), InvalidOperation);
}

TEST_F(CollectionTest, TellsOfEverySelection) {
    int changes = 0;
    const auto counting = collection->SelectionChanged().AddListener([&] { ++changes; });
    EXPECT_EQ(collection->SelectedGroup(), nullptr);
    collection->SelectGroup(500);
    EXPECT_EQ(collection->SelectedGroup()->technicalName(), "MoonInTheWell");
    collection->ClearSelection();
    collection->ClearSelection();
    // The selection and both clears count, so a clear is announced even when nothing was selected.
    EXPECT_EQ(changes, 3);
    EXPECT_THROW(collection->SelectGroup(1), InvalidOperation);
    EXPECT_EQ(collection->SelectedGroup(), nullptr);
}

TEST_F(CollectionTest, HoldsARequestOnceUntilItIsResolved) {
    auto& request = object<db::Request>("Request_ToLetPass");
    // The clone is a second object for the same request. Adding it does not raise the count, and
    // removing by it fails and leaves the original held.
    auto& copy = dynamic_cast<db::Request&>(DialogueDatabase::instance().clone(request));
    collection->AddHeldCandidate(request);
    collection->AddHeldCandidate(copy);
    EXPECT_EQ(collection->HeldCandidateCount(), 1);
    EXPECT_FALSE(collection->RemoveHeldCandidate(copy));
    EXPECT_TRUE(collection->IsHeldCandidate(request));
    EXPECT_TRUE(collection->RemoveHeldCandidate(request));
}

TEST_F(CollectionTest, AnotherGameBeginsWithoutAnOrder) {
    EXPECT_EQ(collection->StartObject(), nullptr);
    collection->UseSecondStartObject();
    EXPECT_EQ(collection->StartObject()->technicalName(), "CatEvening");
    collection->UseFirstStartObject();
    collection->RequestActive = true;
    collection->ServedDrinkKey = "Tea";

    // A new service has no start object, but a reset one has the first. The reset also clears the
    // request flag and the drink key.
    collection->Reset();
    EXPECT_EQ(collection->StartObject()->technicalName(), "FirstEvening");
    EXPECT_TRUE(collection->FirstStartObjectActive());
    EXPECT_TRUE(!collection->RequestActive && collection->ServedDrinkKey.empty());
}

TEST_F(CollectionTest, WhatBelongsToAGameIsThatOfTheLoadedOne) {
    for (const uint64_t piece : {501, 502, 503}) collection->MarkPieceCollected(piece);
    collection->CompleteGroup("MoonInTheWell");
    collection->AddHeldCandidate(object<db::Request>("Request_ToLetPass"));
    collection->SelectGroup(500);
    // The save has to come before NewGame, because the load below brings back just what was stored
    // here, the selection included.
    saves.SaveCurrent();

    saves.NewGame();
    EXPECT_TRUE(collection->CollectedPieceIds().empty() && collection->CompletedGroupIds().empty());
    EXPECT_TRUE(collection->HeldCandidates().empty() && !collection->SelectedGroup());

    ASSERT_TRUE(saves.LoadCurrent());
    EXPECT_EQ(collection->CollectedPieceIds().size(), 3u);
    EXPECT_TRUE(collection->IsCompleted(500));
    EXPECT_TRUE(collection->IsHeldCandidate(object<db::Request>("Request_ToLetPass")));
    EXPECT_EQ(collection->SelectedGroup()->id(), 500u);
}

}
