#pragma once

#include "engine/core/Errors.h"
#include "game/dialogue_db/TemplateObjects.h"

using namespace engine;

// What a node refers to, as the kind it must be. An object of another kind is a mistake in the story: the error names
// both, the node is left out, and the conversation goes on.
template <class T> const T& required(const DatabaseObject* referenced, const DatabaseObject& node) {
    if (const auto* object = dynamic_cast<const T*>(referenced)) return *object;
    throw InvalidOperation(node.technicalName() + " refers to " +
                           (referenced ? referenced->technicalName() + ", which is no " : "no ") +
                           std::string(T().typeName()));
}
inline std::string characterKey(const DatabaseObject* referenced, const DatabaseObject& node) {
    return required<db::Character>(referenced, node).guest().key();
}
