#pragma once

#include "engine/anim/Animator.h"
#include "engine/text/Label.h"
#include "engine/ui/Selectable.h"
#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "framework/SharedValue.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

#include <optional>

class IAudioParameterModel;
class ISaveService;
class ITextVariantTables;
struct ArticyObjectTexts;
struct TimedCaption;

// The card between two evenings: comes out of the dark, then its words appear, and then the player may go on.
class ObjectTextPanelView : public FrameworkBehaviour {
  public:
    EventSignal ContinueClicked; // once

    void Open(bool hold); // true: stays dark for a while
    void SetTexts(const ArticyObjectTexts& texts);

  private:
    void uncover();
    void showContent();

    Ref<CanvasGroup> cover_;
    Ref<GameObject> content_;
    Ref<Animator> animator_; // of the content; the player waits for its first state to end
    Ref<Label> titleText_, secondText_, thirdText_;
    Ref<Button> continueButton_;
    Ref<CanvasGroup> wayOn_; // what the button stands in: keeps it from being pressed, and it looks as it will
    float holdTime_ = 1;
    Subscription click_, next_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &ObjectTextPanelView::cover_, &ObjectTextPanelView::content_,
               &ObjectTextPanelView::animator_, &ObjectTextPanelView::titleText_, &ObjectTextPanelView::secondText_,
               &ObjectTextPanelView::thirdText_, &ObjectTextPanelView::continueButton_, &ObjectTextPanelView::wayOn_,
               &ObjectTextPanelView::holdTime_>();
};

class ObjectTextPanelPresenter : public Presenter<ObjectTextPanelView> {
  public:
    ObjectTextPanelPresenter(IAudioParameterModel& evening, IAudioEventTracker& tracker, sig::ScreenSignal& screens,
                             sig::LanguageChanged& languageChanged, ITextVariantTables& texts, ISaveService& saves,
                             SharedValue<TimedCaption>& caption)
        : evening_(evening), tracker_(tracker), screens_(screens), languageChanged_(languageChanged), texts_(texts),
          saves_(saves), caption_(caption) {}
    void Initialize() override;

  private:
    void open();
    void refreshTexts();
    void goOn();

    IAudioParameterModel& evening_;
    IAudioEventTracker& tracker_;
    sig::ScreenSignal& screens_;
    sig::LanguageChanged& languageChanged_;
    ITextVariantTables& texts_;
    ISaveService& saves_;
    SharedValue<TimedCaption>& caption_;
    std::optional<AudioEvent> openSound_, continueSound_;
};
