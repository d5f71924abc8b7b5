#pragma once

#include "framework/DialogueFlow.h"
#include "game/signals/DialogueSignals.h"

class ISaveService;

// The conversation within a screen: who hears what the story pauses on, and what ends each wait.
struct DialogueInstaller : ArticyInstaller {
    void InstallBindings() override;
};

// What the story has waited for is over. Several things may say so, and some come too late: only a node that waits for
// something outside the conversation goes on.
void continueAfterWait(ISaveService& saves, sig::ContinueRequested& continueRequested);
