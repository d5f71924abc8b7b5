#include "engine/core/Types.h"
#include "game/shared/CanvasAttachPoint.h"
#include "game/shared/DeltaMarks.h"
#include "game/shared/HoverClickPicker.h"
#include "game/shared/InteractiveItemView.h"
#include "game/shared/Motion.h"
#include "game/shared/PaletteRemap.h"
#include "game/shared/PickedSprite.h"
#include "game/shared/SceneReferenceLoader.h"

void registerSharedTypes() {
    registerTypes<TitlePickedSpriteView, InnPickedSpriteView, InteractiveItemView, WobbleMotion, DelayedEnable,
                  CanvasAttachPoint, PaletteRemap, DeltaMarks, HoverClickTarget, HoverClickPicker,
                  SceneReferenceLoader>();
    registerEffect(PaletteRemap::kEffect, PaletteRemap::Paint);
}
