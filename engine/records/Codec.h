#pragma once

#include "engine/core/Errors.h"
#include "engine/core/Math.h"
#include "engine/core/Members.h"
#include "engine/records/FixedString.h"
#include "engine/records/OrderedMap.h"
#include "engine/records/OrderedSet.h"

#include <bit>
#include <cstring>
#include <memory>
#include <optional>
#include <span>
#include <tuple>
#include <type_traits>
#include <vector>

namespace engine {

// Saved records are structs that list their members, in the order in which they are stored:
//     struct NamedFlagEntry {
//         FixedString64 Name;
//         bool Done = false;
//         static constexpr auto kMembers = Members{&NamedFlagEntry::Name, &NamedFlagEntry::Done};
//     };
//     std::vector<uint8_t> bytes = encode(&entry);
// The list may only ever grow at its end. A struct with `kRaw = true` is stored without a member count, so its list
// can never change.
template <class T> std::vector<uint8_t> encode(const T* recordOrNull);
// Null for a stored null; DecodeError for anything that is no record. Bytes after the record are ignored.
template <class T> std::unique_ptr<T> decode(std::span<const uint8_t> bytes);

// A list that remembers that it was stored as absent. Adding to it makes it present.
template <class T> struct OptionalList : std::vector<T> {
    using std::vector<T>::vector;
    bool absent = false;
};

namespace detail {

static_assert(std::endian::native == std::endian::little, "records are little-endian");

template <class T> struct RecordMembers { static constexpr auto value = T::kMembers; };
template <> struct RecordMembers<Vec2> { static constexpr auto value = Members{&Vec2::x, &Vec2::y}; };
template <class T> constexpr auto recordMembers = RecordMembers<T>::value;
template <class T> constexpr size_t recordMemberCount = decltype(recordMembers<T>)::count;

template <class T> constexpr bool isRaw = requires { T::kRaw; };
template <> inline constexpr bool isRaw<Vec2> = true;
template <class T> constexpr bool isOptional = false;
template <class T> constexpr bool isOptional<std::optional<T>> = true;
template <class T> constexpr bool isFixedString = false;
template <size_t N> constexpr bool isFixedString<FixedString<N>> = true;

// Flat values take the same number of bytes whatever they hold.
template <class T>
constexpr bool isFlat = std::is_arithmetic_v<T> || std::is_enum_v<T> || isFixedString<T> || isOptional<T> || isRaw<T>;

template <class T> constexpr size_t alignmentOf() {
    if constexpr (isFixedString<T>) {
        return 2;
    } else if constexpr (isOptional<T>) {
        return alignmentOf<typename T::value_type>();
    } else if constexpr (isRaw<T>) {
        return recordMembers<T>.apply([](auto... member) {
            return std::max({alignmentOf<std::remove_cvref_t<decltype(std::declval<T>().*member)>>()...});
        });
    } else {
        return sizeof(T);
    }
}

class RecordWriter {
  public:
    std::vector<uint8_t> bytes;

    template <class T> void record(const T* record) {
        static_assert(recordMemberCount<T> <= 249);
        if (!record) return plain<uint8_t>(255);
        plain(static_cast<uint8_t>(recordMemberCount<T>));
        recordMembers<T>.apply([&](auto... member) { (value(record->*member), ...); });
    }

  private:
    template <class T> void plain(const T& value) {
        const auto* first = reinterpret_cast<const uint8_t*>(&value);
        bytes.insert(bytes.end(), first, first + sizeof(T));
    }

    // Values side by side, each at a multiple of its alignment, as a whole padded to the largest alignment.
    template <class... T> void aligned(const T&... values) {
        const size_t start = bytes.size();
        const auto pad = [&](size_t alignment) {
            const size_t length = bytes.size() - start;
            bytes.insert(bytes.end(), (alignment - length % alignment) % alignment, 0);
        };
        ((pad(alignmentOf<T>()), value(values)), ...);
        pad(std::max({alignmentOf<T>()...}));
    }

    template <class T> void value(const T& v) {
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
            plain(v);
        } else if constexpr (isOptional<T>) {
            aligned(v.has_value(), v.value_or(typename T::value_type()));
        } else if constexpr (isRaw<T>) {
            recordMembers<T>.apply([&](auto... member) { aligned(v.*member...); });
        } else {
            record(&v);
        }
    }
    template <size_t N> void value(const FixedString<N>& text) {
        plain(static_cast<uint16_t>(text.view().size()));
        plain(text.area());
    }
    template <class T> void value(const OptionalList<T>& list) {
        if (list.absent && list.empty()) return plain<int32_t>(-1);
        elements(list);
    }
    template <class T> void value(const std::vector<T>& list) { elements(list); }
    template <class T> void value(const OrderedSet<T>& set) { elements(set); }
    template <class K, class V> void value(const OrderedMap<K, V>& map) {
        plain(static_cast<int32_t>(map.size()));
        for (const auto& [key, mapped] : map) aligned(key, mapped);
    }
    template <class C> void elements(const C& collection) {
        plain(static_cast<int32_t>(collection.size()));
        for (const auto& element : collection) value(element);
    }
};

class RecordReader {
  public:
    explicit RecordReader(std::span<const uint8_t> bytes) : rest_(bytes) {}

    // Returns the stored member count, nothing for a stored null. Members beyond that count get their type's zero.
    template <class T> std::optional<int> record(T& record) {
        const int stored = plain<uint8_t>();
        if (stored == 255) return std::nullopt;
        // None was ever written without members: these are zeros where a record should be.
        if (stored == 0) throw DecodeError("record without members");
        const int declared = recordMemberCount<T>;
        if (stored > declared)
            throw DecodeError("record with " + std::to_string(stored) + " members, " + std::to_string(declared) +
                              " are known");
        int position = 0;
        const auto member = [&](auto& v) {
            if (position++ < stored) {
                value(v);
            } else {
                v = {};
            }
        };
        recordMembers<T>.apply([&](auto... members) { (member(record.*members), ...); });
        return stored;
    }

  private:
    std::span<const uint8_t> take(size_t count) {
        if (count > rest_.size()) throw DecodeError("record ends too early");
        const auto taken = rest_.first(count);
        rest_ = rest_.subspan(count);
        return taken;
    }
    template <class T> T plain() {
        T value;
        std::memcpy(&value, take(sizeof(T)).data(), sizeof(T));
        return value;
    }

    template <class... T> void aligned(T&... values) {
        const size_t start = rest_.size();
        const auto skip = [&](size_t alignment) {
            const size_t length = start - rest_.size();
            take((alignment - length % alignment) % alignment);
        };
        ((skip(alignmentOf<T>()), value(values)), ...);
        skip(std::max({alignmentOf<T>()...}));
    }

    void value(bool& v) { v = plain<uint8_t>() != 0; }
    template <class T> void value(T& v) {
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
            v = plain<T>();
        } else if constexpr (isOptional<T>) {
            bool present = false;
            typename T::value_type stored{};
            aligned(present, stored);
            v = present ? T(stored) : std::nullopt;
        } else if constexpr (isRaw<T>) {
            recordMembers<T>.apply([&](auto... member) { aligned(v.*member...); });
        } else if (!record(v)) {
            v = T();
        }
    }
    template <size_t N> void value(FixedString<N>& text) {
        const auto length = plain<uint16_t>();
        text = FixedString<N>::fromStored(length, reinterpret_cast<const char*>(take(N - 2).data()));
    }

    // The count of a collection, nothing when it is absent. Every element takes at least a byte.
    std::optional<size_t> count() {
        const auto stored = plain<int32_t>();
        if (stored == -1) return std::nullopt;
        if (stored < 0 || static_cast<size_t>(stored) > rest_.size())
            throw DecodeError("impossible count " + std::to_string(stored));
        return stored;
    }
    template <class T> T element() {
        T v{};
        if constexpr (isFlat<T>) {
            value(v);
        } else if (!record(v)) {
            throw DecodeError("absent list element");
        }
        return v;
    }

    // Stored elements take about as much room as in memory, so a damaged count reserves no more than the input's size.
    template <class T, class C> void startCollection(C& collection, size_t expected) {
        collection.clear();
        collection.reserve(std::min(expected, rest_.size() / sizeof(T) + 1));
    }
    template <class T> void value(OptionalList<T>& list) {
        const auto stored = count();
        list.absent = !stored;
        elements<T>(list, stored.value_or(0));
    }
    template <class T> void value(std::vector<T>& list) { elements<T>(list, count().value_or(0)); }
    template <class T> void elements(std::vector<T>& list, size_t stored) {
        startCollection<T>(list, stored);
        for (size_t i = 0; i < stored; ++i) list.push_back(element<T>());
    }
    template <class T> void value(OrderedSet<T>& set) {
        const size_t stored = count().value_or(0);
        startCollection<T>(set, stored);
        for (size_t i = 0; i < stored; ++i) set.add(element<T>());
    }
    template <class K, class V> void value(OrderedMap<K, V>& map) {
        const size_t stored = count().value_or(0);
        startCollection<std::pair<K, V>>(map, stored);
        for (size_t i = 0; i < stored; ++i) {
            K key{};
            V mapped{};
            aligned(key, mapped);
            if (!map.add(key, mapped)) throw DecodeError("the same key twice");
        }
    }

    std::span<const uint8_t> rest_;
};

}

template <class T> std::vector<uint8_t> encode(const T* recordOrNull) {
    detail::RecordWriter writer;
    writer.bytes.reserve(96 * 1024); // a full save; growing step by step costs more than the encoding itself
    writer.record(recordOrNull);
    return std::move(writer.bytes);
}

template <class T> std::unique_ptr<T> decode(std::span<const uint8_t> bytes) {
    auto record = std::make_unique<T>();
    return detail::RecordReader(bytes).record(*record) ? std::move(record) : nullptr;
}

}
