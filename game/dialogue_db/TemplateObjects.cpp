#include "game/dialogue_db/TemplateObjects.h"

namespace db {

#define TEMPLATE_OBJECT(number, ...)                                                                                   \
    TemplateObject##number::TemplateObject##number() = default;                                                        \
    TemplateObject##number::~TemplateObject##number() = default;                                                       \
    std::unique_ptr<DatabaseObject> TemplateObject##number::createEmpty() const {                                      \
        return std::make_unique<TemplateObject##number>();                                                             \
    }
TEMPLATES(TEMPLATE_OBJECT, TEMPLATE_OBJECT, TEMPLATE_OBJECT)
#undef TEMPLATE_OBJECT

}
