#pragma once

#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/input/IAppStateService.h"

enum class WebPage { SystemMenu, GameMenu, TitleA, TitleB, TitleC }; // which address of the configuration
constexpr auto enumNames(WebPage) {
    return std::to_array<std::string_view>({"SystemMenu", "GameMenu", "TitleA", "TitleB", "TitleC"});
}

// A button that opens a page in the browser. It is there only when the configuration has an address for it.
class WebLinkView : public FrameworkBehaviour {
  public:
    ButtonSignal Clicked;
    WebPage Page{};
    static constexpr auto kFields = fields<FrameworkBehaviour, &WebLinkView::Clicked, &WebLinkView::Page>();
};

class WebLinkPresenter : public Presenter<WebLinkView> {
  public:
    explicit WebLinkPresenter(IAppStateService& appState) : appState_(appState) {}
    void Initialize() override;

  private:
    IAppStateService& appState_;
};
