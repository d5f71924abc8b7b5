#include "engine/time/Event.h"

#include "engine/core/Object.h"

#include <utility>

namespace engine {

namespace {
struct CallOnEnd : detail::Link {
    std::function<void()> onEnd;
    void end() override {
        live = false;
        detail::guarded("end of a subscription", nullptr, std::exchange(onEnd, nullptr)); // often in a destructor
    }
};
}

Subscription::Subscription(std::function<void()> onEnd) {
    if (!onEnd) return;
    auto link = std::make_shared<CallOnEnd>();
    link->onEnd = std::move(onEnd);
    link_ = std::move(link);
}

Subscription& Subscription::operator=(Subscription&& other) noexcept {
    if (this == &other) return *this;
    auto next = std::move(other.link_);
    end();
    link_ = std::move(next);
    return *this;
}

void Subscription::end() {
    if (auto link = std::move(link_); link && link->live) link->end();
}

void Subscription::tieTo(const Object& owner) && { owner.tie(std::move(*this)); }

Bag& Bag::operator+=(Subscription subscription) {
    // Long-lived owners collect timers that have long since run.
    if (items_.size() == items_.capacity())
        std::erase_if(items_, [](const Subscription& item) { return !item.live(); });
    items_.push_back(std::move(subscription));
    return *this;
}

void Bag::clear() {
    auto ending = std::exchange(items_, {});
    for (Subscription& item : ending) item.end();
}

namespace detail {
void Handlers::Handler::end() {
    live = false;
    if (!state) return;
    ++state->removed;
    if (state->emitting) return; // it may be the one that is running
    if (state->removed * 2 > state->handlers.size()) state->compact();
    forgetCall();
}

void Handlers::State::compact() {
    removed = 0;
    // Captures may end further subscriptions, or this very event, while they are destroyed, so they go last.
    std::vector<std::shared_ptr<Handler>> gone;
    std::erase_if(handlers, [&](auto& handler) {
        if (handler->live) return false;
        gone.push_back(std::move(handler));
        return true;
    });
}

Handlers::Emission::~Emission() {
    if (--state->emitting) return;
    if (state->ownerless)
        delete state;
    else if (state->removed)
        state->compact();
}

Subscription Handlers::add(Handler* added) {
    std::shared_ptr<Handler> handler(added);
    if (!state_) state_.reset(new State);
    handler->state = state_.get();
    state_->handlers.push_back(handler);
    return Subscription(std::shared_ptr<Link>(std::move(handler)));
}

void Handlers::LetGo::operator()(State* state) const {
    for (auto& handler : state->handlers) {
        handler->live = false;
        handler->state = nullptr;
    }
    state->ownerless = true;
    if (!state->emitting) delete state;
}
}

void Object::tie(Subscription subscription) const {
    if (!alive()) return; // dropped here, and so ended
    if (!tied_) tied_ = std::make_unique<Bag>();
    *tied_ += std::move(subscription);
}

}
