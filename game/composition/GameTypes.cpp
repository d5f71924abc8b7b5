#include "game/composition/GameTypes.h"

#include "engine/core/Types.h"
#include "framework/InstallerBase.h"
#include "game/audio/SignalSound.h"
#include "game/audio/SoundEmitter.h"
#include "game/audio/SoundView.h"
#include "game/camera/ViewportFitter.h"
#include "game/composition/ConfigTypes.h"
#include "game/composition/SceneCatalogue.h"
#include "game/dialogue/DialogueDirector.h"
#include "game/dialogue/DialogueFlowDebugView.h"
#include "game/dialogue/catalogues/CharacterCatalogue.h"
#include "game/dialogue/catalogues/ThingCatalogues.h"
#include "game/dialogue/popups/DialogueChoice.h"
#include "game/dialogue/popups/LinePopupView.h"
#include "game/evening/EndingScreens.h"
#include "game/evening/ObjectTextPanel.h"
#include "game/evening/Prologue.h"
#include "game/evening/RevealAnimation.h"
#include "game/inn/AnimatedCharacter.h"
#include "game/inn/AnimatedPagedBook.h"
#include "game/inn/FastForward.h"
#include "game/inn/FlipBook.h"
#include "game/inn/Hotspot.h"
#include "game/inn/InnPanels.h"
#include "game/inn/InnSceneView.h"
#include "game/inn/Keepsakes.h"
#include "game/inn/NoticePanel.h"
#include "game/inn/PagedBook.h"
#include "game/inn/ParameterDisplay.h"
#include "game/inn/RandomIdle.h"
#include "game/inn/ScheduledDecoration.h"
#include "game/inn/ScreenEffects.h"
#include "game/inn/StepPrompt.h"
#include "game/inn/Toasts.h"
#include "game/input/ListMenu.h"
#include "game/journal/ButtonLift.h"
#include "game/journal/JournalBoardPage.h"
#include "game/journal/JournalButton.h"
#include "game/journal/JournalChartPage.h"
#include "game/journal/JournalCollectionPage.h"
#include "game/journal/JournalEntryList.h"
#include "game/journal/JournalEntryPanel.h"
#include "game/journal/JournalListPage.h"
#include "game/journal/JournalLogPage.h"
#include "game/journal/JournalMixingItemPage.h"
#include "game/journal/JournalNoticeCard.h"
#include "game/journal/JournalRumorPage.h"
#include "game/journal/JournalView.h"
#include "game/journal/TintedLabel.h"
#include "game/menus/ConfirmDialog.h"
#include "game/menus/FlowButton.h"
#include "game/menus/FocusGroup.h"
#include "game/menus/GameMenu.h"
#include "game/menus/InputModeVisibility.h"
#include "game/menus/MainMenu.h"
#include "game/menus/OptionPicker.h"
#include "game/menus/ScreenFaderView.h"
#include "game/menus/SystemMenu.h"
#include "game/menus/WebLink.h"
#include "game/menus/saves/SaveSlotBook.h"
#include "game/mixing/InteractionPointer.h"
#include "game/mixing/panels/ActionButton.h"
#include "game/mixing/panels/ActionPrompt.h"
#include "game/mixing/panels/CatchZone.h"
#include "game/mixing/panels/DirectionPrompt.h"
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
#include "game/persistence/PersistenceTypes.h"
#include "game/rumors/RumorBoardView.h"
#include "game/settings/AudioSettings.h"
#include "game/settings/ControlSounds.h"
#include "game/settings/ControlsSettings.h"
#include "game/settings/DisplaySettings.h"
#include "game/settings/GeneralSettings.h"
#include "game/settings/TextSettings.h"
#include "game/shared/CanvasAttachPoint.h"
#include "game/shared/EmptyClickDetector.h"
#include "game/shared/InteractiveItemView.h"
#include "game/shared/Motion.h"
#include "game/shared/PaletteRemap.h"
#include "game/shared/PickedSprite.h"
#include "game/shared/SelectionTextStyler.h"
#include "game/shared/SignalButton.h"
#include "game/title/BuildInfoLabel.h"
#include "game/title/Carousel.h"
#include "game/title/HoldToggle.h"
#include "game/title/RandomSlotBook.h"
#include "game/title/ScreenButton.h"
#include "game/title/TitleScreen.h"

void registerGameTypes() {
    registerConfigTypes();
    registerPersistenceTypes();
    registerTypes<SceneCatalogue, SkipSceneInjection, GlobalViewMarker, ViewRoot>();
    registerTypes<DrinkCatalogue, MixingItemCatalogue, SpriteCatalogue, IconCatalogue, CharacterCatalogue,
                  CharacterProfile>();
    registerTypes<SoundEmitterView, ToggleSoundEmitterView, SignalSoundView, SoundView, PromptIconView, ListMenuView,
                  ListMenuEntryView>();
    registerTypes<ViewportFitter, ScreenFaderView, FocusGroupView, FlowButtonView, InputModeVisibilityView>();
    registerTypes<OptionSelector, OptionPickerView, GameMenuView, SaveSlotView, SaveSlotBookView, SystemMenuView,
                  WebLinkView, ConfirmDialogView>();
    registerTypes<TitleScreenView, TitlePickedSpriteView, InnPickedSpriteView, EmptyClickDetector, SignalButtonView,
                  InteractiveItemView>();
    registerTypes<MainMenuView, MenuEntryButton, GeneralSettingsView, AudioSettingsView, DisplaySettingsView,
                  ControlsSettingsView, TextSettingsPageView>();
    registerTypes<IconOptionSelector, SelectorSoundView, SliderSoundView>();
    registerTypes<DialogueView, TypewriterText, WorldAnchoredPopupView, ReservedSpeakerPopupView, DialogueChoiceView,
                  AnswerColumn>();
    registerTypes<DialogueFlowDebugView, BranchButton>();
    registerTypes<CharacterView, AnimatedCharacterView, InnSceneView, VisitorSlotAnchor, ServedItemSlot, FloatingMarker,
                  ParameterDisplayView, StepPromptView, PagedBookView, PageEntry, RandomIdle>();
    registerTypes<FadingToast, FadingToastView, NoticePanelView, ToggleButtonView, SettingToggleButtonView,
                  FadingSpriteView, AnimatedSpriteView>();
    registerTypes<ClickableSpriteView, TimedNoticeView, StateGatedPanelView, SlidingPanelView, Hotspot, TouchHotspot,
                  ToggleOnHotspot, ToggleOffHotspot>();
    registerTypes<ScreenEffectView, ScheduledDecorationView, AnimatedPagedBookView, FlipBookView, WobbleMotion,
                  DelayedEnable, SelectionTextStyler, CanvasAttachPoint, PaletteRemap>();
    registerEffect(PaletteRemap::kEffect, PaletteRemap::Paint);
    registerTypes<HoldToggleView, ScreenButtonView, BuildInfoLabel, CarouselView, CarouselPageView, CarouselCardView,
                  RandomSlotView>();
    registerTypes<SmallSceneRelayView, TextPopupView, ObjectTextPanelView, RevealAnimationView, FlagScreenView,
                  TimedScreenView>();
    registerTypes<DrinkMixingTableView, IngredientBottleView, DraggableItem, MixingItemListView, PickupHintView, Liquid,
                  BottleLiquid, PouringStream, InteractionPointerView>();
    registerTypes<ActionPromptView, OpenablePropView, MusicIndicatorView, DirectionPromptView>();
    registerTypes<DrinkProfileView, TasteChart, DeltaMarks, CatchZoneView, NoticePopupView, ActionButtonView,
                  OrderCardView, RecipeInfoView>();
    registerTypes<JournalView, PageTurner, ButtonLift, TintedLabel, TwoTextColorView, JournalIconButton,
                  JournalListPage, JournalLogPage, JournalLogRow, JournalChartPage, JournalRumorPage,
                  JournalMixingItemPage, JournalCollectionPage, JournalCollectionRow, JournalNoticeCard,
                  JournalButtonView, JournalShortcutView>();
    registerTypes<JournalBoardPage, JournalEntryList, JournalEntryGroup, JournalEntryButton, JournalEntryPanelView>();
    registerTypes<RumorBoardView, RumorCard, ScatterArea>();
}
