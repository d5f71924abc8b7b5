#include "framework/internal/TransitionRules.h"

#include <benchmark/benchmark.h>

namespace {

struct Poured : Signal<int> {};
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
    rules.On<Poured>().If(lastIs(1)).Then<Count>().Then<Count>();
    rules.Refresh();
    for (auto _ : state) poured.Fire(1);
    if (heard == 0 || operationsRun == 0) state.SkipWithError("nobody heard it");
}
BENCHMARK(fireSignalWithRule);

}
