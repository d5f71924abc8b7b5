#include "game/inn/NoticePanel.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"
#include "game/dialogue/catalogues/CharacterCatalogue.h"
#include "game/dialogue/records/RumorGroupRecord.h"
#include "game/dialogue/texts/ITextVariantTables.h"
#include "game/persistence/ISaveService.h"

void NoticePanelView::Setup() {
    homeX_ = panel_->localPosition().x;
    shownX_ = homeX_ - 1.1f * panel_->size().x;
    panel_->object().setActive(false);
}

void NoticePanelView::ShowWithPortrait(const std::string& text, Ref<Sprite> portrait) {
    label_->setText(text);
    portrait_->setSprite(portrait);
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
    Finished.Fire();
}

void NoticePanelPresenter::Initialize() {
    View->Setup();
    Subscriptions += View->Finished.AddListener([this] { finished_.Fire(); });
    Subscriptions +=
        arrived_.AddListener([this](const std::string& id, uint64_t rumor) { showForCharacter(id, rumor); });
}

void NoticePanelPresenter::showForCharacter(const std::string& characterId, uint64_t rumorId) {
    const RumorGroupRecord* rumor = rumors_.GetById(rumorId);
    const auto guest = CharacterCatalogue::instance().GetEntry(characterId);
    if (!rumor || !guest) return Log::warning("no notice for " + characterId + " and rumor " + std::to_string(rumorId));
    View->ShowWithPortrait(
        texts_.GetText(TextTable::Rumors, rumor->NameKey, saves_.Settings().DatabaseLanguage(), rumor->TextVariant),
        guest->PanelSprite);
}
