#include "game/endings/ObjectTextPanel.h"

#include "engine/anim/Tweens.h"
#include "engine/time/Timers.h"
#include "game/config/SoundBank.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/menus/ScreenFaderPresenter.h"
#include "game/persistence/ISaveService.h"
#include "game/things/texts/ArticyObjectTexts.h"

void ObjectTextPanelView::Open(bool hold) {
    click_ = continueButton_->onClick.on([this] { // a double click would lead two steps on
        continueButton_->setInteractable(false);
        click_.end();
        ContinueClicked.Fire();
    });
    cover_->object().setActive(true);
    cover_->alpha = 1;
    next_ = after(hold ? holdTime_ : 0, [this] { uncover(); });
}

void ObjectTextPanelView::uncover() {
    Tweens::alpha(*cover_, 0, 0.3f).onDone([this] { showContent(); });
}

void ObjectTextPanelView::showContent() {
    cover_->object().setActive(false);
    content_->setActive(true);
    next_ = after(animator_->current().length, [this] { wayOn_->interactable = true; });
}

void ObjectTextPanelView::SetTexts(const ArticyObjectTexts& texts) {
    titleText_->setText(texts.Text1);
    secondText_->setText(texts.Text2);
    thirdText_->setText(texts.Text3);
}

void ObjectTextPanelPresenter::Initialize() {
    openSound_.emplace(tracker_, SoundBank::instance().MenuOpenEvent);
    continueSound_.emplace(tracker_, SoundBank::instance().CardContinueEvent);
    if (caption_.HasValue()) { // is still to be read on the screen's cover
        Subscriptions += after(caption_->Seconds, [this] { open(); });
        caption_.Clear();
    } else {
        open();
    }
    refreshTexts();
    Subscriptions += languageChanged_.AddListener([this] { refreshTexts(); });
    Subscriptions += View->ContinueClicked.AddListener([this] { goOn(); });
}

void ObjectTextPanelPresenter::open() {
    View->Open(evening_.Step() != EveningStep::None);
    openSound_->Play();
}

void ObjectTextPanelPresenter::refreshTexts() {
    if (const auto texts =
            ArticyObjectTexts::Build(saves_.GameState().StageObjectId, texts_, saves_.Settings().Language()))
        View->SetTexts(*texts);
}

void ObjectTextPanelPresenter::goOn() {
    if (evening_.Step() != EveningStep::None) evening_.Advance();
    continueSound_->Play();
    screens_.Fire(ScreenId::Inn);
}
