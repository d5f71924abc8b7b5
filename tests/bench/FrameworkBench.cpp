/*
 * Measures two parts of the framework: firing a signal that has listeners and a transition rule,
 * and polling two-way bindings whose values stay the same.
 */
#include "engine/core/Phases.h"
#include "framework/binding/ReactiveBindings.h"
#include "framework/internal/TransitionRules.h"

#include <benchmark/benchmark.h>

namespace {

struct Poured : Signal<int> {};
// Lies outside the operation, so the benchmark can see that the rule ran without holding an
// instance of Count.
int64_t operationsRun = 0;
struct Count : Operation<> {
    void OnExecute() override { ++operationsRun; }
};

// Three listeners and a rule of two synchronous operations.
void fireSignalWithRule(benchmark::State& state) {
    auto container = Container::root();
    container->bind<Poured>().cached();
    auto& poured = container->resolve<Poured>();
    int64_t heard = 0;
    Bag listeners;
    for (int i = 0; i < 3; ++i) listeners += poured.AddListener([&](int amount) { heard += amount; });
    TransitionRules rules(*container, "bench");
    // Each Fire(1) meets the condition, so it adds 3 to heard and runs Count twice. The check
    // after the loop refuses a result for which one of them was not connected.
    rules.On<Poured>().If(lastIs(1)).Then<Count>().Then<Count>();
    rules.Refresh();
    for (auto _ : state) poured.Fire(1);
    if (heard == 0 || operationsRun == 0) state.SkipWithError("nobody heard it");
}
BENCHMARK(fireSignalWithRule);

// What 1,000 polled bindings in both directions cost in a frame in which nothing changes.
void pollBindings(benchmark::State& state) {
    // The accessors keep references to the elements, so neither vector may change its size once
    // the bindings exist. The bag is declared after them and therefore goes first.
    std::vector<float> targets(1000), sources(1000);
    Bag bindings;
    for (size_t i = 0; i < targets.size(); ++i)
        bindings += ReactiveBindings::BindAccessors(
            [&at = targets[i]] { return at; }, [&at = targets[i]](float value) { at = value; },
            [&at = sources[i]] { return at; }, [&at = sources[i]](float value) { at = value; }, BindingMode::TwoWay);
    for (auto _ : state) {
        phases::advanceClock(0.01f);
        phases::runEveryFrame();
    }
}
BENCHMARK(pollBindings)->Unit(benchmark::kMicrosecond);

}
