#include "game/camera/CameraOperations.h"

#include "game/camera/MainCameraPresenter.h"
#include "game/config/GameConfig.h"
#include "game/persistence/ISaveService.h"
#include "game/signals/InnSignals.h"

void CameraFocusOperation::AwaitCompletion() {
    auto& visitors = saves_.GameState().Visitors;
    for (VisitorEntry& visitor : visitors) visitor.InFocus = false;

    bool isAnyoneFound = false;
    for (const std::string& id : FocusIds) {
        if (!present_.Find([&](auto& character) { return character.Id() == id; })) continue;
        for (VisitorEntry& visitor : visitors) {
            if (visitor.CharacterId != FixedString64(id)) continue;
            visitor.InFocus = isAnyoneFound = true;
            break;
        }
    }
    if (!isAnyoneFound) framing_.Fire(false);
    Tween move = camera_.Value()->MoveCameraTo(camera_.Value()->ComputeGroupFraming());
    move.onDone([this] { Complete(); });
    Delayed.clear();
    Delayed += Subscription([move]() mutable { move.cancel(); });
}

void CameraPlacementOperation::OnExecute() {
    const auto& visitors = saves_.GameState().Visitors;
    const bool isAnyonePresent = std::any_of(visitors.begin(), visitors.end(), [&](const VisitorEntry& visitor) {
        return visitor.InFocus &&
               present_.Find([&](auto& character) { return FixedString64(character.Id()) == visitor.CharacterId; });
    });
    if (!isAnyonePresent) framing_.Fire(false);
    camera_.Value()->PlaceCamera(camera_.Value()->ComputeGroupFraming());
}

void CameraResetOperation::OnExecute() {
    camera_.Value()->PlaceCamera({0, GameConfig::instance().DefaultCameraFraming});
}
