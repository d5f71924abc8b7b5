#include "game/mixing/panels/NoticePopup.h"

#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/texts/IDisplayNameService.h"
#include "game/dialogue/texts/ITextVariantTables.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/persistence/ISaveService.h"

void NoticePopupView::Setup() {
    completed_ = text_->TextCompleted.AddListener([this] { hiding_ = after(hideDelay_, [this] { Hide(); }); });
    Hide();
}

void NoticePopupView::ShowNotice(const std::string& text, const std::string& speaker, float pace) {
    hiding_.end();
    Show();
    text_->ShowText(text, pace);
    text_->StartTyping();
    title_->setText(speaker);
}

void NoticePopupPresenter::Initialize() {
    View->Setup();
    Subscriptions += line_.AddListener([this](const EntryRecord& line) { onLine(line); });
}

void NoticePopupPresenter::onLine(const EntryRecord& line) {
    if (!line.SkipNarrationPopup) return View->Hide();
    const std::string text =
        tables_.GetText(TextTable::Reactions, line.TextKey, saves_.Settings().DatabaseLanguage(), 0);
    const std::string speaker = visitor_.HasValue() ? names_.GetCurrentNamePair(visitor_->Id()).First
                                                    : GameConfig::instance().LanguageDependentText.text();
    View->ShowNotice(tokens_.Resolve(text), speaker, line.TypingSpeed);
}
