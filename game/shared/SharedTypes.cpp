#include "engine/core/Types.h"
#include "game/shared/CanvasAttachPoint.h"
#include "game/shared/DeltaMarks.h"
#include "game/shared/EmptyClickDetector.h"
#include "game/shared/InteractiveItemView.h"
#include "game/shared/Motion.h"
#include "game/shared/PaletteRemap.h"
#include "game/shared/PickedSprite.h"
#include "game/shared/ScatterArea.h"
#include "game/shared/SelectionTextStyler.h"
#include "game/shared/SignalButton.h"

void registerSharedTypes() {
    registerTypes<TitlePickedSpriteView, InnPickedSpriteView, EmptyClickDetector, SignalButtonView, InteractiveItemView,
                  WobbleMotion, DelayedEnable, SelectionTextStyler, CanvasAttachPoint, PaletteRemap, DeltaMarks,
                  ScatterArea>();
    registerEffect(PaletteRemap::kEffect, PaletteRemap::Paint);
}
