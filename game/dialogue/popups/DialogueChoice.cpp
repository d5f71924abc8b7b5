#include "game/dialogue/popups/DialogueChoice.h"

#include "engine/time/Timers.h"
#include "engine/ui/EventSystem.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/persistence/ISaveService.h"

void DialogueChoiceView::Say(const std::string& words) {
    SetLabel(words);
    RectTransform& place = *object().rect();
    place.setSize({place.size().x, std::max(minHeight_, LabelHeight() + 54)});
}

void DialogueChoicePresenter::Initialize() {
    View->Disable();
    View->SetupSounds(tracker_, true);
    View->SetFontSize(saves_.Settings().TextSize());
    Subscriptions += offered_.AddListener([this](const DialogueChoice& choice) { offer(choice); });
    Subscriptions += View->Clicked.AddListener([this] { choose(); });
    Subscriptions += selected_.AddListener([this](int) {
        reveal_.end();
        place_.reset();
        View->Disable();
    });
    Subscriptions += textSize_.AddListener([this](int) {
        View->SetFontSize(saves_.Settings().TextSize());
        say();
    });
    Subscriptions += language_.AddListener([this] { say(); });
    Subscriptions += everyFrame([this] {
        keepSelection();
        watchPlace();
    });
    Subscriptions += appState_.SelectionRequested().AddListener([this] {
        if (View->IsActive() && View->Index == 0 && appState_.CurrentAppState() == AppStateId::Inn) View->Select();
    });
}

void DialogueChoicePresenter::offer(const DialogueChoice& choice) {
    if (choice.Index != View->Index) return;
    textKey_ = choice.Target->technicalName();
    say();
    press_.Begin(*View->get<CanvasGroup>()); // the last press read on to this
    reveal_ = after(GameConfig::instance().PopupFadeTime, [this] {
        View->Enable();
        reveal_ = nextFrame([this] { place_ = View->transform().position(); }); // once it is laid out
    });
}

void DialogueChoicePresenter::say() {
    if (!textKey_.empty()) View->Say(texts_.TextOf(textKey_));
}

void DialogueChoicePresenter::choose() {
    if (!press_.Counts()) return;
    if (!selectSound_) selectSound_.emplace(tracker_, SoundBank::instance().ChoiceSelectEvent);
    selectSound_->Play();
    selected_.Fire(View->Index);
    if (appState_.IsPointing()) EventSystem::select(nullptr);
}

// Without a pointer one of the choices is always selected.
void DialogueChoicePresenter::keepSelection() {
    const bool isNeeded = View->IsActive() && !appState_.IsPointing() && appState_.CurrentAppState() == AppStateId::Inn;
    if (!isNeeded) return;
    const GameObject* selected = EventSystem::selected();
    if (!selected || !selected->activeInHierarchy()) View->Select();
}

// What stands below it may come or go, such as what viewers are asked with. No press for that counts here.
void DialogueChoicePresenter::watchPlace() {
    const Vec3 place = View->transform().position();
    if (place_ && *std::exchange(place_, place) != place) press_.Begin(*View->get<CanvasGroup>());
}
