/*
 * Turns pouring, step by step, into portions and these into a taste. Each step adds a unit to the
 * open portion, whose strongest category stands last in `portions_`; all entries before it are
 * finished and count. Finishing rounds the open portion to a whole or to nothing and sets the fill
 * to match, which is also how removing and rewinding end. When the steps cease, one timer finishes
 * the portion and a second one then lets the drink come to rest.
 */
#include "game/mixing/DrinkMixingService.h"

#include "engine/audio/Audio.h"
#include "engine/time/Timers.h"
#include "game/config/SoundBank.h"
#include "game/mixing/MixingConfig.h"

#include <cmath>

namespace {

// With how many units each category occurs: most first, of equal ones the one that came first.
std::vector<std::pair<IngredientCategory, int>> countCategories(const std::vector<IngredientCategory>& units) {
    std::vector<std::pair<IngredientCategory, int>> counts;
    for (const IngredientCategory unit : units) {
        const auto known = std::ranges::find(counts, unit, &std::pair<IngredientCategory, int>::first);
        known == counts.end() ? void(counts.emplace_back(unit, 1)) : void(++known->second);
    }
    std::ranges::stable_sort(counts, std::greater(), &std::pair<IngredientCategory, int>::second);
    return counts;
}

// There must be a unit: Pour adds one just before, and countsAsWhole refuses an empty portion
// before finishPortion gets here.
IngredientCategory strongestOf(const std::vector<IngredientCategory>& units) {
    return countCategories(units).front().first;
}

size_t portionsPerDrink() { return size_t(MixingConfig::instance().PortionsPerDrink); }

// The fill is 32-bit throughout: what counts as a whole portion depends on how these numbers round.
float portionSize() { return 1.0f / float(portionsPerDrink()); }

}

// The fill is changed only through here, so that the sound's parameter keeps up with it.
void DrinkMixingService::setFill(float fill) {
    fill_ = std::clamp(fill, 0.0f, 1.0f);
    Audio::setParam(SoundBank::instance().FillParameterName, fill_);
}

void DrinkMixingService::Pour(float amount, IngredientCategory category) {
    if (fill_ >= 1) return;
    Changes.MarkDirty();
    // `ingredient_` changes only once a step has really poured, so this repeats while a new
    // ingredient is held back; with no units left it merely sets the same fill again.
    if (category != ingredient_) finishPortion(MixingConfig::instance().KeepShareOnFinish);
    if (amount == 0) return restartStopTimer();
    // A portion begins with one step, then the fill waits until the hold time is over. Time is
    // counted in fixed steps, so this expects one call for each.
    if (hold_ < MixingConfig::instance().PortionHoldTime) {
        hold_ += Time::fixedStep;
        return;
    }
    units_.push_back(category);
    setFill(fill_ + amount);
    // With four portions to a drink, a fill of 0.2 still belongs to the first entry, while 0.26 is
    // past 0.25 and opens a second, which makes the first one finished.
    const bool isWithinPortion = !portions_.empty() && fill_ <= portionSize() * float(portions_.size());
    if (isWithinPortion || portions_.size() >= portionsPerDrink()) {
        portions_.back() = strongestOf(units_);
    } else {
        portions_.push_back(strongestOf(units_));
        units_.clear();
        hold_ = 0;
    }
    ingredient_ = category;
    MixChanged.Fire();
    restartStopTimer();
}

bool DrinkMixingService::countsAsWhole(float keepShare) const {
    if (units_.empty()) return false;
    const float count = float(portionsPerDrink());
    const float part = count * std::fmod(fill_, portionSize());
    if (part > keepShare) return true;
    // Filled to its very edge, a portion leaves no remainder.
    const float open = count * fill_ - float(FinishedPortions());
    return std::min(part, 1 - part) < 1e-4f && std::abs(open - 1) < 1e-4f;
}

// What the open portion has too little of is gone again.
void DrinkMixingService::finishPortion(float keepShare, bool announce) {
    // The new entry only holds the place of the next open portion, so that the one before it
    // counts; the next step overwrites it. A full glass thus has one entry more than it has
    // portions.
    if (countsAsWhole(keepShare) && portions_.size() <= portionsPerDrink()) portions_.push_back(strongestOf(units_));
    setFill(float(FinishedPortions()) / float(portionsPerDrink()));
    units_.clear();
    settleTimer_ = after(MixingConfig::instance().SettleDelay, [this] { IsPouring = false; });
    if (announce && (fill_ >= 1 || baseItem_)) DrinkReady.Fire();
    MixChanged.Fire();
}

float DrinkMixingService::RemoveLastPortion() {
    if (!units_.empty()) finishPortion(MixingConfig::instance().KeepShareOnFinish); // else two would go at once
    if (portions_.empty()) {
        ResetMix();
        return 0;
    }
    portions_.pop_back();
    // There are no units now, so this adds nothing and only lowers the fill: three entries at 0.5
    // become two at 0.25.
    finishPortion(MixingConfig::instance().KeepShareOnFinish);
    return portionSize();
}

void DrinkMixingService::RewindTo(float fill) {
    if (fill > fill_) Log::warning("the drink can't be rewound to more than there is");
    const bool takesAway = fill < fill_; // else the open portion only ends, and may count as more than it was
    if (!units_.empty()) finishPortion(MixingConfig::instance().KeepShareOnFinish); // the portions are counted below
    // Finishing may already have dropped the fill to the goal or below it, and then nothing more
    // is to be taken away.
    if (takesAway && fill < fill_) {
        const float size = portionSize();
        // From 0.75 to 0.375 with portions of 0.25, 3 - 1 = 2 portions go. The rest is half a
        // portion, so 10 of 20 units are put back, and KeepShareOnRewind decides below whether
        // they become a whole one.
        for (int left = int(std::floor(fill_ / size) - std::floor(fill / size)); left > 0; --left) RemoveLastPortion();
        constexpr float unitsPerPortion = 20;
        const float part = std::fmod(fill, size) * float(portionsPerDrink());
        setFill(fill);
        units_.assign(size_t(part * unitsPerPortion), portions_.empty() ? IngredientCategory{} : portions_.back());
    }
    finishPortion(MixingConfig::instance().KeepShareOnRewind);
    MixRewound.Fire();
}

void DrinkMixingService::ResetMix() {
    portions_.clear();
    units_.clear();
    baseItem_ = nullptr;
    setFill(0);
    MixChanged.Fire();
}

void DrinkMixingService::SetBaseItem(const MixingItemRecord* item) {
    baseItem_ = item;
    MixChanged.Fire();
    BaseItemSet.Fire();
}

void DrinkMixingService::ClearBaseItem() {
    Changes.MarkDirty();
    baseItem_ = nullptr;
    MixChanged.Fire();
}

TasteProfile DrinkMixingService::ComputeProfile() const {
    TasteProfile profile = baseItem_ ? baseItem_->Profile : TasteProfile{};
    // Leaves out the open portion. The base item may bring negative amounts, so the sums can lie
    // below 0 or above 3 until GetClampedProfile limits them.
    for (int i = 0; i < FinishedPortions(); ++i) ++profile.at(size_t(portions_[size_t(i)]));
    return profile;
}

std::vector<IngredientCategory> DrinkMixingService::categoriesWith(int minCount) const {
    std::vector<IngredientCategory> units(portions_.begin(), portions_.begin() + FinishedPortions());
    std::ranges::reverse(units); // a base item takes the latest portion away, and of equal tastes the latest is first
    for (size_t i = 0; baseItem_ && i < baseItem_->Profile.size(); ++i) {
        const auto category = IngredientCategory(i);
        for (int n = baseItem_->Profile[i]; n > 0; --n) units.push_back(category);
        // Finished portions A, B, A are listed here as A, B, A from the latest back; a base item
        // with -1 of A removes the first of them, and B then leads A at one each.
        for (int n = baseItem_->Profile[i]; n < 0; ++n)
            if (const auto unit = std::ranges::find(units, category); unit != units.end()) units.erase(unit);
    }
    std::vector<IngredientCategory> categories;
    for (const auto& [category, count] : countCategories(units))
        if (count >= minCount) categories.push_back(category);
    return categories;
}

std::vector<IngredientCategory> DrinkMixingService::GetMainCategories() const {
    return categoriesWith(MixingConfig::instance().MainCategoryMinCount);
}
std::vector<IngredientCategory> DrinkMixingService::GetSideCategories() const {
    return categoriesWith(MixingConfig::instance().SideCategoryMinCount);
}
std::vector<IngredientCategory> DrinkMixingService::GetAllCategories() const { return categoriesWith(1); }

void DrinkMixingService::restartStopTimer() {
    IsPouring = true;
    // Each step sets this anew, even one that pours nothing, so it runs out only after the steps
    // have stopped.
    stopTimer_ = after(MixingConfig::instance().StopDelay,
                       [this] { finishPortion(MixingConfig::instance().KeepShareOnFinish, true); });
}
