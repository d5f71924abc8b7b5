#include "game/endings/RevealAnimation.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/ISaveService.h"

void RevealAnimationView::Play(int revealId) {
    const auto entry = std::ranges::find(revealEntries_, revealId, &RevealPrefabEntry::RevealId);
    if (entry == revealEntries_.end()) return Log::warning("the card has no picture " + std::to_string(revealId));
    const Ref<Prefab> prefab = entry->Prefab.get();
    if (!prefab) return; // the engine has said why
    Assets::instantiate(*prefab, instanceParent_.get());
    animator_->rebind();
    animator_->play(entry->StateName);
}

void RevealAnimationPresenter::Initialize() {
    const DatabaseObject* stage = DialogueDatabase::instance().find(saves_.GameState().StageObjectId);
    if (const auto* phase = dynamic_cast<const db::PhaseStart*>(stage)) View->Play(phase->card().pictureIndex());
}
