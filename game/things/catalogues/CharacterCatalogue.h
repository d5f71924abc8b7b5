#pragma once

#include "engine/render/Sprite.h"
#include "game/persistence/SettingsStore.h"
#include "game/things/catalogues/Catalogue.h"

// What a character looks and sounds like; a file for each.
struct CharacterProfile : Asset {
    Ref<Sprite> Portrait; // in the journal
    Ref<Sprite> ListIconSelected, ListIcon;
    int32_t AudioParameterValue = 0; // the speaker parameter while they speak, less 1
    std::vector<std::string> SecondaryAnimatorStates;
    Ref<Sprite> PanelSprite; // beside a notice
    Vec3 SpawnLocalPosition; // from their seat
    Vec2 ServingOffset;      // of the drink in front of them
    Ref<Prefab> PopupPrefab;
    std::string TextPrefix, TextSuffix; // around what they say, when the player wants it
    AssetRef<Prefab> PrefabReference;
    std::vector<AssetRef<Prefab>> PrefabVariants;
    Color SpeakerColor;
    bool UseVariantSetting = false;
    SettingKey VariantSetting{}; // 0 is PrefabReference, n the n-th of PrefabVariants
    std::vector<std::string> PrimaryAnimatorStates;
    std::string EntranceState;

    static constexpr auto kFields =
        fields<&CharacterProfile::Portrait, &CharacterProfile::ListIconSelected, &CharacterProfile::ListIcon,
               &CharacterProfile::AudioParameterValue, &CharacterProfile::SecondaryAnimatorStates,
               &CharacterProfile::PanelSprite, &CharacterProfile::SpawnLocalPosition, &CharacterProfile::ServingOffset,
               &CharacterProfile::PopupPrefab, &CharacterProfile::TextPrefix, &CharacterProfile::TextSuffix,
               &CharacterProfile::PrefabReference, &CharacterProfile::PrefabVariants, &CharacterProfile::SpeakerColor,
               &CharacterProfile::UseVariantSetting, &CharacterProfile::VariantSetting,
               &CharacterProfile::PrimaryAnimatorStates, &CharacterProfile::EntranceState>();
};

struct CharacterEntry {
    std::string Key; // ArticyObjectRecord::ObjectKey
    int32_t ContentSet = 0;
    AssetRef<CharacterProfile> Profile;

    static constexpr auto kFields =
        fields<&CharacterEntry::Key, &CharacterEntry::ContentSet, &CharacterEntry::Profile>();
};

class CharacterCatalogue : public Catalogue<CharacterCatalogue> {
    CatalogueEntries<CharacterEntry> characters_;

  public:
    static constexpr auto kPath = "config/characters.json";
    static constexpr auto kFields = fields<&CharacterCatalogue::characters_>();

    Ref<CharacterProfile> GetEntry(std::string_view key) const { // null for an unknown character
        return characters_.Find(key, &CharacterEntry::Profile);
    }
};
