#include "game/audio/AudioOperations.h"
#include "game/audio/SoundEmitter.h"
#include "game/camera/CameraOperations.h"
#include "game/composition/SceneOperations.h"
#include "game/composition/States.h"
#include "game/composition/StoryOperations.h"
#include "game/controls/FocusGroup.h"
#include "game/controls/SignalButton.h"
#include "game/endings/EndingScreens.h"
#include "game/endings/ObjectTextPanel.h"
#include "game/endings/Prologue.h"
#include "game/endings/RevealAnimation.h"
#include "game/inn/InnOperations.h"
#include "game/inn/Keepsakes.h"
#include "game/inn/ScheduledDecoration.h"
#include "game/input/InputMapSteps.h"
#include "game/input/PromptIcon.h"
#include "game/persistence/SaveOperations.h"
#include "game/shared/PickedSprite.h"

void IntroInstaller::InstallBindings() {
    BindSingle<sig::TextPopupShowRequested, sig::TextPopupHideRequested>();
    BindPresenters<Pair<SmallSceneRelayPresenter, SmallSceneRelayView>, Pair<TextPopupPresenter, TextPopupView>,
                   Pair<SoundViewPresenter, SoundListPlayer>>();

    On<sig::InstallerInitializedSignal>()
        .Then<LogOperation>("prologue")
        .Then<BindSceneViewsOperation>()
        .Then<&IAppStateService::DisableAllMaps>()
        .Then<FireBoolOperation>(false);
    On<sig::ScreenSignal>().ThenCancelOthers().Then<UnloadActiveSceneStep>().Then<FireBoolOperation>(true);
}

void LocationInstaller::InstallBindings() {
    BindPresenters<Pair<ObjectTextPanelPresenter, ObjectTextPanelView>, Pair<SignalButtonPresenter, SignalButtonView>,
                   Pair<RevealAnimationPresenter, RevealAnimationView>, Pair<FocusGroupPresenter, FocusGroupView>,
                   Pair<SoundEmitterPresenter, SoundEmitterView>, Pair<PromptIconPresenter, PromptIconView>>();

    On<sig::InstallerInitializedSignal>()
        .Then<LogOperation>("card between two evenings")
        .Then<BindSceneViewsOperation>()
        .Then<&repickCarousel>()
        .Then<CameraResetOperation>()
        .Then<LocationAmbienceOperation>()
        .Then<LocationLoopOperation>()
        .Then<&IAudioService::PlayLocationStart>()
        .Then<&FinishPhase>()
        .Then<&ISaveService::SaveCurrent>()
        .Then<&ISaveService::SaveProfile>()
        .Then<&IAppStateService::DisableAllMaps>()
        .Then<WaitOperation>(1.0f)
        .Then<EnableActionMapStep>(kInnMaps)
        .Then<&IAppStateService::SetAppState>(AppStateId::Location);
    On<sig::ScreenSignal>().ThenCancelOthers().Then<UnloadActiveSceneStep>();
}

ITransitionBuilder& EndingInstaller::declare() {
    BindPresenters<Pair<FocusGroupPresenter, FocusGroupView>, Pair<SoundEmitterPresenter, SoundEmitterView>>();
    // One of the endings comes out of white.
    On<sig::ScreenSignal>().ThenCancelOthers().ThenFire<sig::TintBlackRequested>().Then<UnloadActiveSceneStep>();
    return On<sig::InstallerInitializedSignal>()
        .Then<LogOperation>("the story's end")
        .Then<BindSceneViewsOperation>()
        .Then<&IAudioService::StopMusic>();
}

void OutcomeInstaller::InstallBindings() {
    BindPresenters<Pair<FlagScreenPresenter, FlagScreenView>, Pair<PicturedGuest, AnimatedCharacterView>>();
    // The taproom is still what it was a line ago.
    BindSingle<sig::SpriteReady, sig::ForceReady, sig::SpriteShown, sig::SpriteClicked, sig::OutdoorsSignal>();
    BindPresenters<Pair<InnPickedSprite, InnPickedSpriteView>, Pair<SoundViewPresenter, SoundView>,
                   Pair<ScheduledDecorationPresenter, ScheduledDecorationView>,
                   Pair<FadingSpritePresenter, FadingSpriteView>, Pair<AnimatedSpritePresenter, AnimatedSpriteView>,
                   Pair<ClickableSpriteEventPresenter, ClickableSpriteView>,
                   Pair<ChangingSpritePresenter, ChangingSpriteView>>();
    declare().Then<&ReplayNotes>();
}

void TimedScreenInstaller::InstallBindings() {
    BindPresenters<Pair<TimedScreenPresenter, TimedScreenView>>();
    declare();
}
