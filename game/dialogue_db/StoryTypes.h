#pragma once

#include "game/dialogue_db/ObjectTypeTable.h"
#include "game/dialogue_db/TemplateTable.h"

// Every type of object in the story, under its name in the story's files: db::Conversation is ObjectType06,
// db::SpokenLine is TemplateObject05. TemplateObjects.h defines them.
namespace db {

#define STORY_TYPE(number, name, ...)                                                                                  \
    class ObjectType##number;                                                                                          \
    using name = ObjectType##number;
OBJECT_TYPES(STORY_TYPE)
#undef STORY_TYPE

#define STORY_TYPE(number, name, ...)                                                                                  \
    class TemplateObject##number;                                                                                      \
    using name = TemplateObject##number;
TEMPLATES(STORY_TYPE, STORY_TYPE, STORY_TYPE)
#undef STORY_TYPE

}
