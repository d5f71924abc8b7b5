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

void Object::tie(Subscription subscription) const {
    if (!alive()) return; // dropped here, and so ended
    if (!tied_) tied_ = std::make_unique<Bag>();
    *tied_ += std::move(subscription);
}

}
