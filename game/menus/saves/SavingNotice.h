#pragma once

#include "framework/Presenter.h"
#include "game/persistence/ISaveService.h"

// Says that the evening can no longer be written down, on whatever screen it comes to that and until it can be again:
// whoever closes the window in the meantime knows what is lost.
struct SavingNoticeView : FrameworkBehaviour {};

class SavingNoticePresenter : public Presenter<SavingNoticeView> {
  public:
    explicit SavingNoticePresenter(ISaveService& saves) : saves_(saves) {}
    void Initialize() override {
        View->Hide();
        Subscriptions += saves_.LosingLines.on([this](bool areLost) { View->object().setActive(areLost); });
    }

  private:
    ISaveService& saves_;
};
