#pragma once

#include "game/settings/SubPage.h"

class ControlsSettingsView : public SubPageView {
  public:
    IconOptionSelector& ConfirmButton() const { return *confirmButton_; }

  private:
    Ref<IconOptionSelector> confirmButton_;

  public:
    static constexpr auto kFields = fields<SubPageView, &ControlsSettingsView::confirmButton_>();
};

// How far sticks must be pushed, how fast things are carried, and which button of the gamepad confirms.
class ControlsSettingsPage : public SubPagePresenter<ControlsSettingsView> {
  public:
    ControlsSettingsPage(SubPageServices& services, sig::PromptStyleSignal& promptStyle)
        : SubPagePresenter(MainMenuEntryId::Controls, services), promptStyle_(promptStyle) {}
    void Initialize() override;

  protected:
    void OnOpen() override;
    void OnChanged(SettingKey setting) override;

  private:
    void showPrompts();
    void revert(); // the selected slider, to where it was when the page was opened

    sig::PromptStyleSignal& promptStyle_;
    SettingsStore opened_;
};
