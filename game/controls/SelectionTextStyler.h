#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Pointer.h"

using namespace engine;

// Stresses a control's words while the selection is on it. Nothing needs stressing under the pointer.
class SelectionTextStyler : public Component, public SelectHandler {
  public:
    void onSelect(const PointerEvent* byPointer) override {
        if (!byPointer) setStyles(FontStyle::Underline, FontStyle::Bold);
    }
    void onDeselect(const PointerEvent*) override { Reset(); }
    void Reset() { setStyles(FontStyle::Normal, FontStyle::Normal); }

  private:
    void setStyles(FontStyle first, FontStyle second) {
        firstText_->style = first;
        if (secondText_) secondText_->style = second;
    }

    Ref<Label> firstText_;
    Ref<Label> secondText_; // may be empty

  public:
    static constexpr auto kFields = fields<&SelectionTextStyler::firstText_, &SelectionTextStyler::secondText_>();
};

// Shows the label beside it, or hides it, when something in the scene asks for that.
class TextEnableRefresher : public Component {
  public:
    void Refresh() {
        auto& label = *get<Label>();
        label.setEnabled(false);
        label.setEnabled(textEnabled_);
    }

  private:
    bool textEnabled_ = false;

  public:
    static constexpr auto kFields = fields<&TextEnableRefresher::textEnabled_>();
    static constexpr auto kMethods = std::tuple{method("Refresh", &TextEnableRefresher::Refresh)};
};
