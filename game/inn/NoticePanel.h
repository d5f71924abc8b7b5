#pragma once

#include "engine/anim/Tweens.h"
#include "engine/text/Label.h"
#include "framework/Presenter.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"

class IRumorRecordService;
class ISaveService;
class ITextVariantTables;

// A card that slides in from the side, stays for a moment and goes again.
class NoticePanelView : public FrameworkBehaviour {
  public:
    EventSignal Finished; // it begins to go

    void Setup();
    void ShowWithPortrait(const std::string& text, Ref<Sprite> portrait);

  private:
    void slideOut();

    Ref<RectTransform> panel_;
    Ref<Image> portrait_;
    Ref<Label> label_;
    float slideInTime_ = 0.6f, displayTime_ = 3, slideOutTime_ = 0.5f;
    float shownX_ = 0, homeX_ = 0;
    Tween slide_;
    Subscription leaves_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &NoticePanelView::panel_, &NoticePanelView::portrait_, &NoticePanelView::label_,
               &NoticePanelView::slideInTime_, &NoticePanelView::displayTime_, &NoticePanelView::slideOutTime_>();
};

// Says which rumor a guest has come with.
class NoticePanelPresenter : public Presenter<NoticePanelView> {
  public:
    NoticePanelPresenter(IRumorRecordService& rumors, ITextVariantTables& texts, ISaveService& saves,
                         sig::CharacterArrivedSignal& arrived, sig::NoticeFinished& finished)
        : rumors_(rumors), texts_(texts), saves_(saves), arrived_(arrived), finished_(finished) {}
    void Initialize() override;

  private:
    void showForCharacter(const std::string& characterId, uint64_t rumorId);

    IRumorRecordService& rumors_;
    ITextVariantTables& texts_;
    ISaveService& saves_;
    sig::CharacterArrivedSignal& arrived_;
    sig::NoticeFinished& finished_;
};
