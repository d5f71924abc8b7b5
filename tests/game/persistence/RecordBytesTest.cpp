/*
 * Pins the binary form of the saved records, first each record alone and then the container around
 * it. Expected bytes are written as short descriptions, which bytesOf expands, and expectBytes
 * compares them with the encoded record and with the same bytes after being read and encoded
 * again. The container tests put a format number and the program's version before the record and
 * zeros after it, then damage single bytes to see reading refused. A failure here means that files
 * already saved may no longer load.
 */
#include "engine/core/App.h"
#include "game/persistence/SettingsStore.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/persistence/records/ProfileRecord.h"
#include "game/persistence/records/RecordSerializer.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

// "08 'c1' 00*60": numbers are hexadecimal bytes, quoted text stands for itself, *n repeats a byte.
Bytes bytesOf(const std::string& description) {
    Bytes bytes;
    std::istringstream words(description);
    for (std::string word; words >> word;) {
        if (word.front() == '\'') {
            // Quoted text cannot hold a space, because the description has already been split at
            // white space.
            bytes.insert(bytes.end(), word.begin() + 1, word.end() - 1);
            continue;
        }
        const size_t star = word.find('*');
        const size_t count = star == std::string::npos ? 1 : std::stoul(word.substr(star + 1));
        // For "FF*4" the count is 4, and stoul reads FF as hexadecimal and stops at the star by
        // itself.
        bytes.insert(bytes.end(), count, uint8_t(std::stoul(word, nullptr, 16)));
    }
    return bytes;
}

// Comparing bytes both times spares the records an equality operator, and the second pass shows
// that reading loses nothing that writing puts out.
template <class T> void expectBytes(const char* what, const T& record, const std::string& description) {
    const Bytes expected = bytesOf(description);
    EXPECT_EQ(encode(&record), expected) << what;
    const auto read = decode<T>(expected);
    ASSERT_TRUE(read) << what;
    EXPECT_EQ(encode(read.get()), expected) << what << ", read and written again";
}

// Lets a value that is no record of its own be encoded. The wrapper's single member accounts for
// the leading 01 in the expected bytes.
template <class T> struct Holding {
    T held;
    static constexpr auto kMembers = engine::Members{&Holding::held};
};

// These bytes are in the players' files.
TEST(RecordBytes, StayAsTheyAre) {
    // The first byte is the number of members, here three maps, and each empty map is a four-byte
    // count of zero: 1 + 3 * 4 = 13 bytes.
    expectBytes("settings without values", SettingsStore(), "03 00*12");
    SettingsStore settings;
    settings.SetInt(SettingKey::TextSpeedIndex, 2);
    settings.SetFloat(SettingKey::BusVolume1, 1);
    settings.SetBool(SettingKey::VSync, true);
    expectBytes("settings", settings,
                "03 01 00*3 04 00*3 02 00*3  01 00*3 01 00*3 00 00 80 3F  01 00*3 07 00*3 01 00*3");

    expectBytes("empty profile", ProfileRecord(), "01 00*4");
    expectBytes("profile", ProfileRecord{{7, 5}}, "01 02 00*3 07 00*7 05 00*7");

    // A variable's name takes 64 bytes whatever its length: two for the length, then the text and
    // zeros, here 1 + 61.
    expectBytes("variables", ArticyStateRecord{{{"x", 5}}, {}}, "02 01 00*3 01 00 'x' 00*61 05 00*3 00*4");
    expectBytes("flags", KeyedFlagsRecord{"a", {{"x", true}}}, "02 01 00 'a' 00*61 01 00*3 01 00 'x' 00*29 01 00");
    expectBytes("visitor", VisitorEntry{"c1", 0, 2, 3, -1},
                "08 02 00 'c1' 00*60 00*4 02 00*3 03 00*3 FF*4 00 00 00*64");
    expectBytes("recipe", KnownRecipeEntry{42}, "03 2A 00*7 01 00");
    expectBytes("rumor never placed", BoardPieceState{1}, "03 01 00*7 FF FF 7F 7F FF FF 7F 7F 00");
    expectBytes("object state", ObjectStateEntry{1}, "06 01 00*7 00 00*64 00 00 00");
    expectBytes("log line", PairListRecord{{1, 2}, 3}, "03 01 00*7 02 00*3 00*4 03 00*7 00*4");
    // The year 2024 is 07E8 in hexadecimal and is stored low byte first, as E8 07 00 00.
    expectBytes("time of saving", Holding<SaveTimestamp>{{2024, 11, 12, 16, 0}},
                "01 E8 07 00 00 0B 00*3 0C 00*3 10 00*3 00*4");

    IdListEntry character{"c", 9, 1, {6}, ObjectFlags(5), true};
    expectBytes("character", character, "06 01 00 'c' 00*61 01 00*7 09 00*7 01 00*3 01 00*3 06 00*7 05 00*3 01");
    IdListEntry withoutList{"c"};
    // An absent list is not an empty one: FF*4 stands where the count would be, while an empty
    // list would have 00*4 there.
    withoutList.CollectedIds.absent = true;
    expectBytes("character without a list", withoutList, "06 01 00 'c' 00*61 00*16 00*4 FF*4 00*4 00");

    GameStateRecord game;
    // Two different bytes make the byte order visible: the number must appear as 02 01.
    game.StageObjectId = 0x0102;
    expectBytes("new game", game,
                "18 00*4 00*4 02 01 00*6 00*20 FF*4 00*8 00*8 00*8 00  00*32 00*8 00*4 00*8 01 00*4 02 00*8");
    EXPECT_EQ(encode(&game).size(), 132u);
}

TEST(RecordBytes, ContainerHoldsFormatVersionRecordAndZeros) {
    const RecordSerializer<SettingsStore> options(1024);
    // This adds up to 1024: 4 bytes of format, 32 for the version, 13 for empty settings and 975
    // zeros. Of the 32, two hold the length and the text starts after them, at byte 6.
    Bytes expected = bytesOf("00*4 00*32 03 00*12 00*975");
    const std::string& version = App::version();
    expected[4] = uint8_t(version.size());
    std::ranges::copy(version, expected.begin() + 6);
    EXPECT_EQ(options.Serialize(SettingsStore()), expected);
    EXPECT_TRUE(options.Deserialize(expected));
    // Growing the file only adds zeros, so a container longer than the serializer's own size must
    // still be readable.
    expected.resize(5000);
    EXPECT_TRUE(options.Deserialize(expected));

    EXPECT_THROW(options.Deserialize(std::nullopt), ArgumentError);
    expected[0] = 0xFF;
    EXPECT_THROW(options.Deserialize(expected), DecodeError);
    // The format has to be valid again, or the next failures would come from it and not from the
    // member count.
    expected[0] = 0;
    // Byte 36 is the record's member count. Settings have 3 members, so both a count of 4 and one
    // of 255 are refused.
    for (const uint8_t notSettings : {255, 4}) {
        expected[36] = notSettings;
        EXPECT_THROW(options.Deserialize(expected), DecodeError);
        EXPECT_FALSE(options.IsReadable(expected));
    }
}

TEST(RecordBytes, ContainerIsFilledToTheLastByteButNotBeyond) {
    ProfileRecord profile;
    // Five ids take 1 byte for the member count, 4 for the length and 5 * 8 for the ids, 45 in
    // all. With the 36 bytes in front that makes 81, and a container one byte smaller must throw
    // instead of cutting the record.
    for (uint64_t id = 0; id < 5; ++id) profile.SeenLineIds.add(id);
    EXPECT_EQ(RecordSerializer<ProfileRecord>(36 + 45).Serialize(profile).size(), 81u);
    EXPECT_THROW(RecordSerializer<ProfileRecord>(36 + 44).Serialize(profile), InvalidOperation);
}

}
