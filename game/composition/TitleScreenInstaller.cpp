#include "game/composition/States.h"

#include "game/audio/AudioOperations.h"
#include "game/audio/SignalSound.h"
#include "game/audio/SoundEmitter.h"
#include "game/composition/SceneOperations.h"
#include "game/controls/FlowButton.h"
#include "game/controls/FocusGroup.h"
#include "game/controls/InputModeVisibility.h"
#include "game/input/InputMapSteps.h"
#include "game/input/PromptIcon.h"
#include "game/menus/WebLink.h"
#include "game/shared/MarkerObject.h"
#include "game/shared/PickedSprite.h"
#include "game/title/HoldToggle.h"
#include "game/title/ScreenButton.h"
#include "game/title/TitleScreen.h"

// The story's places have sound of their own; the small screens beside the title keep what the title plays.
static bool endsTitleSound(const SignalBase& requested) {
    const ScreenId screen = requested.GetLastArgument<ScreenId>();
    return screen == ScreenId::Title || screen == ScreenId::Inn || screen == ScreenId::Location ||
           screen == ScreenId::Outcome || screen == ScreenId::TimedScreen;
}

void TitleScreenInstaller::InstallBindings() {
    BindPresenters<Pair<FlowButtonPresenter, FlowButtonView>, Pair<SoundEmitterPresenter, SoundEmitterView>,
                   Pair<SignalSoundPresenter, SignalSoundView>, Pair<TitleScreenPresenter, TitleScreenView>,
                   Pair<HoldTogglePresenter, HoldToggleView>, Pair<ScreenButtonPresenter, ScreenButtonView>,
                   Pair<FocusGroupPresenter, FocusGroupView>, Pair<PromptIconPresenter, PromptIconView>,
                   Pair<InputModeVisibilityPresenter, InputModeVisibilityView>, Pair<WebLinkPresenter, WebLinkView>,
                   Pair<TitlePickedSprite, TitlePickedSpriteView>>();

    On<sig::InstallerInitializedSignal>()
        .Then<LogOperation>("title")
        .Then<&spawnMarkerObject>()
        .Then<&IAudioService::PlayTitleAmbience>()
        .Then<&IAudioService::PlayMenuMusic>()
        .Then<BindSceneViewsOperation>();

    On<sig::ScreenSignal>().If(endsTitleSound).Then<&IAudioService::StopTitleAmbience>();
    On<sig::ScreenSignal>().ThenCancelOthers().Then<UnloadActiveSceneStep>();
}
