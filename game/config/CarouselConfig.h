#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/Locales.h"
#include "engine/render/Sprite.h"

#include <span>
#include <vector>

using namespace engine;

struct CarouselEntry {
    LocalizedString Title, Text;
    AssetRef<Sprite> Image;      // on the card
    AssetRef<Sprite> SceneImage; // in the inn, when picked

    // The same entry has the same number in every run and language; it chooses the card's look.
    uint32_t StableIndex() const;

    static constexpr auto kFields =
        fields<&CarouselEntry::Title, &CarouselEntry::Text, &CarouselEntry::Image, &CarouselEntry::SceneImage>();
};

// Cards to look through. Their order, and the two pictures the inn shows, are drawn anew in every run.
struct CarouselConfig : ConfigAsset<CarouselConfig> {
    static constexpr auto kPath = "config/carousel.json";

    std::vector<AssetRef<Sprite>> CardSprites;
    std::vector<CarouselEntry> Entries;

    const std::vector<CarouselEntry>& ShuffledEntries() const { return shuffled_; }
    int PageCount() const;                                            // of four entries each
    std::span<const CarouselEntry> EntriesOfPage(int page) const;     // none before the first and after the last page
    AssetRef<Sprite> CardSpriteFor(const CarouselEntry& entry) const; // unset without card sprites

    const CarouselEntry* FirstPickedEntry() const { return picked(firstPick_); } // null without entries
    const CarouselEntry* SecondPickedEntry() const { return picked(secondPick_); }
    int RepickSecond();

    static constexpr auto kFields = fields<&CarouselConfig::CardSprites, &CarouselConfig::Entries>();

  protected:
    void afterLoad() override;

  private:
    const CarouselEntry* picked(int index) const;
    int pick() const;

    std::vector<CarouselEntry> shuffled_;
    int firstPick_ = 0, secondPick_ = 0;
};
