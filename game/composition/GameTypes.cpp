#include "game/composition/GameTypes.h"

#include "engine/core/Types.h"
#include "framework/ContainerInstallers.h"
#include "framework/InstallerBase.h"
#include "framework/streams/InputStreams.h"
#include "game/camera/ViewportFitter.h"
#include "game/composition/ConfigTypes.h"
#include "game/composition/SceneCatalogue.h"
#include "game/persistence/PersistenceTypes.h"

// Each folder names its own types, in the file called after it: game/inn/InnTypes.cpp.
void registerAudioTypes();
void registerControlTypes();
void registerDialogueTypes();
void registerEndingTypes();
void registerInnTypes();
void registerInputTypes();
void registerJournalTypes();
void registerMenuTypes();
void registerMixingTypes();
void registerRumorTypes();
void registerSettingsTypes();
void registerSharedTypes();
void registerThingTypes();
void registerTitleTypes();
void registerTwitchTypes();

void registerGameTypes() {
    registerConfigTypes();
    registerPersistenceTypes();
    registerTypes<SceneCatalogue, SkipSceneInjection, GlobalViewMarker, ViewRoot, ViewportFitter, GameObjectHandle,
                  KeyPressView>();
    registerAudioTypes();
    registerControlTypes();
    registerDialogueTypes();
    registerEndingTypes();
    registerInnTypes();
    registerInputTypes();
    registerJournalTypes();
    registerMenuTypes();
    registerMixingTypes();
    registerRumorTypes();
    registerSettingsTypes();
    registerSharedTypes();
    registerThingTypes();
    registerTitleTypes();
    registerTwitchTypes();
}
