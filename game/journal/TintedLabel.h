#pragma once

#include "engine/text/Label.h"

using namespace engine;

// A text beside something that goes back to its own colour with a new text, unless it is to keep the one it has.
class TintedLabel : public Component {
  public:
    void SetText(const std::string& value, bool keepColour) {
        text_->setText(value);
        if (!keepColour) graphic_->setColor(colour_);
    }
    void SetText(const std::string& value) { SetText(value, false); }

  private:
    Ref<Label> text_;
    Ref<Graphic> graphic_;
    Color colour_;

  public:
    static constexpr auto kFields = fields<&TintedLabel::text_, &TintedLabel::graphic_, &TintedLabel::colour_>();
    static constexpr auto kMethods =
        std::tuple{method("SetText", static_cast<void (TintedLabel::*)(const std::string&)>(&TintedLabel::SetText))};
};
