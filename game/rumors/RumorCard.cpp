#include "game/rumors/RumorCard.h"

#include "game/dialogue/catalogues/ThingCatalogues.h"
#include "game/dialogue/records/RumorGroupRecord.h"

void RumorCard::Fill(const RumorGroupRecord& rumor) {
    content_->setActive(true);
    title_->setText(rumor.Name);
    description_->setText(rumor.Description);
    picture_->setSprite(SpriteCatalogue::instance().GetSprite(rumor.MatchKey));
}

bool RumorCard::Contains(Vec2 world) const { return area_->covers(world); }
