#include "game/dialogue/ArticyCollectionService.h"

#include "tests/game/dialogue/DialogueTest.h"

using namespace engine;

namespace {

// The sample story has one group of three pieces, which are called by the numbers 501 to 503.
struct CollectionTest : DialogueTest {
    void SetUp() override {
        DialogueTest::SetUp();
        collection.emplace();
    }
    std::optional<ArticyCollectionService> collection;
};

TEST_F(CollectionTest, AGroupIsPendingFromItsThirdPieceUntilItIsCompleted) {
    EXPECT_TRUE(collection->AllReadyGroupsCompleted());
    collection->MarkPieceCollected(501);
    collection->MarkPieceCollected(501);
    collection->MarkPieceCollected(502);
    EXPECT_EQ(collection->CollectedPieceIds(), (std::vector<uint64_t>{501, 502}));
    EXPECT_EQ(collection->PendingGroupCount(), 0);

    expectError("MoonInTheWell");
    collection->CompleteGroup("MoonInTheWell");
    EXPECT_TRUE(collection->CompletedGroupIds().empty());

    collection->MarkPieceCollected(503);
    EXPECT_EQ(collection->PendingGroupCount(), 1);
    EXPECT_FALSE(collection->AllReadyGroupsCompleted());
    collection->CompleteGroup("MoonInTheWell");
    collection->CompleteGroup("MoonInTheWell");
    EXPECT_EQ(collection->PendingGroupCount(), 0);
    EXPECT_EQ(collection->CompletedGroupIds(), std::vector<uint64_t>{500});
    EXPECT_THROW(collection->CompleteGroup("Nobody"), InvalidOperation);
}

TEST_F(CollectionTest, TellsOfEverySelection) {
    int changes = 0;
    const auto counting = collection->SelectionChanged().AddListener([&] { ++changes; });
    ASSERT_TRUE(collection->SelectedGroup());
    collection->SelectGroup(500);
    collection->ClearSelection();
    collection->ClearSelection();
    EXPECT_EQ(changes, 3);
    EXPECT_THROW(collection->SelectGroup(1), InvalidOperation);
    EXPECT_EQ(collection->SelectedGroup(), nullptr);
}

TEST_F(CollectionTest, HoldsARequestOnceUntilItIsResolved) {
    auto& request = object<db::Request>("Request_ToLetPass");
    auto& copy = dynamic_cast<db::Request&>(DialogueDatabase::instance().clone(request));
    collection->AddHeldCandidate(request);
    collection->AddHeldCandidate(copy);
    EXPECT_EQ(collection->HeldCandidateCount(), 1);
    EXPECT_FALSE(collection->RemoveHeldCandidate(copy));
    EXPECT_TRUE(collection->IsHeldCandidate(request));
    EXPECT_TRUE(collection->RemoveHeldCandidate(request));
}

TEST_F(CollectionTest, AnotherGameBeginsWithNothingButItsStartObject) {
    EXPECT_EQ(collection->StartObject(), nullptr);
    collection->UseSecondStartObject();
    EXPECT_EQ(collection->StartObject()->technicalName(), "CatEvening");
    collection->UseFirstStartObject();
    collection->MarkPieceCollected(501);
    collection->AddHeldCandidate(object<db::Request>("Request_ToLetPass"));
    collection->RequestActive = true;
    collection->ServedDrinkKey = "Tea";
    collection->ClearSelection();

    collection->Reset();
    EXPECT_EQ(collection->StartObject()->technicalName(), "FirstEvening");
    EXPECT_TRUE(collection->FirstStartObjectActive());
    EXPECT_TRUE(collection->CollectedPieceIds().empty() && collection->HeldCandidates().empty());
    EXPECT_TRUE(!collection->RequestActive && collection->ServedDrinkKey.empty());
    EXPECT_TRUE(collection->SelectedGroup());
}

}
