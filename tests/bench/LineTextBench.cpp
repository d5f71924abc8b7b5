/*
 * Measures the way of a spoken line's text: resolving its tokens, handling a line on which the
 * story pauses, and rebuilding the log from a save. Texts connects the services for this by hand,
 * on the game's real content but without the installers. Handler and log share its one line
 * signal, so a line that the handler tells reaches the log.
 */
#include "engine/assets/Locales.h"
#include "engine/core/App.h"
#include "engine/test/Paths.h"
#include "game/audio/AudioService.h"
#include "game/composition/GameTypes.h"
#include "game/dialogue/EntryRecordLog.h"
#include "game/dialogue/handlers/LineHandlers.h"
#include "game/dialogue/texts/OptionTextTokens.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/SaveService.h"
#include "game/persistence/StoryStages.h"
#include "game/things/records/RecordServices.h"
#include "game/things/texts/CharacterTextProvider.h"
#include "game/things/texts/RecordTexts.h"
#include "game/things/texts/TextVariantTables.h"

#include <benchmark/benchmark.h>

#include <filesystem>

using namespace engine;

namespace {

// Stays in mode 0 whatever is set, though it reports that the second mode and its content are
// there.
struct FirstMode : IGameModeProvider {
    int GetMode() override { return 0; }
    void SetMode(int) override {}
    bool HasSecondModeContent() override { return true; }
    bool HasSecondMode() override { return true; }
};

// The order of the members matters. The content comes first, so that types, content root, locales
// and story are in place before a service is built, and each service stands below those it is
// given by reference. The constructor's body runs last and can load the tables from that root.
struct Texts {
    Texts() {
        tables.Load();
        saves.Settings().SetLanguage(0);
    }
    struct Content {
        Content() {
            registerGameTypes();
            Assets::setRoot(buildPath("content"));
            Locales::reload();
            db::useStory("story");
        }
    } content;
    FirstMode modes;
    StoryStages stages;
    SaveService saves{modes, stages};
    TextVariantTables tables;
    ArticyObjectRecordService characters;
    OptionTextTokens words;
    RecordTexts records{tables, saves};
    CharacterTextProvider names{characters, records, saves};
    TextTokenResolver resolver{saves, tables, characters, words, names};
    sig::DialogueLineSignal lines;
    EntryRecordLog log{lines, saves, characters, names, resolver};
};

void resolveTextWithTokens(benchmark::State& state) {
    Texts texts;
    // The text has two tokens to replace, with plain words around them.
    for (auto _ : state)
        benchmark::DoNotOptimize(texts.resolver.Resolve("{Ottoline1} looks at {them} as if it had started to rain."));
}
BENCHMARK(resolveTextWithTokens);

// The story pauses on a line, which is handled, told and logged, and looks for the ways on.
void speakNextLine(benchmark::State& state) {
    // Declared before the texts and all that is built on them, so the app starts first and shuts
    // down after they are gone.
    struct Running {
        Running() {
            registerGameTypes();
            const std::string data = std::filesystem::temp_directory_path() / "quoddle-bench";
            App::start({.content = buildPath("content"), .dataDir = data, .window = false, .sound = false}, {});
        }
        ~Running() { App::shutDown(); }
    } running;
    Texts texts;
    // Has to come before the first line is told, or the check at the end would find the log empty.
    texts.log.Initialise();
    AudioEventTracker tracker;
    AudioService audio{tracker};
    sig::SlotRequestSignal slotRequest;
    sig::VisitorStateSignal visitorState;
    sig::SuspendChanged suspend;
    SpokenLineHandler handler{texts.saves, texts.resolver, texts.names, audio,  tracker,
                              slotRequest, visitorState,   texts.lines, suspend};
    FlowPlayer player;
    // The handler works on its FlowObject, so that is set before Execute(). The subscription is
    // kept in a variable to last through the loop.
    const auto telling = player.paused.on([&](DatabaseObject* object) {
        handler.FlowObject = object;
        handler.Execute();
    });
    // Two lines take turns, so that each start moves the player to another object than the one it
    // is on.
    DatabaseObject* lines[] = {DialogueDatabase::instance().findByName("Ottoline_Umbrellas"),
                               DialogueDatabase::instance().findByName("Ottoline_Asks")};
    size_t next = 0;
    for (auto _ : state) player.setStartOn(lines[next++ % 2]);
    if (texts.log.Entries().empty()) state.SkipWithError("the lines are not in the log");
}
BENCHMARK(speakNextLine)->Unit(benchmark::kMicrosecond);

void rebuildFullLog(benchmark::State& state) {
    Texts texts;
    const auto& spoken = DialogueDatabase::instance().all<db::SpokenLine>();
    // Goes round the spoken lines when there are fewer than 400: with 150 of them, entry 150 is
    // the first line again. The story needs at least one, or the remainder would divide by zero.
    for (size_t i = 0; i < 400; ++i)
        texts.saves.GameState().LogEntries.push_back({{200, 1}, spoken[i % spoken.size()]->id(), {{200, 1}, {300, 0}}});
    for (auto _ : state) texts.log.Rebuild();
    // Asks for exactly 400 after any number of rebuilds, so each one has to replace the entries
    // and not add to them.
    if (texts.log.Entries().size() != 400) state.SkipWithError("lines are missing");
}
BENCHMARK(rebuildFullLog)->Unit(benchmark::kMillisecond);

}
