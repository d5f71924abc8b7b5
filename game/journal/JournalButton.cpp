#include "game/journal/JournalButton.h"

#include "game/config/GameConfig.h"
#include "game/config/GameInputActions.h"
#include "game/input/IAppStateService.h"

void HudBadgeView::awake() {
    defaultSprite_ = icon_->sprite();
    restPosition_ = badge_->transform().localPosition();
    badge_->setActive(false);
}

void HudBadgeView::ShowBadge() {
    badge_->setActive(true);
    icon_->setSprite(badgeSprite_);
    const auto move = [this](Vec2 to, float seconds, Ease ease, std::function<void()> then) {
        tween_.cancel();
        tween_ = Tweens::moveLocal(*badge_, {to.x, to.y, 0}, seconds).ease(ease).onDone(std::move(then));
    };
    move(shownPosition_, showDuration_, Ease::OutQuad, [this, move] {
        move(bouncePosition_, bounceDuration_, Ease::InOutBounce, [this, move] {
            move(restPosition_.xy(), bounceDuration_, Ease::InQuad, [this] {
                badge_->setActive(false);
                icon_->setSprite(defaultSprite_);
            });
        });
    });
}

void JournalButtonPresenter::Initialize() {
    const GameInputActions& actions = GameConfig::instance().InputActions();
    Subscriptions += View->Clicked.AddListener([this] { open(); });
    Subscriptions += actions[InnActions::Journal].performed.on([this](InputAction&) { open(); });
    Subscriptions += actions[DrinkMixingActions::Journal].performed.on([this](InputAction&) { open(); });

    const auto announce = [this](Signal<std::string>& notice) {
        Subscriptions += notice.AddListener([this](const std::string&) { View->ShowBadge(); });
    };
    announce(rumor_);
    announce(recipe_);
    announce(item_);
    announce(character_);
}

void JournalButtonPresenter::open() {
    const AppStateId state = appState_.CurrentAppState();
    if (state != AppStateId::Journal && state != AppStateId::TutorialOverlay) openJournal_.Fire();
}

void JournalShortcutPresenter::Initialize() {
    Subscriptions += View->Clicked.AddListener([this] { open(); });
    Subscriptions +=
        GameConfig::instance().InputActions()[InnActions::OpenLog].performed.on([this](InputAction&) { open(); });
}

void JournalShortcutPresenter::open() {
    tab_.Fire(JournalTab::Log);
    openJournal_.Fire();
}
