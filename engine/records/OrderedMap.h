#pragma once

#include "engine/records/OrderedTable.h"

namespace engine {

struct FirstOfPair {
    template <class K, class V> const K& operator()(const std::pair<K, V>& entry) const { return entry.first; }
};

// A map that enumerates its entries in the order in which their keys were first added.
//     if (int* count = map.find("tea")) ++*count;
template <class K, class V> class OrderedMap : public OrderedTable<std::pair<K, V>, K, FirstOfPair> {
    using Table = OrderedTable<std::pair<K, V>, K, FirstOfPair>;

  public:
    OrderedMap() = default;
    OrderedMap(std::initializer_list<std::pair<K, V>> entries) {
        for (const auto& [key, value] : entries) (*this)[key] = value;
    }

    V* find(const K& key) {
        const size_t index = this->indexOf(key);
        return index == Table::kNone ? nullptr : &this->entries_[index].second;
    }
    const V* find(const K& key) const { return const_cast<OrderedMap*>(this)->find(key); }
    V& operator[](const K& key) {
        V* value = find(key);
        return value ? *value : this->append({key, V()}).second;
    }
    // False, and nothing changed, when the key is already there.
    bool add(K key, V value) {
        if (this->contains(key)) return false;
        this->append({std::move(key), std::move(value)});
        return true;
    }
};

}
