#include "game/menus/SystemMenu.h"

#include "game/menus/ReturnToTitle.h"
#include "game/persistence/ISaveService.h"

void SystemMenuPresenter::Initialize() {
    View->Hide();
    Subscriptions += openRequested_.AddListener([this] {
        View->Show();
        input_.Take(AppStateId::SystemMenu, {InputMapId::DefaultUI});
        hints_.Fire("systemMenuOpened");
    });
    Subscriptions += screenRequested_.AddListener([this](ScreenId) {
        View->Hide();
        input_.Forget();
    });
    Subscriptions +=
        View->ReturnToTitleClicked.AddListener([this] { leave([this] { ReturnToTitle(audio_, cover_); }); });
    Subscriptions += View->QuitClicked.AddListener([this] { leave([] { App::quit(); }); });
}

void SystemMenuPresenter::leave(std::function<void()> way) {
    leaving_.AskIf(saves_.IsLosingLines(), View->LeaveUnkeptQuestion.text(), std::move(way));
}
