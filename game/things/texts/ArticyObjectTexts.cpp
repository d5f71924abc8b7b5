/*
 * Finds the stage behind an object id and fetches its three texts and its picture index; an object
 * with no stage presentation gives an empty optional before any text is looked up.
 */
#include "game/things/texts/ArticyObjectTexts.h"

#include "game/config/GameConfig.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/StoryStages.h"
#include "game/things/texts/ITextVariantTables.h"

std::optional<ArticyObjectTexts> ArticyObjectTexts::Build(uint64_t stageObjectId, const ITextVariantTables& texts,
                                                          int languageIndex) {
    const db::StagePresentation* stage = StoryStages::PresentationOf(stageObjectId);
    if (!stage) return std::nullopt;
    // `languageIndex` counts the configured languages, while the tables want a column, so it is
    // translated first.
    const int column = GameConfig::instance().LanguageAt(languageIndex).DatabaseLanguage;
    const int textVariant = static_cast<int>(stage->edition().textSet());
    const auto text = [&](const char* suffix) {
        return texts.GetText(TextTable::Stages, stage->technicalName() + suffix, column, textVariant);
    };
    return ArticyObjectTexts{text("_Text1"), text("_Text2"), text("_Text3"), stage->stage().pictureIndex()};
}
