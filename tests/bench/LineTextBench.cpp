#include "engine/assets/Locales.h"
#include "engine/test/Paths.h"
#include "game/composition/GameTypes.h"
#include "game/dialogue/EntryRecordLog.h"
#include "game/dialogue/records/RecordServices.h"
#include "game/dialogue/texts/CharacterTextProvider.h"
#include "game/dialogue/texts/OptionTextTokens.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/dialogue/texts/TextVariantTables.h"
#include "game/dialogue_db/StoryDatabase.h"
#include "game/dialogue_db/TemplateObjects.h"
#include "game/persistence/IGameModeProvider.h"
#include "game/persistence/SaveService.h"
#include "game/persistence/StoryStages.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

struct FirstMode : IGameModeProvider {
    int GetMode() override { return 0; }
    void SetMode(int) override {}
    bool HasSecondModeContent() override { return true; }
    bool HasSecondMode() override { return true; }
};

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
    CharacterTextProvider names{characters, tables, saves};
    TextTokenResolver resolver{saves, tables, characters, words, names};
    sig::DialogueLineSignal lines;
    EntryRecordLog log{lines, saves, characters, names, resolver};
};

void resolveTextWithTokens(benchmark::State& state) {
    Texts texts;
    for (auto _ : state)
        benchmark::DoNotOptimize(texts.resolver.Resolve("{Ottoline1} looks at {them} as if it had started to rain."));
}
BENCHMARK(resolveTextWithTokens);

void rebuildFullLog(benchmark::State& state) {
    Texts texts;
    const auto& spoken = DialogueDatabase::instance().all<db::SpokenLine>();
    for (size_t i = 0; i < 400; ++i)
        texts.saves.GameState().LogEntries.push_back({{200, 1}, spoken[i % spoken.size()]->id(), {{200, 1}, {300, 0}}});
    for (auto _ : state) texts.log.Rebuild();
    if (texts.log.Entries().size() != 400) state.SkipWithError("lines are missing");
}
BENCHMARK(rebuildFullLog)->Unit(benchmark::kMillisecond);

}
