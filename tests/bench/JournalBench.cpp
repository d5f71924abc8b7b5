/*
 * Measures the frame in which the journal opens, once for each of its tabs. The real game is
 * started without window or sound, on a copy of its content enlarged by richContent(), and led
 * from the title to the mixing screen with a save full of guests and talk. Everything is driven
 * through signals and App::step(), as there is no main loop; the benchmark keeps the runner to
 * reach the game's services.
 */
#include "engine/core/App.h"
#include "engine/test/Paths.h"
#include "framework/InstallerRunner.h"
#include "game/achievements/SteamPlatformManager.h"
#include "game/composition/GameTypes.h"
#include "game/composition/MainInstaller.h"
#include "game/config/GameConfig.h"
#include "game/inn/ICharacterRecordService.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/JournalSignals.h"
#include "game/signals/ScreenSignals.h"
#include "game/things/records/DrinkRecipe.h"

#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

namespace {

constexpr float kFrame = 1.0f / 60;
namespace fs = std::filesystem;

// The game's content with sixty more guests and recipes in its story.
std::string richContent() {
    const fs::path game = buildPath("content"), rich = fs::temp_directory_path() / "quoddle-bench-journal-content";
    // What an earlier run left has to go first, since creating a link fails where one exists. Only
    // the links are removed, not the files they lead to.
    fs::remove_all(rich);
    fs::create_directories(rich / "story");
    for (const auto& entry : fs::directory_iterator(game))
        if (entry.path().filename() != "story") fs::create_symlink(entry.path(), rich / entry.path().filename());
    // The story folder is a real one with a link for each file. Were the folder itself a link, the
    // file added below would land in the game's own content.
    for (const auto& entry : fs::directory_iterator(game / "story"))
        fs::create_symlink(entry.path(), rich / "story" / entry.path().filename());
    std::ofstream story(rich / "story/90-more.json");
    for (int i = 0; i < 60; ++i) {
        const std::string number = std::to_string(i);
        // Guests have the ids 90000 to 90059 and recipes 91000 to 91059, so the two ranges do not
        // meet. The recipes are marked as known because the benchmark later counts the unlocked
        // ones.
        story << (i ? "," : "[") << R"({ "type": "Character", "id": )" << 90000 + i << R"(, "name": "Guest)" << number
              << R"(", "guest": { "key": "Guest)" << number << R"(" } },)"
              << R"({ "type": "Recipe", "id": )" << 91000 + i << R"(, "name": "Drink)" << number
              << R"(", "drink": { "catalogueKey": "LowTide", "known": true } })";
    }
    story << "]";
    return rich.string();
}

// The frame in which the journal opens on one of its pages: 60 guests, 60 recipes, 400 lines of talk.
void journalOpens(benchmark::State& state) {
    registerGameTypes();
    SteamPlatformManager::ResetStatics();
    const auto data = fs::temp_directory_path() / "quoddle-bench-journal";
    std::shared_ptr<InstallerRunner<MainInstaller>> runner;
    App::start({.content = richContent(), .dataDir = data, .window = false, .sound = false, .seed = 1},
               [&](Scene&) { return runner = std::make_shared<InstallerRunner<MainInstaller>>(); });
    while (Scenes::active().name != "scenes/title.json") App::step(kFrame);
    MainInstaller& root = runner->Root();
    auto& saves = root.Resolve<ISaveService>();
    saves.NewGame();
    // Comes before the lines are fired, so that the log has room for all 400 of them.
    GameConfig::instance().EntryLogCapacity = 400;
    // These ids are the keys that richContent() gave its guests, Guest0 to Guest59.
    for (int i = 0; i < 60; ++i)
        saves.GameState().CharacterEntries.push_back({.CharacterId = "Guest" + std::to_string(i)});
    for (int i = 0; i < 400; ++i)
        root.Resolve<sig::DialogueLineSignal>().Fire(
            {.SpeakerKey = i % 2 ? "Bram" : "Ottoline",
             .SpeakerName = "The guest",
             .Text =
                 std::to_string(i) + " evenings I have sat here, and never once has the kettle been on time. Never."});
    root.Resolve<sig::ScreenSignal>().Fire(ScreenId::DrinkMixing);
    while (Scenes::active().name != "scenes/mixing.json") App::step(kFrame);
    // Two seconds for the scene to settle, so that its opening does not run into the first
    // measurement.
    for (int i = 0; i < 120; ++i) App::step(kFrame);

    // With fewer recipes or guests the pages would be lighter and the times not comparable.
    if (root.Resolve<IRecipeBook>().GetUnlocked(true).size() < 60 ||
        root.Resolve<ICharacterRecordService>().GetCharacters().size() < 60)
        state.SkipWithError("the story is too small");

    for (auto _ : state) {
        // The tab is chosen before the journal opens, so the one measured frame already builds the
        // page in question.
        root.Resolve<sig::JournalTabSignal>().Fire(JournalTab(state.range(0)));
        root.Resolve<sig::OpenJournalSignal>().Fire();
        App::step(kFrame);
        state.PauseTiming();
        // Closing and a second of frames go unmeasured, so that the next round opens the journal
        // from rest.
        root.Resolve<sig::JournalCloseRequested>().Fire();
        for (int i = 0; i < 60; ++i) App::step(kFrame);
        state.ResumeTiming();
    }
    // The benchmark's own reference goes first; it would otherwise keep the runner alive beyond
    // the shutdown.
    runner.reset();
    App::shutDown();
}
// One run for each tab. The numbers 0 to size - 1 are cast to JournalTab, which takes its values
// to count up from 0 without gaps.
BENCHMARK(journalOpens)->DenseRange(0, int(enumNames(JournalTab{}).size()) - 1)->Unit(benchmark::kMillisecond);

}
