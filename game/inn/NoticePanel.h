#pragma once

#include "engine/text/Label.h"
#include "engine/time/Routines.h"
#include "framework/Presenter.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"

class IAudioParameterModel;
class IRumorRecordService;
class ISaveService;
class RecordTexts;
struct RumorGroupRecord;

// A card that slides in from the side, stays for a moment and goes again. What lies on it comes and goes over its upper
// edge.
class NoticePanelView : public FrameworkBehaviour {
  public:
    EventSignal Finished; // a guest's begins to go
    EventSignal Gone;

    void Setup();
    void ShowWithPortrait(const std::string& text, Ref<Sprite> portrait);
    void ShowText(const std::string& text); // nobody's in particular: it is sealed and taken down

  private:
    void slideIn(const std::string& text, bool isGuests);
    void slideOut();
    Routine tellOfGuest();
    Routine tellOfEnd();

    Ref<RectTransform> panel_;
    Ref<Image> portrait_;
    Ref<GameObject> guestsThings_, ownThings_;           // each only on a card of its kind
    Ref<GameObject> ribbon_, seal_, leftPin_, rightPin_; // like the portrait: at rest in the middle of their parents
    Ref<Label> label_;
    float slideInTime_ = 0.6f, displayTime_ = 3, slideOutTime_ = 0.5f, partTime_ = 0.3f;
    float shownX_ = 0, homeX_ = 0;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &NoticePanelView::panel_, &NoticePanelView::portrait_,
               &NoticePanelView::guestsThings_, &NoticePanelView::ownThings_, &NoticePanelView::ribbon_,
               &NoticePanelView::seal_, &NoticePanelView::leftPin_, &NoticePanelView::rightPin_,
               &NoticePanelView::label_, &NoticePanelView::slideInTime_, &NoticePanelView::displayTime_,
               &NoticePanelView::slideOutTime_, &NoticePanelView::partTime_>();
};

// Says which rumor a guest has come with, and which one a notice is about.
class NoticePanelPresenter : public Presenter<NoticePanelView> {
  public:
    NoticePanelPresenter(IRumorRecordService& rumors, RecordTexts& texts, ISaveService& saves,
                         IAudioParameterModel& evening, sig::CharacterArrivedSignal& arrived,
                         sig::TextNoticeSignal& notices, sig::NoticeFinished& finished)
        : rumors_(rumors), texts_(texts), saves_(saves), evening_(evening), arrived_(arrived), notices_(notices),
          finished_(finished) {}
    void Initialize() override;

  private:
    void showForCharacter(const std::string& characterId, uint64_t rumorId);
    void showForText(const std::string& text);
    void tellWhatWasSettledBefore(); // a rumor came together, the next one when this card has gone

    IRumorRecordService& rumors_;
    RecordTexts& texts_;
    ISaveService& saves_;
    IAudioParameterModel& evening_;
    sig::CharacterArrivedSignal& arrived_;
    sig::TextNoticeSignal& notices_;
    sig::NoticeFinished& finished_;
};
