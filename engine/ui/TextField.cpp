#include "engine/core/Utf8.h"
#include "engine/input/Input.h"
#include "engine/input/Keys.h"
#include "engine/text/Label.h"
#include "engine/time/Timers.h"
#include "engine/ui/Controls.h"
#include "engine/ui/EventSystem.h"

namespace engine {

namespace {
enum EditKey {
    Backspace = 8,
    Enter = 13,
    Escape = 27,
    Delete = 127,
    PadEnter = 271,
    Right = 275,
    Left = 276,
    Home = 278,
    End = 279
};
constexpr float kFirstRepeat = 0.45f, kNextRepeat = 0.04f, kBlink = 0.5f;

size_t before(const std::string& text, size_t at) {
    while (at > 0 && (text[--at] & 0xC0) == 0x80) {
    }
    return at;
}
size_t behind(const std::string& text, size_t at) {
    if (at < text.size()) ++at;
    while (at < text.size() && (text[at] & 0xC0) == 0x80) ++at;
    return at;
}
}

void TextField::awake() {
    caret_ = text_.size();
    show();
}

void TextField::setText(std::string text) {
    if (limit > 0)
        if (const auto letters = toUtf32(text); letters.size() > size_t(limit))
            text = toUtf8(std::u32string_view(letters).substr(0, size_t(limit)));
    if (text == text_) return;
    text_ = std::move(text);
    caret_ = editing_ ? cutUtf8(text_, caret_).size() : text_.size();
    show();
    const std::string now = text_; // a handler may set another one
    onChanged.emit(now);
}

void TextField::submit() { beginEdit(); }
void TextField::onPointerClick(const PointerEvent&) {
    if (takesClick()) beginEdit();
}
void TextField::onDeselect(const PointerEvent*) { endEdit(true); }
void TextField::onDisable() {
    Selectable::onDisable();
    endEdit(true);
}

void TextField::beginEdit() {
    if (std::exchange(editing_, true)) return;
    before_ = text_;
    caret_ = text_.size();
    editedAt_ = Time::time();
    beganAt_ = Time::time();
    heldKey_ = 0;
    Input::setTextEditing(true);
    show();
}

void TextField::endEdit(bool keep) {
    if (!std::exchange(editing_, false)) return;
    Input::setTextEditing(false);
    if (!keep) setText(before_);
    show();
    const std::string now = text_;
    onEndEdit.emit(now);
}

bool TextField::struck(int key) {
    if (Keys::down(KeyCode(key))) {
        heldKey_ = key;
        repeatAt_ = Time::time() + kFirstRepeat;
        return true;
    }
    if (heldKey_ != key || !Keys::held(KeyCode(key)) || Time::time() < repeatAt_) return false;
    repeatAt_ = Time::time() + kNextRepeat;
    return true;
}

void TextField::type() {
    std::string text = text_;
    size_t caret = caret_;
    std::u32string typed = toUtf32(Input::typedText());
    std::erase_if(typed, [](char32_t letter) { return letter < 32; });
    if (limit > 0) typed.resize(std::min(typed.size(), size_t(limit) - std::min(size_t(limit), toUtf32(text).size())));
    text.insert(caret, toUtf8(typed));
    caret += toUtf8(typed).size();
    if (struck(Backspace) && caret > 0) {
        const size_t start = before(text, caret);
        text.erase(start, caret - start);
        caret = start;
    }
    if (struck(Delete)) text.erase(caret, behind(text, caret) - caret);
    if (struck(Left)) caret = before(text, caret);
    if (struck(Right)) caret = behind(text, caret);
    if (Keys::down(KeyCode(Home))) caret = 0;
    if (Keys::down(KeyCode(End))) caret = text.size();
    if (caret == caret_ && text == text_) return;
    caret_ = caret;
    editedAt_ = Time::time();
    setText(std::move(text));
}

void TextField::update() {
    Selectable::update();
    if (!editing_) return;
    type();
    const bool justBegan = beganAt_ == Time::time(); // by the same press, which does not end it too
    const bool enter = Keys::down(KeyCode(Enter)) || Keys::down(KeyCode(PadEnter));
    if (enter && !justBegan)
        endEdit(true);
    else if (Keys::down(KeyCode(Escape)))
        endEdit(false);
    show();
}

// What does not fit is left out: first before the caret, then behind it.
void TextField::show() {
    if (placeholder) placeholder->setEnabled(text_.empty() && !editing_);
    if (!label) return;
    label->markup = label->wrap = false;
    size_t start = 0;
    const float room = label->rect().size().x;
    auto fits = [&](size_t end) {
        label->setText(text_.substr(start, end - start));
        return label->measured().x <= room;
    };
    const size_t caret = editing_ ? caret_ : 0;
    while (start < caret && !fits(caret)) start = behind(text_, start);
    if (!fits(text_.size())) {
        size_t least = caret, most = text_.size() - 1;
        while (least < most)
            if (const size_t middle = (least + most + 1) / 2; fits(cutUtf8(text_, middle).size()))
                least = middle;
            else
                most = middle - 1;
        fits(cutUtf8(text_, least).size());
    }
    const bool lit = editing_ && int((Time::time() - editedAt_) / kBlink) % 2 == 0;
    const int at = lit ? int(toUtf32(std::string_view(text_).substr(start, caret_ - start)).size()) : -1;
    label->showCaret(at, caretColor.value_or(label->color()));
}

}
