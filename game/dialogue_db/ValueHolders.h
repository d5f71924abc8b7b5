#pragma once

#include "engine/dialogue/Pins.h"
#include "game/dialogue_db/FeatureTable.h"
#include "game/dialogue_db/ObjectTypeTable.h"
#include "game/dialogue_db/StoryEnums.h"
#include "game/dialogue_db/TemplateTable.h"

// One holder class for every type of the story's database, named after what it holds: Feature07Holder holds a
// Feature07.
namespace db {

#define HOLDER(type)                                                                                                   \
    struct type##Holder : engine::ValueHolder<std::shared_ptr<type>> {};
#define LIST_HOLDER(type)                                                                                              \
    struct type##ListHolder : engine::ValueHolder<std::shared_ptr<std::vector<type>>> {};

#define ENUM(type, technicalName)                                                                                      \
    struct type##Holder : engine::ValueHolder<type> {};
STORY_ENUMS(ENUM)
#undef ENUM

#define FEATURE(number, name)                                                                                          \
    class Feature##number;                                                                                             \
    HOLDER(Feature##number)
FEATURES(FEATURE)
#undef FEATURE

#define OBJECT_TYPE(number, ...)                                                                                       \
    class ObjectType##number;                                                                                          \
    HOLDER(ObjectType##number)
OBJECT_TYPES(OBJECT_TYPE)
#undef OBJECT_TYPE

#define TEMPLATE(number, ...)                                                                                          \
    class Template##number;                                                                                            \
    class TemplateObject##number;                                                                                      \
    HOLDER(Template##number)                                                                                           \
    HOLDER(TemplateObject##number)
TEMPLATES(TEMPLATE, TEMPLATE, TEMPLATE)
#undef TEMPLATE

using engine::ConditionPin, engine::Connection, engine::ConnectionVariant, engine::InstructionPin, engine::PointRecord;
HOLDER(ConditionPin)
HOLDER(InstructionPin)
HOLDER(Connection)
HOLDER(ConnectionVariant)
HOLDER(PointRecord)
LIST_HOLDER(ConditionPin)
LIST_HOLDER(InstructionPin)
LIST_HOLDER(Connection)
LIST_HOLDER(PointRecord)
using Vector2 = engine::Vec2;
LIST_HOLDER(Vector2)

#undef LIST_HOLDER
#undef HOLDER

}
