#include "game/composition/MainInstaller.h"

#include "engine/system/Prefs.h"
#include "framework/streams/InputStreams.h"
#include "game/achievements/IAchievementService.h"
#include "game/achievements/SteamAchievementService.h"
#include "game/audio/AudioOperations.h"
#include "game/audio/AudioService.h"
#include "game/audio/SignalSound.h"
#include "game/audio/SoundEmitter.h"
#include "game/camera/CameraOperations.h"
#include "game/camera/MainCameraPresenter.h"
#include "game/composition/SceneOperations.h"
#include "game/composition/StartupOperations.h"
#include "game/composition/States.h"
#include "game/composition/StoryOperations.h"
#include "game/controls/ControlSounds.h"
#include "game/controls/FlowButton.h"
#include "game/controls/FocusGroup.h"
#include "game/controls/InputModeVisibility.h"
#include "game/dialogue/DialogueInstaller.h"
#include "game/dialogue/EntryRecordLog.h"
#include "game/dialogue/texts/OptionTextTokens.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/evening/AudioParameterModel.h"
#include "game/evening/FmodIntParameterModel.h"
#include "game/evening/OutcomeFlags.h"
#include "game/inn/CharacterRecordService.h"
#include "game/inn/TimeOfDaySchedule.h"
#include "game/input/InputDeviceManager.h"
#include "game/input/InputMapSteps.h"
#include "game/input/ListMenu.h"
#include "game/input/LoadInputIconDatabaseStep.h"
#include "game/journal/SortedArticyCollection.h"
#include "game/menus/ConfirmDialog.h"
#include "game/menus/GameMenu.h"
#include "game/menus/MainMenu.h"
#include "game/menus/OptionPicker.h"
#include "game/menus/ScreenFaderPresenter.h"
#include "game/menus/SystemMenu.h"
#include "game/menus/WebLink.h"
#include "game/menus/saves/SaveSlotBook.h"
#include "game/menus/saves/SavingNotice.h"
#include "game/persistence/GameModeProvider.h"
#include "game/persistence/SaveOperations.h"
#include "game/persistence/SaveService.h"
#include "game/persistence/SeenLineTracker.h"
#include "game/persistence/StoryStages.h"
#include "game/persistence/storage/FileStorage.h"
#include "game/persistence/storage/PersistentDataService.h"
#include "game/settings/AudioSettings.h"
#include "game/settings/ControlsSettings.h"
#include "game/settings/DisplaySettings.h"
#include "game/settings/GeneralSettings.h"
#include "game/settings/SampleText.h"
#include "game/settings/SettingsApplier.h"
#include "game/settings/TextSettings.h"
#include "game/shared/CanvasAttachPoint.h"
#include "game/signals/InnSignals.h"
#include "game/signals/JournalSignals.h"
#include "game/signals/MixingSignals.h"
#include "game/signals/PollSignals.h"
#include "game/things/ArticyCollectionService.h"
#include "game/things/catalogues/AddressableAssetCache.h"
#include "game/things/records/RecordProviders.h"
#include "game/things/records/RecordServices.h"
#include "game/things/texts/CharacterTextProvider.h"
#include "game/things/texts/RecordTexts.h"
#include "game/things/texts/TextVariantTables.h"
#include "game/twitch/TwitchConnectionPage.h"
#include "game/twitch/TwitchService.h"
#include "game/twitch/TwitchTokenStore.h"

void MainInstaller::InstallBindings() {
    bindSignals();
    bindServices();
    bindPresenters();
    declareRules();
}

void MainInstaller::bindSignals() {
    using namespace sig;
    BindSingle<ScreenSignal, ScreenEnteredSignal, AppStateChangingSignal, AppStateChangedSignal, GlobalFlagSignal,
               GlobalFlagSignalB, KeyPressedSignal>();
    BindSingle<FlowRequested, NewGameStarted, NewStoryRequested, EnterStoryRequested, ClosePickerRequested,
               OpenForSaving, OpenForLoading, EmptySlotChosen, HideBookRequested, OpenMenuRequested, MenuOpened,
               MenuClosed, MainMenuOpenRequested, MainMenuClosed, MenuEntrySelected, SystemMenuOpenRequested,
               ConfirmRequested, ConfirmAnswered>();
    BindSingle<PromptStyleSignal, LanguageChanged, TextSizeChanged, DecorationChangedSignal,
               SkipButtonVisibilityChanged, SkipSeenLinesOnlyOn, SkipSeenLinesOnlyOff>();
    BindSingle<HintKeySignal, RefreshHintsSignal, AchievementSignal>();
    BindSingle<ScreenFadeRequested, TransitionFinished, CaptionTransitionRequested, ScreenCovered, BlankCoverRequested,
               SlowBlankRequested, WhiteFadeRequested, TintBlackRequested, CameraShakeSignal>();

    BindSingle<DialogueLineSignal, ContinueRequested, RoomAtRest, ScreenEffectSignal, MusicSignal,
               EveningEndedSignal>();
    BindSingle<StateKindSignal, DrinkOrderSignal, OrderRearmSignal, OrderAdvanceSignal, OrderDoneSignal>();
    BindSingle<VisitorStateSignal, CharacterArrivedSignal, SlotRequestSignal, FlagsRestoreSignal, ServedItemClearSignal,
               BoardRequested, ShowBookPageSignal, TextNoticeSignal, ShowSpriteSignal, HideSpriteSignal,
               ActivateSpriteSignal>();
    BindSingle<RumorNoticeSignal, RecipeNoticeSignal, MixingItemNoticeSignal, CharacterNoticeSignal,
               CollectibleToldSignal, CollectibleChangedSignal>();
    BindSingle<OpenJournalSignal, JournalTabSignal, JournalCloseRequested, JournalForceCloseRequested,
               JournalClosedSignal, JournalViewClosedSignal, RecipeSignal, ChartOpenedSignal>();
    BindSingle<ShowPoll, ResetPoll, EndPollSignal, ShowOptionsSignal, HideOptionsSignal, TwitchCommandSignal>();
}

void MainInstaller::bindServices() {
    db::useStory("story");
    BindInstance<IFileStorageSettings>(FileStorageSettings::instance());
    Bind<IStorage, BackgroundFileStorage>().single();
    Bind<IPersistentDataService, PersistentDataService>().single();
    Bind<IStoryStages, StoryStages>().single();
    Bind<ISaveService, SaveService>().single();
    Bind<IGameModeProvider, GameModeProvider>().single();

    Bind<IFmodIntParameterModel, FmodIntParameterModel>().single();
    Bind<IAudioEventTracker, AudioEventTracker>().single();
    Bind<IAudioService, AudioService>().single();
    Bind<IArticyCollectionService, ArticyCollectionService>().single();
    Bind<IRumorRecordService, RumorRecordService>().single();
    Bind<ISortedArticyCollection, SortedArticyCollection>().single();
    Bind<IIngredientService, IngredientService>().single();
    Bind<IKeyedTextRecordService, KeyedTextRecordService>().single();
    Bind<IDrinkRecipeService, DrinkRecipeService>().single();
    Bind<ICollectionItemService, NamedValueRecordService>().single();
    Bind<IMixingItemService, MixingItemService>().single();
    Bind<IArticyObjectRecordService, ArticyObjectRecordService>().single();
    Bind<IEntryRecordLog, EntryRecordLog>().single();

    Bind<IAudioParameterModel, AudioParameterModel>().single();
    Bind<ITextVariantTables, TextVariantTables>().single();
    Bind<IAppStateService, InputDeviceManager>().single();
    Bind<IDisplayNameService, CharacterTextProvider>().single();
    Bind<IOptionTextTokens, OptionTextTokens>().single();
    BindSingle<RecordTexts, TextTokenResolver>();
    Bind<IRecipeBook, DrinkRecipeProvider>().single();
    Bind<IArticyRecordService, ArticyRecordService>().single();
    Bind<IKeyedTextProvider, KeyedTextProvider>().single();
    Bind<ICharacterRecordService, CharacterRecordService>().single();
    Bind<ITimeOfDayScheduleService, TimeOfDayScheduleService>().single();
    Bind<IAddressableAssetCache, AddressableAssetCache>().single();
    Bind<ISeenLineTracker, SeenLineTracker>().single();
    Bind<IAchievementService, SteamAchievementService>().single();
    Bind<ITwitchTokenStore, TwitchTokenStore>().single();
    Bind<ITwitchService, TwitchService>().single();

    BindSingle<SubPageServices, SampleText>();
    for (auto* place : findObjects<CanvasAttachPoint>()) RebindInstance(*place); // the project scene has one

    BindSingle<SharedValue<MainCameraPresenter>, SharedValue<ISceneCharacter>, SharedList<ISceneCharacter>,
               SharedValue<OutcomeFlags>, SharedValue<TimedCaption>>();
}

void MainInstaller::bindPresenters() {
    BindPresenters<Pair<MainCameraPresenter, ViewportFitter>, Pair<FlowButtonPresenter, FlowButtonView>,
                   Pair<ScreenFaderPresenter, ScreenFaderView>, Pair<OptionPickerPresenter, OptionPickerView>,
                   Pair<GameMenuPresenter, GameMenuView>, Pair<SaveSlotBookPresenter, SaveSlotBookView>,
                   Pair<SavingNoticePresenter, SavingNoticeView>, Pair<SystemMenuPresenter, SystemMenuView>,
                   Pair<WebLinkPresenter, WebLinkView>, Pair<ConfirmDialogPresenter, ConfirmDialogView>,
                   Pair<SoundEmitterPresenter, SoundEmitterView>, Pair<SignalSoundPresenter, SignalSoundView>,
                   Pair<FocusGroupPresenter, FocusGroupView>, Pair<PromptIconPresenter, PromptIconView>,
                   Pair<ListMenuPresenter, ListMenuView>, Pair<InputModeVisibilityPresenter, InputModeVisibilityView>,
                   Pair<ToggleSoundEmitterPresenter, ToggleSoundEmitterView>, Pair<KeyPressPresenter, KeyPressView>>();
    BindPresenters<Pair<MainMenuPresenter, MainMenuView>, Pair<GeneralSettingsPage, GeneralSettingsView>,
                   Pair<AudioSettingsPage, AudioSettingsView>, Pair<DisplaySettingsPage, DisplaySettingsView>,
                   Pair<ControlsSettingsPage, ControlsSettingsView>,
                   Pair<TextSettingsPagePresenter, TextSettingsPageView>,
                   Pair<TwitchConnectionPage, TwitchConnectionView>, Pair<SelectorSoundPresenter, SelectorSoundView>,
                   Pair<SliderSoundPresenter, SliderSoundView>>();
}

static void savePreferences() { Prefs::save(); } // the disk may have been full when they changed
static void forgetEvenings(IFmodIntParameterModel& evenings) { evenings.Set(0); }

void MainInstaller::declareRules() {
    On<sig::InstallerInitializedSignal>()
        .Then<LogOperation>("the game begins")
        .Then<PrefabSpawner>()
        .Then<&IAchievementService::Initialize>()
        .Then<&IAchievementService::ReconcileAchievementCount>()
        .Then<&reloadCatalogues>()
        .Then<&ITextVariantTables::Load>()
        .Then<EventSystemSpawner>()
        .Then<&ISaveService::Initialize>()
        .Then<&ISaveService::LoadProfile>()
        .Then<PreloadConfigAssets>()
        .Then<LoadInputIconDatabaseStep>()
        .Then<SettingsApplier>()
        .Then<&IAppStateService::ReapplyControlScheme>()
        .Then<BindSceneViewsOperation>()
        .Then<&resetOutcomeFlags>()
        .Then<&IEntryRecordLog::Initialise>()
        .ThenChangeState<JournalInstaller>()
        .Then<ShowScreenOperation>(ScreenId::Title)
        .Then<&IAppStateService::DisableAllMaps>();

    On<sig::NewStoryRequested>()
        .Then<&resetOutcomeFlags>()
        .Then<&IAudioParameterModel::Restart>()
        .Then<&forgetEvenings>()
        .Then<&SharedValue<ISceneCharacter>::Clear>()
        .ThenFire<sig::ClosePickerRequested>()
        .Then<&resetStoryVariables>()
        .Then<&IAppStateService::DisableAllMaps>()
        .Then<&setModeNotice>()
        .Then<&showStartScreen>()
        .Then<&seedEntries>()
        .Then<&seedCharacterEntries>();
    On<sig::TransitionFinished>().ThenFire<sig::RoomAtRest>();
    On<sig::LanguageChanged>().ThenFire<sig::RefreshHintsSignal>();
    On<sig::MenuOpened>().Then<SessionFlushTrigger>();

    On<sig::FlowRequested>()
        .If(lastIs(FlowRequest::OpenMainMenu))
        .Then<LogOperation>("settings")
        .ThenFire<sig::MainMenuOpenRequested>();
    On<sig::FlowRequested>()
        .If(lastIs(FlowRequest::StartStory))
        .Then<LogOperation>("a new story")
        .Then<&IAudioService::StopTitleAmbience>()
        .ThenFire<sig::NewStoryRequested>();
    On<sig::FlowRequested>().If(lastIs(FlowRequest::ShowTimedScreen)).Then<ShowScreenOperation>(ScreenId::TimedScreen);

    On<sig::ScreenSignal>().ThenFire<sig::EndPollSignal>();
    On<sig::ScreenSignal>()
        .If(lastIsNot(ScreenId::Title))
        .Then<&IAppStateService::DisableAllMaps>()
        .Then<&IAudioService::StopLoop>()
        .Then<PictureReader>()
        .Then<WaitOperation>(0.5f)
        .Then<AdditiveSceneLoader>();
    On<sig::ScreenSignal>()
        .If(lastIs(ScreenId::Title))
        .Then<&IAudioService::StopLoop>()
        .Then<&ISaveService::FinishSaving>()
        .Then<PictureReader>()
        .Then<WaitOperation>(2.0f)
        .Then<AdditiveSceneLoader>();

    On<sig::EnterStoryRequested>()
        .Then<&IAppStateService::DisableAllMaps>()
        .Then<&resetOutcomeFlags>()
        .Then<&startStory>()
        .Then<&SharedValue<ISceneCharacter>::Clear>()
        .Then<&repickCarousel>()
        .Then<&chooseStartObject>();

    On<sig::ScreenEnteredSignal>()
        .Then<&IAchievementService::ReconcileAchievementCount>()
        .Then<ScreenIdStamp>()
        .Then<WaitingPicturesReader>();
    On<sig::ScreenEnteredSignal>().If(lastIs(ScreenId::Title)).ThenChangeState<TitleScreenInstaller>();
    On<sig::ScreenEnteredSignal>().If(lastIs(ScreenId::Inn)).ThenChangeState<InnInstaller>();
    On<sig::ScreenEnteredSignal>().If(lastIs(ScreenId::DrinkMixing)).ThenChangeState<DrinkMixingInstaller>();
    On<sig::ScreenEnteredSignal>().If(lastIs(ScreenId::RumorBoard)).ThenChangeState<RumorBoardInstaller>();
    On<sig::ScreenEnteredSignal>().If(lastIs(ScreenId::Location)).ThenChangeState<LocationInstaller>();
    On<sig::ScreenEnteredSignal>()
        .If(lastIs(ScreenId::Outcome))
        .Then<CameraResetOperation>()
        .ThenChangeState<OutcomeInstaller>();
    On<sig::ScreenEnteredSignal>()
        .If(lastIs(ScreenId::TimedScreen))
        .Then<CameraResetOperation>()
        .ThenChangeState<TimedScreenInstaller>();
    On<sig::ScreenEnteredSignal>().If(lastIs(ScreenId::Carousel)).ThenChangeState<CarouselInstaller>();
    On<sig::ScreenEnteredSignal>().If(lastIs(ScreenId::Intro)).ThenChangeState<IntroInstaller>();
    On<sig::ScreenEnteredSignal>().If(lastIs(ScreenId::SlotBook)).ThenChangeState<SlotBookInstaller>();

    // Back to the title or out of the program: nothing the player has seen or set waits for its next turn to be saved.
    On<sig::InstallerDisposedSignal>()
        .Then<&ISaveService::SaveLooks>()
        .Then<&ISaveService::FlushProfile>()
        .Then<&ISaveService::SaveSettings>()
        .Then<&savePreferences>()
        .Then<&ISaveService::FinishSaving>();
}
