#pragma once

#include "engine/core/Errors.h"
#include "framework/streams/StreamModifier.h"

#include <concepts>

// Ties a value to another, as text and slider do: what `source` says, the target shows. In both directions, what
// becomes of the target is told to the source as well. What has no signal of its own is read in every frame.
// A subscription that is returned ends its binding, in both directions.
enum class BindingMode { TwoWay = 0, OneWay = 1 };

struct BindingException : Error {
    BindingException() : Error("a binding in both directions must be able to write to its source") {}
};

// Between a source and a target of different types. Convert leads to the target.
template <class TTarget, class TSource> class IValueConverter {
  public:
    virtual ~IValueConverter() = default;
    virtual TTarget Convert(const TSource& value) const = 0;
    virtual TSource ConvertBack(const TTarget& value) const = 0;
};

template <class T> using BindingFilters = StreamModifierChain::Modifiers<T>;

namespace ReactiveBindings {

template <class Getter> using Read = std::remove_cvref_t<std::invoke_result_t<const Getter&>>;

// What a getter reads, once in every frame.
template <class Getter> Stream<Read<Getter>> Polled(Getter getter) {
    return Stream<Read<Getter>>([getter](auto observer) {
        return everyFrame([getter, observer = std::move(observer)] { observer(getter()); });
    });
}

namespace detail {
template <class T, class Use> Subscription Deliver(const Stream<T>& values, Use use) {
    return values.distinct().subscribe(std::move(use));
}
template <class T, class Use> Subscription There(Stream<T> values, const BindingFilters<T>& filters, Use use) {
    return Deliver(StreamModifierChain::ApplyFirst(std::move(values), filters), std::move(use));
}
template <class T, class Use> Subscription Back(Stream<T> values, const BindingFilters<T>& filters, Use use) {
    return Deliver(StreamModifierChain::ApplySecond(std::move(values), filters), std::move(use));
}

inline Subscription Both(Subscription back, Subscription there) {
    auto links = std::make_shared<engine::detail::Links>();
    links->parts.push_back(std::move(back));
    links->parts.push_back(std::move(there));
    return Subscription(links);
}

template <class Setter> void RequireSetter(const Setter& setter, BindingMode mode) {
    if constexpr (std::constructible_from<bool, Setter>)
        if (mode != BindingMode::OneWay && !setter) throw BindingException();
}

template <class Converter> auto Converting(std::shared_ptr<Converter> converter) {
    return [converter](const auto& value) { return converter->Convert(value); };
}
}

template <class TTarget, class TSource> using Converter = std::shared_ptr<const IValueConverter<TTarget, TSource>>;

template <class T>
Subscription BindProperties(Property<T>& target, Property<T>& source, BindingMode mode,
                            const BindingFilters<T>& filters = {}) {
    auto there = detail::There(source.stream(), filters, [to = target.shared()](const T& value) { to->set(value); });
    if (mode == BindingMode::OneWay) return there;
    auto back = detail::Back(target.stream(), filters, [to = source.shared()](const T& value) { to->set(value); });
    return detail::Both(std::move(back), std::move(there));
}

template <class T>
Subscription BindToProperty(Property<T>& target, const Stream<T>& source, const BindingFilters<T>& filters = {}) {
    return detail::There(source, filters, [to = target.shared()](const T& value) { to->set(value); });
}

template <class T, std::invocable<const T&> Setter>
Subscription BindSetter(Setter setter, const Stream<T>& source, const BindingFilters<T>& filters = {}) {
    return detail::There(source, filters, std::move(setter));
}

// On the way back the source gets what the target says by then: a filter may have delayed the news.
template <class T, std::invocable Getter, std::invocable<const T&> Setter>
Subscription BindAccessor(Getter getter, Setter setter, Property<T>& source, BindingMode mode,
                          const BindingFilters<T>& filters = {}) {
    auto there = detail::There(source.stream(), filters, std::move(setter));
    if (mode == BindingMode::OneWay) return there;
    auto back = detail::Back(Polled(getter), filters, [getter, to = source.shared()](const T&) { to->set(getter()); });
    return detail::Both(std::move(back), std::move(there));
}

template <std::invocable Getter, class Setter, std::invocable SourceGetter, class SourceSetter>
Subscription BindAccessors(Getter getter, Setter setter, SourceGetter sourceGetter, SourceSetter sourceSetter,
                           BindingMode mode, const BindingFilters<Read<Getter>>& filters = {}) {
    detail::RequireSetter(sourceSetter, mode);
    auto there = detail::There(Polled(std::move(sourceGetter)), filters, std::move(setter));
    if (mode == BindingMode::OneWay) return there;
    auto back = detail::Back(Polled(std::move(getter)), filters, std::move(sourceSetter));
    return detail::Both(std::move(back), std::move(there));
}

template <class TTarget, class TSource>
Subscription BindPropertiesConverted(Property<TTarget>& target, Property<TSource>& source,
                                     std::type_identity_t<Converter<TTarget, TSource>> converter, BindingMode mode,
                                     const BindingFilters<TTarget>& filters = {}) {
    auto there = detail::There(source.stream().map(detail::Converting(converter)), filters,
                               [to = target.shared()](const TTarget& value) { to->set(value); });
    if (mode == BindingMode::OneWay) return there;
    auto back = detail::Back(target.stream(), filters, [converter, to = source.shared()](const TTarget& value) {
        to->set(converter->ConvertBack(value));
    });
    return detail::Both(std::move(back), std::move(there));
}

template <std::invocable Getter, class Setter, class TSource, class TTarget = Read<Getter>>
Subscription BindAccessorConverted(Getter getter, Setter setter, Property<TSource>& source,
                                   std::type_identity_t<Converter<TTarget, TSource>> converter, BindingMode mode,
                                   const BindingFilters<TTarget>& filters = {}) {
    auto there = detail::There(source.stream().map(detail::Converting(converter)), filters, std::move(setter));
    if (mode == BindingMode::OneWay) return there;
    auto back = detail::Back(Polled(getter), filters, [getter, converter, to = source.shared()](const TTarget&) {
        to->set(converter->ConvertBack(getter()));
    });
    return detail::Both(std::move(back), std::move(there));
}

template <std::invocable Getter, class Setter, std::invocable SourceGetter, class SourceSetter,
          class TTarget = Read<Getter>, class TSource = Read<SourceGetter>>
Subscription BindAccessorsConverted(Getter getter, Setter setter, SourceGetter sourceGetter, SourceSetter sourceSetter,
                                    std::type_identity_t<Converter<TTarget, TSource>> converter, BindingMode mode,
                                    const BindingFilters<TTarget>& filters = {}) {
    detail::RequireSetter(sourceSetter, mode);
    auto there =
        detail::There(Polled(std::move(sourceGetter)).map(detail::Converting(converter)), filters, std::move(setter));
    if (mode == BindingMode::OneWay) return there;
    auto back = detail::Back(
        Polled(std::move(getter)), filters,
        [converter, to = std::move(sourceSetter)](const TTarget& value) { to(converter->ConvertBack(value)); });
    return detail::Both(std::move(back), std::move(there));
}

}
