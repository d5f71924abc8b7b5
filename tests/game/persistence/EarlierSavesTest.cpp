// Files that version 0.1.0 wrote, without the zeros at their end. They must load for ever.

#include "engine/test/Paths.h"
#include "tests/game/persistence/PersistenceTest.h"

using namespace engine;

namespace {

struct EarlierSavesTest : PersistenceTest {
    // `newMembers`: that the record has got at its end since the file was written.
    template <class T> void place(const std::string& file, std::string_view key, size_t size, int newMembers = 0) {
        // The zeros cut from the stored file are put back here, since resize fills what it adds
        // with zeros. It also brings the file to the size the serializer below is given.
        Bytes stored = Files::read(sourcePath("tests/game/persistence/saved/" + file)).value();
        stored.resize(size);
        Files::write(data.GetRecordPath<T>(key), stored);

        // Serialize fills its container to this size, so both sides of the comparison are equally
        // long. std::equal gets no end for the second one and relies on that.
        const RecordSerializer<T> options(size);
        const Bytes again = options.Serialize(*options.Deserialize(stored));
        // The count is raised after reading, so Deserialize still sees the file as it was written.
        // Comparison starts at this byte because the 36 before it hold the version of the program
        // that saved. Members added since must be written as zeros to pass, as the old file has
        // nothing else there.
        stored[36] += newMembers; // there it says how many follow
        EXPECT_TRUE(std::equal(again.begin() + 36, again.end(), stored.begin() + 36)) << file << " changes when saved";
    }
};

TEST_F(EarlierSavesTest, LoadAndAreWrittenTheSame) {
    place<GameStateRecord>("game.sav", "-current", 86016);
    place<ProfileRecord>("profile.sav", "-profile", 133120);
    place<SettingsStore>("settings.sav", "-settings", 1024);

    ASSERT_TRUE(saves.LoadCurrent());
    const GameStateRecord& game = saves.GameState();
    EXPECT_EQ(game.ScreenId, ScreenId::Inn);
    EXPECT_EQ(game.FlowObjectId, 213u);
    ASSERT_EQ(game.Visitors.size(), 2u);
    EXPECT_EQ(game.Visitors[0].ServedDrinkKey, "SecondBestBlanket");
    EXPECT_EQ(game.LogEntries.size(), 2u);
    EXPECT_EQ(game.VariantIndex.Value, 2);
    EXPECT_EQ(variables().get("Inn.visits"), DynamicValue(5));
    EXPECT_EQ(variables().get("Inn.open"), DynamicValue(false));

    ASSERT_TRUE(saves.LoadProfile());
    EXPECT_EQ(saves.Profile().SeenLineIds, (OrderedSet<uint64_t>{70, 50, 60}));
    ASSERT_TRUE(saves.LoadSettings());
    EXPECT_EQ(saves.Settings().GetInt(SettingKey::TextSpeedIndex), 2);
    EXPECT_TRUE(saves.Settings().GetBool(SettingKey::SkipSeenLinesOnly));
}

}
