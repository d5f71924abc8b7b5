#pragma once

#include "engine/core/Fields.h"
#include "engine/core/GameObject.h"
#include "engine/di/Container.h"

namespace engine {

namespace detail {

// Made once for all fields of one type in a class: what this costs counts with every view.
template <class C, class V> FieldInfo describe(const Field<C, V>& field) {
    return {field.name, &field,
            [](const void* listed, Object& object, const Json& json, FieldReader& reader) {
                readField(json, dynamic_cast<C&>(object).*static_cast<const Field<C, V>*>(listed)->member, reader);
            },
            [](const void* listed, Object& object, float number) {
                if constexpr (std::is_arithmetic_v<V>)
                    dynamic_cast<C&>(object).*static_cast<const Field<C, V>*>(listed)->member = V(number);
                return std::is_arithmetic_v<V>;
            }};
}

template <class Table> void collectFields(const Table& table, std::vector<FieldInfo>& out) {
    if constexpr (!std::is_void_v<typename Table::BaseType>) collectFields(Table::BaseType::kFields, out);
    table.fields.apply([&](auto&... fields) { (out.push_back(describe(fields)), ...); });
}

template <class T> T argumentFrom(const Json& json) {
    if constexpr (std::is_same_v<T, bool>)
        return json.is_boolean() ? json.get<bool>() : json.is_number() && json != 0;
    else if constexpr (std::is_arithmetic_v<T>)
        return json.is_number() ? json.get<T>() : T{};
    else
        return json.is_string() ? json.get<std::string>() : std::string();
}

template <class R, class C, class... A> MethodInfo describe(Method<R, C, A...> bound) {
    static_assert(sizeof...(A) <= 1, "a bound method takes one argument at most");
    return {bound.name, [call = bound.call](Object& object, [[maybe_unused]] const Json& argument) {
                (dynamic_cast<C&>(object).*call)(argumentFrom<std::remove_cvref_t<A>>(argument)...);
            }};
}

template <class T> void collectMethods(std::vector<MethodInfo>& out) {
    if constexpr (requires { T::kMethods; })
        std::apply([&](auto... methods) { (out.push_back(describe(methods)), ...); }, T::kMethods);
    if constexpr (HasFields<T>) {
        using Base = typename std::remove_cvref_t<decltype(T::kFields)>::BaseType;
        if constexpr (!std::is_void_v<Base> && !std::is_same_v<Base, T>) collectMethods<Base>(out);
    }
}

template <class C, class... A> auto injector(void (C::*)(A...)) {
    return [](Object& object, Container& container) {
        std::tuple<A...> services{container.resolve<std::remove_cvref_t<A>>()...}; // left to right
        std::apply([&](auto&... service) { dynamic_cast<C&>(object).inject(service...); }, services);
    };
}

}

// Makes types known to scene, prefab and configuration files. One call per module, from main.
template <class... T> void registerTypes() {
    auto add = []<class One>(One*) {
        TypeInfo info;
        info.name = simpleName<One>();
        info.type = typeid(One);
        if constexpr (!std::is_abstract_v<One>)
            info.create = [] { return std::unique_ptr<Object>(std::make_unique<One>()); };
        if constexpr (HasFields<One>) detail::collectFields(One::kFields, info.fields);
        detail::collectMethods<One>(info.methods);
        if constexpr (requires { &One::inject; }) info.inject = detail::injector(&One::inject);
        addType(std::move(info));
    };
    (add(static_cast<T*>(nullptr)), ...);
}

}
