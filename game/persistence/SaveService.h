#pragma once

#include "engine/time/Task.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/RealtimeStopwatch.h"
#include "game/persistence/records/RecordSerializer.h"

using namespace engine;

class IGameModeProvider;
class IStoryStages;

class SaveService : public ISaveService {
  public:
    SaveService(IGameModeProvider& modes, IStoryStages& stages);
    ~SaveService() override;

    bool IsLoaded() const override { return isLoaded_; }
    SettingsStore& Settings() override { return settings_; }
    GameStateRecord& GameState() override { return gameState_; }
    ProfileRecord& Profile() override { return profile_; }

    void Initialize(IPersistentDataService& data) override;
    void NewGame() override;

    bool SaveSettings() override;
    bool LoadSettings() override;
    bool LoadProfile() override;
    void SaveProfile() override;
    void ResetProfile() override;

    void SaveCurrent() override;
    bool IsLosingLines() override;
    void FinishSaving() override;
    void SaveLooks() override;
    bool LoadCurrent() override;
    bool HasCurrentSave() override;
    void EmptyOperation() override {}
    void FlushProfile() override;

    bool CopyCurrentToSlot(int slot) override;
    bool LoadSlot(int slot) override;
    bool HasSlot(int slot) override;
    void DeleteSlot(int slot) override;
    std::unique_ptr<GameStateRecord> ReadSlot(int slot) override;
    std::unique_ptr<GameStateRecord> ReadCurrentSave() override;

  private:
    enum class Stored { NotYet, Yes, Failed };
    void SetStored(Stored stored);
    bool IsReady() const;
    std::string GetCurrentSaveKey() const;
    std::string GetSlotKey(int slot) const;
    bool LoadFromKey(const std::string& key);
    bool HasGame(const std::string& key);
    std::unique_ptr<GameStateRecord> ReadGame(const std::string& key);
    void SaveProfileNow();

    Task<bool> SaveRunningGame(std::string key, GameStateRecord game);
    template <class T> Task<bool> Save(std::string key, const T& record, const RecordSerializer<T>& options);
    template <class T> std::unique_ptr<T> Load(const std::string& key, const RecordSerializer<T>& options);
    template <class T> bool LoadOrRenew(const std::string& key, T& record, const RecordSerializer<T>& options);
    template <class T> void Delete(const std::string& key);

    IGameModeProvider& modes_;
    IStoryStages& stages_;
    IPersistentDataService* data_ = nullptr;

    bool isLoaded_ = false;
    Stored stored_ = Stored::NotYet;     // the running game, since it began or was loaded
    std::optional<Task<bool>> lastSave_; // of any record; they end in their order
    std::optional<Task<bool>> lastProfileSave_;
    SettingsStore settings_;
    GameStateRecord gameState_;
    std::pair<std::string, GameStateRecord> unsaved_; // while `stored_` is Failed: what was to be saved, after its key
    ProfileRecord profile_;
    RecordSerializer<SettingsStore> settingsFormat_;
    RecordSerializer<GameStateRecord> gameStateFormat_;
    RecordSerializer<ProfileRecord> profileFormat_;
    std::vector<uint8_t> storedSettings_; // as last written: unchanged settings are not written again

    RealtimeStopwatch profileClock_;
    Subscription pendingProfileSave_;
};
