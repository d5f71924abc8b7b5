#pragma once

#include "engine/assets/Asset.h"

// How pieces of paper lie, fly and shake on the rumor board and in the journal.
struct BoardConfig : engine::ConfigAsset<BoardConfig> {
    static constexpr auto kPath = "config/board.json";

    float MaxTilt = 0; // degrees, like all angles here
    float TweenDuration = 0;
    float RaisedScale = 1;
    float SlideDistance = 0;
    float FlyInSpeed = 1; // distance per second, never 0
    float PieceSpawnDelay = 0;
    engine::Vec2 CardTiltRange;
    float FailShakeAngle = 0, NudgeShakeAngle = 0;
    float NudgePeriod = 0;
    int32_t FailuresBeforeHint = 0;

    static constexpr auto kFields =
        engine::fields<&BoardConfig::MaxTilt, &BoardConfig::TweenDuration, &BoardConfig::RaisedScale,
                       &BoardConfig::SlideDistance, &BoardConfig::FlyInSpeed, &BoardConfig::PieceSpawnDelay,
                       &BoardConfig::CardTiltRange, &BoardConfig::FailShakeAngle, &BoardConfig::NudgeShakeAngle,
                       &BoardConfig::NudgePeriod, &BoardConfig::FailuresBeforeHint>();
};
