#include "game/camera/MainCameraPresenter.h"

#include "engine/core/Log.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/persistence/ISaveService.h"

static Vec3 positionOf(CameraPlace place) { return {place.X, place.Framing.y, place.Framing.x}; }

void MainCameraPresenter::Initialize() {
    current_.Set(Shared<MainCameraPresenter>(this));
    const Vec3 start = View->transform().position();
    titlePlace_ = {start.x, {start.z, start.y}};
    Subscriptions += screenEntered_.AddListener([this](ScreenId screen) { onScreenEntered(screen); });
    Subscriptions += shake_.AddListener([this](float strength, float seconds) { View->Shake(strength, seconds); });
}

void MainCameraPresenter::OnDispose() {
    if (current_.Value().get() == this) current_.Clear();
}

// The title and the inn have depth; all other screens are flat.
void MainCameraPresenter::onScreenEntered(ScreenId screen) {
    View->CancelShake();
    if (sound_) sound_->Stop(true);
    if (screen == ScreenId::Title) PlaceCamera(titlePlace_); // which its picture is painted for
    View->SetPerspective(screen == ScreenId::Title || screen == ScreenId::Inn);
    View->SetFieldOfView(screen == ScreenId::Title ? GameConfig::instance().FirstScreenFieldOfView : 0);
}

Tween MainCameraPresenter::MoveCameraTo(CameraPlace place) {
    setGoal(place);
    GameObject& camera = View->object();
    const float seconds = GameConfig::instance().CameraMoveTime;
    move_ = {Tweens::moveZ(camera, goal_.z, seconds), Tweens::moveY(camera, goal_.y, seconds),
             Tweens::moveX(camera, goal_.x, seconds)};
    for (Tween& tween : move_) tween.ease(Ease::InOutCubic);
    return move_.back();
}

void MainCameraPresenter::PlaySound() {
    if (!sound_) sound_.emplace(tracker_, SoundBank::instance().CameraMoveEvent);
    sound_->Play();
}

bool MainCameraPresenter::IsTurnedTo(CameraPlace place) const {
    constexpr float nobodySees = 0.05f;
    return (goal_ - positionOf(place)).length() < nobodySees;
}

void MainCameraPresenter::PlaceCamera(CameraPlace place) {
    setGoal(place);
    View->transform().setPosition(goal_);
}

void MainCameraPresenter::setGoal(CameraPlace place) {
    for (Tween& tween : move_) tween.cancel();
    goal_ = positionOf(place);
}

CameraPlace MainCameraPresenter::ComputeGroupFraming() const {
    const GameConfig& config = GameConfig::instance();
    const std::vector<int32_t>& seats = config.FramingSlotOrder;
    float minX = std::numeric_limits<float>::infinity(), maxX = -minX;
    int leftmost = 3, rightmost = 0, count = 0;
    for (const VisitorEntry& visitor : saves_.GameState().Visitors) {
        if (!visitor.InFocus) continue;
        const auto character = present_.Find([&](auto& one) { return FixedString64(one.Id()) == visitor.CharacterId; });
        if (!character) continue;
        ++count;
        minX = std::min(minX, character->Position().x);
        maxX = std::max(maxX, character->Position().x);
        const auto seat = std::find(seats.begin(), seats.end(), visitor.SeatIndex);
        const int place = seat == seats.end() ? -1 : int(seat - seats.begin());
        leftmost = std::min(leftmost, place);
        rightmost = std::max(rightmost, place);
    }
    if (count == 0) return {0, config.DefaultCameraFraming};

    const float middle = (minX + maxX) / 2;
    const auto& [besideThree, besideMore] = config.RoomBesideGroup;
    if (count == 1) return {middle, config.SingleCameraFraming, count};
    if (count >= 4) return {middle + besideMore, config.WideCameraFraming, count};
    switch (const int width = std::max(count, rightmost - leftmost + 1)) {
    case 2:
        return {middle, config.PairCameraFraming, count};
    case 3:
        return {middle + besideThree, config.TrioCameraFraming, count};
    default:
        if (width > 4) Log::error("no camera framing for a group " + std::to_string(width) + " seats wide");
        return {middle + besideMore, config.WideCameraFraming, count};
    }
}
