/*
 * Holds the data model of the story's objects as macro lists: a PROPERTY_ macro describes one
 * property, an OBJECT_TYPE_ macro strings together those of one type, and OBJECT_TYPES lists the
 * types. Whoever uses a list passes in a macro of its own and gets one expansion per entry;
 * ObjectTypes.h makes the classes with their index enums and accessors this way, ObjectTypes.cpp
 * the constructors. The kind, the first argument of P, decides how Properties holds, loads, copies
 * and reports a value. The place in a type's list gives a property its index, so moving an entry
 * changes the index of others.
 */
#pragma once

// clang-format off
// The properties of database objects, P(kind, name, technical name, detail), and the types made of them:
// OBJECT_TYPE(number, name in the story's files, base class,
// whether a copy fails while one of its lists was never set). The order is fixed.
#define PROPERTY_Text1(P) P(Text, Text1, title, kAny)
#define PROPERTY_Text2(P) P(Text, Text2, text, kAny)
#define PROPERTY_Text3(P) P(Text, Text3, subject, kAny)
#define PROPERTY_Text4(P) P(Text, Text4, menuText, kAny)
#define PROPERTY_Text5(P) P(Text, Text5, stageDirection, kAny)
// A String is held as a text key just like a Text, but reading it by name gives the key itself,
// where a Text is resolved first.
#define PROPERTY_String1(P) P(String, String1, remark, kAny)
#define PROPERTY_Color1(P) P(Colour, Color1, color, kAny)
#define PROPERTY_Color2(P) P(Colour, Color2, outlineColor, kAny)
#define PROPERTY_Color3(P) P(Colour, Color3, textColor, kAny)
#define PROPERTY_Vec1(P) P(Vector, Vec1, size, kAny)
#define PROPERTY_Vec2(P) P(Vector, Vec2, position, kAny)
// A Float or Int from a story file must lie between the lowest and highest number permitted for
// its property; otherwise the loader gets an error and the slot keeps what it held.
#define PROPERTY_Float1(P) P(Float, Float1, depth, kAny)
#define PROPERTY_Float2(P) P(Float, Float2, outlineWidth, kAny)
#define PROPERTY_Float3(P) P(Float, Float3, delay, kAny)
#define PROPERTY_Float4(P) P(Float, Float4, spotSize, kAny)
#define PROPERTY_Float5(P) P(Float, Float5, fontSize, kAny)
#define PROPERTY_Float6(P) P(Float, Float6, startCap, kAny)
#define PROPERTY_Float7(P) P(Float, Float7, endCap, kAny)
#define PROPERTY_Uint1(P) P(Uint, Uint1, shortId, kAny)
// flowKindOf takes a type with pins and no script for a jump as soon as it has a Ulong, so adding
// a property of this kind to another such type would turn that into a jump too.
#define PROPERTY_Ulong1(P) P(Ulong, Ulong1, targetPin, kAny)
#define PROPERTY_Bool1(P) P(Bool, Bool1, showsName, kAny)
#define PROPERTY_Bool2(P) P(Bool, Bool2, visible, kAny)
// Int is the one kind with a separate value for files that leave it out: startLoading puts it in
// place before the file is read.
#define PROPERTY_Int1(P) P(Int, Int1, layer, kAny)
#define PROPERTY_Int2(P) P(Int, Int2, columns, kAny)
#define PROPERTY_Int3(P) P(Int, Int3, rows, kAny)
#define PROPERTY_Rect1(P) P(Area, Rect1, box, kAny)
#define PROPERTY_DateTime1(P) P(Time, DateTime1, written, kAny)
// An enum is held as an int32_t. A story file may give a whole number or the name of a value, and
// a name becomes its position in the enum's list, counted from 0.
#define PROPERTY_Enum1(P) P(Enum, Enum1, drawStyle, ArticyEnumK())
#define PROPERTY_Enum2(P) P(Enum, Enum2, selectable, ArticyEnumN())
#define PROPERTY_Enum3(P) P(Enum, Enum3, outlineStyle, ArticyEnumH())
#define PROPERTY_Enum4(P) P(Enum, Enum4, visibility, ArticyEnumJ())
#define PROPERTY_Enum5(P) P(Enum, Enum5, anchorAcross, ArticyEnumF())
#define PROPERTY_Enum6(P) P(Enum, Enum6, anchorDown, ArticyEnumF())
#define PROPERTY_RectRef1(P) P(Picture, RectRef1, picture, kAny)
#define PROPERTY_PointValue1(P) P(Points, PointValue1, shape, kAny)
// Vector, record and pin lists start as null, which is not the same as empty: a copy may fail on
// null, but it takes an empty list as it is.
#define PROPERTY_VecList1(P) P(VectorList, VecList1, corners, kAny)
#define PROPERTY_RecordList1(P) P(RecordList, RecordList1, strokes, kAny)
// Sits in a ReferenceListHolder, which starts as an empty holder and not as a null list, so the
// check for lists that were never set passes it by.
#define PROPERTY_RefList1(P) P(ReferenceList, RefList1, attachments, kAny)
// The permitted type becomes a constraint that the loader gets along with the reference. It
// applies to loading only; setReference does not look at it.
#define PROPERTY_Reference1(P) P(Reference, Reference1, speaker, only("Character"))
#define PROPERTY_Reference2(P) P(Reference, Reference2, target, kAny)
#define PROPERTY_Reference3(P) P(Reference, Reference3, linked, kAny)
// Pins are found by the type of list they are held in, not by name, so a type should have no more
// than one list of entrances and one of exits.
#define PROPERTY_Pins1(P) P(ConditionPins, Pins1, entrances, kAny)
#define PROPERTY_Pins2(P) P(InstructionPins, Pins2, exits, kAny)
// Two definitions of one property: name and technical name are the same, but the kind makes it a
// test in type 01 and an instruction in type 08. A type can list only one of them, since both
// would declare Script1.
#define PROPERTY_Script1_01(P) P(Condition, Script1, script, kAny)
#define PROPERTY_Script1_08(P) P(Instruction, Script1, script, kAny)

#define OBJECT_TYPE_00(P) \
    PROPERTY_Text3(P) PROPERTY_DateTime1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) PROPERTY_String1(P) \
    PROPERTY_Vec2(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) PROPERTY_Uint1(P)
// Entrances together with a Condition script make this a condition for the flow, so loading gives
// it at least two exits: index 0 for "next" and index 1 for "otherwise".
#define OBJECT_TYPE_01(P) \
    PROPERTY_Text1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) \
    PROPERTY_Uint1(P) PROPERTY_Script1_01(P) PROPERTY_Color1(P) PROPERTY_Pins1(P) PROPERTY_Pins2(P)
// Has pins but neither a script nor a Ulong, so the flow pauses here; the same goes for types 03,
// 06 and 07.
#define OBJECT_TYPE_02(P) \
    PROPERTY_RefList1(P) PROPERTY_Text1(P) PROPERTY_RectRef1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) \
    PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) PROPERTY_Uint1(P) PROPERTY_Pins1(P) \
    PROPERTY_Pins2(P)
#define OBJECT_TYPE_03(P) \
    PROPERTY_Text4(P) PROPERTY_Text5(P) PROPERTY_Reference1(P) PROPERTY_Float3(P) PROPERTY_Color1(P) \
    PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) PROPERTY_Uint1(P) \
    PROPERTY_Pins1(P) PROPERTY_Pins2(P)
#define OBJECT_TYPE_04(P) \
    PROPERTY_Text1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) \
    PROPERTY_Vec1(P) PROPERTY_Uint1(P)
// Types 11 and 16 have the same ten properties in another order: RectRef1 has index 8 here but 2
// in both of those. An index therefore means nothing without its type.
#define OBJECT_TYPE_05(P) \
    PROPERTY_RefList1(P) PROPERTY_Text1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Vec2(P) \
    PROPERTY_Float1(P) PROPERTY_Vec1(P) PROPERTY_RectRef1(P) PROPERTY_Uint1(P)
// The same list as type 02, yet each type has a table of its own, and copyInto compares tables by
// address. Copying from one to the other throws.
#define OBJECT_TYPE_06(P) \
    PROPERTY_RefList1(P) PROPERTY_Text1(P) PROPERTY_RectRef1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) \
    PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) PROPERTY_Uint1(P) PROPERTY_Pins1(P) \
    PROPERTY_Pins2(P)
#define OBJECT_TYPE_07(P) \
    PROPERTY_Text1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) \
    PROPERTY_Vec1(P) PROPERTY_Uint1(P) PROPERTY_Pins1(P) PROPERTY_Pins2(P)
#define OBJECT_TYPE_08(P) \
    PROPERTY_Text1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) \
    PROPERTY_Uint1(P) PROPERTY_Script1_08(P) PROPERTY_Color1(P) PROPERTY_Pins1(P) PROPERTY_Pins2(P)
// The only type with a Ulong. Together with Reference2 it forms the target that jumpTarget
// returns.
#define OBJECT_TYPE_09(P) \
    PROPERTY_Color1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) \
    PROPERTY_Uint1(P) PROPERTY_Reference2(P) PROPERTY_Ulong1(P) PROPERTY_Pins1(P) PROPERTY_Pins2(P)
// Shares Reference2 with the jump but has no pins, so its flow kind is None and jumpTarget returns
// an empty target.
#define OBJECT_TYPE_10(P) \
    PROPERTY_Color1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) \
    PROPERTY_Reference2(P) PROPERTY_Uint1(P) PROPERTY_Enum2(P) PROPERTY_Bool1(P) PROPERTY_Color3(P) PROPERTY_Int1(P) \
    PROPERTY_Enum4(P) PROPERTY_Bool2(P)
#define OBJECT_TYPE_11(P) \
    PROPERTY_RefList1(P) PROPERTY_Text1(P) PROPERTY_RectRef1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) \
    PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) PROPERTY_Uint1(P)
// Its two lists may still be null when it is copied: the type is entered with false below, so the
// copy gets null as well.
#define OBJECT_TYPE_12(P) \
    PROPERTY_Text1(P) PROPERTY_RectRef1(P) PROPERTY_RecordList1(P) PROPERTY_VecList1(P) PROPERTY_PointValue1(P) \
    PROPERTY_Enum1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) \
    PROPERTY_Uint1(P) PROPERTY_Enum2(P) PROPERTY_Color2(P) PROPERTY_Float2(P) PROPERTY_Enum3(P) PROPERTY_Enum4(P) \
    PROPERTY_Bool2(P) PROPERTY_Rect1(P) PROPERTY_Float5(P) PROPERTY_Reference3(P) PROPERTY_Int2(P) PROPERTY_Int3(P) \
    PROPERTY_Bool1(P) PROPERTY_Color3(P) PROPERTY_Int1(P)
#define OBJECT_TYPE_13(P) \
    PROPERTY_Text1(P) PROPERTY_RectRef1(P) PROPERTY_RecordList1(P) PROPERTY_VecList1(P) PROPERTY_PointValue1(P) \
    PROPERTY_Enum1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) \
    PROPERTY_Uint1(P) PROPERTY_Enum2(P) PROPERTY_Color2(P) PROPERTY_Float2(P) PROPERTY_Enum3(P) PROPERTY_Enum4(P) \
    PROPERTY_Float6(P) PROPERTY_Float7(P) PROPERTY_Bool2(P)
#define OBJECT_TYPE_14(P) \
    PROPERTY_Text1(P) PROPERTY_RectRef1(P) PROPERTY_VecList1(P) PROPERTY_PointValue1(P) PROPERTY_Color1(P) \
    PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) PROPERTY_Uint1(P) PROPERTY_Enum2(P) \
    PROPERTY_Enum4(P) PROPERTY_Bool1(P) PROPERTY_Color3(P) PROPERTY_Int1(P) PROPERTY_Bool2(P) PROPERTY_Color2(P) \
    PROPERTY_Float2(P) PROPERTY_Enum3(P) PROPERTY_Enum5(P) PROPERTY_Enum6(P) PROPERTY_Float4(P)
#define OBJECT_TYPE_15(P) \
    PROPERTY_Text1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) \
    PROPERTY_Vec1(P) PROPERTY_RectRef1(P) PROPERTY_Uint1(P) PROPERTY_Enum2(P) PROPERTY_Bool1(P) PROPERTY_Color3(P) \
    PROPERTY_Int1(P) PROPERTY_Color2(P) PROPERTY_Float2(P) PROPERTY_Enum3(P) PROPERTY_Bool2(P) PROPERTY_Enum4(P)
#define OBJECT_TYPE_16(P) \
    PROPERTY_Text1(P) PROPERTY_RefList1(P) PROPERTY_RectRef1(P) PROPERTY_Color1(P) PROPERTY_Text2(P) \
    PROPERTY_String1(P) PROPERTY_Vec2(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) PROPERTY_Uint1(P)
#define OBJECT_TYPE_17(P) \
    PROPERTY_Text1(P) PROPERTY_String1(P) PROPERTY_Uint1(P) PROPERTY_Float1(P)
#define OBJECT_TYPE_18(P) \
    PROPERTY_Text1(P) PROPERTY_RectRef1(P) PROPERTY_VecList1(P) PROPERTY_PointValue1(P) PROPERTY_Enum1(P) \
    PROPERTY_Color1(P) PROPERTY_Text2(P) PROPERTY_String1(P) PROPERTY_Float1(P) PROPERTY_Vec1(P) PROPERTY_Uint1(P) \
    PROPERTY_Enum2(P) PROPERTY_Color2(P) PROPERTY_Float2(P) PROPERTY_Enum3(P) PROPERTY_Bool1(P) PROPERTY_Color3(P) \
    PROPERTY_Int1(P) PROPERTY_Bool2(P) PROPERTY_Enum4(P)

// The last argument matters only to types with vector, record or pin lists. Of those entered with
// true, these are 01, 02, 03, 07 and 18; types 00, 05 and 17 have no such list, so the flag
// changes nothing for them.
#define OBJECT_TYPES(OBJECT_TYPE) \
    OBJECT_TYPE(00, Revision, ObjectType, true) OBJECT_TYPE(01, Condition, ConditionNode, true) \
    OBJECT_TYPE(02, Chapter, ObjectType, true) OBJECT_TYPE(03, Speech, ObjectType, true) \
    OBJECT_TYPE(04, Shelf, ObjectType, false) OBJECT_TYPE(05, Thing, ObjectType, true) \
    OBJECT_TYPE(06, Conversation, ObjectType, false) OBJECT_TYPE(07, Step, ObjectType, true) \
    OBJECT_TYPE(08, Instruction, InstructionNode, false) OBJECT_TYPE(09, Jump, ObjectType, false) \
    OBJECT_TYPE(10, MapLink, ObjectType, false) OBJECT_TYPE(11, Place, ObjectType, false) \
    OBJECT_TYPE(12, MapSign, ObjectType, false) OBJECT_TYPE(13, MapPath, ObjectType, false) \
    OBJECT_TYPE(14, MapSpot, ObjectType, false) OBJECT_TYPE(15, MapPicture, ObjectType, false) \
    OBJECT_TYPE(16, Picture, ObjectType, false) OBJECT_TYPE(17, IndexPage, ObjectType, true) \
    OBJECT_TYPE(18, MapArea, ObjectType, true)
