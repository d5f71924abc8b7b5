/*
 * Runs work on background threads and lets tasks finish, be waited for and be dropped. runOnWorker
 * shares up to four threads, while runInOrder has one thread of its own. A result comes back
 * through post(), so finish() runs on the game's thread and wakes the waiters there. Task
 * coroutines are listed from creation to destruction, so dropTasks can destroy those that are
 * left.
 */
#include "engine/time/Task.h"

#include "engine/time/Jobs.h"
#include "engine/time/Timers.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace engine::detail {

namespace {

std::vector<std::coroutine_handle<>> taskFrames;

// Threads are started as they are needed; at the end of the program each finishes the work it has begun.
class Workers {
  public:
    explicit Workers(size_t mostThreads) : mostThreads_(mostThreads) {}
    ~Workers() {
        {
            // Set under the lock: a thread that has just checked the condition but does not sleep
            // yet would otherwise miss the notification.
            std::scoped_lock lock(mutex_);
            ending_ = true;
        }
        arrived_.notify_all();
        for (auto& thread : threads_) thread.join();
    }

    void add(std::function<void()> work) {
        std::scoped_lock lock(mutex_);
        waiting_.push_back(std::move(work));
        // idle_ still counts a thread that was notified but has not woken. With one idle, the
        // first piece starts no thread (1 > 1 is false), but a second one right behind it does (2
        // > 1).
        if (waiting_.size() > idle_ && threads_.size() < mostThreads_) threads_.emplace_back([this] { serve(); });
        arrived_.notify_one();
    }

    void waitUntilIdle() {
        std::unique_lock lock(mutex_);
        // Gives up after two seconds, so work may still be going on when it returns.
        finished_.wait_for(lock, std::chrono::seconds(2), [this] { return waiting_.empty() && busy_ == 0; });
    }

  private:
    void serve() {
        std::unique_lock lock(mutex_);
        while (true) {
            ++idle_;
            arrived_.wait(lock, [this] { return ending_ || !waiting_.empty(); });
            --idle_;
            // Reached with nothing waiting only at the end of the program; queued work is still
            // taken before the thread returns.
            if (waiting_.empty()) return;
            auto work = std::move(waiting_.front());
            waiting_.pop_front();
            ++busy_;
            lock.unlock();
            work();
            // Captures are destroyed without the lock, so their destructors may add work, and
            // before busy_ falls, so idle means that they are gone too.
            work = nullptr;
            lock.lock();
            --busy_;
            finished_.notify_all();
        }
    }

    std::mutex mutex_;
    std::condition_variable arrived_, finished_;
    std::deque<std::function<void()>> waiting_;
    std::vector<std::thread> threads_;
    const size_t mostThreads_;
    size_t idle_ = 0, busy_ = 0;
    bool ending_ = false;
};

Workers& workers() {
    static Workers workers(4);
    return workers;
}
Workers& oneByOne() {
    // A single thread is what keeps the order: it takes the next piece only after the last has
    // returned.
    static Workers worker(1);
    return worker;
}

}

void runOnWorker(std::function<void()> work) { workers().add(std::move(work)); }
void runInOrder(std::function<void()> work) { oneByOne().add(std::move(work)); }
void waitForWorkers() {
    workers().waitUntilIdle();
    oneByOne().waitUntilIdle();
}

void TaskProgress::finish() {
    // Set before emit, so that a coroutine resumed by `finished` finds the result ready instead of
    // waiting again.
    done = true;
    done.notify_all();
    finished.emit();
}

void TaskProgress::dropIfUnfinished() {
    if (done) return;
    // The error is stored before `done`, as a thread that sees `done` reads it at once. `finished`
    // is not emitted, so waiting coroutines are not resumed.
    error = std::make_exception_ptr(InvalidOperation("the task was dropped before it had finished"));
    done = true;
    done.notify_all();
}

void TaskProgress::wait() {
    while (!done) {
        // The end of a worker's task arrives as a posted job, so the game's thread would wait
        // forever if it merely blocked here.
        if (onGameThread())
            servePostedJob();
        else
            done.wait(false);
    }
}

TaskFrame::TaskFrame(std::coroutine_handle<> coroutine) : coroutine(coroutine) { taskFrames.push_back(coroutine); }
TaskFrame::~TaskFrame() { std::erase(taskFrames, coroutine); }

int dropTasks() {
    int dropped = 0;
    // destroy() runs ~TaskFrame, which takes the handle off the list. The list is read anew each
    // time because one frame's destructors may change it. The coroutines must be suspended.
    for (; !taskFrames.empty(); ++dropped) taskFrames.back().destroy();
    return dropped;
}

}
