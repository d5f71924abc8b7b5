#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"
#include "engine/time/Routines.h"

// Plays a list of effects one after another, each for the same time, over and over.
class EffectSequencer : public engine::Component {
  public:
    std::vector<engine::Ref<engine::Prefab>> prefabs;
    int index = 0;
    float lifetime = 1, startDelay = 1;
    bool disableLights = true, muteAudio = true;
    void PlayNext();

    static constexpr auto kFields =
        engine::fields<&EffectSequencer::prefabs, &EffectSequencer::index, &EffectSequencer::lifetime,
                       &EffectSequencer::startDelay, &EffectSequencer::disableLights, &EffectSequencer::muteAudio>();

  protected:
    void start() override;

  private:
    engine::Routine spawn();
};

// Plays one effect again and again, at any size.
class EffectRepeater : public engine::Component {
  public:
    engine::Ref<engine::Prefab> prefab;
    float interval = 2;
    bool disableLights = true, muteAudio = true;
    float scale = 1;
    void Play(); // another chain beside those that run

    static constexpr auto kFields =
        engine::fields<&EffectRepeater::prefab, &EffectRepeater::interval, &EffectRepeater::disableLights,
                       &EffectRepeater::muteAudio, &EffectRepeater::scale>();

  protected:
    void start() override { Play(); }

  private:
    engine::Routine spawn();
};
