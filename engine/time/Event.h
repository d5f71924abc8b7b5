#pragma once

#include "engine/core/Log.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace engine {

class Object;

namespace detail {
// What a subscription holds on to: an event handler, a timer, a tween's ticket.
struct Link {
    virtual ~Link() = default;
    virtual void end() { live = false; }
    bool live = true;
};
}

// Ends what it stands for when it is dropped, assigned anew or told to.
class [[nodiscard]] Subscription {
  public:
    Subscription() = default;
    explicit Subscription(std::function<void()> onEnd);
    explicit Subscription(std::shared_ptr<detail::Link> link) : link_(std::move(link)) {}
    Subscription(Subscription&&) noexcept = default;
    Subscription& operator=(Subscription&& other) noexcept;
    ~Subscription() { end(); }

    void end();
    bool live() const { return link_ && link_->live; }
    void tieTo(const Object& owner) &&; // ends with the owner, at once when it is already dead
    void detach() && { link_.reset(); } // nobody ends it

  private:
    std::shared_ptr<detail::Link> link_;
};

// Subscriptions that end together, in the order they were added.
class Bag {
  public:
    Bag() = default;
    Bag(Bag&&) = default;
    Bag& operator=(Bag&&) = default;
    ~Bag() { clear(); }
    Bag& operator+=(Subscription subscription);
    void clear();

  private:
    std::vector<Subscription> items_;
};

namespace detail {
// All of an event that does not depend on its arguments.
class Handlers {
  public:
    struct State;
    struct Handler : Link {
        void end() override;
        virtual void forgetCall() = 0;
        State* state = nullptr;
    };
    struct State {
        void compact();
        std::vector<std::shared_ptr<Handler>> handlers; // those that have ended are dropped in one go, now and then
        size_t removed = 0;
        int emitting = 0;
        bool ownerless = false;
    };
    struct Emission {
        explicit Emission(State* emitted) : state(emitted) { ++state->emitting; }
        ~Emission();
        State* state; // a handler may destroy the event
    };

    Subscription add(Handler* handler); // which it takes over
    size_t count() const { return state_ ? state_->handlers.size() - state_->removed : 0; }
    State* state() const { return state_.get(); }

  private:
    struct LetGo {
        void operator()(State* state) const;
    };
    std::unique_ptr<State, LetGo> state_; // made with the first handler: most events never have one
};
}

template <class... A> class Event {
  public:
    Subscription on(std::function<void(A...)> handler) { return handlers_.add(new Handler(std::move(handler))); }

    // Calls the handlers present now, skipping those removed meanwhile; an exception ends only its own handler.
    void emit(A... arguments) {
        forEach(
            [&](Handler& handler) { detail::guarded("event handler", nullptr, [&] { handler.call(arguments...); }); });
    }
    // The same, but an exception ends it all and reaches the caller.
    void emitUnguarded(A... arguments) {
        forEach([&](Handler& handler) { handler.call(arguments...); });
    }

    size_t handlerCount() const { return handlers_.count(); }

  private:
    struct Handler final : detail::Handlers::Handler {
        explicit Handler(std::function<void(A...)> handler) : call(std::move(handler)) {}
        void forgetCall() override { const auto captures = std::exchange(call, nullptr); }
        std::function<void(A...)> call;
    };
    template <class F> void forEach(F&& call) {
        if (!handlers_.state()) return;
        const detail::Handlers::Emission emission(handlers_.state());
        auto& handlers = emission.state->handlers;
        const size_t count = handlers.size();
        for (size_t i = 0; i < count; ++i)
            if (handlers[i]->live) call(static_cast<Handler&>(*handlers[i]));
    }
    detail::Handlers handlers_;
};

}
