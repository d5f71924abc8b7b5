#include "framework/DialogueFlow.h"

void DialogueFlowBridge::awake() {
    player_ = object().get<FlowPlayer>();
    if (!player_) throw InvalidOperation("a dialogue view stands beside a FlowPlayer");
    watching_ += player_->paused.on([this](DatabaseObject* object) { OnFlowPlayerPaused(object); });
    watching_ += player_->branchesUpdated.on([this](auto& branches) { OnBranchesUpdated(branches); });
}

void DialogueFlowBridge::Play() {
    player_->setEnabled(true);
    if (const auto branches = player_->branches(); !branches.empty()) player_->play(branches.front());
}

void DialogueFlowBridge::PlayBranch(const Branch& branch) {
    player_->setEnabled(true);
    player_->play(Branch(branch)); // the player replaces the list it may stand in
}

void DialogueFlowBridge::SetStartNode(DatabaseObject* object, bool playNow) {
    player_->setStartOn(object);
    if (playNow) Play();
}

void ArticyInstaller::InstallBindings() {
    BindSingle<sig::FlowPausedSignal>();
    On<sig::InstallerInitializedSignal>().Then<LogOperation>("dialogue entered").Then<BindSceneViewsOperation>();
}
