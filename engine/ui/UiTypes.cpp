#include "engine/core/Phases.h"
#include "engine/core/Types.h"
#include "engine/text/Label.h"
#include "engine/ui/Collider2D.h"
#include "engine/ui/Controls.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Layout.h"

namespace engine {

void phases::registerUiTypes() {
    registerTypes<RectTransform, Canvas, CanvasGroup, Image, MeshGraphic, EventSystemModule>();
    registerTypes<Button, Toggle, Slider, TextField, Dropdown, Scrollbar, ScrollArea>();
    registerTypes<HorizontalLayout, VerticalLayout, GridLayout>();
    registerTypes<BoxCollider2D, CircleCollider2D, PolygonCollider2D>();
}

}
