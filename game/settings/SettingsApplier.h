#pragma once

#include "game/persistence/SaveOperations.h"

void ApplyVolumes(SettingsStore& settings);
void ApplyLanguage(SettingsStore& settings);

// Loads the settings and puts into effect what the engine needs to know.
struct SettingsApplier : SaveOperation {
    using SaveOperation::SaveOperation;
    void OnExecute() override;
};
