#include "game/audio/AudioOperations.h"
#include "game/audio/SoundEmitter.h"
#include "game/composition/SceneOperations.h"
#include "game/composition/States.h"
#include "game/controls/FocusGroup.h"
#include "game/input/InputMapSteps.h"
#include "game/input/PromptIcon.h"
#include "game/title/Carousel.h"
#include "game/title/RandomSlotBook.h"

void GalleryInstaller::declare(const char* name) {
    BindPresenters<Pair<FocusGroupPresenter, FocusGroupView>, Pair<SoundEmitterPresenter, SoundEmitterView>,
                   Pair<PromptIconPresenter, PromptIconView>>();
    On<sig::InstallerInitializedSignal>().Then<LogOperation>(name).Then<BindSceneViewsOperation>();
    On<sig::ScreenSignal>()
        .ThenCancelOthers()
        .Then<&IAudioService::StopAll>()
        .Then<UnloadActiveSceneStep>()
        .Then<&IAppStateService::DisableAllMaps>();
}

void CarouselInstaller::InstallBindings() {
    BindPresenters<Pair<CarouselPresenter, CarouselView>>();
    declare("the cards of the house");
}

void SlotBookInstaller::InstallBindings() {
    BindPresenters<Pair<RandomSlotBookPresenter, RandomSlotView>>();
    declare("the guest book");
}
