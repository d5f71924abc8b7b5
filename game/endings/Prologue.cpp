#include "game/endings/Prologue.h"

#include "game/config/TextListConfig.h"

void SmallSceneRelayPresenter::Initialize() {
    View->SetTracker(tracker_);
    Subscriptions += View->ScreenOneRequested.AddListener([this] { screens_.Fire(ScreenId::Inn); });
    Subscriptions += View->FirstRequested.AddListener([this] { hide_.Fire(); });
    Subscriptions += View->ValueChosen.AddListener([this](int value) { show_.Fire(value); });
    Subscriptions += View->SecondRequested.AddListener([this] { darken_.Fire(); });
}

void TextPopupView::SetText(std::string text) {
    text_->setText(std::move(text));
    Show();
}

void TextPopupPresenter::Initialize() {
    Subscriptions += show_.AddListener([this](int entry) { showEntry(entry); });
    Subscriptions += hide_.AddListener([this] { View->Hide(); });
    View->Hide();
}

void TextPopupPresenter::showEntry(int entry) {
    const auto& texts = TextListConfig::instance().Texts;
    if (!texts.empty()) View->SetText(texts[size_t(std::clamp(entry, 0, int(texts.size()) - 1))].text());
}
