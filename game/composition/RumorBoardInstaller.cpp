#include "game/audio/AudioOperations.h"
#include "game/audio/SoundEmitter.h"
#include "game/camera/CameraOperations.h"
#include "game/composition/SceneOperations.h"
#include "game/composition/States.h"
#include "game/composition/StoryOperations.h"
#include "game/controls/SignalButton.h"
#include "game/dialogue/DialogueInstaller.h"
#include "game/dialogue/tutorial/TutorialOverlay.h"
#include "game/evening/ISceneCharacter.h"
#include "game/input/InputMapSteps.h"
#include "game/input/PromptIcon.h"
#include "game/rumors/RumorBoardPresenter.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/MixingSignals.h"

void RumorBoardInstaller::InstallBindings() {
    using namespace sig;
    BindConversationSignals();
    BindConversationPresenters();
    BindPresenters<Pair<RumorBoardPresenter, RumorBoardView>, Pair<SignalButtonPresenter, SignalButtonView>,
                   Pair<PromptIconPresenter, PromptIconView>, Pair<SoundEmitterPresenter, SoundEmitterView>,
                   Pair<TutorialOverlayPresenter, EmptyClickDetector>>();
    BindSingle<SharedList<ISceneCharacter>>(); // nobody is here

    On<InstallerInitializedSignal>()
        .Then<LogOperation>("rumor board")
        .ThenFire<TintBlackRequested>()
        .Then<CameraResetOperation>()
        .ThenChangeState<DialogueInstaller>()
        .Then<BindSceneViewsOperation>()
        .Then<&IAppStateService::DisableAllMaps>()
        .Then<EnableActionMapStep>(kRumorBoardMaps)
        .Then<&IAppStateService::SetAppState>(AppStateId::RumorBoard)
        .Then<GameStateLoopOperation>(true)
        .ThenFire<TutorialOpenRequested>();
    On<TutorialShowRequested>().ThenFire<StartRequested>();
    On<TutorialCloseRequested>().ThenFire<RecordStartRequested>().ThenFire<ConversationEnded>();

    On<ScreenSignal>().ThenCancelOthers().Then<UnloadActiveSceneStep>();
}
