#include "game/composition/GameTypes.h"

#include "engine/core/Types.h"
#include "framework/InstallerBase.h"
#include "game/camera/ViewportFitter.h"
#include "game/composition/ConfigTypes.h"
#include "game/composition/SceneCatalogue.h"
#include "game/persistence/PersistenceTypes.h"

// Each folder names its own types, in the file called after it: game/inn/InnTypes.cpp.
void registerAudioTypes();
void registerInputTypes();
void registerMenuTypes();
void registerSettingsTypes();
void registerTitleTypes();
void registerDialogueTypes();
void registerEveningTypes();
void registerInnTypes();
void registerMixingTypes();
void registerJournalTypes();
void registerRumorTypes();
void registerSharedTypes();
void registerTwitchTypes();

void registerGameTypes() {
    registerConfigTypes();
    registerPersistenceTypes();
    registerTypes<SceneCatalogue, SkipSceneInjection, GlobalViewMarker, ViewRoot, ViewportFitter>();
    registerAudioTypes();
    registerInputTypes();
    registerMenuTypes();
    registerSettingsTypes();
    registerTitleTypes();
    registerDialogueTypes();
    registerEveningTypes();
    registerInnTypes();
    registerMixingTypes();
    registerJournalTypes();
    registerRumorTypes();
    registerSharedTypes();
    registerTwitchTypes();
}
