#include "game/journal/JournalEntryPanel.h"

#include "engine/anim/Tweens.h"
#include "engine/system/Screen.h"
#include "framework/AudioEvent.h"
#include "game/config/SoundBank.h"
#include "game/things/catalogues/ThingCatalogues.h"
#include "game/things/records/DrinkRecipe.h"
#include "game/things/records/MixingItemRecord.h"

static void fill(JournalNoticeCard& card, const DrinkOrder& order) {
    const IconCatalogue& icons = IconCatalogue::instance();
    card.Clear();
    if (order.Recipe) {
        card.ShowItem(DrinkCatalogue::instance().GetIcon(order.Recipe->CatalogueKey));
    } else if (order.MixingItem) {
        card.ShowItem(MixingItemCatalogue::instance().GetIcon(order.MixingItem->ItemKey));
    } else {
        const auto side = order.SideCategory ? icons.GetCategoryIcon(*order.SideCategory) : Ref<Sprite>();
        card.ShowIngredients(icons.GetCategoryIcon(order.MainCategory), side);
    }
    if (const auto badge = icons.GetKindIcon(order.Kind)) card.ShowBadge(badge); // any kind, or none, has no picture
}

void JournalEntryPanelView::ShowRoot(bool shown) {
    StopCollecting();
    root_->setActive(shown);
}

void JournalEntryPanelView::ShowOrders(const std::vector<DrinkOrder>& orders) {
    shownCount_ = std::min(orders.size(), cards_.size());
    for (size_t i = 0; i < cards_.size(); ++i) {
        cards_[i]->object().setActive(i < shownCount_);
        if (i < shownCount_) fill(*cards_[i], orders[i]);
    }
}

void JournalEntryPanelView::PlayCollect() {
    isCollecting_ = true;
    routines().start(collect());
}

Routine JournalEntryPanelView::collect() {
    const bool isPair = IsPair();
    const float scale = popScale_ * (isPair ? pairScaleFactor_ : 1);
    for (size_t i = 0; i < shownCount_; ++i) {
        engine::Transform& card = cards_[i]->transform();
        const float shift = isPair ? (float(i) - 0.5f) * pairSpacing_ : 0;
        cards_[i]->HideFaces();
        card.setPosition(Screen::size() / 2 + Vec2{shift, 0});
        card.setLocalScale({scale, scale, 1});
        card.setEuler({});
    }
    co_await seconds(popDelay_);
    for (size_t i = 0; i < shownCount_; ++i)
        Tweens::scale(cards_[i]->object(), {1, 1, 1}, shrinkDuration_).ease(Ease::InOutCubic);
    co_await seconds(shrinkDuration_);
    for (size_t i = 0; i < shownCount_; ++i) {
        GameObject& card = cards_[i]->object();
        Tweens::rotateLocal(card, {0, 0, cards_[i]->HomeAngle}, settleDuration_).ease(Ease::InOutCubic);
        Tweens::moveLocal(card, cards_[i]->HomePosition, settleDuration_).ease(Ease::InOutCubic);
    }
    co_await seconds(settleDuration_);
    putBack();
    Settled.Fire();
}

void JournalEntryPanelView::StopCollecting() {
    routines().stopAll();
    putBack();
}

void JournalEntryPanelView::putBack() {
    isCollecting_ = false;
    for (const auto& card : cards_) {
        Tweens::cancelAll(card->object());
        card->transform().setLocalPosition(card->HomePosition);
        card->transform().setLocalEuler({0, 0, card->HomeAngle});
        card->transform().setLocalScale({1, 1, 1});
        card->ShowFaces();
    }
}

void JournalEntryPanelPresenter::Initialize() {
    View->ShowRoot(false);
    Subscriptions += ordered_.AddListener([this](const auto& first, const auto& second) {
        std::vector<DrinkOrder> orders;
        for (const auto& order : {first, second})
            if (order) orders.push_back(*order);
        View->ShowOrders(orders);
    });
    Subscriptions +=
        screenEntered_.AddListener([this](ScreenId screen) { View->ShowRoot(screen == ScreenId::DrinkMixing); });
    Subscriptions += rearm_.AddListener([this] { View->StopCollecting(); });
    Subscriptions += View->Settled.AddListener([this] { finish(); });
    Subscriptions += advance_.AddListener([this] {
        if (View->IsCollecting()) {
            View->StopCollecting();
            return finish();
        }
        tracker_.PlayOneShot(SoundBank::instance().EntryPanelSound);
        View->PlayCollect();
    });
}

void JournalEntryPanelPresenter::finish() {
    done_.Fire();
    if (View->IsPair()) hints_.Fire("orderPairSeen");
}
