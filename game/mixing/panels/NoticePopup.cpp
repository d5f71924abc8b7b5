/*
 * Turns a dialogue line that carries the flag into a popup with typed text and a speaker. A line
 * without the flag hides the popup again, and so does a held thing, looked for anew each frame.
 */
#include "game/mixing/panels/NoticePopup.h"

#include "engine/dialogue/DialogueDatabase.h"
#include "engine/time/Timers.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/things/texts/IDisplayNameService.h"
#include "game/things/texts/RecordTexts.h"

void NoticePopupView::ShowNotice(const std::string& text, const std::string& speaker, float pace) {
    Show();
    text_->ShowText(text, pace);
    text_->StartTyping();
    title_->setText(speaker);
}

void NoticePopupPresenter::Initialize() {
    View->Hide();
    Subscriptions += everyFrame([this] {
        if (things_.Find([](const IInteractable& thing) { return thing.IsHeld(); })) View->Hide();
    });
    Subscriptions += line_.AddListener([this](const EntryRecord& line) { onLine(line); });
}

void NoticePopupPresenter::onLine(const EntryRecord& line) {
    if (!line.SkipNarrationPopup) return View->Hide();
    const std::string said = resolveText(nullptr, texts_.Get(TextTable::Reactions, line.TextKey, 0));
    // A key without a text is shown as it stands. Either way tokens are resolved afterwards, so
    // they work in both.
    const std::string& text = said.empty() ? line.TextKey : said;
    const std::string speaker =
        line.IsNarration() ? tokens_.NarratorName() : names_.GetCurrentNamePair(line.SpeakerKey).First;
    View->ShowNotice(tokens_.Resolve(text), speaker, line.TypingSpeed);
}
