/*
 * Checks the byte layout of encoded records, their way back through decode(), and the strings and
 * ordered containers they are made of. Each record type lists its members in kMembers, which the
 * codec walks; One wraps a single value so that its bytes can be looked at alone. A record starts
 * with a byte that counts its members, or 255 for null, and the numbers after it have their low
 * byte first. The decoding tests feed hand-made, cut or damaged bytes and expect either a
 * DecodeError or a repaired value.
 */
#include "engine/records/Codec.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

enum class Mood : int32_t { Calm, Cross = 7 };

struct Pair {
    uint64_t id = 0;
    int32_t value = 0;
    // Raw values are written without a member count of their own and with their padding: 8 bytes
    // of id, 4 of value and 4 zeros make 16.
    static constexpr bool kRaw = true;
    static constexpr auto kMembers = engine::Members{&Pair::id, &Pair::value};
    bool operator==(const Pair&) const = default;
};

struct Guest {
    FixedString32 name;
    // Differs from zero on purpose of the tests: a seat missing from the bytes must read as 0, not
    // as this default.
    int32_t seat = -1;
    std::optional<uint64_t> friendId;
    // Absent and empty are two states: the first is written as a count of -1, the second as 0.
    OptionalList<uint64_t> seen;
    // The name has to stay first, as MembersOfLaterVersionsReadAsZero decodes a record that holds
    // one member and expects it to be the name.
    static constexpr auto kMembers = engine::Members{&Guest::name, &Guest::seat, &Guest::friendId, &Guest::seen};
};

struct Evening {
    Mood mood = Mood::Cross;
    bool open = true;
    Vec2 place{1, 2};
    std::vector<Guest> guests;
    std::vector<Pair> pairs;
    OrderedSet<uint64_t> lines;
    OrderedMap<FixedString32, bool> flags;
    OrderedMap<Mood, bool> moods;
    Guest keeper;
    static constexpr auto kMembers =
        engine::Members{&Evening::mood,  &Evening::open,  &Evening::place, &Evening::guests, &Evening::pairs,
                        &Evening::lines, &Evening::flags, &Evening::moods, &Evening::keeper};
};

template <class T> struct One {
    T v{};
    static constexpr auto kMembers = engine::Members{&One::v};
};

std::vector<uint8_t> operator+(std::vector<uint8_t> a, const std::vector<uint8_t>& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}
std::vector<uint8_t> zeros(size_t count) { return std::vector<uint8_t>(count); }

// Returns the bytes of a value without the leading member count of One, which must be 1. On the
// way it decodes them and encodes the result again, so each caller checks the round trip as well.
template <class T> std::vector<uint8_t> bytesOf(T value) {
    const One<T> one{std::move(value)};
    auto bytes = encode(&one);
    const auto back = decode<One<T>>(bytes);
    EXPECT_EQ(encode(back.get()), bytes);
    EXPECT_EQ(bytes.front(), 1);
    bytes.erase(bytes.begin());
    return bytes;
}

Evening sampleEvening() {
    Evening evening;
    Guest mara{"mara", 3, 77, {5, 6}}, bo{"bo"};
    bo.seen.absent = true;
    evening.guests = {mara, bo};
    evening.pairs = {{9, -1}, {8, 4}};
    // Out of numerical order, so that a set which sorted its values would be noticed after
    // decoding.
    evening.lines = {30, 10, 20};
    evening.flags = {{"late", true}, {"asked", false}};
    evening.moods = {{Mood::Cross, true}};
    evening.keeper.name = "keeper";
    return evening;
}

TEST(Codec, WritesEveryKindOfMemberAsDocumented) {
    EXPECT_THAT(bytesOf(true), ElementsAre(1));
    EXPECT_THAT(bytesOf(Mood::Cross), ElementsAre(7, 0, 0, 0));
    EXPECT_THAT(bytesOf(1.0f), ElementsAre(0, 0, 0x80, 0x3F));
    EXPECT_THAT(bytesOf(FixedString32("hi")), (std::vector<uint8_t>{2, 0, 'h', 'i'} + zeros(28)));
    // The flag takes 8 bytes, 7 of them padding, so that the number behind it is aligned; without
    // a value all 16 are zero.
    EXPECT_THAT(bytesOf(std::optional<uint64_t>(5)),
                (std::vector<uint8_t>{1} + zeros(7) + std::vector<uint8_t>{5} + zeros(7)));
    EXPECT_THAT(bytesOf(std::optional<uint64_t>()), zeros(16));
    EXPECT_THAT(bytesOf(Pair{1, -1}), (std::vector<uint8_t>{1} + zeros(7) + std::vector<uint8_t>(4, 255) + zeros(4)));
    EXPECT_THAT(bytesOf(std::vector<int32_t>{}), zeros(4));
    OptionalList<int32_t> absent;
    absent.absent = true;
    EXPECT_THAT(bytesOf(absent), ElementsAre(255, 255, 255, 255));
    EXPECT_EQ(encode<Guest>(nullptr), std::vector<uint8_t>{255});
    EXPECT_EQ(decode<Guest>(std::vector<uint8_t>{255}), nullptr);
}

TEST(Codec, MapEntriesArePaddedToTheLargerAlignment) {
    // The 4 bytes taken off are the map's count, which leaves the single entry.
    const auto entrySize = []<class K, class V>(OrderedMap<K, V> map) { return bytesOf(map).size() - 4; };
    EXPECT_EQ(entrySize(OrderedMap<FixedString64, int32_t>{{"x", 1}}), 68u);
    // 64 + 1 bytes are rounded up to 66, as the text starts with a two-byte length and so has an
    // alignment of 2. For Mood and bool the alignment is 4, and 4 + 1 becomes 8.
    EXPECT_EQ(entrySize(OrderedMap<FixedString64, bool>{{"x", true}}), 66u);
    EXPECT_EQ(entrySize(OrderedMap<FixedString32, bool>{{"x", true}}), 34u);
    EXPECT_EQ(entrySize(OrderedMap<Mood, bool>{{Mood::Calm, true}}), 8u);
}

TEST(Codec, DecodedRecordEncodesToTheSameBytes) {
    const Evening evening = sampleEvening();
    const auto bytes = encode(&evening);
    // Bytes behind the end of the record are ignored.
    const auto back = decode<Evening>(bytes + zeros(100));
    ASSERT_TRUE(back);
    EXPECT_EQ(encode(back.get()), bytes);
    EXPECT_EQ(back->guests[0].friendId, 77u);
    EXPECT_TRUE(back->guests[1].seen.absent);
    EXPECT_THAT(back->lines, ElementsAre(30, 10, 20));
}

TEST(Codec, MembersOfLaterVersionsReadAsZero) {
    const auto old = decode<Guest>(std::vector<uint8_t>{1} + std::vector<uint8_t>{1, 0, 'x'} + zeros(29));
    ASSERT_TRUE(old);
    EXPECT_EQ(old->name, "x");
    EXPECT_EQ(old->seat, 0);
    // Guest has four members, so a count of 5 cannot be read, however many bytes follow.
    EXPECT_THROW(decode<Guest>(std::vector<uint8_t>{5} + zeros(200)), DecodeError);
}

TEST(Codec, RefusesWhatCannotBeARecord) {
    // One member, then a map of two entries; the 16 zeros added below are two entries of 8 bytes,
    // both with the key Calm.
    const std::vector<uint8_t> twoEqualKeys = {1, 2, 0, 0, 0};
    EXPECT_THROW((decode<One<OrderedMap<Mood, bool>>>(twoEqualKeys + zeros(16))), DecodeError);
    // The count is -2; of the negative counts, -1 has a meaning for lists that may be absent.
    EXPECT_THROW(decode<One<std::vector<int32_t>>>(std::vector<uint8_t>{1, 0xFE, 255, 255, 255}), DecodeError);
    // 0xE8, 3 is a count of 1000, which would need 4000 bytes where 10 are left.
    EXPECT_THROW(decode<One<std::vector<int32_t>>>(std::vector<uint8_t>{1, 0xE8, 3, 0, 0} + zeros(10)), DecodeError);
    EXPECT_THROW(decode<One<std::vector<Guest>>>(std::vector<uint8_t>{1, 5, 0, 0, 0} + zeros(1000)), DecodeError);
    EXPECT_THROW(decode<Guest>({}), DecodeError);
    EXPECT_THROW(decode<Guest>(zeros(200)), DecodeError);
}

TEST(Codec, EveryCutOfARecordIsAnError) {
    const Evening evening = sampleEvening();
    const auto bytes = encode(&evening);
    // Even the last byte is needed, since the record ends with the count of the keeper's empty
    // list.
    for (size_t length = 0; length < bytes.size(); ++length)
        EXPECT_THROW(decode<Evening>(std::span(bytes).first(length)), DecodeError) << length;
}

TEST(Codec, DamagedBoolsAndTextsBecomeValid) {
    EXPECT_TRUE(decode<One<bool>>(std::vector<uint8_t>{1, 9})->v);
    // The length says 65535 but is held to the 29 bytes of text that fit. 0xC3 opens a two-byte
    // character that never continues, so str() puts a replacement character of three bytes for
    // each.
    const auto text = decode<One<FixedString32>>(std::vector<uint8_t>{1, 255, 255} + std::vector<uint8_t>(30, 0xC3));
    EXPECT_EQ(text->v.view().size(), 29u);
    EXPECT_EQ(text->v.str().substr(0, 6), "\uFFFD\uFFFD");
}

TEST(FixedString, CutsAtWholeCharacters) {
    const std::string ascii(28, 'a');
    EXPECT_EQ(FixedString32(ascii + "bc"), ascii + "b");
    // The accented letter takes two bytes and would end at 30, one too many, so it is left out
    // whole.
    EXPECT_EQ(FixedString32(ascii + "\u00E9"), ascii);
    EXPECT_EQ(FixedString32(std::string(26, 'a') + "\U0001F375").view().size(), 26u);
    EXPECT_EQ(FixedString32(ascii + "b"), FixedString64(ascii + "b"));
    EXPECT_FALSE(FixedString32(ascii + "bc") == FixedString64(ascii + "bc"));
}

TEST(FixedString, RepairsOnlyBrokenText) {
    const std::string good = "caf\u00E9 \u20AC \U0001F375";
    EXPECT_EQ(repairUtf8(good), good);
    // In turn: an overlong zero, a surrogate, a value above U+10FFFF, a character cut short, a
    // byte that UTF-8 does not use and a continuation without a start. The comparison covers the
    // first replacement; how many follow is left open.
    for (std::string_view broken : {"\xC0\x80", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xE2\x82", "\xFF", "\x80"})
        EXPECT_EQ(repairUtf8("a" + std::string(broken)).substr(0, 4), "a\uFFFD");
}

TEST(OrderedMap, KeepsOrderThroughChangesAndGrowth) {
    OrderedMap<int, int> map;
    // 7919 and 1000 share no factor, so the keys are 0 to 999, each once, in a scattered order: 0,
    // 919, 838 and so on.
    for (int i = 0; i < 1000; ++i) map[i * 7919 % 1000] = i;
    EXPECT_EQ(map.size(), 1000u);
    for (int i = 0; i < 1000; ++i) ASSERT_EQ(*map.find(i * 7919 % 1000), i);
    EXPECT_TRUE(map.erase(0));
    EXPECT_FALSE(map.erase(0));
    EXPECT_FALSE(map.contains(0));
    EXPECT_EQ(map.begin()->first, 919);
    EXPECT_FALSE(map.add(919, 5));
    // The refused add() left the value from the loop, where 919 was the key for i = 1.
    EXPECT_EQ(map[919], 1);
}

}
