/*
 * Checks what the rest of the game makes of saved data: settings that are applied to sound and
 * language, old ids that are replaced when a game is loaded, and the game mode. The tests change
 * shared configuration, go through the save service or a class built on it, and look at the
 * result. Two of them alter a shared instance and drop its asset at the end, so that the change
 * does not reach other tests.
 */
#include "engine/test/Paths.h"
#include "tests/game/persistence/PersistenceTest.h"

#include "engine/assets/Locales.h"
#include "engine/audio/Audio.h"
#include "game/config/GameConfig.h"
#include "game/config/IdMigrationTable.h"
#include "game/config/SoundBank.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/persistence/GameModeProvider.h"
#include "game/settings/SettingsApplier.h"

using namespace engine;

namespace {

struct SaveOperationsTest : PersistenceTest {
    void applySettings() { SettingsApplier(saves).Execute(); }
};

TEST_F(SaveOperationsTest, StoredSettingsTakeEffect) {
    saves.Settings().SetFloat(SettingKey::BusVolume2, 0.25f);
    saves.Settings().SetLanguage(1);
    saves.SaveSettings();
    // With the values in memory gone, the volume and language can only come from the file, which
    // the applier has to load itself.
    saves.Settings() = {};
    applySettings();
    // Key and index differ by one: BusVolume2 belongs to BusPaths[1].
    EXPECT_EQ(Audio::bus(SoundBank::instance().BusPaths[1])->volume, 0.25f);
    EXPECT_EQ(Locales::selected(), 1);
    EXPECT_EQ(Locales::available().size(), GameConfig::instance().Languages.size());
}

TEST_F(SaveOperationsTest, UnknownBusOrLanguageStopsNothingElse) {
    SoundBank::instance().BusPaths[0] = "nowhere";
    saves.Settings().SetFloat(SettingKey::BusVolume3, 0.5f);
    saves.Settings().SetLanguage(77);
    applySettings();
    EXPECT_EQ(Audio::bus(SoundBank::instance().BusPaths[2])->volume, 0.5f);
    EXPECT_EQ(Locales::selected(), 0);
    // The unknown choice stays in the settings although the first language is used in its place.
    EXPECT_EQ(saves.Settings().Language(), 77);
    EXPECT_EQ(&GameConfig::instance().LanguageAt(77), &GameConfig::instance().Languages[0]);
    expectError("no sound bus nowhere");
    expectError("no language 77");
    Assets::drop(SoundBank::kPath);
}

TEST_F(SaveOperationsTest, OldIdsAreMigratedInTheOrderOfTheTable) {
    auto& table = IdMigrationTable::instance();
    // Applied in this order, 5 becomes 7 and then 9. The other way round it would stop at 7.
    table.Migrations = {{5, 7}, {7, 9}};
    saves.GameState().FlowObjectId = 5;
    // The two entries with the same id end up as one, which leaves two of the three.
    saves.GameState().LogEntries = {{{}, 5}, {{}, 5}, {{}, 6}};
    saves.SaveCurrent();
    saves.LoadCurrent();
    EXPECT_EQ(saves.GameState().FlowObjectId, 9u);
    EXPECT_EQ(saves.GameState().LogEntries.size(), 2u);
    Assets::drop(IdMigrationTable::kPath);
}

TEST_F(SaveOperationsTest, GameModeOutlastsTheProgram) {
    GameModeProvider first(stages);
    EXPECT_EQ(first.GetMode(), 0);
    first.SetMode(1);
    // A second provider shares nothing with the first but the stages, so it must find the mode in
    // what was stored.
    EXPECT_EQ(GameModeProvider(stages).GetMode(), 1);
}

}
