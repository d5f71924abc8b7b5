/*
 * Expands the row lists of the features and object types into constant tables at compile time.
 * Each list becomes an array of PropDef and a PropertyTable that only views it, and the order of
 * the rows fixes the index of each property.
 */
#pragma once

#include "game/dialogue_db/FeatureTable.h"
#include "game/dialogue_db/ObjectTypeTable.h"
#include "game/dialogue_db/Properties.h"

// The tables of properties as data: kFeature00 … and kObjectType00 …
namespace db {

// What references may name. Several properties share each of these.
inline constexpr Permitted kTypes1 = only("Character");
inline constexpr Permitted kTypes2 = only("RumorGroup");
inline constexpr Permitted kTypes3 = only("Recipe, MixingItem");
inline constexpr Permitted kTypes4 = only("Character, RumorGroup, RumorPiece, Recipe, MixingItem, KeyedText, Saying");
inline constexpr Permitted kTypes5 = only("CollectionItem");
inline constexpr Permitted kTypes6 = only("Recipe");
inline constexpr Permitted kTypes7 = only("RumorPiece");
// Fills types and leaves moreTypes empty, the reverse of only().
inline constexpr Permitted kTypesB{.types = "Conversation"};
inline constexpr Permitted kFlowTypes = only("Conversation, Speech, Step");

// The names become strings, but detail stays an expression: its type, Permitted or an enum,
// selects the PropDef constructor.
#define P(kind, member, technicalName, detail) PropDef(Kind::kind, #member, #technicalName, detail),
#define FEATURE(number, name)                                                                                          \
    inline constexpr PropDef kFeatureRows##number[] = {FEATURE_##number(P)};                                           \
    inline constexpr PropertyTable kFeature##number{"Feature" #number, kFeatureRows##number};
// With reportsAs empty, changes are reported under the technical name; a feature numbered 07
// reports as "Feature07" and the member.
#define OBJECT_TYPE(number, name, base, needsLists)                                                                    \
    inline constexpr PropDef kObjectTypeRows##number[] = {OBJECT_TYPE_##number(P)};                                    \
    inline constexpr PropertyTable kObjectType##number{"", kObjectTypeRows##number};
FEATURES(FEATURE)
OBJECT_TYPES(OBJECT_TYPE)
#undef OBJECT_TYPE
#undef FEATURE
#undef P

}
