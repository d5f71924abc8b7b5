#pragma once

#include "engine/text/Label.h"

// A card on the board: blank, with places for the pieces, until the rumor that they make is written on it.
class RumorCard : public engine::Component {
  public:
    void Fill(const std::string& title, const std::string& description, engine::Ref<engine::Sprite> picture);
    bool Contains(engine::Vec2 world) const;

  protected:
    void awake() override { content_->setActive(false); }

  private:
    engine::Ref<engine::GameObject> content_;
    engine::Ref<engine::Label> title_, description_;
    engine::Ref<engine::Image> picture_;
    engine::Ref<engine::RectTransform> area_; // the paper without its shadow

  public:
    static constexpr auto kFields = engine::fields<&RumorCard::content_, &RumorCard::title_, &RumorCard::description_,
                                                   &RumorCard::picture_, &RumorCard::area_>();
};
