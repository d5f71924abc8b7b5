#include "game/menus/WebLink.h"

#include "engine/system/System.h"
#include "engine/ui/EventSystem.h"
#include "game/config/GameConfig.h"

static const std::string& addressOf(WebPage page) {
    constexpr std::string GameConfig::*addresses[] = {&GameConfig::SystemMenuLinkUrl, &GameConfig::GameMenuLinkUrl,
                                                      &GameConfig::TitleLinkUrlA, &GameConfig::TitleLinkUrlB,
                                                      &GameConfig::TitleLinkUrlC};
    return GameConfig::instance().*addresses[size_t(page)];
}

void WebLinkPresenter::Initialize() {
    const std::string& address = addressOf(View->Page);
    if (address.empty()) return View->Hide();
    Subscriptions += View->Clicked.AddListener([this, &address] {
        System::openUrl(address);
        if (appState_.IsPointing()) EventSystem::select(nullptr);
    });
}
