/*
 * Shows how the drink tastes while it is mixed and signals whether a recipe fits. Each change of
 * the mix goes through refresh(), which adds what was poured to the base item's profile, hands the
 * sum to the view and plays a sound for levels reached. A hovered item takes the place of the base
 * item in the marks until the hover ends. On fixed steps the chart is turned towards the held
 * thing or the mouse.
 */
#include "game/mixing/panels/DrinkProfile.h"

#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/mixing/DrinkMatching.h"
#include "game/mixing/IDrinkMixingService.h"
#include "game/mixing/MixingConfig.h"
#include "game/things/catalogues/ThingCatalogues.h"
#include "game/things/texts/RecordTexts.h"

#include <cmath>
#include <ranges>

void DrinkProfileView::Setup() {
    ShowItem(nullptr, false);
    HighlightCategory({});
}

void DrinkProfileView::ShowItem(const MixingItemRecord* item, bool blink) {
    for (size_t i = 0; i < marks_.size(); ++i) marks_[i]->Show(item ? item->Profile[i] : 0, blink);
    const auto icon = item ? IconCatalogue::instance().GetKindIcon(item->ItemKind) : nullptr;
    ShowMark(itemIcon_->object(), bool(icon), blink);
    itemIcon_->setSprite(icon);
}

void DrinkProfileView::HighlightCategory(std::optional<IngredientCategory> category) {
    for (size_t i = 0; i < names_.size(); ++i) {
        const bool isLit = category && size_t(*category) == i;
        names_[i]->transform().setLocalScale(isLit ? Vec3(1.22f, 1.22f, 1) : Vec3(1, 1, 1));
    }
}

void DrinkProfileView::fixedUpdate() {
    const Vec2 towards = lookTarget_ - chart_->rect().position().xy();
    const float round = Time::fixedTime(); // once in six seconds
    // Within nearRadius_ it looks at the target itself; farther off it circles on that radius.
    const Vec2 wanted =
        towards.length() <= nearRadius_ ? towards : Vec2{std::sin(round), std::cos(round)} * nearRadius_;
    // Closes a hundredth of the gap in each fixed step, so a jump of the target becomes a slow
    // turn.
    look_ += (wanted - look_) * 0.01f;
    chart_->rect().setLocalRotation(Quat::looking({look_.x, look_.y, lookDepth_}));
}

std::array<float, 5> PouredAmounts(const std::vector<IngredientCategory>& portions, float fill) {
    std::array<float, 5> amounts{};
    const float count = float(MixingConfig::instance().PortionsPerDrink);
    // Each round is one portion, the last perhaps in part. With 4 portions in a drink and a fill
    // of 0.625, left starts at 2.5 and counts 1, 1 and 0.5. The 0.001 keeps a rounding remainder
    // from counting as a portion.
    for (float left = fill * count, i = 0; left > 0.001f; --left, ++i) {
        // If more is poured than is listed, the last portion repeats; with an empty list it all
        // counts for index 0, as there is nothing to look up.
        const size_t portion = std::min(size_t(i), portions.empty() ? 0 : portions.size() - 1);
        amounts[portions.empty() ? 0 : size_t(portions[portion])] += std::min(left, 1.0f);
    }
    return amounts;
}

void DrinkProfilePresenter::Initialize() {
    View->Setup();
    levelSound_.emplace(tracker_, SoundBank::instance().ProfileLevelEvent);
    Subscriptions += mix_.DrinkReady.AddListener([this] { announceRecipe(); });
    Subscriptions += mix_.BaseItemSet.AddListener([this] { announceRecipe(); });
    Subscriptions += mix_.MixChanged.AddListener([this] { refresh(); });
    Subscriptions += everyFixedStep([this] { followHand(); });

    Subscriptions += ingredientHovered_.AddListener([this](IngredientCategory one) { View->HighlightCategory(one); });
    Subscriptions += ingredientHoverEnded_.AddListener([this] { View->HighlightCategory({}); });
    Subscriptions += itemHovered_.AddListener([this](const std::string& key) {
        const auto item = std::ranges::find(items_.GetAll(), key, &MixingItemRecord::ItemKey);
        // An unknown key leaves the item shown before in place.
        if (item == items_.GetAll().end()) return;
        pointedAt_ = &*item;
        showItem();
    });
    Subscriptions += View->ItemClicked.AddListener([this] { returnItem_.Fire(); });
    Subscriptions += itemHoverEnded_.AddListener([this] {
        pointedAt_ = nullptr;
        showItem();
    });
}

void DrinkProfilePresenter::showItem() {
    const MixingItemRecord* base = mix_.BaseItem();
    if (!pointedAt_) return View->ShowItem(base, false);
    // Blinks for an item that would be new, not for the base already in the drink.
    View->ShowItem(pointedAt_, !base || base->Id != pointedAt_->Id);
}

// Of recipes that taste the same the last is named, but the first is served.
void DrinkProfilePresenter::announceRecipe() {
    const auto recipes = recipes_.GetAll() | std::views::reverse;
    const auto recipe = std::ranges::find(recipes, mix_.GetClampedProfile(), &DrinkRecipe::Profile);
    if (recipe == recipes.end()) return;
    const bool isSpecial = recipe->SpecialLineAllowed && Random::value() <= GameConfig::instance().SpecialLineChance;
    drinkLine_.Fire(texts_.NameOf(*recipe), isSpecial);
}

void DrinkProfilePresenter::refresh() {
    FindMatchingRecipe(mix_, recipes_.GetAll()) ? matched_.Fire() : notMatched_.Fire();
    showItem();
    const MixingItemRecord* base = mix_.BaseItem();
    std::array<float, 5> amounts = PouredAmounts(mix_.Portions(), mix_.Fill());
    // Without a base the loop does not run and the poured amounts stand alone.
    for (size_t i = 0; base && i < amounts.size(); ++i) amounts[i] += float(base->Profile[i]);
    View->SetTastes(amounts);
    playLevels(amounts);
}

void DrinkProfilePresenter::followHand() {
    const auto held = things_.Find([](const IInteractable& thing) { return thing.IsHeld(); });
    const Camera* camera = Camera::main();
    // With a gamepad but nothing held, the mouse is followed if there is one; with neither, the
    // last target stays.
    if (Input::gamepad() && held && camera)
        View->SetLookTarget(camera->worldToScreen(held->Transform().position()).xy());
    else if (const Mouse* mouse = Input::mouse())
        View->SetLookTarget(mouse->position());
}

void DrinkProfilePresenter::playLevels(const std::array<float, 5>& amounts) {
    for (size_t i = 0; i < amounts.size(); ++i) {
        // The 0.001 lets a sum such as 1.9995 count as level 2 instead of 1.
        const int level = std::clamp(int(std::floor(amounts[i] + 0.001f)), 0, 3);
        // A fall is remembered without a sound, so rising again plays. From 0 to 2 at once plays
        // one sound, with parameter 1.
        const int before = std::exchange(levels_[i], level);
        if (level > before)
            levelSound_->PlayWithParameter(SoundBank::instance().ProfileLevelParameterName, float(level - 1));
    }
}
