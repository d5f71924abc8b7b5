#pragma once

#include "engine/time/Event.h"

#include <cstdint>
#include <utility>

namespace engine::detail {

// A callback waiting for its phase. Its captures live until it returns, also when it ends itself.
struct Job : Link {
    std::function<void()> call;
    uint64_t addedIn = 0; // runs in a later frame than this
    double due = 0;
    bool running = false;

    void end() override {
        live = false;
        if (!running) std::exchange(call, nullptr);
    }
    void run(const char* what) {
        running = true;
        guarded(what, nullptr, call);
        running = false;
        if (!live) std::exchange(call, nullptr);
    }
    void runOnce(const char* what) {
        live = false;
        run(what);
    }
};

// The callbacks of one phase, in the order they were added. What is added while they run waits for the next time.
class JobList {
  public:
    Subscription add(std::function<void()> call, uint64_t addedIn, double due = 0);
    void runOnce(const char* what); // those that are due, each for the only time
    void runAll(const char* what);
    int clear(); // how many there were

  private:
    template <class F> void forEachReady(F&& run);
    std::vector<std::shared_ptr<Job>> jobs_;
};

enum class Resume { Frame, FixedStep };
Subscription resumeAt(Resume phase, std::function<void()> call);
Subscription resumeAfter(float seconds, std::function<void()> call);

int dropTasks(); // destroys the coroutines of unfinished ones
void waitForWorkers();
bool onGameThread();
void servePostedJob(); // runs the next one, waiting for it a moment when there is none

}
