#pragma once

class IRumorRecordService;
class ITextVariantTables;
struct SettingsStore;

// Brings the names and descriptions of all rumors and their pieces up to date with the player's language.
void RefreshRumorTexts(IRumorRecordService& rumors, const ITextVariantTables& texts, SettingsStore& settings);
