/*
 * Shows the version and the edition's text in a label, once at the start and again after each
 * change of language, since the edition's text is a localized one.
 */
#pragma once

#include "engine/core/App.h"
#include "engine/text/Label.h"

using namespace engine;

// Which game this is, for whoever reports something: "0.1.0 · First chapter".
class BuildInfoLabel : public Component {
  protected:
    void start() override {
        show();
        language_ = Locales::changed().on([this](int) { show(); });
    }

  private:
    void show() { label_->setText(App::version() + " · " + edition_.text()); }
    Ref<Label> label_;
    LocalizedString edition_;
    Subscription language_;

  public:
    static constexpr auto kFields = fields<&BuildInfoLabel::label_, &BuildInfoLabel::edition_>();
};
