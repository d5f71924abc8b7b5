/*
 * Gives every object a slot and a generation, the pair by which references tell whether it still
 * lives. Death raises the slot's generation, which outdates all handles at once, and puts the slot
 * on a stack for reuse. The table doubles when no slot is free.
 */
#include "engine/core/Object.h"

#include "engine/time/Event.h"

#include <cstdlib>
#include <new>

namespace engine {

namespace detail {
constinit uint32_t* generations = nullptr;
}

namespace {
// Never freed: references are read while static objects are destroyed.
struct Slots {
    uint32_t* free = nullptr; // a stack as large as the table
    // Slots are handed out from 1, because 0 marks a handle to nothing.
    uint32_t freeCount = 0, used = 1, capacity = 0;
};
constinit Slots slots;

void grow() {
    const uint32_t capacity = slots.capacity ? slots.capacity * 2 : 4096;
    auto resize = [&](uint32_t* old) {
        auto* grown = static_cast<uint32_t*>(std::realloc(old, capacity * sizeof(uint32_t)));
        if (!grown) throw std::bad_alloc();
        return grown;
    };
    detail::generations = resize(detail::generations);
    // Grown along with the table, so die() can push a slot without allocating.
    slots.free = resize(slots.free);
    std::fill(detail::generations + slots.capacity, detail::generations + capacity, 1u);
    slots.capacity = capacity;
}
}

Object::Object() {
    if (slots.freeCount) {
        handle_.slot = slots.free[--slots.freeCount];
    } else {
        if (slots.used >= slots.capacity) grow();
        handle_.slot = slots.used++;
    }
    handle_.generation = detail::generations[handle_.slot];
}

Object::~Object() { die(); }

void Object::die() {
    // An object marked dead earlier comes here again from its destructor; without this check its
    // slot would be pushed twice.
    if (!alive()) return;
    ++detail::generations[handle_.slot];
    slots.free[slots.freeCount++] = handle_.slot;
    tied_.reset();
}

void markDead(Object& object) { object.die(); }

}
