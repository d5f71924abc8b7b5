#pragma once

#include "engine/core/Log.h"

#include <algorithm>
#include <vector>

namespace engine {

// Components that do something in every frame, in the order they became active. Those that join during a step wait
// for the next; those that leave are not called any more.
template <class T> class StepList {
  public:
    void add(T& item) { items_.push_back(&item); }
    void remove(T& item) { std::ranges::replace(items_, &item, nullptr); }
    template <class Step> void forEach(const char* what, Step step) {
        std::erase(items_, nullptr);
        const size_t count = items_.size();
        for (size_t i = 0; i < count; ++i)
            if (T* item = items_[i]; item && item->alive()) detail::guarded(what, item, [&] { step(*item); });
    }

  private:
    std::vector<T*> items_;
};

}
