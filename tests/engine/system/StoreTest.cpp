/*
 * Checks what survives in the achievement store and in the preferences when they are read again. A
 * second LocalStore on the same folder stands for the next start of the game, while for Prefs a
 * change of data folder forces a fresh read. TemporaryFolder sets that data folder, so it must be
 * made before the code that reads or writes there.
 */
#include "engine/system/Store.h"
#include "engine/system/Prefs.h"
#include "tests/engine/system/TemporaryFolder.h"

#include <gmock/gmock.h>

#include <filesystem>

using namespace engine;

namespace {

TEST(LocalStore, KeepsWhatWasCommittedAndAnnouncesItOnce) {
    TemporaryFolder folder;
    LocalStore store;
    EXPECT_FALSE(store.achieve("FIRST_DRINK"));
    ASSERT_TRUE(store.start());

    std::vector<std::string> announced;
    auto listening = store.achievementStored.on([&](const std::string& name) { announced.push_back(name); });
    EXPECT_TRUE(store.achieve("FIRST_DRINK"));
    EXPECT_TRUE(store.achieve("FIRST_DRINK"));
    store.setStat("drinks", 4);
    store.runCallbacks();
    EXPECT_TRUE(announced.empty());
    // Committing only makes the announcement due. It is delivered by the next runCallbacks, and
    // once only, though the name was achieved twice.
    EXPECT_TRUE(store.commit());
    EXPECT_TRUE(announced.empty());
    store.runCallbacks();
    store.runCallbacks();
    EXPECT_THAT(announced, testing::ElementsAre("FIRST_DRINK"));
    store.achieve("NEVER_COMMITTED");

    LocalStore next;
    next.start();
    EXPECT_EQ(next.achieved("FIRST_DRINK"), true);
    EXPECT_EQ(next.achieved("NEVER_COMMITTED"), false);
    EXPECT_EQ(next.stat("drinks"), 4);
    EXPECT_EQ(next.stat("unknown"), 0);
}

TEST(Prefs, LastAfterSavingAndFollowTheDataFolder) {
    TemporaryFolder first;
    Prefs::setString("mode", "1");
    EXPECT_TRUE(Prefs::save());
    Prefs::setString("unsaved", "x");
    {
        TemporaryFolder second;
        EXPECT_FALSE(Prefs::has("mode"));
    }
    // The inner folder has redirected the data folder and does not set it back, so the test does.
    // Reading anew brings back "1" but not the value set after the save.
    Files::setDataDir(first.path);
    EXPECT_EQ(Prefs::getString("mode"), "1");
    EXPECT_EQ(Prefs::getString("unsaved", "none"), "none");
    Prefs::remove("mode");
    EXPECT_FALSE(Prefs::has("mode"));
}

TEST(Prefs, DamagedFileIsSetAsideNotOverwritten) {
    TemporaryFolder folder;
    Files::write(folder / "preferences.json", "{\"mode\": \"1");
    EXPECT_FALSE(Prefs::has("mode"));
    EXPECT_TRUE(Prefs::save());
    EXPECT_TRUE(Files::exists(folder / "preferences.json.damaged"));

    const TemporaryFolder again;
    Files::write(again / "preferences.json.damaged", "an earlier one");
    // Valid JSON that is no object counts as damaged too. The name ".damaged" is taken here, so
    // the file goes to ".damaged-2" and the earlier one keeps its content.
    Files::write(again / "preferences.json", "[]");
    EXPECT_FALSE(Prefs::has("mode"));
    EXPECT_EQ(Files::decodeText(Files::read(again / "preferences.json.damaged").value()), "an earlier one");
    EXPECT_EQ(Files::decodeText(Files::read(again / "preferences.json.damaged-2").value()), "[]");

    const TemporaryFolder other;
    // Now preferences.json is a folder, which can't be read as a file.
    Files::write(other / "preferences.json/not/a/file", "");
    EXPECT_FALSE(Prefs::has("mode"));
    EXPECT_TRUE(Prefs::save());
}

}
