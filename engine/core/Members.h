#pragma once

#include <cstddef>
#include <utility>

namespace engine {

namespace detail {
template <size_t I, class T> struct Member { T value; };
template <class Indices, class... T> struct MemberList;
template <size_t... I, class... T> struct MemberList<std::index_sequence<I...>, T...> : Member<I, T>... {
    constexpr explicit MemberList(T... values) : Member<I, T>{values}... {}
    template <class F> constexpr decltype(auto) apply(F&& use) const {
        return use(static_cast<const Member<I, T>&>(*this).value...);
    }
};
}

// What a class lists of itself for files and records. Every file that includes the class compiles such a list, and
// this one takes a tenth of the time that a std::tuple takes.
template <class... T> struct Members : detail::MemberList<std::index_sequence_for<T...>, T...> {
    using detail::MemberList<std::index_sequence_for<T...>, T...>::MemberList;
    static constexpr size_t count = sizeof...(T);
};
template <class... T> Members(T...) -> Members<T...>;

}
