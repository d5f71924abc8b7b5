#include "game/composition/GameTypes.h"

#include "engine/core/Types.h"
#include "game/audio/SignalSoundView.h"
#include "game/audio/SoundEmitterView.h"
#include "game/camera/ViewportFitter.h"
#include "game/composition/SceneCatalogue.h"
#include "game/config/ConfigTypes.h"
#include "game/input/PromptIconView.h"
#include "game/menus/FlowButtonView.h"
#include "game/menus/FocusGroupView.h"
#include "game/menus/InputModeVisibilityView.h"
#include "game/menus/ScreenFaderView.h"
#include "game/persistence/PersistenceTypes.h"
#include "game/title/TitleScreenView.h"

void registerGameTypes() {
    registerConfigTypes();
    registerPersistenceTypes();
    registerTypes<SceneCatalogue>();
    registerTypes<SoundEmitterView, ToggleSoundEmitterView, SignalSoundView, PromptIconView>();
    registerTypes<ViewportFitter, ScreenFaderView, FocusGroupView, FlowButtonView, InputModeVisibilityView>();
    registerTypes<TitleScreenView>();
}
