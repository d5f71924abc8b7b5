/*
 * Keeps the game's clock and runs callbacks when their frame, fixed step or time has come. The
 * functions in `phases` drive it: advanceClock begins a frame, and others run posted jobs, timers,
 * callbacks and waiting routines. What after() and every() start lies in a heap ordered by due
 * time; the rest waits in JobLists. A job stamped with the current frame stays until a later one.
 * The clock, the heap and the lists have no lock, so post() and its mailbox are the way in for
 * other threads.
 */
#include "engine/time/Timers.h"

#include "engine/core/App.h"
#include "engine/core/Phases.h"
#include "engine/time/Jobs.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <condition_variable>
#include <ctime>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>
#include <utility>

namespace engine {

namespace {

// Frames of 0.02 s add up to a hair less than the second they mean.
constexpr double kTolerance = 1e-5;

// `time` is the game's time and grows by at most 0.1 s in advanceClock, while `realTime` takes the
// full length of each frame.
struct Clock {
    double time = 0, realTime = 0;
    float delta = 0;
    uint64_t frame = 0, fixedSteps = 0;
} clock;

struct Timer : detail::Job {
    // Negative for a timer that runs once. Zero is a real period and means every frame.
    double period = 0;
    uint64_t order = 0;
};
// For a heap with the earliest timer on top.
bool later(const std::shared_ptr<Timer>& a, const std::shared_ptr<Timer>& b) {
    // The standard heap puts the greatest element on top, so "greater" means later here. Timers
    // due at the same time run in the order they were started: of 5 and 6, 5 comes first.
    return a->due != b->due ? a->due > b->due : a->order > b->order;
}

// Timers that were ended stay in the heap until they come to the top, where runDueTimers discards
// them.
std::vector<std::shared_ptr<Timer>> timers;
uint64_t timersMade = 0;
detail::JobList nextFrameJobs, frameJobs, fixedJobs, frameWaits, fixedWaits;

struct PostedJob {
    uint64_t number;
    std::function<void()> run;
};
struct Mailbox {
    std::mutex mutex;
    std::condition_variable arrived;
    std::deque<PostedJob> jobs;
    uint64_t posted = 0;
};
// Never destroyed: a worker may still report while the program ends.
Mailbox& mailbox() {
    static auto* box = new Mailbox;
    return *box;
}
// Taken while the globals are initialized, so the thread that does this counts as the game's.
const std::thread::id gameThread = std::this_thread::get_id();

// Widening 0.1f gives about 0.1000000015; rounding to milliseconds makes it the double 0.1 again,
// so repeats add up cleanly. Negative values and NaN give 0, as does anything under half a
// millisecond.
double inMilliseconds(float seconds) { return seconds > 0 ? std::round(double(seconds) * 1000) / 1000 : 0; }

void push(std::shared_ptr<Timer> timer) {
    timers.push_back(std::move(timer));
    std::push_heap(timers.begin(), timers.end(), later);
}

Subscription startTimer(float seconds, bool repeats, std::function<void()> callback) {
    auto timer = std::make_shared<Timer>();
    const double delay = inMilliseconds(seconds);
    timer->call = std::move(callback);
    timer->due = clock.time + delay;
    timer->period = repeats ? delay : -1;
    // Keeps even a timer of 0 s from running in the frame that started it.
    timer->addedIn = clock.frame;
    timer->order = ++timersMade;
    push(timer);
    return Subscription(std::shared_ptr<detail::Link>(std::move(timer)));
}

void runDueTimers() {
    // Due timers are collected first and run afterwards, because callbacks may start timers and so
    // change the heap.
    std::vector<std::shared_ptr<Timer>> due;
    while (!timers.empty() && timers.front()->due <= clock.time + kTolerance) {
        std::pop_heap(timers.begin(), timers.end(), later);
        // pop_heap has moved the earliest timer to the back. An ended one is not collected and
        // goes with pop_back.
        if (timers.back()->live) due.push_back(std::move(timers.back()));
        timers.pop_back();
    }
    for (auto& timer : due) {
        // A callback that ran earlier in this loop may have ended this one.
        if (!timer->live) continue;
        if (timer->addedIn == clock.frame) {
            push(std::move(timer));
        } else if (timer->period < 0) {
            timer->runOnce("timer");
        } else {
            timer->run("timer");
            // A timer that ended itself in its callback must not go back into the heap.
            if (!timer->live) continue;
            timer->addedIn = clock.frame; // at most once per frame
            // Counting from the old due time avoids drift: due at 1.0 with a period of 0.5 and run
            // at 1.03, it is next due at 1.5. Missed repeats are not made up: with a period of
            // 0.02, run at 1.1, it is next due at 1.1 and not at 1.02.
            timer->due = std::max(timer->due + timer->period, clock.time);
            push(std::move(timer));
        }
    }
}

std::optional<PostedJob> takePostedJob(uint64_t last) {
    std::scoped_lock lock(mailbox().mutex);
    auto& jobs = mailbox().jobs;
    // Numbers rise along the queue, so the front one tells whether anything up to `last` is left.
    if (jobs.empty() || jobs.front().number > last) return {};
    // Moved out so that the caller can run it without the lock; a job may itself call post().
    PostedJob job = std::move(jobs.front());
    jobs.pop_front();
    return job;
}

}

namespace Time {
float time() { return float(clock.time); }
float delta() { return clock.delta; }
// Multiplied rather than summed, so no rounding error builds up: step 50 gives 1.0.
float fixedTime() { return float(double(clock.fixedSteps) * 0.02); }
double realTime() { return clock.realTime; }
uint64_t frame() { return clock.frame; }
DateTime now() {
    const std::time_t seconds = std::time(nullptr);
    std::tm local{};
    localtime_r(&seconds, &local);
    // std::tm counts years from 1900 and months from 0, so a tm_year of 100 and a tm_mon of 0
    // become 2000 and 1.
    return {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min, local.tm_sec};
}
}

Subscription after(float seconds, std::function<void()> callback) {
    return startTimer(seconds, false, std::move(callback));
}
Subscription every(float seconds, std::function<void()> callback) {
    return startTimer(seconds, true, std::move(callback));
}
Subscription nextFrame(std::function<void()> callback) { return nextFrameJobs.add(std::move(callback), clock.frame); }
Subscription everyFrame(std::function<void()> callback) { return frameJobs.add(std::move(callback), clock.frame); }
Subscription everyFixedStep(std::function<void()> callback) { return fixedJobs.add(std::move(callback), clock.frame); }

void post(std::function<void()> job) {
    Mailbox& box = mailbox();
    {
        std::scoped_lock lock(box.mutex);
        // Numbered under the same lock that queues it, so the numbers follow the order of the
        // queue whichever thread posts.
        box.jobs.push_back({++box.posted, std::move(job)});
    }
    box.arrived.notify_one();
}

namespace detail {

Subscription JobList::add(std::function<void()> call, uint64_t addedIn, double due) {
    auto job = std::make_shared<Job>();
    job->call = std::move(call);
    job->addedIn = addedIn;
    job->due = due;
    jobs_.push_back(job);
    return Subscription(std::shared_ptr<Link>(std::move(job)));
}

template <class F> void JobList::forEachReady(F&& run) {
    // Counted beforehand, so jobs added by a callback wait for the next pass. A routine that waits
    // for a fixed step again and again thus gets one turn per step instead of looping here
    // forever.
    const size_t count = jobs_.size();
    for (size_t i = 0; i < count; ++i) {
        // A copy of the pointer, since a callback that adds a job may move the vector's storage.
        auto job = jobs_[i];
        if (job->live && job->addedIn < clock.frame && job->due <= clock.time + kTolerance) run(*job);
    }
    // Ended jobs are removed after the loop; erasing within it would shift the indices.
    std::erase_if(jobs_, [](auto& job) { return !job->live; });
}
void JobList::runOnce(const char* what) {
    forEachReady([&](Job& job) { job.runOnce(what); });
}
void JobList::runAll(const char* what) {
    forEachReady([&](Job& job) { job.run(what); });
}

int JobList::clear() {
    int live = 0;
    // The list is emptied first, so whatever the destructors of captures add goes into a new list
    // and is not visited here.
    for (auto& job : std::exchange(jobs_, {})) {
        if (!job->live) continue;
        ++live;
        job->end();
    }
    return live;
}

// The next fixed step may still lie ahead in this frame.
Subscription resumeAt(Resume phase, std::function<void()> call) {
    if (phase == Resume::Frame) return frameWaits.add(std::move(call), clock.frame);
    // Stamped one frame back so that it is ready at once: in frame 7 it gets 6, and 6 < 7 holds.
    // In frame 0 it stays 0 and has to wait for frame 1.
    const uint64_t anyFrame = clock.frame ? clock.frame - 1 : 0;
    return fixedWaits.add(std::move(call), anyFrame);
}
Subscription resumeAfter(float seconds, std::function<void()> call) {
    // Waits in the same list as frame(), so it takes at least one frame even for 0 s, and routines
    // that are due together resume in the order they began to wait.
    return frameWaits.add(std::move(call), clock.frame, clock.time + inMilliseconds(seconds));
}

bool onGameThread() { return std::this_thread::get_id() == gameThread; }

void servePostedJob() {
    {
        std::unique_lock lock(mailbox().mutex);
        // Returns after 50 ms at the latest, so that TaskProgress::wait can look at `done` again.
        // The lock must be gone before takePostedJob, which locks the same mutex.
        mailbox().arrived.wait_for(lock, std::chrono::milliseconds(50), [] { return !mailbox().jobs.empty(); });
    }
    if (auto job = takePostedJob(UINT64_MAX)) guarded("posted job", nullptr, job->run);
}

}

namespace phases {

void resetClock() { clock = {.frame = clock.frame}; } // frames count on: what waits compares with them

void letPass(float seconds) {
    // Moves time on without a new frame, so jobs stamped with the current frame are still held
    // back.
    clock.time += seconds;
    clock.realTime += seconds;
}

void advanceClock(float seconds) {
    // A frame of 0.5 s moves the game's time by 0.1 s but real time by 0.5 s, so a long pause does
    // not make the game leap.
    clock.delta = std::min(seconds, 0.1f);
    clock.time += clock.delta;
    clock.realTime += seconds;
    // From here on, what was added in the frame before counts as ready.
    ++clock.frame;
}

void runPostedJobs() {
    // Frames without a window take no time: a worker's result would come in any of them.
    if (App::headless()) detail::waitForWorkers();
    uint64_t last = 0;
    {
        std::scoped_lock lock(mailbox().mutex);
        // The limit for this pass: jobs posted from now on wait for the next one, or a job that
        // posts itself again would never let the loop end.
        last = mailbox().posted;
    }
    // One by one: a job may wait for the result of another that stands behind it.
    while (auto job = takePostedJob(last)) detail::guarded("posted job", nullptr, job->run);
}

void runFixedCallbacks() {
    // Raised first, so fixedTime() already gives this step's time to the callbacks and to the
    // routines resumed after them.
    ++clock.fixedSteps;
    fixedJobs.runAll("fixed-step callback");
    fixedWaits.runOnce("routine");
}

void runTimers() {
    nextFrameJobs.runOnce("next-frame callback");
    runDueTimers();
}
void runEveryFrame() { frameJobs.runAll("every-frame callback"); }
void resumeRoutines() { frameWaits.runOnce("routine"); }

int clearTimers() {
    // The result adds up the destroyed task coroutines, the live timers and the live jobs of all
    // five lists.
    int live = detail::dropTasks();
    for (auto& timer : std::exchange(timers, {})) {
        if (!timer->live) continue;
        ++live;
        // end() frees the captures now, even if someone still holds the Subscription.
        timer->end();
    }
    for (auto* jobs : {&nextFrameJobs, &frameJobs, &fixedJobs, &frameWaits, &fixedWaits}) live += jobs->clear();
    return live;
}

}

}
