#include "game/rumors/RumorTexts.h"

#include "game/dialogue/records/RumorGroupRecord.h"
#include "game/dialogue/texts/ITextVariantTables.h"
#include "game/persistence/SettingsStore.h"

std::string RumorName(const RumorGroupRecord& rumor, const ITextVariantTables& texts, SettingsStore& settings) {
    return texts.GetText(TextTable::Rumors, rumor.NameKey, settings.DatabaseLanguage(), rumor.TextVariant);
}

void RefreshRumorTexts(IRumorRecordService& rumors, const ITextVariantTables& texts, SettingsStore& settings) {
    const int column = settings.DatabaseLanguage();
    for (RumorGroupRecord& rumor : rumors.GetAll()) {
        rumor.Name = RumorName(rumor, texts, settings);
        rumor.Description = texts.GetText(TextTable::Rumors, rumor.DescriptionKey, column, rumor.TextVariant);
        for (RumorPiece& piece : rumor.Pieces) {
            piece.Name = texts.GetText(TextTable::Pieces, piece.NameKey, column, piece.TextVariant);
            piece.Description = texts.GetText(TextTable::Pieces, piece.DescriptionKey, column, piece.TextVariant);
        }
    }
}
