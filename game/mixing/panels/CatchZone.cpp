/*
 * Follows the item in the player's hand and lets it pour into the pot once its pour point is
 * inside the zone. A fixed step decides on lid, distance and the start or stop of pouring and
 * leaves the item in inside_; each frame then feeds the stream from there. The view keeps the
 * wished lid state apart from the actual one, so closing can lag behind, and being full overrides
 * both. Clicks, signals and commands end in the same Poke().
 */
#include "game/mixing/panels/CatchZone.h"

#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/mixing/IDrinkMixingService.h"
#include "game/persistence/ISaveService.h"
#include "game/things/records/ArticyObjectRecord.h"

static constexpr std::string_view kPokeCommand = "pot";

void CatchZoneView::Setup(IAudioEventTracker& tracker) {
    sounds_.clear();
    // Cue indexes this vector, so the bank's order and the enum must agree, and no sound may be
    // played before Setup().
    for (const SoundId sound : SoundBank::instance().CatchZoneEvents) sounds_.emplace_back(tracker, sound);
    words_->alpha = 0;
}

bool CatchZoneView::Contains(Vec3 at) const {
    return at.x > minCorner_.x && at.x < maxCorner_.x && at.y > minCorner_.y && at.y < maxCorner_.y;
}

float CatchZoneView::DistanceTo(float x) const {
    return std::min(std::abs(x - minCorner_.x), std::abs(x - maxCorner_.x));
}

// With corners at -3 and 3 and a rim of 1, 2.8 becomes 2. The zone must be at least two rims wide,
// as std::clamp needs its lower bound not above the upper.
float CatchZoneView::NearestToPourAt(float x) const { return std::clamp(x, minCorner_.x + rim_, maxCorner_.x - rim_); }

void CatchZoneView::SetLidOpen(bool open) {
    // followHeldItem() calls this on each fixed step while something is held, so repeated wishes
    // stop here and do not restart the delay.
    if (isFull_ || std::exchange(isWishedOpen_, open) == open) return;
    if (!open) {
        closing_ = after(closeDelay_, [this] {
            isOpen_ = false;
            sounds_[LidCloses].Play();
        });
        return;
    }
    closing_.end();
    // If the lid is wanted again within the delay it is still open, and neither sound nor
    // LidOpened comes a second time.
    if (std::exchange(isOpen_, true)) return;
    sounds_[LidOpens].Play();
    LidOpened.Fire();
}

void CatchZoneView::SetFull() {
    // A close still waiting would otherwise shut the full pot.
    closing_.end();
    isFull_ = isOpen_ = true;
    sounds_[IsFull].Play();
    hop();
}

void CatchZoneView::ShowLine(const std::string& text, bool isSpecial) {
    if (isOpen_ && !isFull_) return; // nobody talks with an open lid
    text_->setText(text);
    sounds_[Speaks].Play();
    if (isSpecial && !isFull_) {
        sounds_[SpeaksSpecially].Play();
        animator_->setTrigger("rattle");
    }
    hop();
    fade_.cancel();
    fade_ = Tweens::alpha(*words_, 1, 0.2f);
    silence_ = after(lineSeconds_, [this] { fade_ = Tweens::alpha(*words_, 0, 0.4f); });
}

void CatchZoneView::ShowIndicator() {
    indicator_->setActive(true);
    sounds_[Glows].Play();
}

void CatchZoneView::ShowStream(const std::optional<PourFlow>& flow) {
    const bool tookIn = std::exchange(takesIn_, flow.has_value());
    // Runs each frame, so the sound is started or stopped just when the flow begins or ends.
    if (takesIn_ != tookIn) takesIn_ ? sounds_[TakesIn].Play() : sounds_[TakesIn].Stop(true);
    stream_->Feed(flow, surfaceHeight_);
}

void CatchZoneView::Poke() {
    if (hop_.running() || !animator_->isIn("Still")) return;
    sounds_[Jumps].Play();
    if (!isOpen_) animator_->setTrigger("rattle");
    hop();
}

void CatchZoneView::hop() {
    hop_.cancel(true);
    hop_ = Tweens::moveLocalY(body_->object(), 0.16f, 0.12f).ease(Ease::OutQuad).pingPong(2);
}

void CatchZoneView::update() {
    light_->setActive(isFocused_ || isPointedAt_);
    lidTurn_ = towards(lidTurn_, isOpen_ ? 1 : 0, Time::delta() / 0.3f);
    lid_->setLocalEuler({0, 0, lidAngle_ * eased(isOpen_ ? Ease::OutQuad : Ease::InQuad, lidTurn_)});
}

void CatchZonePresenter::Initialize() {
    View->Setup(tracker_);
    Subscriptions += everyFixedStep([this] { followHeldItem(); });
    Subscriptions += everyFrame([this] {
        // inside_ may date from an earlier fixed step, so the hand is asked again before Flow() is
        // read.
        const bool pours = inside_ && held_.HasValue() && held_.Is(*inside_);
        View->ShowStream(pours ? inside_->Flow() : std::nullopt);
    });
    Subscriptions += View->LidOpened.AddListener([this] { achievement_.Fire(AchievementId::LidMoved); });
    Subscriptions += View->Clicked.AddListener([this] { poke_.Fire(); });
    Subscriptions += poke_.AddListener([this] {
        View->Poke();
        achievement_.Fire(AchievementId::CatchZonePoked);
    });
    Subscriptions += command_.AddListener([this](const std::string& command) {
        // Goes to the view directly, so a command earns no achievement.
        if (command == kPokeCommand) View->Poke();
    });
    Subscriptions += close_.AddListener([this] { View->SetLidOpen(false); });
    Subscriptions += drinkLine_.AddListener([this](const std::string& text, bool isSpecial) {
        View->ShowLine(text, isSpecial);
        if (isSpecial) achievement_.Fire(AchievementId::SpecialLine);
    });
    Subscriptions += mix_.Changes.Changed.AddListener([this](int version) {
        if (version < GameConfig::instance().ChangeCountThreshold) return;
        View->SetFull();
        achievement_.Fire(AchievementId::CatchZoneFull);
    });
    const auto isMarked = [this](const VisitorEntry& visitor) {
        return characters_.ContainsMarkedKey(visitor.CharacterId.str());
    };
    if (std::ranges::any_of(saves_.GameState().Visitors, isMarked)) View->ShowIndicator();
    things_.Add(Shared<IInteractable>(this));
}

void CatchZonePresenter::followHeldItem() {
    if (!held_.HasValue()) {
        inside_ = nullptr;
        return;
    }
    HeldItem& item = *held_.Value();
    const Vec3 place = item.PourPoint();
    const bool isInside = View->Contains(place);
    // A glass with something in it opens the lid from anywhere, other things just from inside the
    // zone; an empty item asks for it to close.
    View->SetLidOpen(!item.IsEmpty() && (isInside || item.IsGlass()));
    item.SetPourDistance(isInside ? 0 : View->DistanceTo(place.x));
    if (isInside) item.ReachOver(View->NearestToPourAt(place.x));
    // Compared with the step before, so StartPouring() and StopPouring() come on entering and
    // leaving, not on each step.
    const bool wasInside = inside_ == &item;
    inside_ = isInside ? &item : nullptr;
    if (isInside && !wasInside) item.StartPouring();
    if (wasInside && !isInside) item.StopPouring();
}
