/*
 * Tells on a sliding card which rumor is meant. The presenter finds it from an arriving guest,
 * from the words of a notice or from the saved game, and the view plays one of two routines that
 * end in `slideOut()`. Its `Gone` makes the presenter look for the next settled rumor, so cards
 * follow each other until none is left. `Setup()` has to run before the first card, since it
 * measures both resting places.
 */
#include "game/inn/NoticePanel.h"

#include "engine/anim/Tweens.h"
#include "engine/core/Log.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/persistence/ISaveService.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/records/RumorGroupRecord.h"
#include "game/things/texts/RecordTexts.h"

void NoticePanelView::Setup() {
    homeX_ = panel_->localPosition().x;
    // With home at 1000 and a width of 400 it rests at 560: a width and a tenth to the left.
    shownX_ = homeX_ - 1.1f * panel_->size().x;
    panel_->object().setActive(false);
}

void NoticePanelView::ShowWithPortrait(const std::string& text, Ref<Sprite> portrait) {
    portrait_->setSprite(portrait);
    slideIn(text, true);
    // Started after `slideIn()`, which stops all routines and would stop this one too.
    routines().start(tellOfGuest());
}

void NoticePanelView::ShowText(const std::string& text) {
    slideIn(text, false);
    routines().start(tellOfEnd());
}

void NoticePanelView::slideIn(const std::string& text, bool isGuests) {
    routines().stopAll();
    for (GameObject* part : {&portrait_->object(), &*ribbon_, &*seal_, &*leftPin_, &*rightPin_}) {
        Tweens::cancelAll(*part);
        part->transform().setLocalPosition({});
    }
    guestsThings_->setActive(isGuests);
    ownThings_->setActive(!isGuests);
    label_->setText(text);
    panel_->object().setActive(true);
    // A slide out still under way would otherwise switch the new card off at its end.
    Tweens::cancelAll(panel_->object());
    Tweens::moveLocalX(panel_->object(), shownX_, slideInTime_).ease(Ease::OutBounce);
}

void NoticePanelView::slideOut() {
    Tweens::moveLocalX(panel_->object(), homeX_, slideOutTime_).ease(Ease::InCubic).onDone([this] {
        panel_->object().setActive(false);
        Gone.Fire();
    });
}

static constexpr float kAboveCard = 150;

static void takeAway(GameObject& part, float time) { Tweens::moveLocalY(part, kAboveCard, time).ease(Ease::InCubic); }

Routine NoticePanelView::tellOfGuest() {
    // By the default times the portrait goes at 3.6 seconds and the ribbon at 3.9; at 4.2 the card
    // leaves and `Finished` is fired, 0.5 before `Gone`.
    co_await seconds(slideInTime_ + displayTime_);
    for (GameObject* part : {&portrait_->object(), &*ribbon_}) {
        takeAway(*part, partTime_);
        co_await seconds(partTime_);
    }
    slideOut();
    Finished.Fire();
}

Routine NoticePanelView::tellOfEnd() {
    for (GameObject* part : {&*ribbon_, &*seal_}) part->transform().setLocalPosition({0, kAboveCard, 0});
    co_await seconds(slideInTime_);
    for (GameObject* part : {&*ribbon_, &*seal_}) {
        Tweens::moveLocalY(*part, 0, partTime_).ease(Ease::OutCubic);
        co_await seconds(partTime_);
    }
    // Slide, ribbon and seal have taken 1.2 seconds by default, so the pins go at 4.2 and the card
    // at 4.5.
    co_await seconds(displayTime_);
    for (GameObject* pin : {&*leftPin_, &*rightPin_}) takeAway(*pin, partTime_);
    co_await seconds(partTime_);
    slideOut();
}

void NoticePanelPresenter::Initialize() {
    View->Setup();
    Subscriptions += View->Finished.AddListener([this] { finished_.Fire(); });
    Subscriptions += evening_.Restarted().AddListener([this] { tellWhatWasSettledBefore(); });
    Subscriptions += View->Gone.AddListener([this] { tellWhatWasSettledBefore(); });
    Subscriptions +=
        arrived_.AddListener([this](const std::string& id, uint64_t rumor) { showForCharacter(id, rumor); });
    Subscriptions += notices_.AddListener([this](const std::string& text) { showForText(text); });
}

void NoticePanelPresenter::showForCharacter(const std::string& characterId, uint64_t rumorId) {
    const RumorGroupRecord* rumor = rumors_.GetById(rumorId);
    const auto guest = CharacterCatalogue::instance().GetEntry(characterId);
    if (!rumor || !guest) return Log::warning("no notice for " + characterId + " and rumor " + std::to_string(rumorId));
    View->ShowWithPortrait(texts_.NameOf(*rumor), guest->PanelSprite);
}

void NoticePanelPresenter::showForText(const std::string& text) {
    for (const RumorGroupRecord& rumor : rumors_.GetAll()) {
        const std::string name = texts_.NameOf(rumor);
        // An empty name would be found in every text. Where a text holds two names, the order of
        // the records decides, not that of the words.
        if (!name.empty() && text.find(name) != std::string::npos) return View->ShowText(name);
    }
    Log::warning("no rumor is named in this notice: " + text);
}

void NoticePanelPresenter::tellWhatWasSettledBefore() {
    GameStateRecord& game = saves_.GameState();
    const auto isSettled = [&](uint64_t request) {
        return std::ranges::find(game.ResolvedCandidateIds, request) != game.ResolvedCandidateIds.end();
    };
    for (const RumorGroupRecord& rumor : rumors_.GetAll()) {
        ObjectStateEntry* state = game.FindObjectState(rumor.Id); // none before the board
        // One resolved candidate is enough; a rumor without candidates is passed over.
        if (!state || state->Mark || std::ranges::none_of(rumor.CandidateIds, isSettled)) continue;
        // Marked before it is shown, or `Gone` would bring the same card again without end.
        state->Mark = true;
        return View->ShowText(texts_.NameOf(rumor));
    }
}
