#include "engine/core/Types.h"
#include "game/inn/AnimatedCharacter.h"
#include "game/inn/AnimatedPagedBook.h"
#include "game/inn/CharacterView.h"
#include "game/inn/FastForward.h"
#include "game/inn/FlipBook.h"
#include "game/inn/Hotspot.h"
#include "game/inn/InnPanels.h"
#include "game/inn/InnSceneView.h"
#include "game/inn/Keepsakes.h"
#include "game/inn/NoticePanel.h"
#include "game/inn/PagedBook.h"
#include "game/inn/ParameterDisplay.h"
#include "game/inn/RandomIdle.h"
#include "game/inn/ScheduledDecoration.h"
#include "game/inn/ScreenEffects.h"
#include "game/inn/StepPrompt.h"
#include "game/inn/Toasts.h"

void registerInnTypes() {
    registerTypes<CharacterView, AnimatedCharacterView, InnSceneView, VisitorSlotAnchor, ServedItemSlot, FloatingMarker,
                  InnMarker, ParameterDisplayView, StepPromptView, PagedBookView, PageEntry, RandomIdle,
                  FmodEventEmitter, FadingToast, FadingToastView, NoticePanelView, ToggleButtonView,
                  SettingToggleButtonView, FadingSpriteView, AnimatedSpriteView, ChangingSpriteView,
                  ClickableSpriteView, TimedNoticeView, StateGatedPanelView, SlidingPanelView, Hotspot, TouchHotspot,
                  ToggleOnHotspot, ToggleOffHotspot, ScreenEffectView, ScheduledDecorationView, AnimatedPagedBookView,
                  FlipBookView>();
}
