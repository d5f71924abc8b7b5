#pragma once

#include "engine/anim/Curve.h"
#include "engine/text/Label.h"
#include "engine/ui/Selectable.h"
#include "framework/AudioEvent.h"
#include "framework/IInstaller.h"
#include "framework/Presenter.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/JournalSignals.h"

#include <optional>

// A card that says what is new, and is gone after a moment or when it is clicked.
class FadingToast : public Component {
  public:
    EventSignal Clicked;

    void Show(std::string_view text); // its first line says what kind of news this is
    void ShowExtra() { extra_->setActive(true); }
    void HideExtra() { extra_->setActive(false); }

  protected:
    void start() override;
    void update() override;

  private:
    Ref<Label> kind_, label_;
    Ref<CanvasGroup> canvasGroup_;
    Ref<Button> button_;
    Ref<GameObject> extra_; // what opens it, besides a click
    float duration_ = 4;    // seconds
    Curve alphaCurve_;      // over its life, from 0 to 1
    float startTime_ = 0;
    Subscription click_;

  public:
    static constexpr auto kFields =
        fields<&FadingToast::kind_, &FadingToast::label_, &FadingToast::canvasGroup_, &FadingToast::button_,
               &FadingToast::duration_, &FadingToast::alphaCurve_, &FadingToast::extra_>();
};

class FadingToastView : public FrameworkBehaviour {
  public:
    FadingToast& Add(); // in front of the last one; there is room for two

  private:
    Ref<Transform> container_;
    Ref<Prefab> toastPrefab_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &FadingToastView::container_, &FadingToastView::toastPrefab_>();
};

// A toast for everything the player learns. It leads to the journal's page about it.
class ToastPresenter : public Presenter<FadingToastView> {
  public:
    ToastPresenter(sig::RumorNoticeSignal& rumor, sig::RecipeNoticeSignal& recipe, sig::MixingItemNoticeSignal& item,
                   sig::CharacterNoticeSignal& character, sig::OpenJournalSignal& openJournal,
                   sig::JournalTabSignal& tab, IAudioEventTracker& tracker, IViewBinder& binder)
        : rumor_(rumor), recipe_(recipe), item_(item), character_(character), openJournal_(openJournal), tab_(tab),
          tracker_(tracker), binder_(binder) {}
    void Initialize() override;

  private:
    void showToast(const std::string& text, JournalTab about);

    sig::RumorNoticeSignal& rumor_;
    sig::RecipeNoticeSignal& recipe_;
    sig::MixingItemNoticeSignal& item_;
    sig::CharacterNoticeSignal& character_;
    sig::OpenJournalSignal& openJournal_;
    sig::JournalTabSignal& tab_;
    IAudioEventTracker& tracker_;
    IViewBinder& binder_;
    std::optional<AudioEvent> sound_;
    Ref<FadingToast> current_; // the one the player's key means
};
