#pragma once

#include "engine/anim/Tweens.h"
#include "engine/ui/Graphic.h"
#include "framework/ButtonSignal.h"
#include "framework/Presenter.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/InnSignals.h"
#include "game/signals/JournalSignals.h"

class IAppStateService;

// A button behind which a badge looks out when there is something new.
class HudBadgeView : public FrameworkBehaviour {
  public:
    ButtonSignal Clicked;
    void ShowBadge();

  protected:
    void awake() override;

  private:
    Ref<Image> icon_;
    Ref<Sprite> badgeSprite_; // on the button while the badge is out
    Ref<GameObject> badge_;
    Vec2 shownPosition_, bouncePosition_;
    float showDuration_ = 0.3f, bounceDuration_ = 0.6f;
    Ref<Sprite> defaultSprite_;
    Vec3 restPosition_;
    Tween tween_;

  public:
    static constexpr auto kFields =
        fields<FrameworkBehaviour, &HudBadgeView::Clicked, &HudBadgeView::icon_, &HudBadgeView::badgeSprite_,
               &HudBadgeView::badge_, &HudBadgeView::shownPosition_, &HudBadgeView::bouncePosition_,
               &HudBadgeView::showDuration_, &HudBadgeView::bounceDuration_>();
    static constexpr auto kMethods = std::tuple{method("ShowBadge", &HudBadgeView::ShowBadge)};
};

// The one that opens the journal from a screen.
struct JournalButtonView : HudBadgeView {
    static constexpr auto kFields = fields<HudBadgeView>();
};

class JournalButtonPresenter : public Presenter<JournalButtonView> {
  public:
    JournalButtonPresenter(sig::OpenJournalSignal& openJournal, IAppStateService& appState,
                           sig::RumorNoticeSignal& rumor, sig::RecipeNoticeSignal& recipe,
                           sig::MixingItemNoticeSignal& item, sig::CharacterNoticeSignal& character)
        : openJournal_(openJournal), appState_(appState), rumor_(rumor), recipe_(recipe), item_(item),
          character_(character) {}
    void Initialize() override;

  private:
    void open();

    sig::OpenJournalSignal& openJournal_;
    IAppStateService& appState_;
    sig::RumorNoticeSignal& rumor_;
    sig::RecipeNoticeSignal& recipe_;
    sig::MixingItemNoticeSignal& item_;
    sig::CharacterNoticeSignal& character_;
};

// The way to what was said last.
class JournalShortcutView : public FrameworkBehaviour {
  public:
    ButtonSignal Clicked;
    static constexpr auto kFields = fields<FrameworkBehaviour, &JournalShortcutView::Clicked>();
};

class JournalShortcutPresenter : public Presenter<JournalShortcutView> {
  public:
    JournalShortcutPresenter(sig::OpenJournalSignal& openJournal, sig::JournalTabSignal& tab)
        : openJournal_(openJournal), tab_(tab) {}
    void Initialize() override;

  private:
    void open();
    sig::OpenJournalSignal& openJournal_;
    sig::JournalTabSignal& tab_;
};
