/*
 * Delivers values to observers as they change, and lets such sequences be filtered and combined. A
 * Stream holds just a function that takes an observer and returns its Subscription; an operator
 * wraps its source in a new function of that kind and makes whatever state it needs afresh for
 * each subscriber. Property and ObservableList keep values and emit events on change, and a
 * Property can also be read as a Stream. Operators that need two subscriptions bundle them in
 * detail::Links.
 */
#pragma once

#include "engine/core/Errors.h"
#include "engine/time/Event.h"
#include "engine/time/Timers.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

// The element of a stream that tells only that something happened, such as the ticks of sample().
struct Unit {};

// A cold, synchronous sequence: subscribing starts it, ending the subscription removes what it added.
template <class T> class Stream {
  public:
    using Observer = std::function<void(const T&)>;
    explicit Stream(std::function<Subscription(Observer)> start) : start_(std::move(start)) {}
    Subscription subscribe(Observer observer) const { return start_(std::move(observer)); }

    Stream where(std::function<bool(const T&)> wanted) const;
    Stream distinct() const; // drops an element equal to the one before
    Stream throttleFirst(float seconds) const;
    Stream sample(Stream<Unit> ticks) const; // the latest element at each tick, once
    template <class F> auto map(F transform) const -> Stream<std::decay_t<std::invoke_result_t<F, const T&>>>;
    template <class F>
    auto switchMap(F toStream) const -> std::invoke_result_t<F, const T&>; // only the newest inner one

  private:
    std::function<Subscription(Observer)> start_;
};

// A value that tells its changes; subscribing delivers the current one at once.
template <class T> class Property {
  public:
    Property() = default;
    // Sets the first value without an event. The state is made before it, so T needs a default
    // constructor.
    explicit Property(T value) { state_->value = std::move(value); }
    // A plain copy would share state_ and so change with the original; shared() does that openly.
    Property(const Property&) = delete;
    Property& operator=(const Property&) = delete;

    const T& get() const { return state_->value; }
    void set(T value) { // silent when equal
        // Needs only == from T. A float that is NaN equals nothing, so setting it again tells
        // again.
        if (!(state_->value == value)) setForced(std::move(value));
    }
    void setForced(T value) { // always tells
        // The local pointer keeps value and event alive when an observer destroys this Property
        // during emit.
        auto state = state_;
        state->value = std::move(value);
        state->changed.emit(state->value);
    }
    Stream<T> stream() const {
        return Stream<T>([state = state_](auto observer) {
            // The first delivery and the later ones must use one observer object. With distinct()
            // behind a property of 5, the first delivery stores 5 as its last element, so
            // setForced(5) is dropped; a second copy would let it through.
            auto only = std::make_shared<decltype(observer)>(std::move(observer)); // it may remember what came
            // Listening begins before the current value is delivered, so a change the observer
            // makes during that delivery is not missed.
            auto subscription = state->changed.on([only](const T& value) { (*only)(value); });
            (*only)(state->value);
            return subscription;
        });
    }
    // The same value under another name, for what may outlive this one.
    std::shared_ptr<Property> shared() const { return std::shared_ptr<Property>(new Property(state_)); }

  private:
    struct State {
        T value{};
        Event<const T&> changed;
    };
    explicit Property(std::shared_ptr<State> state) : state_(std::move(state)) {}
    // Shared with the streams and with what shared() returns, so these go on working after this
    // Property is gone.
    std::shared_ptr<State> state_ = std::make_shared<State>();
};

// A list that tells its changes, each after it was made.
template <class T> class ObservableList {
  public:
    Event<int, const T&> added, replaced, removed;
    Event<> cleared;
    size_t size() const { return items_.size(); }
    const T& operator[](size_t index) const { return items_.at(index); }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }
    void add(T item) { insert(int(items_.size()), std::move(item)); }
    void insert(int index, T item) {
        // An index equal to the size appends: a list of 3 takes 0 to 3, while -1 and 4 throw
        // before anything has changed.
        if (index < 0 || size_t(index) > items_.size()) throw RangeError("no place " + std::to_string(index));
        // The list gets a copy. The event is given the local item, which stays valid even if a
        // handler changes the list.
        items_.insert(items_.begin() + index, item);
        added.emit(index, item);
    }
    void set(int index, T item) {
        // A negative index becomes a huge size_t, so at() throws for it as for one past the end.
        items_.at(size_t(index)) = item;
        replaced.emit(index, item);
    }
    void removeAt(int index) {
        // at() checks the index before erase relies on it, and the item is moved out so that
        // handlers can still see it once it has left the list.
        const T item = std::move(items_.at(size_t(index)));
        items_.erase(items_.begin() + index);
        removed.emit(index, item);
    }
    void clear() {
        items_.clear();
        // Emitted for an empty list too; `removed` is not emitted for the single items.
        cleared.emit();
    }

  private:
    std::vector<T> items_;
};

namespace detail {
// Subscriptions behind one handle. Letting go of the handle without ending it lets go of them too.
struct Links : Link {
    std::vector<Subscription> parts;
    void end() override {
        live = false;
        // Emptied before the parts end, so a second end() and the destructor find nothing more to
        // do.
        for (Subscription& part : std::exchange(parts, {})) part.end();
    }
    ~Links() override {
        for (Subscription& part : parts) std::move(part).detach();
    }
};
}

template <class T> Stream<T> Stream<T>::where(std::function<bool(const T&)> wanted) const {
    return Stream([source = *this, wanted = std::move(wanted)](Observer observer) {
        return source.subscribe([wanted, observer = std::move(observer)](const T& item) {
            if (wanted(item)) observer(item);
        });
    });
}

template <class T> Stream<T> Stream<T>::distinct() const {
    return Stream([source = *this](Observer observer) {
        // `last` starts empty, so the first element passes: 1, 1, 2, 1 gives 1, 2, 1. It is set
        // before the observer runs, so an element that arrives meanwhile is compared with this
        // one.
        return source.subscribe([observer = std::move(observer), last = std::optional<T>()](const T& item) mutable {
            if (last && *last == item) return;
            last = item;
            observer(item);
        });
    });
}

template <class T> Stream<T> Stream<T>::throttleFirst(float seconds) const {
    return Stream([source = *this, seconds](Observer observer) {
        auto passed = [observer = std::move(observer), seconds, next = 0.f](const T& item) mutable {
            if (Time::time() < next) return;
            // Set before the observer runs, so with a positive span an element that the observer
            // itself causes is dropped. With 0.5 s, elements at 1.0, 1.2 and 1.5 let the first and
            // the last pass.
            next = Time::time() + seconds;
            observer(item);
        };
        return source.subscribe(std::move(passed));
    });
}

template <class T> Stream<T> Stream<T>::sample(Stream<Unit> ticks) const {
    return Stream([source = *this, ticks = std::move(ticks)](Observer observer) {
        // Shared by both callbacks: the source writes it and a tick empties it. After 1, 2, tick,
        // tick the observer gets 2 once, and the second tick finds nothing.
        auto latest = std::make_shared<std::optional<T>>();
        auto links = std::make_shared<detail::Links>();
        // The source comes first: if both deliver at once on subscribing, the first tick already
        // finds an element.
        links->parts.push_back(source.subscribe([latest](const T& item) { *latest = item; }));
        links->parts.push_back(ticks.subscribe([latest, observer = std::move(observer)](const Unit&) {
            if (auto item = std::exchange(*latest, std::nullopt)) observer(*item);
        }));
        return Subscription(links);
    });
}

template <class T>
template <class F>
auto Stream<T>::map(F transform) const -> Stream<std::decay_t<std::invoke_result_t<F, const T&>>> {
    using Mapped = Stream<std::decay_t<std::invoke_result_t<F, const T&>>>;
    // The element type is decayed, so a transform that returns a reference yields a stream of
    // values of its own.
    return Mapped([source = *this, transform = std::move(transform)](typename Mapped::Observer observer) {
        return source.subscribe(
            [transform, observer = std::move(observer)](const T& item) mutable { observer(transform(item)); });
    });
}

template <class T> template <class F> auto Stream<T>::switchMap(F toStream) const -> std::invoke_result_t<F, const T&> {
    using Inner = std::invoke_result_t<F, const T&>;
    return Inner([source = *this, toStream = std::move(toStream)](typename Inner::Observer observer) {
        auto links = std::make_shared<detail::Links>();
        // Shared because the source's callback replaces the inner subscription while the links
        // must be able to end whichever is there.
        auto newest = std::make_shared<Subscription>();
        links->parts.push_back(
            source.subscribe([newest, toStream, observer = std::move(observer)](const T& item) mutable {
                // The old inner stream ends before the next is made, so its elements cannot mix
                // with the new ones.
                newest->end();
                *newest = toStream(item).subscribe(observer);
            }));
        // Stands after the source, so that no new inner stream can begin once the newest has been
        // ended.
        links->parts.push_back(Subscription([newest] { newest->end(); }));
        return Subscription(links);
    });
}

}
