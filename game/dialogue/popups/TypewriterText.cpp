/*
 * Drives the engine's typewriter and turns its callbacks into signals for sound, markers and
 * completion. ShowText must come first, as it sets the text and the waits and resets the count;
 * StartTyping then lets the letters appear. With each letter onCharacterVisible picks the wait for
 * the next, using visible_ as the index into the shown text.
 */
#include "game/dialogue/popups/TypewriterText.h"

#include "engine/core/Log.h"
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
        Log::info("text mark " + mark);
        if (mark == "beat") MarkerReached.Fire();
    });
}

// All waits grow with the pace: 0.05 seconds and a factor of 2 give 0.1 between letters.
void TypewriterText::ShowText(const std::string& text, float pace) {
    const GameConfig& config = GameConfig::instance();
    charWait_ = pace * config.TypewriterCharWaitFactor;
    repeatPunctuationWait_ = pace * config.TypewriterRepeatPunctuationFactor;
    typewriter_->setText(PrepareText(text));
    typewriter_->charWait = charWait_;
    typewriter_->longWait = pace * config.TypewriterLongWaitFactor;
    isComplete_ = false;
    visible_ = 0;
}

void TypewriterText::StartTyping() {
    // While typing is held by StopTypingWith this reports false; ResumeTyping reports true later
    // if the text is still being shown.
    Typing.Fire(typewriter_->enabled());
    typewriter_->start(true);
}

void TypewriterText::StopTyping() {
    typewriter_->stop();
    Typing.Fire(false);
}

void TypewriterText::StopTypingWith(AppStateId) {
    typewriter_->setEnabled(false);
    Typing.Fire(false);
}

void TypewriterText::ResumeTyping() {
    if (typewriter_->enabled()) return;
    typewriter_->setEnabled(true);
    if (typewriter_->isShowing()) Typing.Fire(true);
}

void TypewriterText::FinishTyping() {
    if (isComplete_) return;
    // A press may come before typing has begun, for instance during the fade, so it is started
    // here to have something to skip.
    if (!typewriter_->isShowing()) typewriter_->start(false);
    typewriter_->skip();
}

std::string TypewriterText::PrepareText(std::string text) {
    constexpr std::string_view kShort = "<!.>", kLong = "<!beat>";
    // The search goes on behind the replacement. A short mark at 1 grows from four characters to
    // seven, so the next search begins at 8.
    for (size_t at = 0; (at = text.find(kShort, at)) != text.npos; at += kLong.size())
        text.replace(at, kShort.size(), kLong);
    return text;
}

void TypewriterText::onCharacterVisible(char32_t letter) {
    const int interval = SoundBank::instance().TypewriterTickInterval;
    // An interval of 3 ticks at letters 0, 3 and 6. Zero ticks at every letter and must be tested
    // first, as it can't divide.
    if (interval == 0 || visible_ % interval == 0) CharactersTyped.Fire();
    const std::u32string& text = typewriter_->shownText();
    // In "Oh... yes" the first two dots get the short wait, and the third the usual one because a
    // space follows. The bound keeps the look ahead inside the text and leaves the last two
    // letters at the usual wait.
    const bool isWithinDots =
        visible_ + 2 < int(text.size()) && isPunctuation(letter) && isPunctuation(text[visible_ + 1]);
    typewriter_->charWait = isWithinDots ? repeatPunctuationWait_ : charWait_;
    ++visible_;
}
