#include "game/composition/TitleScreenInstaller.h"

#include "game/audio/AudioOperations.h"
#include "game/audio/SignalSoundView.h"
#include "game/audio/SoundEmitterView.h"
#include "game/composition/SceneOperations.h"
#include "game/menus/FlowButtonView.h"
#include "game/menus/FocusGroupView.h"
#include "game/title/TitleScreenPresenter.h"

// The story's places have sound of their own; the small screens beside the title keep what the title plays.
static bool endsTitleSound(const SignalBase& requested) {
    const ScreenId screen = requested.GetLastArgument<ScreenId>();
    return screen == ScreenId::Title || screen == ScreenId::Inn || screen == ScreenId::Location ||
           screen == ScreenId::TimedScreen;
}

void TitleScreenInstaller::InstallBindings() {
    BindPresenters<Pair<FlowButtonPresenter, FlowButtonView>, Pair<SoundEmitterPresenter, SoundEmitterView>,
                   Pair<SignalSoundPresenter, SignalSoundView>, Pair<TitleScreenPresenter, TitleScreenView>,
                   Pair<FocusGroupPresenter, FocusGroupView>>();

    On<sig::InstallerInitializedSignal>()
        .Then<LogOperation>("title")
        .Then<PlayEventAOperation>()
        .Then<PlayMenuMusicOperation>()
        .Then<BindSceneViewsOperation>();

    On<sig::ScreenSignal>().If(endsTitleSound).Then<StopEventAOperation>();
    On<sig::ScreenSignal>().ThenCancelOthers().Then<UnloadActiveSceneStep>();
}
