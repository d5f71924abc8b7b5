#include "game/composition/States.h"
#include "game/journal/JournalBoardPage.h"
#include "game/journal/JournalChartPage.h"
#include "game/journal/JournalCollectionPage.h"
#include "game/journal/JournalEntryList.h"
#include "game/journal/JournalEntryPanel.h"
#include "game/journal/JournalListPage.h"
#include "game/journal/JournalLogPage.h"
#include "game/journal/JournalMixingItemPage.h"
#include "game/journal/JournalPresenter.h"
#include "game/journal/JournalRumorPage.h"
#include "game/twitch/TwitchPollPanel.h"

// A page is a prefab in prefabs/journal/, named in book.json with its bookmark, and a pair here.
void JournalInstaller::InstallBindings() {
    BindPresenters<Pair<JournalPresenter, JournalView>, Pair<JournalEntryPanelPresenter, JournalEntryPanelView>,
                   Pair<JournalListPagePresenter, JournalListPage>, Pair<JournalLogPagePresenter, JournalLogPage>,
                   Pair<JournalChartPagePresenter, JournalChartPage>, Pair<JournalRumorPagePresenter, JournalRumorPage>,
                   Pair<JournalMixingItemPagePresenter, JournalMixingItemPage>,
                   Pair<JournalCollectionPagePresenter, JournalCollectionPage>,
                   Pair<JournalBoardPagePresenter, JournalBoardPage>, Pair<JournalEntryListPresenter, JournalEntryList>,
                   Pair<TwitchPollPanelPresenter, TwitchPollPanelView>>();
    On<sig::InstallerInitializedSignal>().Then<LogOperation>("journal").Then<BindSceneViewsOperation>();
}
