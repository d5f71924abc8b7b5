#include "engine/core/Types.h"
#include "game/mixing/InteractionPointer.h"
#include "game/mixing/panels/ActionButton.h"
#include "game/mixing/panels/ActionPrompt.h"
#include "game/mixing/panels/CatchZone.h"
#include "game/mixing/panels/ChartMesh.h"
#include "game/mixing/panels/DirectionPrompt.h"
#include "game/mixing/panels/DrinkProfile.h"
#include "game/mixing/panels/MusicIndicator.h"
#include "game/mixing/panels/NoticePopup.h"
#include "game/mixing/panels/OpenableProp.h"
#include "game/mixing/panels/OrderCard.h"
#include "game/mixing/panels/RecipeInfo.h"
#include "game/mixing/panels/TasteChart.h"
#include "game/mixing/table/BottleLiquid.h"
#include "game/mixing/table/DraggableItem.h"
#include "game/mixing/table/DrinkMixingTable.h"
#include "game/mixing/table/IngredientBottle.h"
#include "game/mixing/table/Liquid.h"
#include "game/mixing/table/PickupHint.h"
#include "game/mixing/table/PouringStream.h"

void registerMixingTypes() {
    registerTypes<DrinkMixingTableView, IngredientBottleView, DraggableItem, MixingItemListView, PickupHintView, Liquid,
                  BottleLiquid, PouringStream, InteractionPointerView, ActionPromptView, OpenablePropView,
                  MusicIndicatorView, DirectionPromptView, DrinkProfileView, TasteChart, ChartMesh, FanChartMesh,
                  CatchZoneView, NoticePopupView, ActionButtonView, OrderCardView, RecipeInfoView>();
}
