#include "game/mixing/panels/CatchZone.h"

#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/dialogue/records/ArticyObjectRecord.h"
#include "game/mixing/IDrinkMixingService.h"
#include "game/persistence/ISaveService.h"

void CatchZoneView::Setup(IAudioEventTracker& tracker) {
    const auto& sounds = SoundBank::instance().CatchZoneEvents;
    openSound_.emplace(tracker, sounds[0]);
    closeSound_.emplace(tracker, sounds[3]);
    lineSound_.emplace(tracker, sounds[4]);
    specialSound_.emplace(tracker, sounds[6]);
    fullSound_.emplace(tracker, sounds[8]);
    words_->alpha = 0;
}

bool CatchZoneView::Contains(Vec3 at) const {
    return at.x > minCorner_.x && at.x < maxCorner_.x && at.y > minCorner_.y && at.y < maxCorner_.y;
}

float CatchZoneView::DistanceTo(float x) const {
    return std::min(std::abs(x - minCorner_.x), std::abs(x - maxCorner_.x));
}

void CatchZoneView::SetLidOpen(bool open) {
    if (isFull_ || std::exchange(isWishedOpen_, open) == open) return;
    if (!open) {
        closing_ = after(closeDelay_, [this] {
            isOpen_ = false;
            closeSound_->Play();
        });
        return;
    }
    closing_.end();
    if (std::exchange(isOpen_, true)) return;
    openSound_->Play();
    LidOpened.Fire();
}

void CatchZoneView::SetFull() {
    closing_.end();
    isFull_ = isOpen_ = true;
    fullSound_->Play();
    Hop();
}

void CatchZoneView::ShowLine(const std::string& text, bool isSpecial) {
    if (isOpen_ && !isFull_) return; // nobody talks with an open lid
    text_->setText(text);
    lineSound_->Play();
    if (isSpecial) specialSound_->Play();
    Hop();
    fade_.cancel();
    fade_ = Tweens::alpha(*words_, 1, 0.2f);
    silence_ = after(lineSeconds_, [this] { fade_ = Tweens::alpha(*words_, 0, 0.4f); });
}

void CatchZoneView::Hop() {
    hop_.cancel(true);
    hop_ = Tweens::moveLocalY(body_->object(), 0.16f, 0.12f).ease(Ease::OutQuad).pingPong(2);
}

void CatchZoneView::update() {
    lidTurn_ = towards(lidTurn_, isOpen_ ? 1 : 0, Time::delta() / 0.3f);
    lid_->setLocalEuler({0, 0, lidAngle_ * eased(isOpen_ ? Ease::OutQuad : Ease::InQuad, lidTurn_)});
}

void CatchZonePresenter::Initialize() {
    View->Setup(tracker_);
    Subscriptions += everyFixedStep([this] { followHeldItem(); });
    Subscriptions += everyFrame([this] {
        const bool pours = inside_ && held_.HasValue() && held_.Is(*inside_);
        View->ShowStream(pours ? inside_->Flow() : std::nullopt);
    });
    Subscriptions += View->LidOpened.AddListener([this] { achievement_.Fire(AchievementId::LidMoved); });
    Subscriptions += View->Poked.AddListener([this] {
        View->Hop();
        achievement_.Fire(AchievementId::CatchZonePoked);
    });
    Subscriptions += drinkLine_.AddListener([this](const std::string& text, bool isSpecial) {
        View->ShowLine(text, isSpecial);
        if (isSpecial) achievement_.Fire(AchievementId::SpecialLine);
    });
    Subscriptions += mix_.Changes.Changed.AddListener([this](int version) {
        if (version < GameConfig::instance().ChangeCountThreshold) return;
        View->SetFull();
        achievement_.Fire(AchievementId::CatchZoneFull);
    });
    View->ShowIndicator(std::ranges::any_of(saves_.GameState().Visitors, [this](const VisitorEntry& visitor) {
        return characters_.ContainsMarkedKey(visitor.CharacterId.str());
    }));
}

void CatchZonePresenter::followHeldItem() {
    if (!held_.HasValue()) {
        inside_ = nullptr;
        return View->SetLidOpen(false);
    }
    HeldItem& item = *held_.Value();
    const Vec3 place = item.PourPoint();
    const bool isInside = View->Contains(place);
    View->SetLidOpen(!item.IsEmpty() && (isInside || item.IsGlass()));
    item.SetPourDistance(isInside ? 0 : View->DistanceTo(place.x));
    const bool wasInside = inside_ == &item;
    inside_ = isInside ? &item : nullptr;
    if (isInside && !wasInside) item.StartPouring();
    if (wasInside && !isInside) item.StopPouring();
}
