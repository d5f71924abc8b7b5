#pragma once

#include "engine/records/OrderedTable.h"

namespace engine {

// A set that enumerates its elements in the order in which they were first added.
template <class T> class OrderedSet : public OrderedTable<T, T, std::identity> {
  public:
    OrderedSet() = default;
    OrderedSet(std::initializer_list<T> elements) {
        for (const T& element : elements) add(element);
    }

    // False when the element is already there.
    bool add(T element) {
        if (this->contains(element)) return false;
        this->append(std::move(element));
        return true;
    }
};

}
