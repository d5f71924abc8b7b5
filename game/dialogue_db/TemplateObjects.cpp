#include "game/dialogue_db/TemplateObjects.h"

namespace db {

#define MEMBER template <class Base, class Holder, class Constraints_> auto TemplateObjectOf<Base, Holder, Constraints_>

MEMBER::copyPropertiesInto(DatabaseObject& clone, DatabaseObject& rootClone) const->void {
    auto* target = dynamic_cast<TemplateObjectOf*>(&clone);
    if (!target) throw engine::InvalidCast("an object of the story can only be copied into one of its type");
    if (Template()) target->SetTemplate(Template()->CreateCopy(rootClone));
    Base::copyPropertiesInto(clone, rootClone);
}

MEMBER::setTemplateOwner(uint64_t id, uint32_t instance)->void {
    if (!Template()) return;
    Template()->SetOwnerObjectId(id);
    Template()->SetOwnerInstanceNumber(instance);
}

MEMBER::setPropertyByName(std::string_view name, const DynamicValue& value)->void {
    if (name.find('.') == name.npos) return Base::setPropertyByName(name, value);
    required().SetPropertyByName(name, value);
}

MEMBER::getPropertyByName(std::string_view name) const->std::optional<engine::ScriptValue> {
    if (name.find('.') == name.npos) return Base::getPropertyByName(name);
    return required().GetPropertyByName(name);
}

MEMBER::load(engine::StoryLoader& loader)->void {
    auto held = std::make_shared<Held>();
    held->createFeatures();
    SetTemplate(std::move(held));
    Base::load(loader);
    setTemplateOwner(this->id(), this->instanceNumber);
}

MEMBER::loadOther(std::string_view key, const engine::Json& json, engine::StoryLoader& loader)->bool {
    return required().loadFeature(key, json, loader);
}
#undef MEMBER

#define TEMPLATE_OBJECT(number, ...)                                                                                   \
    TemplateObject##number::TemplateObject##number() = default;                                                        \
    TemplateObject##number::~TemplateObject##number() = default;                                                       \
    std::unique_ptr<DatabaseObject> TemplateObject##number::createEmpty() const {                                      \
        return std::make_unique<TemplateObject##number>();                                                             \
    }
TEMPLATES(TEMPLATE_OBJECT, TEMPLATE_OBJECT, TEMPLATE_OBJECT)
#undef TEMPLATE_OBJECT

}
