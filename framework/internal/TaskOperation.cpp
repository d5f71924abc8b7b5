/*
 * Starts the work one frame after AwaitCompletion and turns its outcome into Complete or Fail,
 * with both callbacks held in Delayed.
 */
#include "framework/internal/TaskOperation.h"

#include "engine/core/Log.h"
#include "engine/time/Timers.h"

void TaskOperation::AwaitCompletion() {
    Delayed += nextFrame([this] { begin(); });
}

void TaskOperation::begin() {
    try {
        auto task = function_();
        // The callback holds its own copy of the task, from which finish reads the error.
        Delayed += task.onDone([this, task] { finish(task); });
    } catch (...) { // not even a task came of it
        engine::detail::reportCaught("asynchronous operation", nullptr);
        Fail(std::current_exception());
    }
}

void TaskOperation::finish(const Task<void>& task) {
    const std::exception_ptr error = task.error();
    if (!error) return Complete();
    // Rethrown only so that guarded can report it; Fail still has to follow.
    engine::detail::guarded("asynchronous operation", nullptr, [&] { std::rethrow_exception(error); });
    Fail(error);
}
