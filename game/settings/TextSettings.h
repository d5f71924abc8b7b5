/*
 * Declares the text page of the settings: a view that adds a preview to the common page, and a
 * presenter tied to the Text entry of the menu. The base presenter calls OnOpen once the rows are
 * shown, and OnChanged once a new value is stored.
 */
#pragma once

#include "game/settings/SubPage.h"

class SampleText;
class TypewriterText;

class TextSettingsPageView : public SubPageView {
  public:
    TypewriterText& Preview() const { return *preview_; }

  private:
    Ref<TypewriterText> preview_;

  public:
    static constexpr auto kFields = fields<SubPageView, &TextSettingsPageView::preview_>();
};

// How large lines are written, and how much ornament there is about them and in the journal.
class TextSettingsPagePresenter : public SubPagePresenter<TextSettingsPageView> {
  public:
    TextSettingsPagePresenter(SubPageServices& services, SampleText& sample, sig::TextSizeChanged& sizeChanged,
                              sig::DecorationChangedSignal& decorationChanged)
        : SubPagePresenter(MainMenuEntryId::Text, services), sample_(sample), sizeChanged_(sizeChanged),
          decorationChanged_(decorationChanged) {}

  protected:
    void OnOpen() override;
    void OnChanged(SettingKey setting) override;

  private:
    // Kept by reference like the two signals, so they must outlive the presenter.
    SampleText& sample_;
    sig::TextSizeChanged& sizeChanged_;
    sig::DecorationChangedSignal& decorationChanged_;
};
