#pragma once

#include "engine/time/Stream.h"
#include "framework/Signal.h"

// A signal as a stream that can be filtered, mapped and throttled. The signal must outlive the subscriptions.
inline Stream<Unit> AsObservable(EventSignal& signal) {
    return Stream<Unit>([&signal](auto observer) {
        return signal.AddListener([observer = std::move(observer)] { observer(Unit{}); });
    });
}
template <class T> Stream<T> AsObservable(Signal<T>& signal) {
    return Stream<T>([&signal](auto observer) { return signal.AddListener(std::move(observer)); });
}
template <class A, class B> Stream<std::pair<A, B>> AsObservable(Signal<A, B>& signal) {
    return Stream<std::pair<A, B>>([&signal](auto observer) {
        return signal.AddListener([observer = std::move(observer)](const A& first, const B& second) {
            observer({first, second});
        });
    });
}
