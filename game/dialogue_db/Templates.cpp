#include "game/dialogue_db/Templates.h"

#include "engine/core/Errors.h"

#include <typeinfo>

namespace db {

namespace {

template <class F>
constexpr FeatureClass kClassOf{F::kTechnicalName, []() -> std::shared_ptr<Feature> { return std::make_shared<F>(); }};

template <class... F> constexpr std::array<FeatureClass, sizeof...(F)> kClasses{kClassOf<F>...};

}

Feature& TemplateBase::held(size_t index) const {
    if (!features_[index])
        throw engine::NullReference("a template lacks its feature " + std::string(classes_[index].technicalName));
    return *features_[index];
}

void TemplateBase::SetOwnerObjectId(uint64_t id) {
    ownerId_ = id;
    for (size_t i = 0; i < features_.size(); ++i) held(i).SetOwnerObjectId(id);
}

void TemplateBase::SetOwnerInstanceNumber(uint32_t instance) {
    ownerInstance_ = instance;
    for (size_t i = 0; i < features_.size(); ++i) held(i).SetOwnerInstanceNumber(instance);
}

void TemplateBase::CopyPropertiesInto(TemplateBase& target, DatabaseObject& rootClone) const {
    if (typeid(target) != typeid(*this))
        throw engine::InvalidCast("a template can only be copied into one of its class");
    for (size_t i = 0; i < features_.size(); ++i)
        if (features_[i]) target.features_[i] = features_[i]->CreateCopy(rootClone);
    target.SetOwnerObjectId(ownerId_);
}

Feature* TemplateBase::featureOf(std::string_view path, std::string_view& property) const {
    const size_t stop = path.find('.');
    if (stop == path.npos) return nullptr;
    property = path.substr(stop + 1);
    for (size_t i = 0; i < classes_.size(); ++i)
        if (classes_[i].technicalName == path.substr(0, stop)) return &held(i);
    return nullptr;
}

void TemplateBase::SetPropertyByName(std::string_view path, const DynamicValue& value) {
    std::string_view property;
    if (Feature* feature = featureOf(path, property)) feature->SetPropertyByName(property, value);
}

std::optional<engine::ScriptValue> TemplateBase::GetPropertyByName(std::string_view path) const {
    std::string_view property;
    const Feature* feature = featureOf(path, property);
    return feature ? feature->GetPropertyByName(property) : std::nullopt;
}

void TemplateBase::createFeatures() {
    for (size_t i = 0; i < features_.size(); ++i) {
        features_[i] = classes_[i].create();
        features_[i]->startLoading();
    }
}

bool TemplateBase::loadFeature(std::string_view name, const engine::Json& json, engine::StoryLoader& loader) {
    for (size_t i = 0; i < classes_.size(); ++i) {
        if (classes_[i].technicalName != name) continue;
        held(i).load(json, name, loader);
        return true;
    }
    return false;
}

#define TEMPLATE(number, ...)                                                                                          \
    Template##number::Template##number() : TemplateBase(__VA_ARGS__) {}                                                \
    std::shared_ptr<Template##number> Template##number::CreateCopy(DatabaseObject& rootClone) const {                  \
        auto copy = std::make_shared<Template##number>();                                                              \
        CopyPropertiesInto(*copy, rootClone);                                                                          \
        return copy;                                                                                                   \
    }
#define NONE(number, name, base) TEMPLATE(number, {})
#define ONE(number, name, base, first) TEMPLATE(number, kClasses<db::Feature##first>)
#define TWO(number, name, base, first, second) TEMPLATE(number, kClasses<db::Feature##first, db::Feature##second>)
TEMPLATES(NONE, ONE, TWO)
#undef TWO
#undef ONE
#undef NONE
#undef TEMPLATE

}
