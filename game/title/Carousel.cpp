/*
 * Shows the cards page by page and slides between pages. Three page views hold the page before,
 * the open one and the next; a move shifts all of them, and when it ends they are refilled around
 * the new page and put back in the middle. The presenter turns input and clicks into moves, and
 * the view refuses those that come during a slide or lead past either end.
 */
#include "game/title/Carousel.h"

#include "engine/anim/Tweens.h"
#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/config/SoundBank.h"
#include "game/input/IAppStateService.h"

#include <cmath>

static constexpr size_t kLooks = 3;              // of a card, for each place on the page
static constexpr float kBackgroundSpeed = 0.75f; // farther away than the cards

void CarouselCardView::Fill(const CarouselEntry& entry) {
    title_->setText(entry.Title.text());
    text_->setText(entry.Text.text());
    picture_->setSprite(entry.Image.get());
    frame_->setSprite(CarouselConfig::instance().CardSpriteFor(entry).get());
    // The tilt depends on the entry alone, so a card hangs the same way each time: index 0 gives
    // -10 degrees, 50 gives 0 and 99 gives 9.8.
    transform().setEuler({0, 0, float(entry.StableIndex() % 100) / 100 * 20 - 10});
}

void CarouselPageView::SetEntries(std::span<const CarouselEntry> entries) {
    // Hide all first: the views are reused, and a page with fewer entries would otherwise keep
    // cards of the former page.
    for (const auto& card : cards_) card->object().setActive(false);
    for (size_t place = 0; place < entries.size(); ++place) {
        // Cards lie in groups of three, one group for each place. Place 2 with index 7 takes 7 % 3
        // + 3 * 2 = card 7; `at` throws if the page has too few.
        CarouselCardView& card = *cards_.at(entries[place].StableIndex() % kLooks + kLooks * place);
        card.Fill(entries[place]);
        card.object().setActive(true);
    }
    // The last entry picks the decoration. The check for an empty list also keeps the remainder
    // from dividing by zero.
    const size_t chosen =
        entries.empty() || decorations_.empty() ? 0 : entries.back().StableIndex() % decorations_.size();
    for (size_t i = 0; i < decorations_.size(); ++i) decorations_[i]->setEnabled(i == chosen);
}

void CarouselView::Setup() {
    refill();
    layOut(0);
}

bool CarouselView::Move(int direction) {
    // The page number runs against the direction of the slide: from page 2, -1 leads to page 3
    // while everything moves left by one spacing.
    const int page = page_ - direction;
    if (isSliding_ || page < 0 || page >= CarouselConfig::instance().PageCount()) return false;
    isSliding_ = true;
    const float way = spacing_ * float(direction);
    Tweens::value(object(), 0, way, slideDuration_)
        .ease(Ease::InOutQuad)
        .onStep([this](float offset) { layOut(offset); })
        .onDone([this, page, way] {
            isSliding_ = false;
            // The background goes on from where it stopped, and the remainder keeps the offset
            // below one tile's width: with a spacing of 2384, two moves of 1788 give 3576, which
            // becomes 1192.
            backgroundOffset_ = std::fmod(backgroundOffset_ + way * kBackgroundSpeed, spacing_);
            page_ = page;
            // Refill and layout belong together. The page that slid in stands at 0 in an outer
            // view; now the middle view takes over its entries and its position, so the change
            // isn't seen.
            refill();
            layOut(0);
        });
    return true;
}

void CarouselView::layOut(float offset) {
    for (size_t i = 0; i < pages_.size(); ++i)
        pages_[i]->object().rect()->setAnchoredPosition({(float(i) - 1) * spacing_ + offset, 0});
    const int middle = int(backgroundTiles_.size()) / 2;
    for (int i = 0; i < int(backgroundTiles_.size()); ++i)
        backgroundTiles_[size_t(i)]->setAnchoredPosition(
            {float(i - middle) * spacing_ + backgroundOffset_ + offset * kBackgroundSpeed, 0});
}

void CarouselView::refill() {
    const CarouselConfig& config = CarouselConfig::instance();
    // At either end this asks for a page outside the range, such as -1 beside page 0, so
    // EntriesOfPage must cope with that.
    for (int i = 0; i < int(pages_.size()); ++i) pages_[size_t(i)]->SetEntries(config.EntriesOfPage(page_ + i - 1));
    previousButton_->setActive(page_ > 0);
    nextButton_->setActive(page_ < config.PageCount() - 1);
}

void CarouselPresenter::Initialize() {
    View->Setup();
    appState_.SetAppState(AppStateId::Carousel);
    appState_.EnableOnlyMaps({InputMapId::Default, InputMapId::DefaultUI});
    // Made before the subscriptions, because moveByInput uses it without asking whether it exists.
    pageSound_.emplace(tracker_, SoundBank::instance().PageTurnSound);

    const GameInputActions& input = GameConfig::instance().InputActions();
    Subscriptions += input[DefaultActions::Previous].performed.on([this](InputAction&) { moveByInput(1); });
    Subscriptions += input[DefaultActions::Next].performed.on([this](InputAction&) { moveByInput(-1); });
    Subscriptions += View->CloseClicked.AddListener([this] { screens_.Fire(ScreenId::Title); });
    Subscriptions += View->PreviousClicked.AddListener([this] { View->Move(1); });
    Subscriptions += View->NextClicked.AddListener([this] { View->Move(-1); });
}

void CarouselPresenter::moveByInput(int direction) {
    // A refused move makes no sound.
    if (View->Move(direction)) pageSound_->Play();
}
