#pragma once

#include "engine/assets/Asset.h"

using namespace engine;

// How pieces of paper lie, fly and shake on the rumor board and in the journal.
struct BoardConfig : ConfigAsset<BoardConfig> {
    static constexpr auto kPath = "config/board.json";

    float MaxTilt = 0; // degrees, like all angles here
    float TweenDuration = 0;
    float RaisedScale = 1;
    float SlideDistance = 0;
    float FlyInSpeed = 1; // distance per second, never 0
    float PieceSpawnDelay = 0;
    Vec2 CardTiltRange;
    std::vector<AssetRef<Prefab>> PiecePrefabs; // a piece's number says which
    float FailShakeAngle = 0, NudgeShakeAngle = 0;
    float NudgePeriod = 0;
    int32_t FailuresBeforeHint = 0;

    static constexpr auto kFields =
        fields<&BoardConfig::MaxTilt, &BoardConfig::TweenDuration, &BoardConfig::RaisedScale,
               &BoardConfig::SlideDistance, &BoardConfig::FlyInSpeed, &BoardConfig::PieceSpawnDelay,
               &BoardConfig::CardTiltRange, &BoardConfig::PiecePrefabs, &BoardConfig::FailShakeAngle,
               &BoardConfig::NudgeShakeAngle, &BoardConfig::NudgePeriod, &BoardConfig::FailuresBeforeHint>();
};
