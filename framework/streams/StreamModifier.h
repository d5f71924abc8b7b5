#pragma once

#include "engine/time/Stream.h"

#include <memory>
#include <vector>

using namespace engine;

// A change to a stream of values that a binding applies, in either of its two directions.
template <class T> class IStreamModifier {
  public:
    virtual ~IStreamModifier() = default;
    virtual Stream<T> ApplyFirst(Stream<T> source) const = 0;
    virtual Stream<T> ApplySecond(Stream<T> source) const = 0;
};

namespace StreamModifierChain {
template <class T> using Modifiers = std::vector<std::shared_ptr<IStreamModifier<T>>>;

// The first modifier acts nearest to the source.
template <class T> Stream<T> ApplyFirst(Stream<T> stream, const Modifiers<T>& modifiers) {
    for (auto& modifier : modifiers) stream = modifier->ApplyFirst(std::move(stream));
    return stream;
}
template <class T> Stream<T> ApplySecond(Stream<T> stream, const Modifiers<T>& modifiers) {
    for (auto& modifier : modifiers) stream = modifier->ApplySecond(std::move(stream));
    return stream;
}
}

inline Stream<Unit> Interval(float seconds) {
    return Stream<Unit>([seconds](auto observer) { return every(seconds, [observer] { observer(Unit{}); }); });
}

// Lets the latest value pass once in every interval.
template <class T> class IntervalSampler : public IStreamModifier<T> {
  public:
    explicit IntervalSampler(float seconds) : Interval(seconds) {}
    float Interval;
    Stream<T> ApplyFirst(Stream<T> source) const override { return source.sample(::Interval(Interval)); }
    Stream<T> ApplySecond(Stream<T> source) const override { return ApplyFirst(std::move(source)); }
};

// The same, with an interval that can change while the stream runs.
template <class T> class PeriodSampler : public IStreamModifier<T> {
  public:
    explicit PeriodSampler(float seconds) : Period(seconds) {}
    Property<float> Period;
    Stream<T> ApplyFirst(Stream<T> source) const override {
        return source.sample(Period.stream().switchMap([](float seconds) { return Interval(seconds); }));
    }
    Stream<T> ApplySecond(Stream<T> source) const override { return ApplyFirst(std::move(source)); }
};
