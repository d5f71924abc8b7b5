#include "game/persistence/SaveService.h"

#include "engine/core/Log.h"
#include "engine/dialogue/DialogueDatabase.h"
#include "game/config/IdMigrationTable.h"
#include "game/config/TextOptionList.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/IStoryStages.h"
#include "game/persistence/storage/IPersistentDataService.h"

using namespace engine;

namespace {

// Together with the record's name these are file names: a changed one loses the saves under the old one.
constexpr const char* kSettingsKey = "-settings";
constexpr const char* kProfileKey = "-profile";
constexpr const char* kCurrentKeys[] = {"-current", "-mode1-current"};
constexpr const char* kSlotKeys[] = {"-slot", "-mode1-slot"}; // the slot's number follows

// So are these sizes part of the files, though larger and smaller ones can be read.
constexpr size_t kSettingsSize = 1024, kGameStateSize = 86016, kProfileSize = 133120;

void migrateIds(GameStateRecord& record) {
    const Ref<IdMigrationTable> table = Assets::get<IdMigrationTable>(IdMigrationTable::kPath);
    if (!table) return;
    for (const auto& [oldId, newId] : table->Migrations) {
        if (record.FlowObjectId == oldId) record.FlowObjectId = newId;
        const auto line = std::ranges::find(record.LogEntries, oldId, &PairListRecord::EntryId);
        if (line != record.LogEntries.end()) record.LogEntries.erase(line);
    }
}

// Every text asks for the player's words, so a choice that no longer exists must not get into the game.
void checkVariantIndex(GameStateRecord& record) {
    const int options = static_cast<int>(TextOptionList::instance().Options.size());
    int32_t& chosen = record.VariantIndex.Value;
    if (chosen >= 0 && chosen < options) return;
    Log::error("the saved game has words for the player that do not exist: " + std::to_string(chosen));
    chosen = 0;
}

void bringUpToDate(GameStateRecord& record) {
    migrateIds(record);
    checkVariantIndex(record);
}

}

SaveService::SaveService(IGameModeProvider& modes, IStoryStages& stages)
    : modes_(modes), stages_(stages), settingsFormat_(kSettingsSize), gameStateFormat_(kGameStateSize, bringUpToDate),
      profileFormat_(kProfileSize) {
    NewGame();
}
SaveService::~SaveService() = default;

void SaveService::Initialize(IPersistentDataService& data) {
    data_ = &data;
    FlushProfile();
}

void SaveService::NewGame() {
    FinishSaving();
    gameState_ = {};
    gameState_.StageObjectId = stages_.FirstStageId();
    SetStored(Stored::NotYet);
}

void SaveService::SetStored(Stored stored) {
    const bool wasLosingLines = std::exchange(stored_, stored) == Stored::Failed;
    const bool isLosingLines = stored == Stored::Failed;
    if (isLosingLines != wasLosingLines) LosingLines.emit(isLosingLines);
}

bool SaveService::IsReady() const {
    if (!data_) Log::error("the save service has no storage yet");
    return data_ != nullptr;
}

std::string SaveService::GetCurrentSaveKey() const { return kCurrentKeys[modes_.GetMode() == 1]; }

std::string SaveService::GetSlotKey(int slot) const { return kSlotKeys[modes_.GetMode() == 1] + std::to_string(slot); }

// ---- Any record ----

template <class T> Task<bool> SaveService::Save(std::string key, const T& record, const RecordSerializer<T>& options) {
    try {
        co_await data_->SaveAsync(key, record, options);
        co_return true;
    } catch (const std::exception& error) {
        Log::error("cannot save " + std::string(T::kStoredName) + key + ": " + error.what());
        co_return false;
    }
}

void SaveService::FinishSaving() {
    if (lastSave_) lastSave_->result();
    if (stored_ != Stored::Failed) return;
    lastSave_ = SaveRunningGame(unsaved_.first, unsaved_.second); // the disk may have room again
    lastSave_->result();
}

template <class T> std::unique_ptr<T> SaveService::Load(const std::string& key, const RecordSerializer<T>& options) {
    if (!data_->AnyCopyExistsAsync<T>(key).result()) return nullptr;
    return data_->LoadAsync(key, options).result();
}

template <class T>
bool SaveService::LoadOrRenew(const std::string& key, T& record, const RecordSerializer<T>& options) {
    if (!IsReady() || !data_->AnyCopyExistsAsync<T>(key).result()) return false;
    if (const std::unique_ptr<T> stored = data_->LoadAsync(key, options).result()) {
        record = std::move(*stored);
    } else {
        Log::warning(std::string(T::kStoredName) + " cannot be read and starts anew");
        record = {};
    }
    return true;
}

template <class T> void SaveService::Delete(const std::string& key) { data_->DeleteAsync<T>(key).result(); }

// ---- Settings and profile ----

bool SaveService::SaveSettings() {
    if (!IsReady()) return false;
    std::vector<uint8_t> current = encode(&settings_);
    if (current == storedSettings_ && data_->ExistsAsync<SettingsStore>(kSettingsKey).result()) return true;
    lastSave_ = Save(kSettingsKey, settings_, settingsFormat_);
    if (!lastSave_->result()) return false;
    storedSettings_ = std::move(current);
    return true;
}

bool SaveService::LoadSettings() {
    storedSettings_.clear();
    return LoadOrRenew(kSettingsKey, settings_, settingsFormat_);
}

bool SaveService::LoadProfile() { return LoadOrRenew(kProfileKey, profile_, profileFormat_); }

void SaveService::SaveProfile() {
    if (!IsReady()) return;
    pendingProfileSave_.end();
    if (profileClock_.IsElapsed()) return SaveProfileNow();
    pendingProfileSave_ = after(static_cast<float>(profileClock_.Remaining()), [this] { SaveProfileNow(); });
}

void SaveService::SaveProfileNow() {
    profileClock_.Restart();
    lastSave_ = lastProfileSave_ = Save(kProfileKey, profile_, profileFormat_);
}

void SaveService::FlushProfile() {
    const bool hasFailed = lastProfileSave_ && !lastProfileSave_->result();
    if (hasFailed || pendingProfileSave_.live()) SaveProfileNow();
    pendingProfileSave_.end();
    profileClock_.Expire();
}

void SaveService::ResetProfile() {
    if (!IsReady() || !data_->AnyCopyExistsAsync<ProfileRecord>(kProfileKey).result()) return;
    Delete<ProfileRecord>(kProfileKey);
    profile_ = {};
}

// ---- Games ----

void SaveService::SaveCurrent() {
    gameState_.SavedAt = SaveTimestamp::Now();
    if (!IsReady()) return;
    if (const GlobalVariables* variables = DialogueDatabase::instance().variables())
        gameState_.ArticyState.Capture(*variables);
    isLoaded_ = false;
    lastSave_ = SaveRunningGame(GetCurrentSaveKey(), gameState_);
}

Task<bool> SaveService::SaveRunningGame(std::string key, GameStateRecord game) {
    const bool isSaved = co_await Save(key, game, gameStateFormat_);
    if (!isSaved) unsaved_ = {std::move(key), std::move(game)};
    SetStored(isSaved ? Stored::Yes : Stored::Failed);
    co_return isSaved;
}

bool SaveService::IsLosingLines() {
    FinishSaving();
    return stored_ == Stored::Failed;
}

void SaveService::SaveLooks() {
    FinishSaving();
    const int mode = modes_.GetMode(); // the title may have the other story's evenings open
    if (stored_ != Stored::Yes || stages_.ModeOf(gameState_.StageObjectId).value_or(mode) != mode) return;
    const std::unique_ptr<GameStateRecord> stored = Load(GetCurrentSaveKey(), gameStateFormat_);
    if (stored && stored->TakeLooks(gameState_)) lastSave_ = Save(GetCurrentSaveKey(), *stored, gameStateFormat_);
}

bool SaveService::LoadCurrent() { return LoadFromKey(GetCurrentSaveKey()); }

bool SaveService::LoadSlot(int slot) { return LoadFromKey(GetSlotKey(slot)); }

bool SaveService::LoadFromKey(const std::string& key) {
    if (!IsReady()) return false;
    const std::unique_ptr<GameStateRecord> stored = Load(key, gameStateFormat_);
    if (!stored) return false;
    gameState_ = std::move(*stored);
    if (GlobalVariables* variables = DialogueDatabase::instance().variables())
        gameState_.ArticyState.Restore(*variables);
    SetStored(Stored::NotYet);
    return isLoaded_ = true;
}

bool SaveService::HasCurrentSave() { return HasGame(GetCurrentSaveKey()); }

bool SaveService::HasSlot(int slot) { return HasGame(GetSlotKey(slot)); }

bool SaveService::HasGame(const std::string& key) {
    return IsReady() && data_->AnyCopyExistsAsync<GameStateRecord>(key).result();
}

std::unique_ptr<GameStateRecord> SaveService::ReadCurrentSave() { return ReadGame(GetCurrentSaveKey()); }

std::unique_ptr<GameStateRecord> SaveService::ReadSlot(int slot) { return ReadGame(GetSlotKey(slot)); }

std::unique_ptr<GameStateRecord> SaveService::ReadGame(const std::string& key) {
    if (!IsReady()) return nullptr;
    std::unique_ptr<GameStateRecord> stored = Load(key, gameStateFormat_);
    const bool isOfThisMode = stored && stages_.ModeOf(stored->StageObjectId) == modes_.GetMode();
    return isOfThisMode ? std::move(stored) : nullptr;
}

bool SaveService::CopyCurrentToSlot(int slot) {
    FinishSaving();
    if (stored_ != Stored::Yes) return false; // what is stored is an earlier game, or an earlier hour of this one
    const std::unique_ptr<GameStateRecord> stored = ReadCurrentSave();
    if (!stored) return false;
    stored->SavedAt = SaveTimestamp::Now();
    isLoaded_ = false;
    lastSave_ = Save(GetSlotKey(slot), *stored, gameStateFormat_);
    return lastSave_->result();
}

void SaveService::DeleteSlot(int slot) {
    if (HasSlot(slot)) Delete<GameStateRecord>(GetSlotKey(slot));
}
