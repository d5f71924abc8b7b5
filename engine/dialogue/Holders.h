#pragma once

#include "engine/dialogue/DynamicValue.h"

#include <optional>
#include <span>

namespace engine {

// Keeps one value for its owner: a template, a feature, a list. Empty when new.
template <class T> class ValueHolder {
  public:
    const T& getValue() const { return value_; }
    void setValue(T value) { value_ = std::move(value); }

  private:
    T value_{};
};

// A reference to another database object, kept as its id; 0 means none.
class ReferenceHolder {
  public:
    ReferenceHolder() = default;
    explicit ReferenceHolder(uint64_t id) : id_(id) {}
    uint64_t id() const { return id_; }
    void setId(uint64_t id) { id_ = id; }
    DatabaseObject* get() const; // the database's own object, never a clone
    void setFromObject(const DatabaseObject* object);

  private:
    uint64_t id_ = 0;
};

class ReferenceListHolder {
  public:
    const std::vector<uint64_t>& ids() const { return ids_; }
    void setIds(std::vector<uint64_t> ids);
    const std::shared_ptr<ObjectList>& getObjects() const; // never null; ids that name nothing are left out
    void setFromList(std::shared_ptr<ObjectList> list);
    void copyInto(ReferenceListHolder& target) const { target.setIds(ids_); }

  private:
    std::vector<uint64_t> ids_;
    mutable std::shared_ptr<ObjectList> objects_; // null: to be built from the ids
};

// A picture with the part of it that is shown. Clones share it with their original.
struct RectReference {
    Rect View;
    int32_t Mode = 0;
    ReferenceHolder Asset;
};

struct PointListValue {
    std::vector<float> Numbers;
    Vec2 First;
    float Number = 0;
    Vec2 Second;
};

struct PointRecord {
    float Value1 = 0;
    float Value2 = 0;
    Color Value3{0, 0, 0, 0};
    int32_t Value4 = 0;
    bool operator==(const PointRecord&) const = default;
};

}
