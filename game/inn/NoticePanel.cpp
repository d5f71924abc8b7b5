#include "game/inn/NoticePanel.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"
#include "game/things/catalogues/CharacterCatalogue.h"
#include "game/things/records/RumorGroupRecord.h"
#include "game/things/texts/RecordTexts.h"

void NoticePanelView::Setup() {
    homeX_ = panel_->localPosition().x;
    shownX_ = homeX_ - 1.1f * panel_->size().x;
    panel_->object().setActive(false);
}

void NoticePanelView::ShowWithPortrait(const std::string& text, Ref<Sprite> portrait) {
    portrait_->setSprite(portrait);
    slideIn(text, true);
}

void NoticePanelView::ShowText(const std::string& text) {
    portrait_->setSprite(seal_);
    slideIn(text, false);
}

void NoticePanelView::slideIn(const std::string& text, bool isGuests) {
    isGuests_ = isGuests;
    guestsCaption_->setActive(isGuests);
    ownCaption_->setActive(!isGuests);
    label_->setText(text);
    panel_->object().setActive(true);
    leaves_.end();
    slide_.cancel();
    slide_ = Tweens::moveLocalX(panel_->object(), shownX_, slideInTime_).ease(Ease::OutCubic).onDone([this] {
        leaves_ = after(displayTime_, [this] { slideOut(); });
    });
}

void NoticePanelView::slideOut() {
    slide_ = Tweens::moveLocalX(panel_->object(), homeX_, slideOutTime_).ease(Ease::InCubic).onDone([this] {
        panel_->object().setActive(false);
    });
    if (isGuests_) Finished.Fire();
}

void NoticePanelPresenter::Initialize() {
    View->Setup();
    Subscriptions += View->Finished.AddListener([this] { finished_.Fire(); });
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
        if (!name.empty() && text.find(name) != std::string::npos) return View->ShowText(name);
    }
    Log::warning("no rumor is named in this notice: " + text);
}
