/*
 * Writes the order note from what the collection holds. An active request is shown as one order,
 * by item, recipe or taste; otherwise the wishes of the selected group are listed. The note is put
 * together at the start and again when the language changes, while the advance signal only makes
 * it hop.
 */
#include "game/mixing/panels/OrderCard.h"

#include "engine/assets/Locales.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/mixing/DrinkMatching.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/records/DrinkRecipe.h"
#include "game/things/records/MixingItemRecord.h"
#include "game/things/texts/RecordTexts.h"

namespace {

std::string text(std::string entry, std::vector<std::string> words = {}) {
    return LocalizedString{"mixing", std::move(entry), std::move(words)}.text();
}
std::string nameOf(IngredientCategory taste) {
    return LocalizedString{"story", std::string(enumNames(taste)[size_t(taste)])}.text();
}
std::string describe(IngredientCategory main, std::optional<IngredientCategory> side) {
    return side ? text("mainAndSide", {nameOf(main), nameOf(*side)}) : text("mainTaste", {nameOf(main)});
}

// "3 Honey, 2 Smoke"
std::string describe(const TasteProfile& taste) {
    std::string list;
    // Counting down puts the strongest taste first, and equal ones keep the order of the
    // categories. Amounts of 0, 2, 3, 0, 2 give the third category with 3, then the second and the
    // fifth with 2. Zeros are left out, so a profile of zeros gives an empty text.
    for (int amount = 3; amount > 0; --amount)
        for (size_t i = 0; i < taste.size(); ++i)
            if (taste[i] == amount)
                list += (list.empty() ? "" : ", ") + std::to_string(amount) + " " + nameOf(IngredientCategory(i));
    return list;
}

}

void OrderCardView::ShowOrder(const std::string& title, const std::string& details) {
    title_->setText(title);
    details_->setText(details);
}

void OrderCardView::Hop() {
    // A hop that is still going ends first, so that two do not scale the card at once.
    hop_.cancel(true);
    hop_ = Tweens::scale(object(), {1.1f, 1.1f, 1}, 0.16f).ease(Ease::OutQuad).pingPong(2);
}

void OrderCardPresenter::Initialize() {
    Subscriptions += advance_.AddListener([this] { View->Hop(); });
    Subscriptions += language_.AddListener([this] { refresh(); });
    refresh();
}

void OrderCardPresenter::refresh() { collection_.RequestActive ? showOrder() : showRequests(); }

void OrderCardPresenter::showOrder() {
    // A requested item goes before recipe and taste, which are not looked at then.
    if (const MixingItemRecord* item = collection_.RequestedMixingItem)
        return View->ShowOrder(text("onItem", {texts_.NameOf(*item)}), text("anything"));
    const auto& taste = collection_.RequestedCategories;
    const std::string wish = taste ? describe(taste->Main, taste->Side) : "";
    const DrinkRecipe* recipe = collection_.RequestedRecipe;
    if (!recipe) return View->ShowOrder(text("byTaste"), wish);
    // A locked recipe gives away its name but not its amounts; the wish stands there instead, and
    // is empty if no categories were asked for.
    View->ShowOrder(texts_.NameOf(*recipe), recipes_.IsUnlocked(*recipe) ? describe(recipe->Profile) : wish);
}

void OrderCardPresenter::showRequests() {
    const auto requests = RequestsOf(collection_.SelectedGroup());
    std::string wishes;
    for (const db::Request* request : requests) {
        if (!wishes.empty()) wishes += "\n";
        wishes += LocalizedString{"story", *request->request().Text1Key()}.text();
    }
    // No request gives "anything" over an empty list, one gives "byTaste", and two or more give
    // "eitherOf" with a line for each.
    View->ShowOrder(text(requests.empty() ? "anything" : requests.size() == 1 ? "byTaste" : "eitherOf"), wishes);
}
