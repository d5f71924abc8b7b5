/*
 * Asks the settings for the language at each call, so a changed language shows at the next lookup.
 */
#include "game/things/texts/RecordTexts.h"

#include "game/persistence/ISaveService.h"

std::string RecordTexts::Get(TextTable table, std::string_view key, int textVariant) const {
    return tables_.GetText(table, key, saves_.Settings().DatabaseLanguage(), textVariant);
}
