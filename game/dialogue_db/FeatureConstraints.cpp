#include "game/dialogue_db/FeatureConstraints.h"

#include "game/dialogue_db/PropertyTables.h"

namespace db {

namespace {

std::unique_ptr<engine::Constraint> makeConstraint(const PropDef& definition) {
    const Permitted& permitted = definition.permitted;
    switch (definition.kind) {
    case Kind::Bool:
        return std::make_unique<engine::BoolConstraint>(false);
    case Kind::Enum:
        return std::make_unique<engine::EnumConstraint>(false, "OneOf");
    case Kind::Text:
        return std::make_unique<engine::TextConstraint>(2048, "");
    case Kind::Reference:
        return std::make_unique<engine::ReferenceConstraint>(permitted.types, "", kPermittedKinds, permitted.moreTypes);
    case Kind::ReferenceList:
        return std::make_unique<engine::ReferenceListConstraint>(kMostReferences, permitted.types, "", kPermittedKinds,
                                                                 permitted.moreTypes);
    default:
        return std::make_unique<engine::NumberConstraint>(permitted.lowest, permitted.highest);
    }
}

}

void FeatureConstraints::LoadConstraintsOnce() {
    if (loaded_) return;
    loaded_ = true; // first, so that whatever asks again meanwhile does not start over
    for (size_t i = 0; i < constraints_.size(); ++i) constraints_[i] = makeConstraint(table_.rows[i]);
}

#define FEATURE(number, name)                                                                                          \
    Feature##number##Constraints::Feature##number##Constraints() : FeatureConstraints(kFeature##number) {}
FEATURES(FEATURE)
#undef FEATURE

}
