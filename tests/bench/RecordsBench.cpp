/*
 * Measures how fast the codec turns a large record into bytes and back. Book and Note stand in for
 * a save: their kMembers name the fields that encode() and decode() go through, and fullBook()
 * fills them.
 */
#include "engine/records/Codec.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

struct Note {
    FixedString64 name;
    uint64_t id = 0;
    bool done = false;
    std::vector<uint64_t> related;
    static constexpr auto kMembers = engine::Members{&Note::name, &Note::id, &Note::done, &Note::related};
};

struct Book {
    OrderedMap<FixedString64, int32_t> values;
    std::vector<Note> notes;
    static constexpr auto kMembers = engine::Members{&Book::values, &Book::notes};
};

// About 86 KB, the size of the largest save.
Book fullBook() {
    Book book;
    // 600 named numbers and 400 notes with four related ids each.
    for (int i = 0; i < 600; ++i) book.values["Variable.number" + std::to_string(i)] = i;
    for (int i = 0; i < 400; ++i) book.notes.push_back({"note" + std::to_string(i), uint64_t(i), true, {1, 2, 3, 4}});
    return book;
}

void encodeFullRecord(benchmark::State& state) {
    const Book book = fullBook();
    for (auto _ : state) benchmark::DoNotOptimize(encode(&book));
    // Encodes once more outside the loop, just to report the size.
    state.counters["bytes"] = double(encode(&book).size());
}
BENCHMARK(encodeFullRecord)->Unit(benchmark::kMicrosecond);

void decodeFullRecord(benchmark::State& state) {
    const Book book = fullBook();
    // The bytes are made once beforehand, so the loop times decoding alone, a new Book each time.
    const auto bytes = encode(&book);
    for (auto _ : state) benchmark::DoNotOptimize(decode<Book>(bytes));
}
BENCHMARK(decodeFullRecord)->Unit(benchmark::kMicrosecond);

}
