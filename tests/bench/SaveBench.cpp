/*
 * Measures saving and loading a long game. LongGame holds the story variables, a filled state
 * record and its serializer. Saving first captures the variables into the record and then
 * serializes it, either directly or through the data service with its background storage; loading
 * goes the other way, from stored bytes to a record to the variables.
 */
#include "engine/core/Log.h"
#include "engine/dialogue/GlobalVariables.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/persistence/records/RecordSerializer.h"
#include "game/persistence/storage/FileStorage.h"
#include "game/persistence/storage/PersistentDataService.h"

#include <benchmark/benchmark.h>

#include <filesystem>

using namespace engine;

namespace {

// Registers 266 flags and 266 numbers, 532 variables in all. Their names are long and begin alike,
// so comparing them takes some work.
struct ManyVariables : GlobalVariables {
    void registerAll() override {
        for (int i = 0; i < 266; ++i) {
            addBool("Evening.flagWithAnOrdinaryName" + std::to_string(i));
            addInt("Evening.numberWithAnOrdinaryName" + std::to_string(i));
        }
    }
};

// A long game: every story variable and a full log.
struct LongGame {
    ManyVariables variables;
    GameStateRecord state;
    RecordSerializer<GameStateRecord> options{86016};

    LongGame() {
        // Registers the variables, so it comes before the first Capture().
        variables.initialise();
        for (uint64_t i = 0; i < 400; ++i) state.LogEntries.push_back({{i, 1}, i, {{1, 2}, {3, 4}}});
        for (int i = 0; i < 12; ++i) state.CharacterEntries.push_back({"guest" + std::to_string(i), i, 1, {1, 2, 3}});
    }
};

// Everything but the disk.
void saveRunningGame(benchmark::State& state) {
    LongGame game;
    for (auto _ : state) {
        game.state.ArticyState.Capture(game.variables);
        benchmark::DoNotOptimize(game.options.Serialize(game.state));
    }
}
BENCHMARK(saveRunningGame)->Unit(benchmark::kMicrosecond);

// What a spoken line costs its frame; the disk works while the measuring rests.
void saveBesideTheGame(benchmark::State& state) {
    LongGame game;
    // Set before anything is saved, so that the files go to a temporary folder and not among the
    // player's.
    Files::setDataDir((std::filesystem::temp_directory_path() / "quoddle-bench").string());
    FileStorageSettings settings;
    BackgroundFileStorage files;
    PersistentDataService data(files, settings);
    for (auto _ : state) {
        game.state.ArticyState.Capture(game.variables);
        const Task<void> save = data.SaveAsync("-bench", game.state, game.options);
        state.PauseTiming();
        // Waits for the save with the clock stopped, so the next round does not change the state
        // or start another save while this one is under way.
        save.result();
        state.ResumeTiming();
    }
    Files::removeTree(settings.RootPath());
}
BENCHMARK(saveBesideTheGame)->Unit(benchmark::kMicrosecond)->UseRealTime();

void loadGame(benchmark::State& state) {
    LongGame game;
    game.state.ArticyState.Capture(game.variables);
    const std::optional<Bytes> stored = game.options.Serialize(game.state);
    for (auto _ : state) {
        // Unpacks the container, decodes the record in it and puts its values back into the
        // variables, all within the measured time.
        const auto loaded = decode<GameStateRecord>(RecordContainer::Unpack(*stored).Record);
        loaded->ArticyState.Restore(game.variables);
    }
}
BENCHMARK(loadGame)->Unit(benchmark::kMicrosecond);

}
