#pragma once

#include "engine/time/Stream.h"

#include <memory>
#include <vector>

// A change to a stream of values that a binding applies, in either of its two directions.
template <class T> class IStreamModifier {
  public:
    virtual ~IStreamModifier() = default;
    virtual engine::Stream<T> ApplyFirst(engine::Stream<T> source) const = 0;
    virtual engine::Stream<T> ApplySecond(engine::Stream<T> source) const = 0;
};

namespace StreamModifierChain {
template <class T> using Modifiers = std::vector<std::shared_ptr<IStreamModifier<T>>>;

// The first modifier acts nearest to the source.
template <class T> engine::Stream<T> ApplyFirst(engine::Stream<T> stream, const Modifiers<T>& modifiers) {
    for (auto& modifier : modifiers) stream = modifier->ApplyFirst(std::move(stream));
    return stream;
}
template <class T> engine::Stream<T> ApplySecond(engine::Stream<T> stream, const Modifiers<T>& modifiers) {
    for (auto& modifier : modifiers) stream = modifier->ApplySecond(std::move(stream));
    return stream;
}
}

inline engine::Stream<engine::Unit> Interval(float seconds) {
    return engine::Stream<engine::Unit>(
        [seconds](auto observer) { return engine::every(seconds, [observer] { observer(engine::Unit{}); }); });
}

// Lets the latest value pass once in every interval.
template <class T> class IntervalSampler : public IStreamModifier<T> {
  public:
    explicit IntervalSampler(float seconds) : Interval(seconds) {}
    float Interval;
    engine::Stream<T> ApplyFirst(engine::Stream<T> source) const override {
        return source.sample(::Interval(Interval));
    }
    engine::Stream<T> ApplySecond(engine::Stream<T> source) const override { return ApplyFirst(std::move(source)); }
};

// The same, with an interval that can change while the stream runs.
template <class T> class PeriodSampler : public IStreamModifier<T> {
  public:
    explicit PeriodSampler(float seconds) : Period(seconds) {}
    engine::Property<float> Period;
    engine::Stream<T> ApplyFirst(engine::Stream<T> source) const override {
        return source.sample(Period.stream().switchMap([](float seconds) { return Interval(seconds); }));
    }
    engine::Stream<T> ApplySecond(engine::Stream<T> source) const override { return ApplyFirst(std::move(source)); }
};
