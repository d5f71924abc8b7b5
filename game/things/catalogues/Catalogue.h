#pragma once

#include "engine/assets/Asset.h"

#include <algorithm>
#include <string_view>
#include <vector>

using namespace engine;

// Entries of a catalogue: structs with a Key, the ContentSet they belong to, and pictures and prefabs (AssetRef).
// An entry is found once its set is loaded, and so are its assets.
template <class TEntry> class CatalogueEntries {
  public:
    void Load(int contentSet) { // a key that is there already keeps its entry
        for (const TEntry& source : sources_) {
            if (source.ContentSet != contentSet || Find(source.Key)) continue;
            TEntry::kFields.fields.apply([&](auto&... field) { (preload(source.*field.member), ...); });
            loaded_.push_back(&source);
        }
    }
    template <class TKey> const TEntry* Find(const TKey& key) const {
        const auto found = std::ranges::find(
            loaded_, key, [](const TEntry* entry) -> auto& { return entry->Key; });
        return found == loaded_.end() ? nullptr : *found;
    }
    template <class TKey, class T> Ref<T> Find(const TKey& key, AssetRef<T> TEntry::*asset) const {
        const TEntry* entry = Find(key);
        return entry ? (entry->*asset).get() : Ref<T>();
    }
    const std::vector<const TEntry*>& Loaded() const { return loaded_; } // in the order loaded

  private:
    template <class T> static void preload(const AssetRef<T>& asset) { asset.get(); }
    static void preload(const auto&) {}

    friend struct engine::FieldCodec<CatalogueEntries>;
    std::vector<TEntry> sources_; // as the file has them
    std::vector<const TEntry*> loaded_;
};
template <class TEntry> struct engine::FieldCodec<CatalogueEntries<TEntry>> {
    static void read(const Json& json, CatalogueEntries<TEntry>& value, FieldReader& reader) {
        readField(json, value.sources_, reader);
    }
};

// What the keys of the story's objects look like on screen:  DrinkCatalogue::instance().GetIcon(recipe.CatalogueKey)
// Content set 0 is there from the first use on; set 1, which only the second game mode needs, after Reload(1).
template <class TDerived> class Catalogue : public ConfigAsset<TDerived> {
  public:
    void Reload(int contentSet) {
        auto& catalogue = static_cast<TDerived&>(*this);
        TDerived::kFields.fields.apply([&](auto&... lists) { ((catalogue.*lists.member).Load(contentSet), ...); });
    }

  protected:
    void afterLoad() override { Reload(0); }
};
