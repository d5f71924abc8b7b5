/*
 * Tests the layers below the save service: the storages, which keep bytes and text under a path,
 * and the data service, which derives paths from type and key and adds backups. The storages run
 * through one common check, so that they can replace each other. The data service is then tried
 * with plain values, raw bytes and text records, which differ in what happens when no copy can be
 * read. Calls return tasks, and the tests wait for each with result() before looking at files.
 */
#include "tests/game/persistence/PersistenceTest.h"

#include "engine/system/Prefs.h"
#include "game/persistence/storage/PlayerPrefsStorage.h"

using namespace engine;

namespace {

struct StorageTest : PersistenceTest {
    BackgroundFileStorage background;

    // The check runs on one storage after another, two of which write to the same folder. It must
    // therefore leave nothing behind, since it begins by expecting no entry.
    void useEvery(const std::function<void(IStorage&)>& check) {
        PlayerPrefsStorage preferences;
        for (IStorage* storage : {static_cast<IStorage*>(&files), static_cast<IStorage*>(&background),
                                  static_cast<IStorage*>(&preferences)})
            check(*storage);
    }
};

TEST_F(StorageTest, EveryStorageGivesBackWhatItWasGiven) {
    useEvery([&](IStorage& storage) {
        const std::string path = dataDir() + "/saves/some/entry";
        EXPECT_FALSE(storage.ReadBytesAsync(path).result());
        EXPECT_FALSE(storage.ReadTextAsync(path).result());
        // An entry without bytes is still an entry: reading it gives empty bytes, while a missing
        // one gives no value.
        for (const Bytes& bytes : {Bytes{0, 255, 10}, Bytes()}) {
            storage.WriteBytesAsync(path, bytes).result();
            EXPECT_EQ(storage.ReadBytesAsync(path).result(), bytes);
        }
        const auto isSeven = [](const Bytes& bytes) { return bytes == Bytes{7}; };
        // The entry is empty at this point and fails the test for {7}, so it is set aside as
        // damaged and does not become the backup. The result says whether the old content was
        // accepted. In the second call it is {7}, which becomes the backup, and {8} takes its
        // place.
        EXPECT_FALSE(storage.ReplaceBytesAsync(path, {7}, path + "-before", isSeven).result());
        EXPECT_TRUE(storage.ExistsAsync(path + ".damaged").result());
        EXPECT_FALSE(storage.ExistsAsync(path + "-before").result());
        EXPECT_TRUE(storage.ReplaceBytesAsync(path, {8}, path + "-before", isSeven).result());
        EXPECT_EQ(storage.ReadBytesAsync(path).result(), Bytes{8});
        EXPECT_EQ(storage.ReadBytesAsync(path + "-before").result(), Bytes{7});
        // The accented letter needs more than one byte, which shows that text is not cut or
        // changed on its way.
        storage.WriteTextAsync(path, "caf\u00E9").result();
        EXPECT_EQ(storage.ReadTextAsync(path).result(), "caf\u00E9");
        EXPECT_TRUE(storage.ExistsAsync(path).result());
        storage.DeleteAsync(path).result();
        EXPECT_FALSE(storage.ExistsAsync(path).result());

        storage.WriteTextAsync(path, "x").result();
        storage.DeleteDirectoryAsync(dataDir() + "/saves").result();
        EXPECT_FALSE(storage.ExistsAsync(path).result());
        EXPECT_THROW(storage.ReadTextAsync("").result(), ArgumentError);
    });
}

TEST_F(StorageTest, OnlyFoldersAreDeletedAsFolders) {
    const std::string file = dataDir() + "/saves/entry";
    for (FileStorage* storage : {&files, static_cast<FileStorage*>(&background)}) {
        storage->WriteTextAsync(file, "x").result();
        // An empty path, a path to a file and a missing folder are passed over without an
        // exception, and the file must survive all three.
        for (const std::string& path : {std::string(), file, dataDir() + "/missing"})
            storage->DeleteDirectoryAsync(path).result();
        EXPECT_TRUE(storage->ExistsAsync(file).result());
    }
}

TEST_F(StorageTest, EntriesHaveTheirPlaceByFamilyAndType) {
    const std::string saved = dataDir() + "/saves/";
    EXPECT_EQ(settings.RootPath(), dataDir() + "/saves");
    EXPECT_EQ(settings.GetFilePath("A", "B", false), saved + "A/B.sav");
    EXPECT_EQ(settings.GetFilePath("A", "B", true), saved + "saves-backup/A/B.sav");
    // An empty family adds no folder and no second slash.
    EXPECT_EQ(settings.GetFilePath("", "B", false), saved + "B.sav");
    EXPECT_EQ(data.GetRecordPath<ProfileRecord>("-x"), saved + "saves-records/ProfileRecord-x.sav");
    // The type is part of the file name, directly followed by the key, so values of different
    // types can share a key.
    EXPECT_EQ(data.GetValuePath<int32_t>("x"), saved + "saves-values/Int32x.sav");
    EXPECT_EQ(data.GetBytesPath("x"), saved + "saves-bytes/Bytesx.sav");
}

TEST_F(StorageTest, ValuesComeBackOrGiveTheDefault) {
    EXPECT_EQ(data.LoadValueAsync<int32_t>("n", 5).result(), 5);
    data.SaveValueAsync<int32_t>("n", -7).result();
    data.SaveValueAsync("n", 0.1f).result();
    data.SaveValueAsync("n", std::string("text")).result();
    data.SaveValueAsync("n", true).result();
    EXPECT_EQ(data.LoadValueAsync<int32_t>("n", 5).result(), -7);
    EXPECT_EQ(data.LoadValueAsync("n", 1.0f).result(), 0.1f);
    EXPECT_EQ(data.LoadValueAsync("n", std::string()).result(), "text");
    EXPECT_TRUE(data.LoadValueAsync("n", false).result());

    data.SaveValueAsync<int32_t>("n", 8).result();
    // The backup holds -7, which the 8 had replaced. It is preferred to the default when the file
    // is missing.
    Files::remove(data.GetValuePath<int32_t>("n"));
    EXPECT_EQ(data.LoadValueAsync<int32_t>("n", 5).result(), -7);
    Files::write(data.GetValuePath<int32_t>("n"), "12 bottles");
    // The number must be the whole text. A file that exists but makes no sense throws, and neither
    // backup nor default hides it.
    EXPECT_THROW(data.LoadValueAsync<int32_t>("n", 5).result(), FormatError);
    data.DeleteValueAsync<int32_t>("n").result();
    // The default comes back only because deleting removed the backup too. The float under the
    // same key is untouched.
    EXPECT_EQ(data.LoadValueAsync<int32_t>("n", 5).result(), 5);
    EXPECT_TRUE(data.ValueExistsAsync<float>("n").result());
}

TEST_F(StorageTest, RawBytesFallBackToTheirBackup) {
    // Raw bytes have no default to fall back on, so a missing entry throws.
    EXPECT_THROW(data.LoadBytesAsync("b").result(), ArgumentError);
    data.SaveBytesAsync("b", {1}).result();
    // The first save has nothing older to keep, so no backup appears until the second.
    EXPECT_FALSE(Files::exists(settings.GetFilePath<Bytes>(settings.BytesFolder(), "b", true)));
    data.SaveBytesAsync("b", {2}).result();
    EXPECT_EQ(data.LoadBytesAsync("b").result(), Bytes{2});
    Files::remove(data.GetBytesPath("b"));
    // Existence is asked of the file itself, while loading also looks at the backup. The two can
    // therefore disagree.
    EXPECT_FALSE(data.BytesExistAsync("b").result());
    EXPECT_EQ(data.LoadBytesAsync("b").result(), Bytes{1});
    data.DeleteAllAsync().result();
    EXPECT_THROW(data.LoadBytesAsync("b").result(), ArgumentError);
}

struct Note {
    std::string title;
    int pages = 0;
    static constexpr std::string_view kStoredName = "Note";
    static constexpr auto kFields = fields<&Note::title, &Note::pages>();
};
// Adapts the JSON serializer, which works on pointers, to the interface that takes and returns the
// record by value. Writing therefore goes through a copy.
struct NoteText : ITextSerializer<Note> {
    JsonUtilityTextSerializer<Note> json;
    std::string Serialize(const Note& note) const override { return json.Serialize(std::make_shared<Note>(note)); }
    Note Deserialize(const std::string& text) const override { return *json.Deserialize(text); }
};

TEST_F(StorageTest, TextRecordsFallBackThenStartAnew) {
    const NoteText text;
    // A text record that was never saved gives a default one, unlike raw bytes.
    EXPECT_EQ(data.LoadTextAsync<Note>("t", text).result().pages, 0);
    data.SaveTextAsync<Note>("t", {"first", 1}, text).result();
    data.SaveTextAsync<Note>("t", {"second", 2}, text).result();
    EXPECT_EQ(data.LoadTextAsync<Note>("t", text).result().title, "second");
    Files::write(data.GetRecordPath<Note>("t"), "{ broken");
    // Broken text leads to the backup, whereas a broken plain value throws.
    EXPECT_EQ(data.LoadTextAsync<Note>("t", text).result().title, "first");
    data.DeleteRecordAsync<Note>("t").result();
    EXPECT_EQ(data.LoadTextAsync<Note>("t", text).result().title, "");
    expectError("trying its backup copy");
    expectError("no backup copy");
    // This serializer also takes a bare list, with no object around it.
    EXPECT_EQ(JsonNetTextSerializer<std::vector<int>>().Deserialize("[1,2]"), (std::vector{1, 2}));
}

}
