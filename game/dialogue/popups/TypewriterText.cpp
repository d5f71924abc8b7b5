#include "game/dialogue/popups/TypewriterText.h"

#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"

namespace {
bool isPunctuation(char32_t letter) {
    return std::u32string_view(U"!-.;?…。！？").find(letter) != std::u32string_view::npos;
}
}

void TypewriterText::awake() {
    typewriter_->resetSpeedAtStart = false;
    typing_ += typewriter_->textShown.on([this] {
        isComplete_ = true;
        Typing.Fire(false);
        TextCompleted.Fire();
    });
    typing_ += typewriter_->characterVisible.on([this](char32_t letter) { onCharacterVisible(letter); });
    typing_ += typewriter_->message.on([this](const std::string& mark) {
        if (mark == "beat") MarkerReached.Fire();
    });
}

void TypewriterText::ShowText(const std::string& text, float pace) {
    const GameConfig& config = GameConfig::instance();
    charWait_ = pace * config.TypewriterCharWaitFactor;
    repeatPunctuationWait_ = pace * config.TypewriterRepeatPunctuationFactor;
    typewriter_->setText(text);
    typewriter_->charWait = charWait_;
    typewriter_->longWait = pace * config.TypewriterLongWaitFactor;
    isComplete_ = false;
    visible_ = 0;
}

void TypewriterText::StartTyping() {
    Typing.Fire(true);
    typewriter_->start(true);
}

void TypewriterText::StopTyping() {
    typewriter_->stop();
    Typing.Fire(false);
}

void TypewriterText::FinishTyping() {
    if (isComplete_) return;
    if (!typewriter_->isShowing()) typewriter_->start(false);
    typewriter_->skip();
}

void TypewriterText::onCharacterVisible(char32_t letter) {
    const int interval = SoundBank::instance().TypewriterTickInterval;
    if (interval == 0 || visible_ % interval == 0) CharactersTyped.Fire();
    const std::u32string& text = typewriter_->shownText();
    const bool isWithinDots =
        visible_ + 2 < int(text.size()) && isPunctuation(letter) && isPunctuation(text[visible_ + 1]);
    typewriter_->charWait = isWithinDots ? repeatPunctuationWait_ : charWait_;
    ++visible_;
}
