#include "game/camera/CameraOperations.h"

#include "game/camera/MainCameraPresenter.h"
#include "game/config/GameConfig.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/InnSignals.h"

#include <algorithm>

CameraPlace CameraFramingOperation::placeOfGroup() {
    const CameraPlace place = camera_.Value()->ComputeGroupFraming();
    if (place.Visitors == 0) framing_.Fire(false);
    return place;
}

void CameraFocusOperation::AwaitCompletion() {
    auto& visitors = saves_.GameState().Visitors;
    for (VisitorEntry& visitor : visitors) visitor.InFocus = false;
    for (const std::string& id : FocusIds) {
        if (!present_.Find([&](auto& character) { return character.Id() == id; })) continue;
        const auto visitor = std::ranges::find(visitors, FixedString64(id), &VisitorEntry::CharacterId);
        if (visitor != visitors.end()) visitor->InFocus = true;
    }

    Tween move = camera_.Value()->MoveCameraTo(placeOfGroup());
    move.onDone([this] { Complete(); });
    Delayed.clear();
    Delayed += Subscription([move]() mutable { move.cancel(); });
}

void CameraPlacementOperation::OnExecute() { camera_.Value()->PlaceCamera(placeOfGroup()); }

void CameraResetOperation::OnExecute() {
    camera_.Value()->PlaceCamera({0, GameConfig::instance().DefaultCameraFraming});
}
