/*
 * Turns each row of a property table into an index and typed members of a class built on
 * Properties. PROPERTY_ACCESSORS picks the ACCESS_ macro for the row's kind, and the members it
 * declares read and write through get, set and their relatives with k<name> as the index. That
 * index has to be the row's position in the table, so both must come from the same rows in the
 * same order.
 */
#pragma once

#include "game/dialogue_db/Properties.h"

// Typed accessors for one row of a property table, by kind. The class has an index k<name> for each of its properties.
// Expanded only inside class bodies; `detail` is a value of an enum's type and of no use here for the others.
// A property is also read under its name in the story: line.stageDirection() is line.Text5().
#define PROPERTY_INDEX(kind, name, technicalName, detail) k##name,
// Pastes the kind onto ACCESS_, so a Text row with Text5 and stageDirection gives Text5Key(),
// Text5(), SetText5() and stageDirection(). With decltype(auto) the second name returns a
// reference where the first does.
#define PROPERTY_ACCESSORS(kind, name, technicalName, detail)                                                          \
    ACCESS_##kind(name, detail) decltype(auto) technicalName() const { return name(); }

#define ACCESS_VALUE(type, name)                                                                                       \
    type name() const { return get<type>(k##name); }                                                                   \
    void Set##name(type value) { set(k##name, value); }
// The getter refers into the slot, so a caller that needs the old value after a write has to copy
// it. Changing what a returned pointer points to bypasses set() and is not reported.
#define ACCESS_SHARED(type, name)                                                                                      \
    const type& name() const { return get<type>(k##name); }                                                            \
    void Set##name(type value) { set(k##name, std::move(value)); }

#define ACCESS_Text(name, detail)                                                                                      \
    const db::TextKey& name##Key() const { return get<db::TextKey>(k##name); }                                         \
    std::string name() const { return textOf(k##name); }                                                               \
    void Set##name(db::TextKey key) { set(k##name, std::move(key)); }
// Stored as int32_t because a slot has no alternative for enums. The casts do not check that the
// number is one of the enum's values.
#define ACCESS_Enum(name, detail)                                                                                      \
    decltype(db::detail) name() const { return static_cast<decltype(db::detail)>(get<int32_t>(k##name)); }             \
    void Set##name(decltype(db::detail) value) { set(k##name, static_cast<int32_t>(value)); }
#define ACCESS_Reference(name, detail)                                                                                 \
    engine::DatabaseObject* name() const { return reference(k##name); }                                                \
    void Set##name(const engine::DatabaseObject* object) { setReference(k##name, object); }
// The getter dereferences the holder's list, so the list must exist by then, through makeLists()
// or a write.
#define ACCESS_ReferenceList(name, detail)                                                                             \
    const engine::ObjectList& name() const { return list(k##name); }                                                   \
    void Set##name(engine::ObjectList objects) { setObjects(k##name, std::move(objects)); }

#define ACCESS_String(name, detail) ACCESS_SHARED(db::TextKey, name)
// The type must be exactly the slot's alternative for the kind: get() dereferences the result of
// get_if, which is null for another type.
#define ACCESS_Bool(name, detail) ACCESS_VALUE(bool, name)
#define ACCESS_Int(name, detail) ACCESS_VALUE(int32_t, name)
#define ACCESS_Uint(name, detail) ACCESS_VALUE(uint32_t, name)
#define ACCESS_Ulong(name, detail) ACCESS_VALUE(uint64_t, name)
#define ACCESS_Float(name, detail) ACCESS_VALUE(float, name)
#define ACCESS_Colour(name, detail) ACCESS_VALUE(engine::Color, name)
#define ACCESS_Vector(name, detail) ACCESS_VALUE(engine::Vec2, name)
#define ACCESS_Area(name, detail) ACCESS_VALUE(engine::Rect, name)
#define ACCESS_Time(name, detail) ACCESS_VALUE(engine::DateTime, name)
#define ACCESS_Picture(name, detail) ACCESS_SHARED(std::shared_ptr<engine::RectReference>, name)
#define ACCESS_Points(name, detail) ACCESS_SHARED(std::shared_ptr<engine::PointListValue>, name)
#define ACCESS_VectorList(name, detail) ACCESS_SHARED(db::SharedVector<engine::Vec2>, name)
#define ACCESS_RecordList(name, detail) ACCESS_SHARED(db::SharedVector<engine::PointRecord>, name)
#define ACCESS_ConditionPins(name, detail) ACCESS_SHARED(db::SharedVector<engine::ConditionPin>, name)
#define ACCESS_InstructionPins(name, detail) ACCESS_SHARED(db::SharedVector<engine::InstructionPin>, name)
#define ACCESS_Condition(name, detail) ACCESS_SHARED(std::shared_ptr<engine::ConditionScript>, name)
#define ACCESS_Instruction(name, detail) ACCESS_SHARED(std::shared_ptr<engine::InstructionScript>, name)
