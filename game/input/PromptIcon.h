#pragma once

#include "engine/ui/Graphic.h"
#include "framework/Presenter.h"
#include "game/input/DevicePrompts.h"
#include "game/input/IAppStateService.h"
#include "game/signals/MenuSignals.h"

class ISaveService;

// A row of square pictures that is filled anew whenever the prompt changes. It only grows: what is too much is hidden.
class PromptIconRow {
  public:
    void Show(const std::vector<Ref<Sprite>>& sprites, Transform& parent);

  private:
    std::vector<Ref<Image>> icons_;
    Subscription nextFrame_;
};

// The buttons or keys of one action; hidden while the mouse is in use.
class PromptIconView : public FrameworkBehaviour {
  public:
    PromptAction IconId{};
    void SetSprites(const std::vector<Ref<Sprite>>& sprites);

  private:
    Ref<Transform> iconParent_; // this object when empty
    PromptIconRow icons_;

  public:
    static constexpr auto kFields = fields<FrameworkBehaviour, &PromptIconView::IconId, &PromptIconView::iconParent_>();
};

class PromptIconPresenter : public Presenter<PromptIconView> {
  public:
    PromptIconPresenter(IAppStateService& appState, ISaveService& saves, sig::PromptStyleSignal& inputOption)
        : appState_(appState), saves_(saves), inputOption_(inputOption) {}
    void Initialize() override;

  private:
    void refresh();
    IAppStateService& appState_;
    ISaveService& saves_;
    sig::PromptStyleSignal& inputOption_;
};
