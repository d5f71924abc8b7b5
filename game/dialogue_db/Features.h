#pragma once

#include "game/dialogue_db/FeatureTable.h"
#include "game/dialogue_db/PropertyAccessors.h"

namespace db {

// A group of properties that the author gave to a kind of object. It knows its owner only by number, and reports every
// write under that number.
class Feature : public Properties {
  public:
    uint64_t OwnerObjectId() const { return ownerId_; }
    void SetOwnerObjectId(uint64_t id) { ownerId_ = id; }
    uint32_t OwnerInstanceNumber() const { return ownerInstance_; }
    void SetOwnerInstanceNumber(uint32_t instance) { ownerInstance_ = instance; }
    bool ContractQuery() const { return false; }

    // Into a feature of the same class. The owner's id goes along, its instance number does not.
    void CopyPropertiesInto(Feature& target, DatabaseObject& rootClone) const;
    virtual std::shared_ptr<Feature> CreateCopy(DatabaseObject& rootClone) const = 0;

    // An unknown name changes nothing and reads as nothing.
    void SetPropertyByName(std::string_view name, const DynamicValue& value) { setByName(name, value); }
    std::optional<engine::ScriptValue> GetPropertyByName(std::string_view name) const { return getByName(name); }

    using Properties::startLoading;
    void load(const engine::Json& json, std::string_view featureName, engine::StoryLoader& loader);

  protected:
    using Properties::Properties;
    uint64_t reportedId() const override { return ownerId_; }
    uint32_t reportedInstance() const override { return ownerInstance_; }

  private:
    uint64_t ownerId_ = 0;
    uint32_t ownerInstance_ = 0;
};

#define FEATURE(number, name)                                                                                          \
    class Feature##number final : public Feature {                                                                     \
        enum Index : size_t { FEATURE_##number(PROPERTY_INDEX) };                                                      \
                                                                                                                       \
      public:                                                                                                          \
        static constexpr std::string_view kTechnicalName = #name;                                                      \
        Feature##number();                                                                                             \
        std::shared_ptr<Feature> CreateCopy(DatabaseObject& rootClone) const override;                                 \
        FEATURE_##number(PROPERTY_ACCESSORS)                                                                           \
    };
FEATURES(FEATURE)
#undef FEATURE

}
