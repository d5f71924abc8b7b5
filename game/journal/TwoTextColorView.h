#pragma once

#include "engine/text/Label.h"

using namespace engine;

// A heading and what stands under it. The colour of something beside them says which of two kinds they are.
class TwoTextColorView : public Component {
  public:
    void Show(const std::string& first, const std::string& second, bool isFirstKind) {
        first_->setText(first);
        second_->setText(second);
        graphic_->setColor(isFirstKind ? firstColour_ : secondColour_);
    }

  private:
    Ref<Label> first_, second_;
    Ref<Graphic> graphic_;
    Color firstColour_, secondColour_;

  public:
    static constexpr auto kFields =
        fields<&TwoTextColorView::first_, &TwoTextColorView::second_, &TwoTextColorView::graphic_,
               &TwoTextColorView::firstColour_, &TwoTextColorView::secondColour_>();
};
