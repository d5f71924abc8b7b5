#include "engine/time/Task.h"

#include "engine/time/Jobs.h"
#include "engine/time/Timers.h"

#include <algorithm>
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
    ~Workers() {
        {
            std::scoped_lock lock(mutex_);
            ending_ = true;
        }
        arrived_.notify_all();
        for (auto& thread : threads_) thread.join();
    }

    void add(std::function<void()> work) {
        std::scoped_lock lock(mutex_);
        waiting_.push_back(std::move(work));
        if (waiting_.size() > idle_ && threads_.size() < kMostThreads) threads_.emplace_back([this] { serve(); });
        arrived_.notify_one();
    }

  private:
    static constexpr size_t kMostThreads = 4;

    void serve() {
        std::unique_lock lock(mutex_);
        while (true) {
            ++idle_;
            arrived_.wait(lock, [this] { return ending_ || !waiting_.empty(); });
            --idle_;
            if (waiting_.empty()) return;
            auto work = std::move(waiting_.front());
            waiting_.pop_front();
            lock.unlock();
            work();
            work = nullptr;
            lock.lock();
        }
    }

    std::mutex mutex_;
    std::condition_variable arrived_;
    std::deque<std::function<void()>> waiting_;
    std::vector<std::thread> threads_;
    size_t idle_ = 0;
    bool ending_ = false;
};

}

void runOnWorker(std::function<void()> work) {
    static Workers workers;
    workers.add(std::move(work));
}

void TaskProgress::finish() {
    done = true;
    done.notify_all();
    finished.emit();
}

void TaskProgress::dropIfUnfinished() {
    if (done) return;
    error = std::make_exception_ptr(InvalidOperation("the task was dropped before it had finished"));
    done = true;
    done.notify_all();
}

void TaskProgress::wait() {
    while (!done) {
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
    for (; !taskFrames.empty(); ++dropped) taskFrames.back().destroy();
    return dropped;
}

}
