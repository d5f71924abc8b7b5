#pragma once

#include "engine/dialogue/Constraints.h"
#include "game/dialogue_db/FeatureTable.h"
#include "game/dialogue_db/PropertyAccessors.h"

namespace db {

// What the author may put into each property of a feature. All of a feature's constraints are made when the first of
// them is asked for.
class FeatureConstraints {
  public:
    virtual ~FeatureConstraints() = default;
    virtual void LoadConstraintsOnce();

  protected:
    explicit FeatureConstraints(const PropertyTable& table) : table_(table), constraints_(table.rows.size()) {}
    template <class T> const T* read(size_t index) {
        LoadConstraintsOnce();
        return static_cast<const T*>(constraints_[index].get());
    }

  private:
    const PropertyTable& table_;
    bool loaded_ = false;
    std::vector<std::unique_ptr<engine::Constraint>> constraints_;
};

#define CONSTRAINT_Text engine::TextConstraint
#define CONSTRAINT_Bool engine::BoolConstraint
#define CONSTRAINT_Int engine::NumberConstraint
#define CONSTRAINT_Float engine::NumberConstraint
#define CONSTRAINT_Enum engine::EnumConstraint
#define CONSTRAINT_Reference engine::ReferenceConstraint
#define CONSTRAINT_ReferenceList engine::ReferenceListConstraint
#define READER(kind, name, technicalName, detail)                                                                      \
    const CONSTRAINT_##kind* name() { return read<CONSTRAINT_##kind>(k##name); }
#define FEATURE(number, feature)                                                                                       \
    class Feature##number##Constraints final : public FeatureConstraints {                                             \
        enum Index : size_t { FEATURE_##number(PROPERTY_INDEX) };                                                      \
                                                                                                                       \
      public:                                                                                                          \
        Feature##number##Constraints();                                                                                \
        FEATURE_##number(READER)                                                                                       \
    };
FEATURES(FEATURE)
#undef FEATURE
#undef READER

}
