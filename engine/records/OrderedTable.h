#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <utility>
#include <vector>

namespace engine {

// What OrderedMap and OrderedSet share: entries in insertion order and a hash index into them.
// KeyOf gets the key out of an entry.
template <class Entry, class Key, class KeyOf> class OrderedTable {
  public:
    using value_type = Entry;
    using const_iterator = typename std::vector<Entry>::const_iterator;

    size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }
    const_iterator begin() const { return entries_.begin(); }
    const_iterator end() const { return entries_.end(); }
    bool contains(const Key& key) const { return indexOf(key) != kNone; }

    void reserve(size_t count) {
        entries_.reserve(count);
        if (count * 2 > slots_.size()) rebuild(count);
    }
    void clear() {
        entries_.clear();
        slots_.clear();
    }
    // Keeps the order of the others; linear in the number of entries.
    bool erase(const Key& key) {
        const size_t index = indexOf(key);
        if (index == kNone) return false;
        entries_.erase(entries_.begin() + index);
        rebuild(entries_.size());
        return true;
    }
    friend bool operator==(const OrderedTable& a, const OrderedTable& b) { return a.entries_ == b.entries_; }

  protected:
    static constexpr size_t kNone = SIZE_MAX;

    size_t indexOf(const Key& key) const {
        if (slots_.empty()) return kNone;
        const uint32_t entry = slots_[slotOf(key)];
        return entry ? entry - 1 : kNone;
    }
    // The caller has made sure that the key is new.
    Entry& append(Entry entry) {
        if ((entries_.size() + 1) * 2 > slots_.size()) rebuild(entries_.size() * 2 + 4);
        entries_.push_back(std::move(entry));
        slots_[slotOf(KeyOf()(entries_.back()))] = static_cast<uint32_t>(entries_.size());
        return entries_.back();
    }

    std::vector<Entry> entries_;

  private:
    // The slot that holds the key, or the free one where it belongs. At most half of the slots are ever in use.
    size_t slotOf(const Key& key) const {
        const size_t mask = slots_.size() - 1;
        size_t slot = (std::hash<Key>()(key) * 0x9E3779B97F4A7C15ull) >> 32 & mask;
        while (slots_[slot] && !(KeyOf()(entries_[slots_[slot] - 1]) == key)) slot = (slot + 1) & mask;
        return slot;
    }
    void rebuild(size_t expected) {
        size_t count = 8;
        while (count < expected * 2) count *= 2;
        slots_.assign(count, 0);
        for (size_t i = 0; i < entries_.size(); ++i)
            slots_[slotOf(KeyOf()(entries_[i]))] = static_cast<uint32_t>(i + 1);
    }

    std::vector<uint32_t> slots_; // position in entries_ + 1, 0 = free; the size is a power of two
};

}
