#pragma once

#include "game/settings/SettingsApplier.h"
#include "game/settings/SubPage.h"

class AudioSettingsView : public SubPageView {
  public:
    static constexpr auto kFields = fields<SubPageView>();
};

// Volumes, heard at once.
class AudioSettingsPage : public SubPagePresenter<AudioSettingsView> {
  public:
    explicit AudioSettingsPage(SubPageServices& services) : SubPagePresenter(MainMenuEntryId::Audio, services) {}

  protected:
    void OnChanged(SettingKey) override { ApplyVolumes(Settings()); }
};
