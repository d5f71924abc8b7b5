#pragma once

#include "engine/core/Object.h"
#include "framework/binding/ReactiveBindings.h"

// Ends by itself with the object that it binds. Keep it only to end it sooner.
class Binding {
  public:
    Binding(Subscription binding, const Object& bound) : shared_(std::make_shared<Subscription>(std::move(binding))) {
        AlsoEndsWith(bound);
    }
    void End() const { shared_->end(); }
    bool Live() const { return shared_->live(); }
    void AlsoEndsWith(const Object& object) const {
        Subscription([shared = shared_] { shared->end(); }).tieTo(object);
    }

  private:
    std::shared_ptr<Subscription> shared_;
};

// One property that can be bound: how it is read and how it is set. Both are members of the target or functions that
// take it; what gives a reference, such as a data member, stands for both. Keys, such as a parameter's name, come
// right behind the target.
//     static constexpr Bindable<&Slider::value, &Slider::setValue> BindValue{};
//     SliderBindings::BindValue(slider, volume, BindingMode::TwoWay);
template <auto get, auto set = get, class... Keys> struct Bindable {
    template <class Target> using Got = std::invoke_result_t<decltype(get), Target&, Keys...>;
    template <class Target> using Value = std::remove_cvref_t<Got<Target>>;

    // The source is a property.
    template <class Target>
    Binding operator()(Target& target, Keys... keys, Property<std::type_identity_t<Value<Target>>>& source,
                       BindingMode mode, const BindingFilters<Value<Target>>& filters = {}) const {
        return {ReactiveBindings::BindAccessor(Getter(target, keys...), Setter(target, keys...), source, mode, filters),
                target};
    }
    // The source is read in every frame. Binding both ways needs its setter.
    template <class Target>
    Binding operator()(Target& target, Keys... keys, std::function<std::type_identity_t<Value<Target>>()> sourceGetter,
                       std::function<void(const Value<Target>&)> sourceSetter, BindingMode mode,
                       const BindingFilters<Value<Target>>& filters = {}) const {
        return {ReactiveBindings::BindAccessors(Getter(target, keys...), Setter(target, keys...),
                                                std::move(sourceGetter), std::move(sourceSetter), mode, filters),
                target};
    }

    // The source is a property of another type.
    template <class Target, class TSource>
    Binding Converted(Target& target, Keys... keys, Property<TSource>& source,
                      std::type_identity_t<ReactiveBindings::Converter<Value<Target>, TSource>> converter,
                      BindingMode mode, const BindingFilters<Value<Target>>& filters = {}) const {
        return {ReactiveBindings::BindAccessorConverted(Getter(target, keys...), Setter(target, keys...), source,
                                                        std::move(converter), mode, filters),
                target};
    }

    // Of one type for all properties of a type, so that what ties them together is compiled once.
    template <class Target> static std::function<Got<Target>()> Getter(Target& target, Keys... keys) {
        return [&target, keys...]() -> decltype(auto) { return std::invoke(get, target, keys...); };
    }
    template <class Target> static std::function<void(const Value<Target>&)> Setter(Target& target, Keys... keys) {
        return [&target, keys...](const Value<Target>& value) {
            if constexpr (std::invocable<decltype(set), Target&, Keys...>)
                std::invoke(set, target, keys...) = value;
            else
                std::invoke(set, target, keys..., value);
        };
    }
};
