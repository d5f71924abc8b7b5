#pragma once

#include "game/persistence/ISaveService.h"
#include "game/signals/DialogueSignals.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/records/DrinkRecipe.h"
#include "tests/game/mixing/TableHands.h"

// A new game that goes straight to the mixing table.
struct MixingTableTest : TableHands {
    void SetUp() override {
        hand = Hand::Mouse;
        GameFixture::SetUp();
        reachTitle();
        listenToLines();
        the<ISaveService>().NewGame();
        the<IArticyCollectionService>().UseFirstStartObject();
    }
    void order() {
        auto& collection = the<IArticyCollectionService>();
        collection.RequestActive = true;
        collection.RequestedRecipe = &the<IDrinkRecipeService>().GetAll()[0];
    }
    void enterTable() {
        the<sig::ScreenSignal>().Fire(ScreenId::DrinkMixing);
        ASSERT_TRUE(until([this] { return isAtTable(); }));
        run(0.5f);
    }
};
