/*
 * Looks up the pictures, prefabs and measurements of drinks, mixing items, rumors and icons by
 * key. Each catalogue names its JSON file in kPath and its lists in kFields; the getters search
 * only entries whose content set is loaded. An unknown key and one whose set is not loaded yet
 * look the same to the caller: an empty Ref, or a default value for measurements.
 */
#pragma once

#include "engine/render/Sprite.h"
#include "game/config/GameEnums.h"
#include "game/things/catalogues/Catalogue.h"

// Drinks, by DrinkRecipe::CatalogueKey.
struct DrinkCatalogueEntry {
    std::string Key;
    int32_t ContentSet = 0;
    AssetRef<Sprite> JournalImage, Icon, ServedSprite;
    float ServedHeight = 0; // of the glass in front of a guest
    Vec2 Rim;               // where lips touch it, from its foot
    AssetRef<Prefab> ServedPrefab;

    // CatalogueEntries::Load walks these fields to preload the assets, so an AssetRef left out
    // here would not be fetched along with its set.
    static constexpr auto kFields =
        fields<&DrinkCatalogueEntry::Key, &DrinkCatalogueEntry::ContentSet, &DrinkCatalogueEntry::JournalImage,
               &DrinkCatalogueEntry::Icon, &DrinkCatalogueEntry::ServedSprite, &DrinkCatalogueEntry::ServedHeight,
               &DrinkCatalogueEntry::Rim, &DrinkCatalogueEntry::ServedPrefab>();
};

class DrinkCatalogue : public Catalogue<DrinkCatalogue> {
    CatalogueEntries<DrinkCatalogueEntry> drinks_;

  public:
    static constexpr auto kPath = "config/drinks.json";
    // Reload reaches the private list through this member pointer. A list that is not named here
    // would never have its entries loaded and would find nothing.
    static constexpr auto kFields = fields<&DrinkCatalogue::drinks_>();

    Ref<Sprite> GetJournalImage(std::string_view key) const {
        return drinks_.Find(key, &DrinkCatalogueEntry::JournalImage);
    }
    Ref<Sprite> GetIcon(std::string_view key) const { return drinks_.Find(key, &DrinkCatalogueEntry::Icon); }
    Ref<Sprite> GetServedSprite(std::string_view key) const {
        return drinks_.Find(key, &DrinkCatalogueEntry::ServedSprite);
    }
    Ref<Prefab> GetServedPrefab(std::string_view key) const {
        return drinks_.Find(key, &DrinkCatalogueEntry::ServedPrefab);
    }
    float GetServedHeight(std::string_view key) const {
        const auto* drink = drinks_.Find(key);
        // A result of 0 can mean an unknown drink as well as an entry that leaves its height at 0.
        return drink ? drink->ServedHeight : 0;
    }
    Vec2 GetRim(std::string_view key) const {
        const auto* drink = drinks_.Find(key);
        return drink ? drink->Rim : Vec2();
    }
};

// What stands under a drink, by MixingItemRecord::ItemKey.
struct MixingItemCatalogueEntry {
    std::string Key;
    int32_t ContentSet = 0;
    // The type needs its namespace because the member has the same name and would otherwise hide
    // it within the struct.
    AssetRef<engine::Prefab> Prefab; // on the mixing table
    AssetRef<Sprite> JournalSprite, Icon;

    static constexpr auto kFields =
        fields<&MixingItemCatalogueEntry::Key, &MixingItemCatalogueEntry::ContentSet, &MixingItemCatalogueEntry::Prefab,
               &MixingItemCatalogueEntry::JournalSprite, &MixingItemCatalogueEntry::Icon>();
};

class MixingItemCatalogue : public Catalogue<MixingItemCatalogue> {
    CatalogueEntries<MixingItemCatalogueEntry> items_;

  public:
    static constexpr auto kPath = "config/mixing-items.json";
    static constexpr auto kFields = fields<&MixingItemCatalogue::items_>();

    Ref<Prefab> GetPrefab(std::string_view key) const { return items_.Find(key, &MixingItemCatalogueEntry::Prefab); }
    Ref<Sprite> GetJournalSprite(std::string_view key) const {
        return items_.Find(key, &MixingItemCatalogueEntry::JournalSprite);
    }
    Ref<Sprite> GetIcon(std::string_view key) const { return items_.Find(key, &MixingItemCatalogueEntry::Icon); }
    // Gives the keys in the order loaded, each once, since loading skips a key that is already
    // there. Keys of set 1 are absent until Reload(1). The strings are copies, so a later Reload
    // does not affect them.
    std::vector<std::string> AllKeys() const {
        std::vector<std::string> keys;
        for (auto* item : items_.Loaded()) keys.push_back(item->Key);
        return keys;
    }
};

// One picture for each key, for instance of a rumor.
struct SpriteCatalogueEntry {
    std::string Key;
    int32_t ContentSet = 0;
    AssetRef<engine::Sprite> Sprite;

    static constexpr auto kFields =
        fields<&SpriteCatalogueEntry::Key, &SpriteCatalogueEntry::ContentSet, &SpriteCatalogueEntry::Sprite>();
};

// The same picture lookup serves any string key; only kPath ties this catalogue to rumor pictures.
// If sets 0 and 1 both have a key, the entry from set 0 stays, because it was loaded first.
class SpriteCatalogue : public Catalogue<SpriteCatalogue> {
    CatalogueEntries<SpriteCatalogueEntry> sprites_;

  public:
    static constexpr auto kPath = "config/rumor-pictures.json";
    static constexpr auto kFields = fields<&SpriteCatalogue::sprites_>();

    Ref<Sprite> GetSprite(std::string_view key) const { return sprites_.Find(key, &SpriteCatalogueEntry::Sprite); }
};

// Icons of what drinks taste of and of the kinds of things.
template <class TKey> struct IconCatalogueEntry {
    TKey Key{};
    int32_t ContentSet = 0;
    AssetRef<engine::Sprite> Sprite;

    static constexpr auto kFields =
        fields<&IconCatalogueEntry::Key, &IconCatalogueEntry::ContentSet, &IconCatalogueEntry::Sprite>();
};

class IconCatalogue : public Catalogue<IconCatalogue> {
    CatalogueEntries<IconCatalogueEntry<IngredientCategory>> categoryIcons_;
    // Two lists share the same key type, so one kind can have both a world sprite and an icon.
    // Duplicate keys are checked within each list separately.
    CatalogueEntries<IconCatalogueEntry<ItemKind>> kindSprites_, kindIcons_;

  public:
    static constexpr auto kPath = "config/icons.json";
    // All three lists are named so that one Reload loads the given content set into each of them.
    static constexpr auto kFields =
        fields<&IconCatalogue::categoryIcons_, &IconCatalogue::kindSprites_, &IconCatalogue::kindIcons_>();

    Ref<Sprite> GetCategoryIcon(IngredientCategory category) const {
        return categoryIcons_.Find(category, &IconCatalogueEntry<IngredientCategory>::Sprite);
    }
    Ref<Sprite> GetKindSprite(ItemKind kind) const { // in the world
        return kindSprites_.Find(kind, &IconCatalogueEntry<ItemKind>::Sprite);
    }
    Ref<Sprite> GetKindIcon(ItemKind kind) const {
        return kindIcons_.Find(kind, &IconCatalogueEntry<ItemKind>::Sprite);
    }
};
