#include "game/camera/CameraOperations.h"

#include "game/camera/MainCameraPresenter.h"
#include "game/config/GameConfig.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/InnSignals.h"

#include <algorithm>

CameraPlace CameraFramingOperation::placeOfGroup() {
    const CameraPlace place = camera_->ComputeGroupFraming();
    if (place.Visitors == 0) framing_.Fire(false);
    return place;
}

void CameraFocusOperation::AwaitCompletion() {
    GameStateRecord& game = saves_.GameState();
    for (VisitorEntry& visitor : game.Visitors) visitor.InFocus = false;
    for (const std::string& id : FocusIds) {
        if (!present_.Find([&](auto& character) { return character.Id() == id; })) continue;
        if (VisitorEntry* visitor = game.FindVisitor(id)) visitor->InFocus = true;
    }

    const CameraPlace place = placeOfGroup();
    if (!camera_->IsTurnedTo(place)) camera_->PlaySound();
    Tween move = camera_->MoveCameraTo(place);
    move.onDone([this] { Complete(); });
    Delayed.clear();
    Delayed += Subscription([move]() mutable { move.cancel(); });
}

void GuestFocusOperation::AwaitCompletion() {
    FocusIds = {GuestId};
    CameraFocusOperation::AwaitCompletion();
}

void CompanyFocusOperation::AwaitCompletion() {
    FocusIds.clear();
    for (const auto& character : present_) FocusIds.push_back(character->Id());
    CameraFocusOperation::AwaitCompletion();
}

void CameraPlacementOperation::OnExecute() { camera_->PlaceCamera(placeOfGroup()); }

void CameraResetOperation::OnExecute() {
    const Vec2 framing = GameConfig::instance().DefaultCameraFraming;
    if (camera_.HasValue()) return camera_->PlaceCamera({0, framing}); // which also ends a move
    Ref<Camera>(Camera::main())->transform().setPosition({0, framing.y, framing.x});
}
