#include "game/rumors/RumorCard.h"

using namespace engine;

void RumorCard::Fill(const std::string& title, const std::string& description, Ref<Sprite> picture) {
    content_->setActive(true);
    title_->setText(title);
    description_->setText(description);
    picture_->setSprite(picture);
}

bool RumorCard::Contains(Vec2 world) const { return area_->covers(world); }
