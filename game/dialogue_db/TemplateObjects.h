#pragma once

#include "game/dialogue_db/ObjectTypes.h"
#include "game/dialogue_db/StoryTypes.h"
#include "game/dialogue_db/Templates.h"
#include "game/dialogue_db/ValueHolders.h"

namespace db {

// An object type plus one template. A name with a full stop belongs to the template, any other to the object type.
template <class Base, class Holder, class Constraints_> class TemplateObjectOf : public Base {
    using Shared = std::decay_t<decltype(std::declval<Holder>().getValue())>;
    using Held = typename Shared::element_type;

  public:
    Held* Template() const { return template_.getValue().get(); }
    void SetTemplate(Shared held) { template_.setValue(std::move(held)); } // tells it nothing of its owner
    static Constraints_& Constraints() {
        static Constraints_ constraints;
        return constraints;
    }

    void copyPropertiesInto(DatabaseObject& clone, DatabaseObject& rootClone) const override;
    void setTemplateOwner(uint64_t id, uint32_t instance) override;
    void setPropertyByName(std::string_view name, const DynamicValue& value) override;
    std::optional<engine::ScriptValue> getPropertyByName(std::string_view name) const override;
    void load(engine::StoryLoader& loader) override;

  protected:
    Held& required() const {
        if (Held* held = Template()) return *held;
        throw engine::NullReference("the object has no template");
    }
    bool loadOther(std::string_view key, const engine::Json& json, engine::StoryLoader& loader) override;

  private:
    Holder template_;
};

#define FEATURE_ACCESSOR(number)                                                                                       \
    db::Feature##number* Feature##number() const { return required().Feature##number(); }                              \
    const db::Feature##number& FEATURE_NAME_##number() const { return *Feature##number(); }
#define TEMPLATE_OBJECT(number, name, base, accessors)                                                                 \
    class TemplateObject##number final                                                                                 \
        : public TemplateObjectOf<base, Template##number##Holder, Template##number##Constraints> {                     \
      public:                                                                                                          \
        TemplateObject##number();                                                                                      \
        ~TemplateObject##number() override;                                                                            \
        std::unique_ptr<DatabaseObject> createEmpty() const override;                                                  \
        std::string_view typeName() const override { return #name; }                                                   \
        accessors                                                                                                      \
    };
#define NONE(number, name, base) TEMPLATE_OBJECT(number, name, base, )
#define ONE(number, name, base, first) TEMPLATE_OBJECT(number, name, base, FEATURE_ACCESSOR(first))
#define TWO(number, name, base, first, second)                                                                         \
    TEMPLATE_OBJECT(number, name, base, FEATURE_ACCESSOR(first) FEATURE_ACCESSOR(second))
TEMPLATES(NONE, ONE, TWO)
#undef TWO
#undef ONE
#undef NONE
#undef TEMPLATE_OBJECT
#undef FEATURE_ACCESSOR

}
