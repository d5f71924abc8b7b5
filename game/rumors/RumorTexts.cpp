#include "game/rumors/RumorTexts.h"

#include "game/dialogue/records/RumorGroupRecord.h"
#include "game/dialogue/texts/ITextVariantTables.h"
#include "game/persistence/SettingsStore.h"

void RefreshRumorTexts(IRumorRecordService& rumors, const ITextVariantTables& texts, SettingsStore& settings) {
    const int column = settings.DatabaseLanguage();
    for (RumorGroupRecord& rumor : rumors.GetAll()) {
        rumor.Name = texts.GetRumorText(rumor.NameKey, column, rumor.TextVariant);
        rumor.Description = texts.GetRumorText(rumor.DescriptionKey, column, rumor.TextVariant);
        for (RumorPiece& piece : rumor.Pieces) {
            piece.Name = texts.GetPieceText(piece.NameKey, column, piece.TextVariant);
            piece.Description = texts.GetPieceText(piece.DescriptionKey, column, piece.TextVariant);
        }
    }
}
