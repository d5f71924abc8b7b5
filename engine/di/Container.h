#pragma once

#include "engine/core/Errors.h"
#include "engine/core/Object.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <tuple>
#include <unordered_map>
#include <vector>

namespace engine {

class Component;
class GameObject;
class Prefab;
class Transform;
struct Quat;
struct Vec3;

namespace detail {
// Contracts are told apart by the address of this variable, so parameter types may be forward-declared.
template <class T> inline constexpr char contractKey = 0;
using ContractKey = const void*;
template <class T> consteval std::string_view contractName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name = name.substr(name.find("T = ") + 4);
    return name.substr(0, name.find_first_of(";]"));
}
// Who asks for services at the moment: errors say for whom one was wanted.
struct Asking {
    explicit Asking(std::string_view who);
    ~Asking();
};
}

// Services by type. Constructors say what they need, as references; nothing else has to be written:
//   container.bind<ISaveService, SaveService>().cached();
//   struct TitlePresenter { TitlePresenter(ISaveService&, sig::ScreenSignal&); };   container.make<TitlePresenter>();
class Container : public std::enable_shared_from_this<Container> {
  public:
    class Binding {
      public:
        Binding& cached(); // one object, made on first use, for this container and its children
        Binding& single(); // and no second single binding of the same class here

      private:
        friend class Container;
        Container* owner = nullptr;
        std::string_view contract, concrete;
        detail::ContractKey concreteKey = nullptr;
        std::shared_ptr<void> (*create)(Container&) = nullptr; // gives a pointer to the contract's type
        void* instance = nullptr;
        bool isCached = false, isSingle = false, beingMade = false;
    };

    static std::shared_ptr<Container> root();
    std::shared_ptr<Container> child();
    ~Container(); // destroys what it made, last first

    template <class C, class T = C> Binding& bind();
    template <class C, class T = C> Binding& rebind(); // drops this container's own binding of C first
    template <class C> Binding& bindInstance(C& instance);
    template <class C> Binding& rebindInstance(C& instance);
    template <class C> C& resolve();
    template <class C> C* tryResolve(); // null when nothing is bound
    template <class T, class Base = T> std::unique_ptr<Base> make();

    void inject(Component& component);   // calls its inject(…), if it has one
    void injectTree(GameObject& object); // every component below, inactive ones too
    Ref<GameObject> instantiate(const Prefab& prefab, Transform* parent = nullptr);
    Ref<GameObject> instantiate(const Prefab& prefab, Vec3 position, Quat rotation, Transform* parent = nullptr);

  private:
    Container() = default;
    Binding& add(detail::ContractKey key, std::string_view contract);
    void drop(detail::ContractKey key);
    void* resolve(detail::ContractKey key, std::string_view contract, bool required);

    std::shared_ptr<Container> parent_;
    std::unordered_map<detail::ContractKey, std::vector<std::unique_ptr<Binding>>> bindings_;
    std::vector<std::shared_ptr<void>> made_; // in the order made
};

}

#include "engine/di/Container.inl"
