#pragma once

#include "framework/ButtonSignal.h"
#include "game/menus/Question.h"
#include "game/settings/SubPage.h"

class SampleText;
class TypewriterText;

class GeneralSettingsView : public SubPageView {
  public:
    ButtonSignal ResetRequested;
    LocalizedString ResetPrompt;
    OptionSelector& Languages() const { return *languages_; }
    TypewriterText& Preview() const { return *preview_; }

  private:
    Ref<OptionSelector> languages_;
    Ref<TypewriterText> preview_;

  public:
    static constexpr auto kFields =
        fields<SubPageView, &GeneralSettingsView::ResetRequested, &GeneralSettingsView::ResetPrompt,
               &GeneralSettingsView::languages_, &GeneralSettingsView::preview_>();
};

// Language, how fast lines are typed, and what may be skipped.
class GeneralSettingsPage : public SubPagePresenter<GeneralSettingsView> {
  public:
    GeneralSettingsPage(SubPageServices& services, SampleText& sample, sig::LanguageChanged& languageChanged,
                        sig::SkipButtonVisibilityChanged& skipButton, sig::ConfirmRequested& ask,
                        sig::ConfirmAnswered& answered, sig::SkipSeenLinesOnlyOn& seenOnlyOn,
                        sig::SkipSeenLinesOnlyOff& seenOnlyOff)
        : SubPagePresenter(MainMenuEntryId::General, services), sample_(sample), languageChanged_(languageChanged),
          skipButton_(skipButton), resetting_(ask, answered), seenOnlyOn_(seenOnlyOn), seenOnlyOff_(seenOnlyOff) {}
    void Initialize() override;

  protected:
    void OnOpen() override;
    void OnChanged(SettingKey setting) override;

  private:
    void resetProfile();
    void announceSkipping();

    SampleText& sample_;
    sig::LanguageChanged& languageChanged_;
    sig::SkipButtonVisibilityChanged& skipButton_;
    Question resetting_;
    sig::SkipSeenLinesOnlyOn& seenOnlyOn_;
    sig::SkipSeenLinesOnlyOff& seenOnlyOff_;
};
