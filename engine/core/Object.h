#pragma once

#include "engine/core/Errors.h"

#include <concepts>
#include <cstdint>
#include <memory>
#include <type_traits>

namespace engine {

class Bag;
class Subscription;

namespace detail {
// Generation of every handle slot; a handle is alive while its generation is the slot's.
extern constinit uint32_t* generations; // a plain pointer: valid before and after every static object's life
}

// Everything that can be referred to and destroyed: game objects, components, scenes, assets.
class Object {
  public:
    struct Handle {
        uint32_t slot = 0, generation = 0; // slot 0 is never alive
        bool alive() const { return slot && detail::generations[slot] == generation; }
        bool operator==(const Handle&) const = default;
    };

    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    bool alive() const { return handle_.alive(); }
    Handle handle() const { return handle_; }
    void tie(Subscription) const; // ends when this object dies

  protected:
    void die(); // every reference reads null from now on; what is tied to it ends

  private:
    friend void markDead(Object&);
    Handle handle_;
    mutable std::unique_ptr<Bag> tied_;
};
void markDead(Object&); // for the owners of objects: scenes, the asset cache, the database

// A reference that reads null once its object is destroyed. T may also be an interface of an object.
template <class T> class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target_(target), handle_(handleOf(target)) {}
    Ref(T& target) : Ref(&target) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}

    T* get() const { return handle_.alive() ? target_ : nullptr; }
    T* operator->() const {
        if (T* target = get()) return target;
        throw NullReference("reference to nothing or to a destroyed object");
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return handle_.alive(); }
    bool operator==(const Ref& other) const { return get() == other.get(); }
    bool operator==(const T* other) const { return get() == other; }
    bool operator==(std::nullptr_t) const { return !handle_.alive(); }

  private:
    static Object::Handle handleOf(T* target) {
        if (!target) return {};
        if constexpr (std::is_base_of_v<Object, T>) {
            return static_cast<const Object&>(*target).handle(); // a member may have the same name
        } else {
            auto* object = dynamic_cast<const Object*>(target);
            return object ? object->handle() : Object::Handle{};
        }
    }
    T* target_ = nullptr;
    Object::Handle handle_;
};

}
