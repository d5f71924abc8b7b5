#include "engine/text/Typewriter.h"

#include "engine/time/Timers.h"

namespace engine {

namespace {
bool endsSentence(char32_t code) { return std::u32string_view(U".!?…。！？").find(code) != std::u32string_view::npos; }
}

void Typewriter::setText(std::string_view marked) {
    StyledText text = parseMarkup(marked);
    shown_.clear();
    for (const StyledLetter& letter : text.letters) shown_ += letter.code;
    marks_ = std::move(text.marks);
    next_ = nextMark_ = 0;
    wait_ = 0;
    showing_ = finished_ = false;
    if (!label) return;
    label->setText(std::string(marked));
    label->visibleCharacters = 0;
}

void Typewriter::start(bool restart) {
    if (!object().activeInHierarchy() || (finished_ && !restart)) return;
    if (restart) {
        next_ = nextMark_ = 0;
        wait_ = 0;
        finished_ = false;
        if (resetSpeedAtStart) speed = 1;
        if (label) label->visibleCharacters = 0;
    }
    showing_ = true;
}

void Typewriter::stop() { showing_ = false; }

void Typewriter::skip() {
    if (!showing_) return;
    next_ = shown_.size();
    if (label) label->visibleCharacters = -1;
    passMarks();
    if (showing_) finish();
}

// A handler may stop or restart the typing; what is left then waits.
void Typewriter::passMarks() {
    while (showing_ && nextMark_ < marks_.size() && marks_[nextMark_].at <= next_) {
        const std::string name = marks_[nextMark_++].name;
        message.emit(name);
    }
}

void Typewriter::finish() {
    showing_ = false;
    finished_ = true;
    if (label) label->visibleCharacters = -1;
    textShown.emit();
}

void Typewriter::update() {
    if (!showing_) return;
    wait_ -= Time::delta();
    while (showing_ && wait_ <= 0) {
        passMarks();
        if (!showing_) return;
        if (next_ >= shown_.size()) return finish();
        showNext();
        if (next_ < shown_.size()) continue;
        passMarks();
        if (showing_ && next_ >= shown_.size()) finish();
        return;
    }
}

void Typewriter::showNext() {
    const char32_t shown = shown_[next_++];
    const bool sentenceEnds = endsSentence(shown) && (next_ >= shown_.size() || !endsSentence(shown_[next_]));
    if (label) label->visibleCharacters = int(next_);
    characterVisible.emit(shown);
    wait_ += sentenceEnds ? longWait : charWait;
}

}
