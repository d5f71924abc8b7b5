#include "game/composition/MainInstaller.h"

#include "game/achievements/AchievementOperations.h"
#include "game/achievements/SteamAchievementService.h"
#include "game/audio/AudioOperations.h"
#include "game/audio/AudioParameterModel.h"
#include "game/audio/AudioService.h"
#include "game/audio/SignalSound.h"
#include "game/audio/SoundEmitter.h"
#include "game/camera/CameraOperations.h"
#include "game/camera/MainCameraPresenter.h"
#include "game/composition/SceneOperations.h"
#include "game/composition/StartupOperations.h"
#include "game/composition/States.h"
#include "game/dialogue/records/RecordProviders.h"
#include "game/dialogue/records/RecordServices.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/inn/CharacterRecordService.h"
#include "game/input/InputDeviceManager.h"
#include "game/input/InputMapSteps.h"
#include "game/input/LoadInputIconDatabaseStep.h"
#include "game/input/PromptIcon.h"
#include "game/journal/SortedArticyCollection.h"
#include "game/menus/FlowButton.h"
#include "game/menus/FocusGroup.h"
#include "game/menus/InputModeVisibility.h"
#include "game/menus/ScreenFaderPresenter.h"
#include "game/persistence/GameModeProvider.h"
#include "game/persistence/SaveOperations.h"
#include "game/persistence/SaveService.h"
#include "game/persistence/StoryStages.h"
#include "game/persistence/storage/FileStorage.h"
#include "game/persistence/storage/PersistentDataService.h"

void MainInstaller::InstallBindings() {
    bindSignals();
    bindServices();
    bindPresenters();
    declareRules();
}

void MainInstaller::bindSignals() {
    using namespace sig;
    BindSingle<ScreenSignal, ScreenEnteredSignal, AppStateChangingSignal, AppStateChangedSignal>();
    BindSingle<FlowRequested, NewGameStarted, OpenForLoading, PromptStyleSignal, LanguageChanged, AchievementSignal>();
    BindSingle<ScreenFadeRequested, TransitionFinished, CaptionTransitionRequested, ScreenCovered, BlankCoverRequested,
               SlowBlankRequested, WhiteFadeRequested, TintBlackRequested, CameraShakeSignal>();
    BindSingle<EveningEndedSignal>();
}

void MainInstaller::bindServices() {
    db::useStory("story");
    BindInstance<IFileStorageSettings>(FileStorageSettings::instance());
    Bind<IStorage, FileStorage>().single();
    Bind<IPersistentDataService, PersistentDataService>().single();
    Bind<IStoryStages, StoryStages>().single();
    Bind<ISaveService, SaveService>().single();
    Bind<IGameModeProvider, GameModeProvider>().single();

    Bind<IAudioEventTracker, AudioEventTracker>().single();
    Bind<IAudioService, AudioService>().single();
    Bind<IRumorRecordService, RumorRecordService>().single();
    Bind<ISortedArticyCollection, SortedArticyCollection>().single();
    Bind<IIngredientService, IngredientService>().single();
    Bind<IKeyedTextRecordService, KeyedTextRecordService>().single();
    Bind<IDrinkRecipeService, DrinkRecipeService>().single();
    Bind<ICollectionItemService, NamedValueRecordService>().single();
    Bind<IMixingItemService, MixingItemService>().single();
    Bind<IArticyObjectRecordService, ArticyObjectRecordService>().single();

    Bind<IAudioParameterModel, AudioParameterModel>().single();
    Bind<IAppStateService, InputDeviceManager>().single();
    Bind<IRecipeBook, DrinkRecipeProvider>().single();
    Bind<IArticyRecordService, ArticyRecordService>().single();
    Bind<IKeyedTextProvider, KeyedTextProvider>().single();
    Bind<ICharacterRecordService, CharacterRecordService>().single();
    Bind<IAchievementService, SteamAchievementService>().single();

    BindSingle<SharedValue<MainCameraPresenter>, SharedList<ISceneCharacter>, SharedValue<TimedCaption>>();
}

void MainInstaller::bindPresenters() {
    BindPresenters<Pair<MainCameraPresenter, ViewportFitter>, Pair<FlowButtonPresenter, FlowButtonView>,
                   Pair<ScreenFaderPresenter, ScreenFaderView>, Pair<SoundEmitterPresenter, SoundEmitterView>,
                   Pair<SignalSoundPresenter, SignalSoundView>, Pair<FocusGroupPresenter, FocusGroupView>,
                   Pair<PromptIconPresenter, PromptIconView>,
                   Pair<InputModeVisibilityPresenter, InputModeVisibilityView>,
                   Pair<ToggleSoundEmitterPresenter, ToggleSoundEmitterView>>();
}

void MainInstaller::declareRules() {
    On<sig::InstallerInitializedSignal>()
        .Then<LogOperation>("the game begins")
        .Then<AchievementStartupOperation>()
        .Then<AchievementReconcileCommand>()
        .Then<EventSystemSpawner>()
        .Then<InitializeSaveServiceCommand>()
        .Then<ProfileLoadTrigger>()
        .Then<PreloadConfigAssets>()
        .Then<LoadInputIconDatabaseStep>()
        .Then<SettingsApplier>()
        .Then<BindSceneViewsOperation>()
        .Then<ShowScreenOperation>(ScreenId::Title)
        .Then<DisableAllActionMapsStep>();

    On<sig::ScreenSignal>()
        .If(lastIsNot(ScreenId::Title))
        .Then<DisableAllActionMapsStep>()
        .Then<StopLoopOperation>()
        .Then<WaitOperation>(0.5f)
        .Then<AdditiveSceneLoader>();
    On<sig::ScreenSignal>()
        .If(lastIs(ScreenId::Title))
        .Then<StopLoopOperation>()
        .Then<WaitOperation>(2.0f)
        .Then<AdditiveSceneLoader>();

    On<sig::ScreenEnteredSignal>().Then<AchievementReconcileCommand>().Then<ScreenIdStamp>();
    On<sig::ScreenEnteredSignal>().If(lastIs(ScreenId::Title)).ThenChangeState<TitleScreenInstaller>();

    // Back to the title or out of the program: nothing the player has seen waits for its next turn to be saved.
    On<sig::InstallerDisposedSignal>().Then<ProfileFlushTrigger>();
}
