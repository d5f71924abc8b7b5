/*
 * Measures the engine's core: a frame full of objects, events with their handlers, mass
 * destruction and building a prefab. The benchmarks that need objects hold a Running, which keeps
 * an app without window or sound alive for their length; those of events do without one. Setup and
 * clearing up inside a loop mostly happen with the clock paused, so that the time shown belongs to
 * the operation itself.
 */
#include "engine/anim/Tweens.h"
#include "engine/assets/Asset.h"
#include "engine/core/App.h"
#include "engine/core/SceneFile.h"
#include "engine/core/Transform.h"
#include "engine/core/Types.h"
#include "engine/time/Timers.h"

#include <benchmark/benchmark.h>

#include <filesystem>

using namespace engine;

namespace {

// Moves its object a little further in each update, so a frame has changed transforms to deal
// with.
struct Bobbing : Component {
    float height = 0;
    void update() override { transform().setLocalPosition({0, height += 0.01f, 0}); }
    static constexpr auto kFields = fields<&Bobbing::height>();
};
struct Painted : Component {
    Color color;
    std::string sprite;
    Ref<Bobbing> neighbour;
    static constexpr auto kFields = fields<&Painted::color, &Painted::sprite, &Painted::neighbour>();
};

struct Running {
    Running() {
        registerTypes<Bobbing, Painted>();
        const auto folder = std::filesystem::temp_directory_path() / "quoddle-bench";
        std::filesystem::create_directories(folder);
        App::start({.content = folder, .dataDir = folder, .window = false, .sound = false, .seed = 1}, {});
    }
    ~Running() { App::shutDown(); }
};

// 50 groups of one parent and nine children make the 500 objects. In each group k = 0, 3 and 6 bob
// and k = 0 and 1 are tweened, which gives 150 bobbing objects and 100 tweens. Tweens and timers
// are set a million seconds ahead, so that none ends while frames are being measured.
void frameOf500Objects(benchmark::State& state) {
    Running app;
    for (int i = 0; i < 50; ++i) {
        GameObject& parent = GameObject::create("Group");
        for (int k = 0; k < 9; ++k) {
            GameObject& object = GameObject::create("Item", &parent.transform());
            if (k % 3 == 0) object.add<Bobbing>();
            object.add<Painted>();
            if (k < 2) Tweens::moveLocalX(object, 100, 1e6f);
        }
    }
    std::vector<Subscription> timers;
    for (int i = 0; i < 1000; ++i) timers.push_back(after(1e6f + float(i), [] {}));
    for (auto _ : state) App::step(1.0f / 60);
}
BENCHMARK(frameOf500Objects)->Unit(benchmark::kMicrosecond);

void eventToTenHandlers(benchmark::State& state) {
    Event<int> event;
    Bag handlers;
    int sum = 0;
    for (int i = 0; i < 10; ++i) handlers += event.on([&sum](int value) { sum += value; });
    for (auto _ : state) {
        event.emit(1);
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(eventToTenHandlers);

void eventToOneHandler(benchmark::State& state) {
    Event<int> event;
    int sum = 0;
    const Subscription handler = event.on([&sum](int value) { sum += value; });
    for (auto _ : state) {
        event.emit(1);
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(eventToOneHandler);

// The handlers end in the order in which they were added. Each round needs a new event with 10,000
// new handlers, as the last round used them up.
void handlersEndingOneByOne(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        Event<int> event;
        std::vector<Subscription> handlers;
        for (int i = 0; i < 10000; ++i) handlers.push_back(event.on([](int) {}));
        state.ResumeTiming();
        for (Subscription& handler : handlers) handler.end();
    }
}
BENCHMARK(handlersEndingOneByOne)->Unit(benchmark::kMicrosecond);

void siblingsDestroyedTogether(benchmark::State& state) {
    Running app;
    GameObject& parent = GameObject::create("Shelf");
    for (auto _ : state) {
        state.PauseTiming();
        for (int i = 0; i < 10000; ++i) GameObject::create("Cup", &parent.transform());
        state.ResumeTiming();
        // Walking by index reaches all the cups only if destroy() leaves them in the list for now.
        // Were each one removed at once, the rest would move up and every second cup be skipped.
        for (int i = 0; i < parent.childCount(); ++i) destroy(parent.child(i));
        App::step(0);
    }
}
BENCHMARK(siblingsDestroyedTogether)->Unit(benchmark::kMicrosecond);

// The root and its 29 children make 30 objects. Each child's neighbour names the child's own id,
// such as "#part3" within part3, so loading also has to find an object by id and the Bobbing on
// it.
void prefabOf30Objects(benchmark::State& state) {
    Running app;
    Json children = Json::array();
    for (int i = 0; i < 29; ++i) {
        const std::string id = "part" + std::to_string(i);
        children.push_back({{"id", id},
                            {"pos", {i, 0, 0}},
                            {"components",
                             {{{"type", "Bobbing"}, {"height", 2}},
                              {{"type", "Painted"}, {"color", "#ff8800"}, {"sprite", "a"}, {"neighbour", "#" + id}}}}});
    }
    const Json prefab{{"name", "Shelf"}, {"children", children}};
    for (auto _ : state) {
        GameObject& copy = SceneFile::instantiate(prefab, "prefabs/shelf.json");
        // The copy goes while the clock rests, so that copies neither pile up nor count towards
        // the time.
        state.PauseTiming();
        destroy(copy);
        App::step(0);
        state.ResumeTiming();
    }
}
BENCHMARK(prefabOf30Objects)->Unit(benchmark::kMicrosecond);

}
