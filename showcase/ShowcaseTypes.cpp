/*
 * Registers the component types that scenes of the showcase are built from, in one call.
 */
#include "showcase/ShowcaseTypes.h"

#include "engine/core/Types.h"
#include "showcase/EffectCycler.h"
#include "showcase/EffectHelpers.h"
#include "showcase/EffectPlayers.h"
#include "showcase/ObjectCycler.h"
#include "showcase/ProjectileLauncher.h"
#include "showcase/ShowcaseSceneMenu.h"
#include "showcase/Stage.h"

// A new component of the showcase has to be added to one of these lists.
void registerShowcaseTypes() {
    using namespace engine;
    // Types of the engine itself; Projectile, for one, looks for a Rigidbody and a SphereCollider
    // on its object.
    registerTypes<SphereCollider, BoxCollider, Rigidbody>();
    registerTypes<OrbitCamera, EffectCycler, PooledEffectCycler, EffectSequencer, EffectRepeater>();
    registerTypes<ProjectileLauncher, LauncherLabel, Projectile, ObjectCycler, CyclerInput, CycleButton>();
    registerTypes<LightFade, LightGlow, PitchRandomizer, Rotator, StretchPulse, RespawningTarget, FacesCamera>();
    registerTypes<ShowcaseSceneMenu, Stage>();
}
