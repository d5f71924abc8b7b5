#pragma once

#include "engine/core/Errors.h"

#include <algorithm>
#include <memory>
#include <vector>

using namespace engine;

// One current thing that several presenters share through the container.
template <class T> class SharedValue {
  public:
    void Set(std::shared_ptr<T> value) { value_ = std::move(value); }
    void Clear() { value_.reset(); }
    const std::shared_ptr<T>& Value() const { return value_; }
    bool HasValue() const { return value_ != nullptr; }
    T* operator->() const { // throws when there is none
        if (!value_) throw NullReference("the shared value is empty");
        return value_.get();
    }
    bool Is(const T& other) const { return operator->() == &other; }

  private:
    std::shared_ptr<T> value_;
};

// The things of one kind that are present, in the order they came.
template <class T> class SharedList {
  public:
    using Item = std::shared_ptr<T>;

    int Count() const { return int(items_.size()); }
    void Add(Item item) { items_.push_back(std::move(item)); }
    void Remove(const Item& item) { Remove(item.get()); }
    void Remove(const T* item) {
        auto found = std::find_if(items_.begin(), items_.end(), [&](const Item& one) { return one.get() == item; });
        if (found != items_.end()) items_.erase(found);
    }
    void Clear() { items_.clear(); }
    Item& operator[](int index) { return items_.at(size_t(index)); }
    template <class Predicate> Item Find(Predicate wanted) const { // null when there is none
        auto found = std::find_if(items_.begin(), items_.end(), [&](const Item& one) { return wanted(*one); });
        return found == items_.end() ? nullptr : *found;
    }
    bool Contains(const T* item) const {
        return std::any_of(items_.begin(), items_.end(), [&](const Item& one) { return one.get() == item; });
    }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }

  private:
    std::vector<Item> items_;
};
