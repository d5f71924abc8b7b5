#include "engine/core/Types.h"
#include "game/menus/ConfirmDialog.h"
#include "game/menus/GameMenu.h"
#include "game/menus/MainMenu.h"
#include "game/menus/MenuEntryButton.h"
#include "game/menus/OptionPicker.h"
#include "game/menus/ScreenFaderView.h"
#include "game/menus/SystemMenu.h"
#include "game/menus/WebLink.h"
#include "game/menus/saves/SaveSlotBook.h"
#include "game/menus/saves/SaveSlotView.h"
#include "game/menus/saves/SavingNotice.h"

void registerMenuTypes() {
    registerTypes<ScreenFaderView, OptionPickerView, GameMenuView, SaveSlotView, SaveSlotBookView, SystemMenuView,
                  WebLinkView, ConfirmDialogView, MainMenuView, MenuEntryButton, SavingNoticeView>();
}
