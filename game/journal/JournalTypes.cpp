/*
 * Hands the component classes of the journal to the engine's type registration in a single call.
 */
#include "engine/core/Types.h"
#include "game/journal/ButtonLift.h"
#include "game/journal/JournalBoardPage.h"
#include "game/journal/JournalButton.h"
#include "game/journal/JournalChartPage.h"
#include "game/journal/JournalCollectionPage.h"
#include "game/journal/JournalEntryGroup.h"
#include "game/journal/JournalEntryList.h"
#include "game/journal/JournalEntryPanel.h"
#include "game/journal/JournalIconButton.h"
#include "game/journal/JournalListPage.h"
#include "game/journal/JournalLogPage.h"
#include "game/journal/JournalMixingItemPage.h"
#include "game/journal/JournalNoticeCard.h"
#include "game/journal/JournalRumorPage.h"
#include "game/journal/JournalView.h"
#include "game/journal/PageTurner.h"
#include "game/journal/TintedLabel.h"
#include "game/journal/TwoTextColorView.h"

void registerJournalTypes() {
    // A new journal component needs its class in this list as well as its header above. The list
    // goes by class, not by header: JournalLogRow and HudBadgeView, for instance, have no header
    // of their own name here. JournalBookmark is not in it, being a plain struct that JournalView
    // holds by value.
    registerTypes<JournalView, PageTurner, ButtonLift, TintedLabel, TwoTextColorView, JournalIconButton,
                  JournalListPage, JournalLogPage, JournalLogRow, JournalChartPage, JournalRumorPage,
                  JournalMixingItemPage, JournalCollectionPage, JournalCollectionRow, JournalNoticeCard, HudBadgeView,
                  JournalButtonView, JournalShortcutView, JournalBoardPage, JournalEntryList, JournalEntryGroup,
                  JournalEntryButton, JournalEntryPanelView>();
}
