#include "game/inn/ScreenEffects.h"

#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/input/IAppStateService.h"

struct ScreenEffectPresenter::Effect {
    std::string_view Name;
    void (ScreenEffectPresenter::*Play)();
};

const ScreenEffectPresenter::Effect ScreenEffectPresenter::kEffects[] = {
    {"shake", &ScreenEffectPresenter::shake},
    {"knock", &ScreenEffectPresenter::knock},
    {"dark", &ScreenEffectPresenter::darken}, // for a moment
    {"block", &ScreenEffectPresenter::blockInput},
    {"hush", &ScreenEffectPresenter::blockInput},
    {"cue", &ScreenEffectPresenter::playCue},
    {"release later", &ScreenEffectPresenter::releaseLater},
    {"release soon", &ScreenEffectPresenter::releaseSoon},
};

bool ScreenEffectPresenter::Knows(std::string_view effect) {
    return std::ranges::find(kEffects, effect, &Effect::Name) != std::end(kEffects);
}

void ScreenEffectPresenter::Initialize() {
    Subscriptions += requested_.AddListener([this](const std::string& name) {
        const auto effect = std::ranges::find(kEffects, name, &Effect::Name);
        if (effect != std::end(kEffects)) (this->*effect->Play)();
    });
    Subscriptions += inputRestore_.AddListener([this] { restoreInput(); });
    cueSound_.emplace(tracker_, SoundBank::instance().CueSound);
    impactSound_.emplace(tracker_, SoundBank::instance().ImpactSound);
}

void ScreenEffectPresenter::shake() {
    knock();
    cameraShake_.Fire(GameConfig::instance().ShakeStrength, GameConfig::instance().ShakeDuration);
}

void ScreenEffectPresenter::darken() {
    blockInput();
    View->ShowOverlay();
    Subscriptions += after(GameConfig::instance().ShakeDuration, [this] {
        View->HideOverlay();
        inputRestore_.Fire();
    });
}

// Nothing has to be given back when the room is left meanwhile: the next screen chooses its own input.
void ScreenEffectPresenter::blockInput() {
    if (!mapsBefore_) mapsBefore_ = appState_.GetEnabledMaps();
    appState_.DisableAllMaps();
}

void ScreenEffectPresenter::releaseAfter(float seconds) {
    Subscriptions += after(seconds, [this] { inputRestore_.Fire(); });
}

void ScreenEffectPresenter::restoreInput() {
    const auto maps = std::exchange(mapsBefore_, std::nullopt);
    if (maps && !maps->empty()) appState_.EnableOnlyMaps(*maps); // whoever had turned them all off turns them on
}
