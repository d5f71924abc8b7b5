/*
 * Copies a fired signal's values into an operation's argument slots; takeListedArguments restores
 * the operation's type and hands each slot to takeArgument.
 */
#pragma once

#include "framework/OneShotOperation.h"
#include "framework/Signal.h"

void reportMissingArgument(const std::type_info& type, const OneShotOperation& operation, const SignalBase& signal);

// Gives the slot what the signal was last fired with, by exactly the slot's type.
template <class T> void takeArgument(T& slot, const OneShotOperation& operation, const SignalBase& signal) {
    const T* value = signal.FindLastArgument<T>();
    if (!value) reportMissingArgument(typeid(T), operation, signal);
    // A missing value resets the slot to T{}, so nothing stays from an earlier firing.
    slot = value ? *value : T{};
}

using TakeArguments = void (*)(OneShotOperation&, const SignalBase&);

template <class TOperation> void takeListedArguments(OneShotOperation& operation, const SignalBase& signal) {
    // The cast is unchecked: the operation must really be a TOperation.
    auto& typed = static_cast<TOperation&>(operation);
    std::apply([&](auto... slot) { (takeArgument(typed.*slot, operation, signal), ...); }, TOperation::kArgs);
}
