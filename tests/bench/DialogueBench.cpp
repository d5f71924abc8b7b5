/*
 * Measures the dialogue database and the flow through it on a generated story of 20,000 objects.
 * The story is written to a temporary file once and then shared: one benchmark loads it over and
 * over, the others set it as the database's source and work on the shared instance. They time a
 * typed read, single scripts and steps along the conversation.
 */
#include "engine/dialogue/FlowPlayer.h"
#include "engine/test/Paths.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/dialogue_db/StoryVariables.h"
#include "game/dialogue_db/TemplateObjects.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

#include <filesystem>
#include <fstream>

using namespace engine;

namespace {

constexpr int kObjects = 20000;
const std::string kScripts = sourcePath("content/story/scripts.txt");

// A long conversation, with a recipe here and there.
const std::string& largeStory() {
    // Being static, the file is written on the first call only. The stream closes as the lambda
    // returns, so the file is complete before its path reaches a caller.
    static const std::string path = [] {
        const std::string file = (std::filesystem::temp_directory_path() / "quoddle-bench-story.json").string();
        std::ofstream out(file);
        out << "[{\"type\":\"Character\",\"id\":1,\"name\":\"Guest\",\"guest\":{\"key\":\"Guest\"}}";
        for (int i = 2; i <= kObjects; ++i) {
            const std::string id = std::to_string(i), next = std::to_string(i < kObjects ? i + 1 : 2);
            // Ids 5, 10, 15 and so on are recipes, which are no part of the talk.
            if (i % 5 == 0) {
                out << ",{\"type\":\"Recipe\",\"id\":" << id << ",\"name\":\"Drink" << id
                    << "\",\"drink\":{\"catalogueKey\":\"tea\",\"honey\":2,\"smoke\":1,\"known\":true}}";
                continue;
            }
            const std::string target = i % 5 == 4 ? std::to_string(i + 2) : next;
            out << ",{\"type\":\"SpokenLine\",\"id\":" << id << ",\"name\":\"Line" << id
                << "\",\"speaker\":\"Guest\",\"line\":{\"pose\":1,\"mood\":2,\"outfit\":-1,\"seat\":-1},"
                   "\"when\":\"true\",\"do\":\"Ottoline.Met = true\",\"next\":"
                << (i + 2 > kObjects ? "2" : target) << "}";
        }
        out << "]";
        return file;
    }();
    return path;
}

// Bytes in use in the heap plus those in blocks mapped on their own, where large allocations go.
double heapMegabytes() { return double(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6; }

void LoadLargeStory(benchmark::State& state) {
    // Writes the file before the baseline is taken, so that neither its time nor its memory is
    // counted.
    largeStory();
    const double before = heapMegabytes();
    double most = 0;
    for (auto _ : state) {
        DialogueDatabase database;
        if (!db::loadStory(database, {largeStory()}, kScripts).empty()) state.SkipWithError("the story has errors");
        most = std::max(most, heapMegabytes() - before);
    }
    state.counters["MB"] = most;
}
BENCHMARK(LoadLargeStory)->Unit(benchmark::kMillisecond);

void useLargeStory() {
    DialogueDatabase::setSource([](DialogueDatabase& database) { db::loadStory(database, {largeStory()}, kScripts); });
}

void TypedRead(benchmark::State& state) {
    useLargeStory();
    const auto& recipe = *DialogueDatabase::instance().all<db::TemplateObject24>().front();
    for (auto _ : state) {
        benchmark::DoNotOptimize(recipe.Feature21()->Int3());
        benchmark::ClobberMemory(); // or it would be read only once
    }
}
BENCHMARK(TypedRead);

// Ids below 557 are run as instructions and the others evaluated as conditions. So 1 times an
// instruction, 573 and 1146 a condition each.
void RunScript(benchmark::State& state) {
    useLargeStory();
    auto& database = DialogueDatabase::instance();
    GlobalVariables* variables = database.variables();
    const uint32_t id = uint32_t(state.range(0));
    for (auto _ : state) {
        if (id < 557)
            database.scripts().runInstruction(variables, id, nullptr);
        else
            benchmark::DoNotOptimize(database.scripts().evaluateCondition(variables, id, nullptr));
    }
}
BENCHMARK(RunScript)->Arg(1)->Arg(573)->Arg(1146);

void FlowStep(benchmark::State& state) {
    useLargeStory();
    FlowPlayer player;
    player.setStartOn(DialogueDatabase::instance().find(2));
    for (auto _ : state) {
        // Object 2 is the first line, as object 1 is the character. Without a branch to play, the
        // player starts there again.
        if (player.branches().empty()) player.setStartOn(DialogueDatabase::instance().find(2));
        player.play(player.branches().front());
    }
}
BENCHMARK(FlowStep);

}
