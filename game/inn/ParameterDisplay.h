/*
 * Pairs a view of two labels with a presenter that feeds them from a parameter and a notice
 * signal; the view knows neither source.
 */
#pragma once

#include "engine/text/Label.h"
#include "framework/Presenter.h"
#include "game/signals/InnSignals.h"

class IFmodIntParameterModel;

// How many evenings are over, and the latest notice.
class ParameterDisplayView : public FrameworkBehaviour {
  public:
    void SetValueText(std::string text) { value_->setText(std::move(text)); }
    // Nothing is queued: of two quick notices only the later one stays.
    void SetMessageText(std::string text) { message_->setText(std::move(text)); }

  private:
    Ref<Label> value_, message_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &ParameterDisplayView::value_, &ParameterDisplayView::message_>();
};

class ParameterDisplayPresenter : public Presenter<ParameterDisplayView> {
  public:
    ParameterDisplayPresenter(IFmodIntParameterModel& parameter, sig::TextNoticeSignal& notices)
        : parameter_(parameter), notices_(notices) {}
    void Initialize() override;

  private:
    // Held by reference, so both sources have to outlive this presenter.
    IFmodIntParameterModel& parameter_;
    sig::TextNoticeSignal& notices_;
};
