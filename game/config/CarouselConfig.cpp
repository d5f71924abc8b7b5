#include "game/config/CarouselConfig.h"

#include "engine/core/Random.h"

#include <utility>

using namespace engine;

static constexpr int kPerPage = 4;

uint32_t CarouselEntry::StableIndex() const {
    uint32_t hash = 2166136261u; // FNV-1a
    for (const unsigned char c : Title.entry) hash = (hash ^ c) * 16777619u;
    return hash;
}

void CarouselConfig::afterLoad() {
    shuffled_ = Entries;
    for (int last = int(shuffled_.size()) - 1; last > 0; --last)
        std::swap(shuffled_[size_t(last)], shuffled_[size_t(Random::range(0, last + 1))]);
    firstPick_ = pick();
    secondPick_ = pick();
}

int CarouselConfig::PageCount() const { return (int(shuffled_.size()) + kPerPage - 1) / kPerPage; }

std::span<const CarouselEntry> CarouselConfig::EntriesOfPage(int page) const {
    if (page < 0 || page >= PageCount()) return {};
    const std::span rest = std::span(shuffled_).subspan(size_t(page * kPerPage));
    return rest.first(std::min(rest.size(), size_t(kPerPage)));
}

AssetRef<Sprite> CarouselConfig::CardSpriteFor(const CarouselEntry& entry) const {
    return CardSprites.empty() ? AssetRef<Sprite>() : CardSprites[entry.StableIndex() % CardSprites.size()];
}

int CarouselConfig::RepickSecond() { return secondPick_ = pick(); }

const CarouselEntry* CarouselConfig::picked(int index) const {
    return Entries.empty() ? nullptr : &Entries[size_t(index)];
}

int CarouselConfig::pick() const { return Random::range(0, int(Entries.size())); }
