#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/journal/JournalEntryPanel.h"
#include "game/mixing/panels/OrderCard.h"
#include "game/persistence/ISaveService.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/records/DrinkRecipe.h"
#include "tests/game/composition/GameFixture.h"

using OrderCardsTest = GameFixture;

// One card for what was ordered, two when the guest would take either; held up in the middle, then put back.
TEST_F(OrderCardsTest, AreHeldUpAndPutBack) {
    reachTitle();
    the<IArticyCollectionService>().UseFirstStartObject();
    const DrinkOrder drink{.Recipe = &the<IDrinkRecipeService>().GetAll().front()}, taste{.SideCategory = {}};
    for (const bool isOne : {true, false}) {
        the<sig::DrinkOrderSignal>().Fire(drink, isOne ? std::nullopt : std::optional(taste));
        the<sig::ScreenSignal>().Fire(ScreenId::DrinkMixing);
        ASSERT_TRUE(until([this] { return appState().CurrentAppState() == AppStateId::DrinkMixing; }));
        run(0.5f);
        const auto cards = findObjects<JournalNoticeCard>();
        ASSERT_EQ(cards.size(), isOne ? 1u : 2u);
        const Vec3 home = cards[0]->transform().position();
        const int doneBefore = the<sig::OrderDoneSignal>().DispatchCount;

        the<sig::OrderAdvanceSignal>().Fire();
        run(0.5f);
        EXPECT_FLOAT_EQ(cards[0]->transform().position().x, isOne ? 960 : 820);
        run(2);
        EXPECT_EQ(cards[0]->transform().position(), home);
        the<sig::OrderAdvanceSignal>().Fire();
        run(0.2f);
        the<sig::OrderAdvanceSignal>().Fire(); // seen enough
        EXPECT_EQ(cards[0]->transform().position(), home);
        EXPECT_EQ(the<sig::OrderDoneSignal>().DispatchCount, doneBefore + 2);
        EXPECT_EQ(the<sig::HintKeySignal>().GetLastArgument<std::string>() == "orderPairSeen", !isOne);

        the<sig::ScreenSignal>().Fire(ScreenId::Inn);
        run(2);
        EXPECT_TRUE(findObjects<JournalNoticeCard>().empty());
    }
}

TEST_F(OrderCardsTest, ARumorWithOneRequestShowsOne) {
    reachTitle();
    the<ISaveService>().NewGame();
    the<IArticyCollectionService>().UseFirstStartObject();
    auto& rumor = dynamic_cast<db::RumorGroup&>(*DialogueDatabase::instance().findByName("MoonInTheWell"));
    rumor.Feature20()->SetList1({rumor.rumorGroup().requests().front()});
    the<IArticyCollectionService>().SelectGroup(rumor.id());
    the<ISaveService>().GameState().FlowObjectId = DialogueDatabase::instance().findByName("Pilwick_Asks")->id();
    the<sig::ScreenSignal>().Fire(ScreenId::Inn);
    ASSERT_TRUE(until([this] {
        tap("keyboard/space"); // reads on
        run(0.3f);
        return appState().CurrentAppState() == AppStateId::DrinkMixing;
    }));
    EXPECT_EQ(findObjects<JournalNoticeCard>().size(), 1u);
    EXPECT_EQ(findObjects<OrderCardView>().at(0)->object().getInChildren<Label>()->text(), "Something to taste");
}
