#pragma once

#include "engine/time/Timers.h"
#include "framework/Presenter.h"
#include "game/persistence/ISaveService.h"

// Says that the evening can no longer be written down, on whatever screen it comes to that.
class SavingNoticeView : public FrameworkBehaviour {
  public:
    float Seconds = 8;
    static constexpr auto kFields = fields<FrameworkBehaviour, &SavingNoticeView::Seconds>();
};

class SavingNoticePresenter : public Presenter<SavingNoticeView> {
  public:
    explicit SavingNoticePresenter(ISaveService& saves) : saves_(saves) {}
    void Initialize() override {
        View->Hide();
        Subscriptions += saves_.SavingFailed.on([this] {
            View->Show();
            after(View->Seconds, [this] { View->Hide(); }).tieTo(*View);
        });
    }

  private:
    ISaveService& saves_;
};
