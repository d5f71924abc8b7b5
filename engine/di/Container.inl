// Constructor injection without anything to write: a probe converts to a reference of any type, the smallest number of
// probes that can construct a class is its parameter count, and constructing with real probes resolves each one.
namespace engine {

namespace detail {

template <class Self> struct CountingProbe {
    template <class T>
    requires(!std::is_same_v<std::remove_cv_t<T>, Self>) constexpr operator T&() const;
};

template <class Self> struct ResolvingProbe {
    Container& container;
    template <class T>
    requires(!std::is_same_v<std::remove_cv_t<T>, Self>) operator T&() const {
        return container.resolve<std::remove_cv_t<T>>();
    }
};

template <class T, size_t... I> constexpr bool takesProbes(std::index_sequence<I...>) {
    return requires { T{(static_cast<void>(I), CountingProbe<T>{})...}; };
}

template <class T, size_t N = 0> constexpr size_t parameterCount() {
    static_assert(N <= 40, "no constructor that takes only references");
    if constexpr (std::is_aggregate_v<T>)
        return 0;
    else if constexpr (takesProbes<T>(std::make_index_sequence<N>{}))
        return N;
    else
        return parameterCount<T, N + 1>();
}

template <class T, size_t... I> T* construct(Container& container, std::index_sequence<I...>) {
    // Braces: parameters are resolved left to right.
    return new T{(static_cast<void>(I), ResolvingProbe<T>{container})...};
}

inline std::shared_ptr<void> own(void* object, void* contract, void (*destroy)(void*)) {
    return {std::shared_ptr<void>(object, destroy), contract};
}

}

template <class T, class Base> std::unique_ptr<Base> Container::make() {
    const detail::Asking asking(detail::contractName<T>());
    return std::unique_ptr<Base>(detail::construct<T>(*this, std::make_index_sequence<detail::parameterCount<T>()>{}));
}

template <class C, class T> Container::Binding& Container::bind() {
    Binding& binding = add(&detail::contractKey<C>, detail::contractName<C>());
    binding.concrete = detail::contractName<T>();
    binding.concreteKey = &detail::contractKey<T>;
    binding.create = [](Container& container) -> std::shared_ptr<void> {
        T* made = detail::construct<T>(container, std::make_index_sequence<detail::parameterCount<T>()>{});
        if constexpr (requires { made->weak_from_this(); }) {
            return std::shared_ptr<C>(std::shared_ptr<T>(made));
        } else {
            // Half the compile time of a shared_ptr<T>, which counts with hundreds of signals and services.
            return detail::own(made, static_cast<C*>(made), [](void* object) { delete static_cast<T*>(object); });
        }
    };
    return binding;
}

template <class C, class T> Container::Binding& Container::rebind() {
    drop(&detail::contractKey<C>);
    return bind<C, T>();
}

template <class C> Container::Binding& Container::bindInstance(C& instance) {
    Binding& binding = add(&detail::contractKey<C>, detail::contractName<C>());
    binding.concrete = binding.contract;
    binding.concreteKey = &detail::contractKey<C>;
    binding.instance = const_cast<std::remove_cv_t<C>*>(&instance);
    return binding;
}

template <class C> Container::Binding& Container::rebindInstance(C& instance) {
    drop(&detail::contractKey<C>);
    return bindInstance(instance);
}

template <class C> C& Container::resolve() {
    return *static_cast<C*>(resolve(&detail::contractKey<C>, detail::contractName<C>(), true));
}

template <class C> C* Container::tryResolve() {
    return static_cast<C*>(resolve(&detail::contractKey<C>, detail::contractName<C>(), false));
}

}
