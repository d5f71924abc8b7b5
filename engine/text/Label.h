#pragma once

#include "engine/assets/Locales.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"

namespace engine {

enum class FontStyle { Normal, Bold, Underline };
constexpr std::array<std::string_view, 3> enumNames(FontStyle) { return {"Normal", "Bold", "Underline"}; }

// Text with simple markup: <b> <u> <color=#rrggbb> <size=%> <wave> <shake> and their closing tags.
class Label : public Graphic {
  public:
    Label();
    ~Label() override;
    const std::string& text() const { return text_; }
    void setText(std::string text);
    float fontSize = 32;
    FontStyle style = FontStyle::Normal;
    Align align = Align::TopLeft;
    bool wrap = true;
    bool markup = true;
    int visibleCharacters = -1;          // all
    void showCaret(int at, Color color); // before that character; -1: none
    Vec2 measured() const;               // follows text, size and width at once
    bool fits() const;                   // within its rectangle, and no word is torn for it
    void paint(Painter& painter, Color tint) override;

  protected:
    void awake() override;

  private:
    std::string text_;
    LocalizedString localized_; // "localized" in files: set once, then kept in step with the language
    struct Glyphs;
    const Glyphs& glyphs() const; // laid out for the text, font and width there are now
    mutable std::unique_ptr<Glyphs> glyphs_;
    int caret_ = -1;
    Color caretColor_;

  public:
    static constexpr auto kFields = fields<Graphic, &Label::text_, &Label::localized_, &Label::fontSize, &Label::style,
                                           &Label::align, &Label::wrap, &Label::markup>();
};

}
