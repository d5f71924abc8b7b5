#include "game/inn/Toasts.h"

#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/input/PromptIcon.h"

void FadingToast::Show(std::string_view text) {
    const size_t end = std::min(text.find('\n'), text.size());
    kind_->setText(std::string(text.substr(0, end)));
    label_->setText(std::string(text.substr(std::min(end + 1, text.size()))));
    click_ = button_->onClick.on([this] {
        Clicked.Fire();
        destroy(object());
    });
}

void FadingToast::start() {
    startTime_ = Time::time();
    canvasGroup_->alpha = 0;
}

void FadingToast::update() {
    const float elapsed = Time::time() - startTime_;
    if (elapsed > duration_) return destroy(object());
    canvasGroup_->alpha = alphaCurve_.at(elapsed / duration_);
}

FadingToast& FadingToastView::Add() {
    GameObject& toast = Assets::instantiate(*toastPrefab_, container_.get());
    toast.transform().setSiblingIndex(0);
    if (container_->childCount() > 2) destroy(container_->child(2).object());
    return *toast.get<FadingToast>();
}

void ToastPresenter::Initialize() {
    sound_.emplace(tracker_, SoundBank::instance().ToastEvent);
    const auto announce = [this](Signal<std::string>& notice, JournalTab about) {
        Subscriptions += notice.AddListener([this, about](const std::string& text) { showToast(text, about); });
    };
    announce(rumor_, JournalTab::Board);
    announce(recipe_, JournalTab::Chart);
    announce(item_, JournalTab::MixingItems);
    announce(character_, JournalTab::Characters);
    Subscriptions += GameConfig::instance().InputActions()[InnActions::OpenNotice].performed.on([this](InputAction&) {
        if (current_) current_->Clicked.Fire();
    });
}

void ToastPresenter::showToast(const std::string& text, JournalTab about) {
    FadingToast& toast = View->Add();
    toast.Show(text);
    toast.Clicked
        .AddListener([this, about] {
            tab_.Fire(about);
            openJournal_.Fire();
        })
        .detach();
    if (current_) current_->HideExtra();
    toast.ShowExtra();
    binder_.Bind(*toast.object().getInChildren<PromptIconView>());
    current_ = &toast;
    sound_->Play();
}
