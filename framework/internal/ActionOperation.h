/*
 * Keeps a callback beside a tuple of its arguments, which TakeArguments fills from a signal before
 * OnExecute passes them on.
 */
#pragma once

#include "framework/internal/SignalArgument.h"

// Calls back, with the trigger's arguments when the callback takes any.
template <class... A> class ActionOperation : public Operation<> {
  public:
    explicit ActionOperation(std::function<void(A...)> callback) : callback_(std::move(callback)) {}

    // The cast is unchecked: `operation` must be an ActionOperation with the same A. Slots are
    // filled from left to right.
    static void TakeArguments(OneShotOperation& operation, const SignalBase& signal) {
        auto& self = static_cast<ActionOperation&>(operation);
        std::apply([&](A&... slot) { (takeArgument(slot, operation, signal), ...); }, self.arguments_);
    }

  protected:
    void OnExecute() override { std::apply(callback_, arguments_); }

  private:
    std::function<void(A...)> callback_;
    std::tuple<A...> arguments_;
};
