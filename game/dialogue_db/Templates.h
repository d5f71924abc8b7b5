#pragma once

#include "game/dialogue_db/FeatureConstraints.h"
#include "game/dialogue_db/Features.h"
#include "game/dialogue_db/TemplateTable.h"

namespace db {

struct FeatureClass {
    std::string_view technicalName;
    std::shared_ptr<Feature> (*create)();
};

// The features of one database object. Giving it a feature does not tell the feature its owner; setting the owner does.
class TemplateBase {
  public:
    virtual ~TemplateBase() = default;

    uint64_t OwnerObjectId() const { return ownerId_; }
    void SetOwnerObjectId(uint64_t id);
    uint32_t OwnerInstanceNumber() const { return ownerInstance_; }
    void SetOwnerInstanceNumber(uint32_t instance);
    bool ContractQuery() const { return false; }

    // Into a template of the same class, which gets features of its own and the owner's id, not its instance number.
    void CopyPropertiesInto(TemplateBase& target, DatabaseObject& rootClone) const;

    // A path is "feature.property". Whatever it does not reach is ignored and reads as nothing.
    void SetPropertyByName(std::string_view path, const DynamicValue& value);
    std::optional<engine::ScriptValue> GetPropertyByName(std::string_view path) const;

    std::span<const FeatureClass> featureClasses() const { return classes_; }
    Feature* feature(size_t index) const { return features_[index].get(); }
    void createFeatures();
    bool loadFeature(std::string_view name, const engine::Json& json, engine::StoryLoader& loader); // false: none such

  protected:
    explicit TemplateBase(std::span<const FeatureClass> classes) : classes_(classes), features_(classes.size()) {}
    void setFeature(size_t index, std::shared_ptr<Feature> feature) { features_[index] = std::move(feature); }

  private:
    Feature& held(size_t index) const; // a missing one is an error
    Feature* featureOf(std::string_view path, std::string_view& property) const;

    std::span<const FeatureClass> classes_;
    std::vector<std::shared_ptr<Feature>> features_;
    uint64_t ownerId_ = 0;
    uint32_t ownerInstance_ = 0;
};

#define FEATURE_MEMBER(number, index)                                                                                  \
    db::Feature##number* Feature##number() const { return static_cast<db::Feature##number*>(feature(index)); }         \
    void SetFeature##number(std::shared_ptr<db::Feature##number> held) { setFeature(index, std::move(held)); }
#define TEMPLATE(number, members)                                                                                      \
    class Template##number final : public TemplateBase {                                                               \
      public:                                                                                                          \
        Template##number();                                                                                            \
        std::shared_ptr<Template##number> CreateCopy(DatabaseObject& rootClone) const;                                 \
        members                                                                                                        \
    };
#define NONE(number, name, base) TEMPLATE(number, )
#define ONE(number, name, base, first) TEMPLATE(number, FEATURE_MEMBER(first, 0))
#define TWO(number, name, base, first, second) TEMPLATE(number, FEATURE_MEMBER(first, 0) FEATURE_MEMBER(second, 1))
TEMPLATES(NONE, ONE, TWO)
#undef TWO
#undef ONE
#undef NONE
#undef TEMPLATE
#undef FEATURE_MEMBER

// One object with the constraints of each feature, in the same order.
#define CONSTRAINTS_MEMBER(number) db::Feature##number##Constraints Feature##number;
#define NONE(number, name, base)                                                                                       \
    struct Template##number##Constraints {};
#define ONE(number, name, base, first)                                                                                 \
    struct Template##number##Constraints {                                                                             \
        CONSTRAINTS_MEMBER(first)                                                                                      \
    };
#define TWO(number, name, base, first, second)                                                                         \
    struct Template##number##Constraints {                                                                             \
        CONSTRAINTS_MEMBER(first)                                                                                      \
        CONSTRAINTS_MEMBER(second)                                                                                     \
    };
TEMPLATES(NONE, ONE, TWO)
#undef TWO
#undef ONE
#undef NONE
#undef CONSTRAINTS_MEMBER

}
