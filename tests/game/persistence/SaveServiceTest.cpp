/*
 * Follows games, slots, profile and settings through the save service, in good conditions and in
 * bad ones: damaged files, a full disk, slow writing, a changed story. A test typically saves
 * known values, alters memory or the files behind the service's back, and then loads to see which
 * copy won. FlowObjectId serves as the mark that tells one save from another. Saving twice is the
 * usual first step, because the second save turns the first into the backup. Failures are reported
 * as errors, which the tests collect and expect by their text.
 */
#include "game/persistence/SeenLineTracker.h"
#include "tests/engine/system/FullDisk.h"
#include "tests/game/persistence/PersistenceTest.h"

#include <filesystem>

using namespace engine;

namespace {

struct SaveServiceTest : PersistenceTest {
    // Despite its name it counts each change of data that is announced, so the settings test uses
    // it too.
    int savedProfiles = 0;
    Subscription counting = data.DataChanged.on([this] { ++savedProfiles; });
};

TEST_F(SaveServiceTest, RefusesEverythingBeforeItHasStorage) {
    SaveService early(modes, stages);
    expectError("no storage");
    EXPECT_FALSE(early.LoadSettings());
    early.SaveCurrent();
    EXPECT_FALSE(early.HasSlot(0));
    EXPECT_EQ(early.ReadCurrentSave(), nullptr);
    // A fresh game is there even without storage, with its time and first stage filled in.
    EXPECT_GT(early.GameState().SavedAt.Year, 2000);
    EXPECT_EQ(early.GameState().StageObjectId, 1u);
    // One error for each of the four calls that needed storage; asking for the game state adds
    // none.
    EXPECT_EQ(errors().size(), 4u);
}

TEST_F(SaveServiceTest, LoadingBringsBackTheGameAndItsVariables) {
    saves.GameState().FlowObjectId = 42;
    saves.GameState().DiscoveredBaseItems = {7};
    variables().set("Inn.visits", 5);
    variables().set("Inn.open", false);
    saves.SaveCurrent();

    // The game and its variables are both changed after saving, so the values checked below can
    // only have come from the file.
    saves.NewGame();
    variables().set("Inn.visits", 9);
    ASSERT_TRUE(saves.LoadCurrent());
    EXPECT_TRUE(saves.IsLoaded());
    EXPECT_EQ(saves.GameState().FlowObjectId, 42u);
    EXPECT_TRUE(saves.GameState().ContainsFourthId(7));
    EXPECT_EQ(variables().get("Inn.visits"), DynamicValue(5));
    EXPECT_EQ(variables().get("Inn.open"), DynamicValue(false));
    // Saving ends the state of being loaded, even though the game in memory is the same.
    saves.SaveCurrent();
    EXPECT_FALSE(saves.IsLoaded());
}

TEST_F(SaveServiceTest, VariablesFollowTheStoryOfToday) {
    // The record names a variable that the story no longer has and lacks one that it does have.
    // The first is passed over, and the second goes back to its default of true instead of keeping
    // the false set below.
    saves.GameState().ArticyState.IntValues = {{"Gone.variable", 3}, {"Inn.visits", 5}};
    variables().set("Inn.open", false);
    saves.GameState().ArticyState.Restore(variables());
    EXPECT_EQ(variables().get("Inn.visits"), DynamicValue(5));
    EXPECT_EQ(variables().get("Inn.open"), DynamicValue(true));

    struct LongNames : GlobalVariables {
        void registerAll() override {
            addInt(std::string(61, 'a'), 1);
            // With 62 characters this name is too long and is left out.
            addInt(std::string(62, 'b'), 2);
            addInt("\u00E9" + std::string(60, 'c'), 3); // fits by its characters, is cut by its bytes
            // The accented letter takes two bytes, so this name and the one above are 62 bytes
            // each. Cut to 61, both become that letter and 59 times c, and the value captured
            // first, 3, is kept.
            addInt("\u00E9" + std::string(59, 'c') + "d", 4);
        }
    } longNames;
    longNames.initialise();
    ArticyStateRecord record;
    record.Capture(longNames);
    ASSERT_EQ(record.IntValues.size(), 2u);
    EXPECT_EQ(record.IntValues.begin()->first, std::string(61, 'a'));
    EXPECT_EQ((record.IntValues.begin() + 1)->second, 3);
}

TEST_F(SaveServiceTest, WhatWasLookedAtIsKeptWhereTheGameWasSavedLast) {
    // The reference stays good over loading, because the service fills the same object again.
    GameStateRecord& game = saves.GameState();
    game.FlowObjectId = 1;
    game.KnownRecipes = {{.ItemId = 5}, {.ItemId = 6}};
    game.BoardEntries = {{.PieceId = 7}};
    saves.SaveLooks();
    EXPECT_FALSE(saves.HasCurrentSave()) << "there is nothing to keep it in";
    saves.SaveCurrent();
    game.FlowObjectId = 2;
    // Recipe 4 is not in the saved game and must not get into it, while recipe 6 is found by its
    // id and takes over its mark.
    game.KnownRecipes = {{.ItemId = 4}, {.ItemId = 6, .Seen = true}};
    game.BoardEntries[0].BoardPosition = {0.5f, 0.25f};
    saves.SaveLooks();

    ASSERT_TRUE(saves.LoadCurrent());
    // Still 1, since SaveLooks adds marks and positions to the stored game and leaves its progress
    // alone.
    EXPECT_EQ(game.FlowObjectId, 1u);
    ASSERT_EQ(game.KnownRecipes.size(), 2u);
    EXPECT_FALSE(game.KnownRecipes[0].Seen);
    EXPECT_TRUE(game.KnownRecipes[1].Seen);
    EXPECT_EQ(game.BoardEntries[0].BoardPosition, (Vec2{0.5f, 0.25f}));

    saves.SaveCurrent();
    modes.mode = 1;
    game.StageObjectId = 2;
    game.KnownRecipes[0].Seen = true;
    saves.SaveCurrent();
    modes.mode = 0; // the title shows the evenings of the other story
    // The game in memory is at stage 2, which belongs to mode 1, so its marks must not be written
    // into the save of mode 0.
    saves.SaveLooks();
    EXPECT_FALSE(saves.ReadCurrentSave()->KnownRecipes[0].Seen);
}

TEST_F(SaveServiceTest, SlotsHoldTheStoredGameOfTheirMode) {
    // Nothing has been saved yet, so there is nothing to copy.
    EXPECT_FALSE(saves.CopyCurrentToSlot(2));
    saves.GameState().FlowObjectId = 1;
    saves.GameState().BoardEntries = {{.PieceId = 7}};
    saves.GameState().ObjectStates = {{.ObjectId = 8}};
    saves.SaveCurrent();
    // This change is never saved. The slot receives the stored game, whose flow object is 1, and
    // not the one in memory.
    saves.GameState().FlowObjectId = 2;
    ASSERT_TRUE(saves.CopyCurrentToSlot(2));
    ASSERT_TRUE(saves.ReadSlot(2));
    EXPECT_EQ(saves.ReadSlot(2)->FlowObjectId, 1u);
    GameStateRecord page = *saves.ReadSlot(2);
    // The time of saving and the marks for things looked at do not make another hour; a different
    // flow object does.
    page.SavedAt = {};
    page.BoardEntries[0].Seen = page.ObjectStates[0].Mark = true;
    EXPECT_TRUE(page.IsSameHourAs(*saves.ReadCurrentSave()));
    page.FlowObjectId = 2;
    EXPECT_FALSE(page.IsSameHourAs(*saves.ReadCurrentSave()));

    modes.mode = 1;
    EXPECT_FALSE(saves.HasSlot(2));
    saves.SaveCurrent(); // still a stage of the other mode
    EXPECT_TRUE(saves.HasCurrentSave());
    // The file exists, but stage 1 belongs to mode 0 and the mode is now 1, so it is not offered
    // as a save.
    EXPECT_EQ(saves.ReadCurrentSave(), nullptr);
    saves.GameState().StageObjectId = 2;
    saves.SaveCurrent();
    EXPECT_TRUE(saves.ReadCurrentSave());
    // A stage that belongs to no mode is turned down in the same way.
    saves.GameState().StageObjectId = 99;
    saves.SaveCurrent();
    EXPECT_EQ(saves.ReadCurrentSave(), nullptr);

    modes.mode = 0;
    saves.DeleteSlot(2);
    // Deleting an empty slot must do no harm.
    saves.DeleteSlot(2);
    EXPECT_FALSE(saves.HasSlot(2));
    EXPECT_TRUE(saves.HasCurrentSave());
}

TEST_F(SaveServiceTest, DamagedSaveGivesWayToItsBackupAndNeverReplacesIt) {
    // Afterwards the file holds flow 2 and its backup flow 1, so loading a 1 proves that the
    // backup was used.
    for (uint64_t flow : {1, 2}) {
        saves.GameState().FlowObjectId = flow;
        saves.SaveCurrent();
    }
    // An empty file, one shorter than the 36 bytes in front of the record, and one long enough but
    // with a wrong format number. Loading leaves the backup as it is, so each round finds the 1
    // again.
    for (std::string_view damaged :
         {"", "cut short", "\x01\x02\x03\x04 not a format this game knows, and long enough"}) {
        Files::write(mainFile("-current"), damaged);
        ASSERT_TRUE(saves.LoadCurrent());
        EXPECT_EQ(saves.GameState().FlowObjectId, 1u);
    }
    saves.GameState().FlowObjectId = 3;
    // The file being replaced is still the damaged one. If it were made the backup, the good 1
    // would be lost and the next load would find nothing.
    saves.SaveCurrent();
    Files::write(mainFile("-current"), "damaged again");
    ASSERT_TRUE(saves.LoadCurrent());
    EXPECT_EQ(saves.GameState().FlowObjectId, 1u);
    expectError("trying its backup");
}

TEST_F(SaveServiceTest, FileOfZerosIsDamaged) {
    for (uint64_t flow : {1, 2}) {
        saves.GameState().FlowObjectId = flow;
        saves.SaveCurrent();
    }
    // Zeros pass as a valid format number, so it is the member count of 0 that gives such a file
    // away.
    Files::write(mainFile("-current"), Bytes(86016));
    ASSERT_TRUE(saves.LoadCurrent());
    EXPECT_EQ(saves.GameState().FlowObjectId, 1u);
    saves.SaveCurrent();
    EXPECT_TRUE(Files::exists(mainFile("-current") + ".damaged"));

    Files::write(data.GetRecordPath<ProfileRecord>("-profile"), Bytes(133120));
    Files::write(data.GetRecordPath<SettingsStore>("-settings"), Bytes(1024));
    // Without a backup, a damaged profile or settings file still counts as loaded, unlike a
    // damaged game, for which LoadCurrent returns false.
    EXPECT_TRUE(saves.LoadProfile());
    EXPECT_TRUE(saves.LoadSettings());
    EXPECT_EQ(errors().size(), 5u);
    expectError("record without members");
    expectError("no backup copy");
}

TEST_F(SaveServiceTest, WhatCannotBeReadIsSetAsideNotOverwritten) {
    saves.SaveCurrent();
    const std::string path = mainFile("-current");
    const Bytes good = Files::read(path).value();
    Bytes ofNewerVersion = good, ofUnknownFormat = good;
    // A count above what this program knows is how a file from a newer version looks, and its
    // content is worth keeping.
    ++ofNewerVersion[36]; // one member more
    ofUnknownFormat[0] = 9;

    Files::write(path, ofNewerVersion);
    // Each save finds something unreadable in its place and moves it aside under the next free
    // name, so earlier finds are not overwritten.
    saves.SaveCurrent();
    Files::write(path, ofUnknownFormat);
    saves.SaveCurrent();
    // The file has to go first, since a folder of the same name is to take its place. That folder
    // is then set aside with its content.
    Files::remove(path);
    Files::write(path + "/no-file", "x");
    saves.SaveCurrent();
    EXPECT_EQ(Files::read(path + ".damaged"), ofNewerVersion);
    EXPECT_EQ(Files::read(path + ".damaged-2"), ofUnknownFormat);
    EXPECT_TRUE(Files::exists(path + ".damaged-3/no-file"));
    EXPECT_TRUE(saves.LoadCurrent());
}

TEST_F(SaveServiceTest, ABackupLeftAloneIsStillAnEvening) {
    const std::string path = mainFile("-slot0");
    // Each function runs after the slot's file has been removed and puts in its place what the
    // case is about.
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"killed before the new one took its place", [] {}},
        {"a folder", [&] { Files::makeDirs(path); }},
        {"a dead link", [&] { std::filesystem::create_symlink("/nowhere", path); }},
    };
    for (const auto& [what, stands] : cases) {
        SCOPED_TRACE(what);
        for (uint64_t flow : {1, 2}) {
            saves.GameState().FlowObjectId = flow;
            saves.SaveCurrent();
            // The second copy moves the first to the backup, so the slot has flow 2 in its file
            // and flow 1 behind it.
            ASSERT_TRUE(saves.CopyCurrentToSlot(0));
        }
        Files::remove(path);
        stands();
        EXPECT_TRUE(saves.HasSlot(0)) << "or it would be written over unasked";
        ASSERT_TRUE(saves.LoadSlot(0));
        EXPECT_EQ(saves.GameState().FlowObjectId, 1u);
        // The backup has to go as well, or the slot would still count as taken. That holds even
        // for the folder, which itself cannot be deleted and is reported.
        saves.DeleteSlot(0);
        EXPECT_FALSE(saves.HasSlot(0));
        // Clears the folder away for the next case. It does nothing when the path is already free.
        std::filesystem::remove(path);
    }
    expectError("trying its backup");
    expectError("cannot delete -slot0"); // the folder
}

TEST_F(SaveServiceTest, NothingChangesWhenNoCopyCanBeRead) {
    // A single save leaves no backup, so damaging the file leaves no readable copy at all.
    saves.SaveCurrent();
    Files::write(mainFile("-current"), "damaged");
    saves.GameState().FlowObjectId = 8;
    variables().set("Inn.visits", 3);
    EXPECT_FALSE(saves.LoadCurrent());
    EXPECT_FALSE(saves.IsLoaded());
    // Game and variables keep their values, so loading may touch them only once a copy has been
    // read completely.
    EXPECT_EQ(saves.GameState().FlowObjectId, 8u);
    EXPECT_EQ(variables().get("Inn.visits"), DynamicValue(3));
    EXPECT_EQ(saves.ReadCurrentSave(), nullptr);
    expectError("trying its backup");
    expectError("no backup copy");
}

TEST_F(SaveServiceTest, FullDiskOrTooLargeGameKeepsTheLastSaveAndIsTold) {
    std::vector<bool> told;
    const auto listening = saves.LosingLines.on([&](bool areLost) { told.push_back(areLost); });
    saves.GameState().FlowObjectId = 1;
    saves.SaveCurrent();
    EXPECT_FALSE(saves.IsLosingLines());
    saves.GameState().FlowObjectId = 2;
    {
        // A game file has 86016 bytes and a profile 133120, so neither can be written within
        // 50000.
        const FullDisk disk(50000);
        saves.SaveCurrent();
        saves.Profile().SeenLineIds.add(5);
        saves.SaveProfile();
        EXPECT_FALSE(saves.CopyCurrentToSlot(0)) << "an earlier hour would get onto the card";
    }
    EXPECT_EQ(saves.ReadCurrentSave()->FlowObjectId, 1u);
    saves.GameState().FlowObjectId = 3; // the story is on its way to the next line
    // Copying first writes the game that could not be saved. That is the one with flow 2, as it
    // was when saving failed, and not the 3 now in memory.
    ASSERT_TRUE(saves.CopyCurrentToSlot(0)) << "there is room again";
    EXPECT_EQ(saves.ReadSlot(0)->FlowObjectId, 2u);
    // The profile that failed to be written is still waiting, so flushing is enough to save it.
    saves.FlushProfile();
    EXPECT_TRUE(saves.LoadProfile());
    EXPECT_TRUE(saves.Profile().SeenLineIds.contains(5));
    // So many entries do not fit into the container, and this save fails although the disk has
    // room.
    saves.GameState().HeldCandidateIds.resize(20000);
    saves.SaveCurrent();
    EXPECT_TRUE(saves.IsLosingLines());
    ASSERT_TRUE(saves.LoadCurrent());
    EXPECT_EQ(saves.GameState().FlowObjectId, 2u);
    EXPECT_FALSE(saves.IsLosingLines());
    // Told once per change: the full disk, the copy that made up for it, the game that was too
    // large, and the load that left that game behind.
    EXPECT_THAT(told, testing::ElementsAre(true, false, true, false));
    expectError("cannot save GameStateRecord-current");
    expectError("cannot save ProfileRecord-profile");
}

TEST_F(SaveServiceTest, WhatIsWrittenBesideTheGameIsReadInItsOrder) {
    BackgroundFileStorage background;
    PersistentDataService besideTheGame{background, settings};
    saves.Initialize(besideTheGame);
    for (uint64_t flow = 1; flow <= 20; ++flow) {
        saves.GameState().FlowObjectId = flow;
        saves.SaveCurrent();
        // Reading now and then lets several writes pile up in between, and still the latest one
        // must be returned.
        if (flow % 5 == 0) {
            ASSERT_EQ(saves.ReadCurrentSave()->FlowObjectId, flow);
        }
    }
    saves.GameState().FlowObjectId = 21;
    saves.SaveCurrent();
    // The write just begun has to be finished before the copy is made, or the slot would get flow
    // 20.
    ASSERT_TRUE(saves.CopyCurrentToSlot(0));
    EXPECT_EQ(saves.ReadSlot(0)->FlowObjectId, 21u);
    saves.SaveCurrent();
    saves.NewGame();
    EXPECT_FALSE(saves.CopyCurrentToSlot(0)) << "what was still being written is the evening before";
}

TEST_F(SaveServiceTest, ProfileIsSavedAtMostEveryTenSeconds) {
    saves.SaveProfile();
    EXPECT_EQ(savedProfiles, 1);
    run(3);
    saves.SaveProfile();
    run(2);
    // Both requests fall into the waiting time after the first write and lead to one write
    // together. It is due 10 seconds after that write and not after the last request: nothing at
    // 9.8, done at 10.2.
    saves.SaveProfile();
    saves.Profile().SeenLineIds.add(5);
    run(4.8f);
    EXPECT_EQ(savedProfiles, 1);
    run(0.4f);
    EXPECT_EQ(savedProfiles, 2);
    run(20);
    EXPECT_EQ(savedProfiles, 2);

    saves.SaveProfile();
    // The first of these writes at once, the second has to wait, and the flush writes it early,
    // which makes 4. A flush with nothing waiting writes nothing.
    saves.SaveProfile();
    saves.FlushProfile();
    EXPECT_EQ(savedProfiles, 4);
    saves.FlushProfile();
    EXPECT_EQ(savedProfiles, 4);
    // Written at once, so a flush also ends the waiting time.
    saves.SaveProfile();
    EXPECT_EQ(savedProfiles, 5);

    saves.Profile() = {};
    ASSERT_TRUE(saves.LoadProfile());
    EXPECT_TRUE(saves.Profile().SeenLineIds.contains(5));
    saves.ResetProfile();
    // A reset removes the stored profile too, not just the one in memory.
    EXPECT_FALSE(saves.LoadProfile());
    EXPECT_TRUE(saves.Profile().SeenLineIds.empty());
}

TEST_F(SaveServiceTest, SeenLinesCountOnlyWhenThePlayerCares) {
    SeenLineTracker lines(saves);
    saves.Settings().SetBool(SettingKey::SkipSeenLinesOnly, false);
    // With the option off, a line never marked counts as seen, so nothing holds the player back.
    EXPECT_TRUE(lines.IsSeen(9));
    saves.Settings().SetBool(SettingKey::SkipSeenLinesOnly, true);
    EXPECT_FALSE(lines.IsSeen(9));
    lines.MarkSeen(9);
    EXPECT_TRUE(lines.IsSeen(9));
}

TEST_F(SaveServiceTest, SettingsKeepTheirDefaultsAndAreWrittenOnlyWhenChanged) {
    const float standard = saves.Settings().GetFloat(SettingKey::BusVolume1);
    EXPECT_GT(standard, 0);
    // A default that has been asked for is among the values, whereas a key without a default gives
    // false and is not entered.
    EXPECT_TRUE(saves.Settings().FloatValues.contains(SettingKey::BusVolume1));
    saves.Settings().SetFloat(SettingKey::BusVolume1, std::numeric_limits<float>::quiet_NaN());
    EXPECT_EQ(saves.Settings().GetFloat(SettingKey::BusVolume1), standard) << "what is no number does not silence";
    EXPECT_FALSE(saves.Settings().GetBool(SettingKey::BusVolume3));
    EXPECT_FALSE(saves.Settings().BoolValues.contains(SettingKey::BusVolume3));
    expectError("no default");

    EXPECT_TRUE(saves.SaveSettings());
    // Nothing has changed since the last call, so this succeeds without writing, and the count
    // stays at 1.
    EXPECT_TRUE(saves.SaveSettings());
    EXPECT_EQ(savedProfiles, 1);
    saves.Settings().SetInt(SettingKey::TextSpeedIndex, 3);
    EXPECT_TRUE(saves.SaveSettings());
    EXPECT_EQ(savedProfiles, 2);
    Files::remove(data.GetRecordPath<SettingsStore>("-settings"));
    // The values are unchanged, but the file is gone. It must be written again, as the load below
    // expects the 3.
    EXPECT_TRUE(saves.SaveSettings());
    saves.Settings() = {};
    EXPECT_TRUE(saves.LoadSettings());
    EXPECT_EQ(saves.Settings().GetInt(SettingKey::TextSpeedIndex), 3);
}

}
