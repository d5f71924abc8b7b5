#pragma once

#include "engine/anim/Tweens.h"
#include "engine/text/Label.h"
#include "framework/Presenter.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"

class IRumorRecordService;
class RecordTexts;
struct RumorGroupRecord;

// A card that slides in from the side, stays for a moment and goes again.
class NoticePanelView : public FrameworkBehaviour {
  public:
    EventSignal Finished; // a guest's begins to go

    void Setup();
    void ShowWithPortrait(const std::string& text, Ref<Sprite> portrait);
    void ShowText(const std::string& text); // nobody's in particular: with a seal in place of the portrait

  private:
    void slideIn(const std::string& text, bool isGuests);
    void slideOut();

    Ref<RectTransform> panel_;
    Ref<Image> portrait_;
    Ref<Sprite> seal_;
    Ref<GameObject> guestsCaption_, ownCaption_;
    Ref<Label> label_;
    bool isGuests_ = false;
    float slideInTime_ = 0.6f, displayTime_ = 3, slideOutTime_ = 0.5f;
    float shownX_ = 0, homeX_ = 0;
    Tween slide_;
    Subscription leaves_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &NoticePanelView::panel_, &NoticePanelView::portrait_, &NoticePanelView::seal_,
               &NoticePanelView::guestsCaption_, &NoticePanelView::ownCaption_, &NoticePanelView::label_,
               &NoticePanelView::slideInTime_, &NoticePanelView::displayTime_, &NoticePanelView::slideOutTime_>();
};

// Says which rumor a guest has come with, and which one a notice is about.
class NoticePanelPresenter : public Presenter<NoticePanelView> {
  public:
    NoticePanelPresenter(IRumorRecordService& rumors, RecordTexts& texts, sig::CharacterArrivedSignal& arrived,
                         sig::TextNoticeSignal& notices, sig::NoticeFinished& finished)
        : rumors_(rumors), texts_(texts), arrived_(arrived), notices_(notices), finished_(finished) {}
    void Initialize() override;

  private:
    void showForCharacter(const std::string& characterId, uint64_t rumorId);
    void showForText(const std::string& text);

    IRumorRecordService& rumors_;
    RecordTexts& texts_;
    sig::CharacterArrivedSignal& arrived_;
    sig::TextNoticeSignal& notices_;
    sig::NoticeFinished& finished_;
};
