#include "game/audio/AudioOperations.h"
#include "game/audio/SoundEmitter.h"
#include "game/audio/SoundView.h"
#include "game/camera/CameraOperations.h"
#include "game/composition/SceneOperations.h"
#include "game/composition/States.h"
#include "game/composition/StoryOperations.h"
#include "game/controls/SignalButton.h"
#include "game/dialogue/DialogueInstaller.h"
#include "game/dialogue/tutorial/TutorialOverlay.h"
#include "game/input/InputMapSteps.h"
#include "game/input/PromptIcon.h"
#include "game/journal/JournalButton.h"
#include "game/mixing/DrinkMixingService.h"
#include "game/mixing/InteractionPointer.h"
#include "game/mixing/ReactionPicker.h"
#include "game/mixing/ServeEvaluator.h"
#include "game/mixing/panels/ActionButton.h"
#include "game/mixing/panels/ActionPrompt.h"
#include "game/mixing/panels/CatchZone.h"
#include "game/mixing/panels/DrinkProfile.h"
#include "game/mixing/panels/MusicIndicator.h"
#include "game/mixing/panels/NoticePopup.h"
#include "game/mixing/panels/OpenableProp.h"
#include "game/mixing/panels/OrderCard.h"
#include "game/mixing/panels/RecipeInfo.h"
#include "game/mixing/table/DraggableItem.h"
#include "game/mixing/table/DrinkMixingTable.h"
#include "game/mixing/table/IngredientBottle.h"
#include "game/mixing/table/PickupHint.h"
#include "game/signals/FaderSignals.h"

void DrinkMixingInstaller::InstallBindings() {
    using namespace sig;
    BindConversationSignals();
    BindSingle<ActionButtonPressedSignal, ServedDrinkSignal, ServeGlassSignal, GlassServedSignal, GlassCatchesSignal,
               ReactionChosenSignal, DrinkLineSignal, RecipeMatchedSignal, NoRecipeMatchedSignal>();
    BindSingle<IngredientHoveredSignal, IngredientHoverEndedSignal, MixingItemHoveredSignal, MixingItemHoverEndedSignal,
               DisableMixingItemsSignal, EnableMixingItemsSignal, MixingItemDroppedSignal, ReturnMixingItemSignal,
               ItemTakenSignal, ItemReleasedSignal, PourStoppedSignal, GlassLevelSettledSignal, BlockActionButtonSignal,
               UnblockActionButtonSignal, CatchZoneCloseSignal, CatchZonePokeSignal, PropOpenedSignal,
               PropResetSignal>();

    Bind<IDrinkMixingService, DrinkMixingService>().single();
    Bind<IReactionPicker, ReactionPicker>().single();
    BindSingle<SharedValue<HeldItem>, SharedList<IInteractable>, ServeEvaluator>();

    BindConversationPresenters();
    BindPresenters<Pair<DrinkMixingTablePresenter, DrinkMixingTableView>,
                   Pair<IngredientBottlePresenter, IngredientBottleView>, Pair<DraggableItemPresenter, DraggableItem>,
                   Pair<MixingItemListPresenter, MixingItemListView>, Pair<PickupHintPresenter, PickupHintView>,
                   Pair<InteractionPointer, InteractionPointerView>>();
    BindPresenters<Pair<DrinkProfilePresenter, DrinkProfileView>, Pair<CatchZonePresenter, CatchZoneView>,
                   Pair<NoticePopupPresenter, NoticePopupView>, Pair<ActionButtonPresenter, ActionButtonView>,
                   Pair<OrderCardPresenter, OrderCardView>, Pair<RecipeInfoPresenter, RecipeInfoView>,
                   Pair<ActionPromptPresenter, ActionPromptView>, Pair<OpenablePropPresenter, OpenablePropView>,
                   Pair<MusicIndicatorPresenter, MusicIndicatorView>, Pair<SoundViewPresenter, SoundView>,
                   Pair<SoundViewPresenter, SoundListPlayer>, Pair<SignalButtonPresenter, SignalButtonView>,
                   Pair<PromptIconPresenter, PromptIconView>, Pair<JournalButtonPresenter, JournalButtonView>,
                   Pair<SoundEmitterPresenter, SoundEmitterView>, Pair<TutorialOverlayPresenter, EmptyClickDetector>>();

    On<InstallerInitializedSignal>()
        .Then<LogOperation>("mixing table")
        .Then<CameraResetOperation>()
        .ThenChangeState<DialogueInstaller>()
        .Then<BindSceneViewsOperation>()
        .Then<&restoreMusic>()
        .Then<&IAppStateService::DisableAllMaps>()
        .Then<EnableActionMapStep>(kDrinkMixingMaps)
        .Then<&IAppStateService::SetAppState>(AppStateId::DrinkMixing)
        .Then<GameStateLoopOperation>(true)
        .ThenFire<TutorialOpenRequested>();

    // Another screen lies on top: nothing goes on pouring below it.
    On<AppStateChangedSignal>()
        .If(lastIsNot(AppStateId::DrinkMixing))
        .Then<&PutEverythingDown>()
        .ThenFire<UnblockActionButtonSignal>();
    On<ItemReleasedSignal>().ThenFire<UnblockActionButtonSignal>().ThenFire<CatchZoneCloseSignal>();
    On<MixingItemDroppedSignal>().ThenFire<UnblockActionButtonSignal>();

    // The guest takes the drink or says why not. What is being poured out would be lost with an accepted drink.
    On<ActionButtonPressedSignal>().Then<&PutEverythingDown>().Then<&ServeEvaluator::Serve>();
    On<ServedDrinkSignal>().Then<&checkOrder>();
    On<ReactionChosenSignal>().Then<&chooseCandidate>();
    // Once it is taken, the glass leaves the table by itself, and the inn shows it before the guest.
    On<ServeGlassSignal>().Then<&IAppStateService::DisableAllMaps>().ThenFire<DisableMixingItemsSignal>();
    On<GlassServedSignal>()
        .ThenFire<BlankCoverRequested>()
        .Then<&IAudioService::PlayMixingTransition>()
        .Then<WaitOperation>(0.2f)
        .Then<ShowScreenOperation>(ScreenId::Inn);

    On<PropOpenedSignal>().Then<WaitOperation>(3.0f).ThenFire<PropResetSignal>();
    On<LanguageChanged>().Then<&IEntryRecordLog::Rebuild>();
    On<TutorialShowRequested>().ThenFire<StartRequested>();
    On<TutorialCloseRequested>().ThenFire<RecordStartRequested>().ThenFire<ConversationEnded>();

    On<ScreenSignal>().ThenCancelOthers().Then<UnloadActiveSceneStep>();
}
