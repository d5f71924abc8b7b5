#include "game/dialogue/handlers/UnlockHandlers.h"

#include "engine/core/Log.h"
#include "game/config/GameConfig.h"
#include "game/dialogue/handlers/StoryReferences.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/things/IArticyCollectionService.h"
#include "game/things/records/DrinkRecipe.h"
#include "game/things/records/MixingItemRecord.h"
#include "game/things/records/RumorGroupRecord.h"
#include "game/things/texts/RecordTexts.h"

namespace {

template <class TEntry> void noteOnce(std::vector<TEntry>& entries, uint64_t TEntry::*id, uint64_t unlocked) {
    if (std::ranges::find(entries, unlocked, id) != entries.end()) return;
    entries.emplace_back().*id = unlocked;
}

}

void CharacterItemUnlockHandler::Handle(db::RumorUnlock& node) {
    for (const DatabaseObject* listed : node.rumorGain().rumors()) {
        const db::RumorPiece& piece = required<db::RumorPiece>(listed, node);
        const RumorPiece* record = rumors_.GetPiece(piece.id());
        if (!record) throw InvalidOperation(piece.technicalName() + " belongs to no rumor");
        collection_.MarkPieceCollected(piece.id());
        notice_.Fire(GameConfig::instance().CharacterItemNoticePrefix.text() + texts_.NameOf(*record));
    }
}

void RecipeUnlockHandler::Handle(db::RecipeUnlock& node) {
    for (const DatabaseObject* listed : node.recipeGain().recipes()) {
        const db::Recipe& recipe = required<db::Recipe>(listed, node);
        const auto recipes = recipes_.GetAll();
        const auto record = std::ranges::find(recipes, recipe.id(), &DrinkRecipe::Id);
        if (record == recipes.end()) throw InvalidOperation("there is no recipe " + recipe.technicalName());
        notice_.Fire(GameConfig::instance().RecipeNoticePrefix.text() + texts_.NameOf(*record));
        noteOnce(saves_.GameState().KnownRecipes, &KnownRecipeEntry::ItemId, recipe.id());
    }
}

void MixingItemUnlockHandler::Handle(db::MixingItemUnlock& node) {
    const std::string key = node.itemGain().itemKey();
    const MixingItemRecord* item = items_.GetByKey(key);
    if (!item) throw InvalidOperation("there is no mixing item " + key);
    notice_.Fire(GameConfig::instance().MixingItemNoticePrefix.text() + texts_.NameOf(*item));
    noteOnce(saves_.GameState().KnownBaseItems, &KnownBaseItemEntry::ItemId, item->Id);
}

void NoteHandler::Handle(db::NoteShown& node) {
    const std::string key = node.note().key();
    hold_.Fire(Hold::ForRoom);
    announced_.Fire();
    show_.Fire(key, false);
    // Of things that lie side by side the last one is seen, also when it was there before.
    auto& notes = saves_.GameState().NamedFlags;
    const auto isAnother = [&](const NamedFlagEntry& note) { return note.Name != key; };
    if (std::ranges::stable_partition(notes, isAnother).empty()) notes.push_back({key});
}

void NoteCompletionHandler::Handle(db::NoteCompletion& node) {
    const auto& completion = node.noteCompletion();
    const std::string key = completion.finishedNote();
    activate_.Fire(key, completion.raisesFlag());
    if (completion.raisesFlag()) activated_.Fire(true);
    NamedFlagEntry* note = saves_.GameState().FindNote(key);
    if (!note) return Log::warning(node.technicalName() + " completes " + key + ", which nobody left");
    note->Done = true;
}

void NoteRemovalHandler::Handle(db::NoteRemoval& node) {
    const std::string key = node.noteRemoval().key();
    hide_.Fire(key, false);
    std::erase_if(saves_.GameState().NamedFlags, [&](const NamedFlagEntry& note) { return note.Name == key; });
}
