#pragma once

#include <string>

class IRumorRecordService;
class ITextVariantTables;
struct RumorGroupRecord;
struct SettingsStore;

// In the player's language.
std::string RumorName(const RumorGroupRecord& rumor, const ITextVariantTables& texts, SettingsStore& settings);

// Brings the names and descriptions of all rumors and their pieces up to date with the player's language.
void RefreshRumorTexts(IRumorRecordService& rumors, const ITextVariantTables& texts, SettingsStore& settings);
