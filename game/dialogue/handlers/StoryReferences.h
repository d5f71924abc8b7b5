#pragma once

#include "engine/core/Errors.h"
#include "game/dialogue_db/TemplateObjects.h"

// What a node refers to, as the kind it must be. An object of another kind is a mistake in the story: the error names
// both, the node is left out, and the conversation goes on.
template <class T> const T& required(const engine::DatabaseObject* referenced, const engine::DatabaseObject& node) {
    if (const auto* object = dynamic_cast<const T*>(referenced)) return *object;
    throw engine::InvalidOperation(node.technicalName() + " refers to " +
                                   (referenced ? referenced->technicalName() + ", which is no " : "no ") +
                                   std::string(engine::simpleName<T>()));
}
inline std::string characterKey(const engine::DatabaseObject* referenced, const engine::DatabaseObject& node) {
    return required<db::Character>(referenced, node).guest().key();
}
