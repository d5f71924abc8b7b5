/*
 * Builds everything the program knows about the story's enums from one list of types and one list
 * of values for each. The lists are expanded several times with different meanings of ENUM and
 * VALUE: into the enum types, into arrays of their value names, and into the link from a type to
 * its technical name. GetDisplayName follows that link from a typed value to textOf, which also
 * serves callers that have only a name and a number.
 */
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

// clang-format off
// The story project's enums: ENUM(type, technical name), and the values of each, counted from 0. Stored numbers are
// never checked, so every reader must tolerate others.
#define STORY_ENUMS(ENUM)                                                                                              \
    ENUM(ArticyEnumA, soundState)                                                                                      \
    ENUM(ArticyEnumB, textSet)                                                                                         \
    ENUM(ArticyAchievementId, achievement)                                                                             \
    ENUM(ArticyEnumD, loopShape)                                                                                       \
    ENUM(ArticyEnumE, journalTab)                                                                                      \
    ENUM(ArticyEnumF, anchor)                                                                                          \
    ENUM(ArticyEnumG, loopMode)                                                                                        \
    ENUM(ArticyEnumH, outlineStyle)                                                                                    \
    ENUM(ArticyEnumI, pageSide)                                                                                        \
    ENUM(ArticyEnumJ, visibilityMode)                                                                                  \
    ENUM(ArticyEnumK, drawStyle)                                                                                       \
    ENUM(ArticyEnumL, fact)                                                                                            \
    ENUM(ArticyEnumM, music)                                                                                           \
    ENUM(ArticyEnumN, selectionMode)                                                                                   \
    ENUM(ArticyIconKind, iconKind)                                                                                     \
    ENUM(ArticyIngredientCategory, ingredientCategory)                                                                 \
    ENUM(AmbienceId, ambience)                                                                                         \
    ENUM(SoundEffectId, sound)

// The place in a list is the stored number: Calm is 0 and Far is 3. Inserting or reordering values
// changes the meaning of numbers already stored, so new ones belong at the end.
#define VALUES_ArticyEnumA(V) \
    V(Calm) V(Near) V(Tense) V(Far)
#define VALUES_ArticyEnumB(V) \
    V(FirstMode) V(SecondMode)
// The numbered names keep the named ones at their places: CatchZonePoked is 37, OrderMissed 41,
// CatchZoneFull 46 and SpecialLine 47. Achievement48 is the last of 49.
#define VALUES_ArticyAchievementId(V) \
    V(Achievement0) V(Achievement1) V(Achievement2) V(Achievement3) V(Achievement4) V(Achievement5) \
    V(Achievement6) V(Achievement7) V(Achievement8) V(Achievement9) V(Achievement10) V(Achievement11) \
    V(Achievement12) V(Achievement13) V(Achievement14) V(Achievement15) V(Achievement16) V(Achievement17) \
    V(Achievement18) V(Achievement19) V(Achievement20) V(Achievement21) V(Achievement22) V(Achievement23) \
    V(Achievement24) V(Achievement25) V(Achievement26) V(Achievement27) V(Achievement28) V(Achievement29) \
    V(Achievement30) V(Achievement31) V(Achievement32) V(Achievement33) V(Achievement34) V(Achievement35) \
    V(Achievement36) V(CatchZonePoked) V(DrinkServed) V(LidMoved) V(Achievement40) V(OrderMissed) \
    V(RumorCompleted) V(ServedWithBase) V(Achievement44) V(Achievement45) V(CatchZoneFull) V(SpecialLine) \
    V(Achievement48)
#define VALUES_ArticyEnumD(V) \
    V(Round) V(Broken)
#define VALUES_ArticyEnumE(V) \
    V(Board) V(Rumors) V(Chart) V(Log) V(MixingItems) V(Characters) V(Collection) V(Entries)
#define VALUES_ArticyEnumF(V) \
    V(Start) V(Middle) V(End)
#define VALUES_ArticyEnumG(V) \
    V(Off) V(Hush) V(Low) V(Warm) V(Busy) V(Tight) V(Storm) V(Dawn)
#define VALUES_ArticyEnumH(V) \
    V(Solid) V(Dashed) V(Dotted)
#define VALUES_ArticyEnumI(V) \
    V(Left) V(Right)
#define VALUES_ArticyEnumJ(V) \
    V(Always) V(Selected) V(Never)
#define VALUES_ArticyEnumK(V) \
    V(Flat) V(Hatched)
// 0 means no fact. The order is not that of the journal's key suffixes: Debt is 7 here but stands
// third there, so neither can serve as an index into the other.
#define VALUES_ArticyEnumL(V) \
    V(NoFact) V(Name) V(Trade) V(Home) V(Fear) V(Wish) V(Friend) V(Debt) V(Secret)
#define VALUES_ArticyEnumM(V) \
    V(Silence) V(Hearth) V(Rain) V(Fiddle) V(Lullaby) V(Quarrel) V(Waltz) V(Fog) V(Feast) V(Farewell) V(Morning)
#define VALUES_ArticyEnumN(V) \
    V(Free) V(Locked)
// AnyKind is 7 and Bone 8, so a loop over the real kinds must not stop at AnyKind.
#define VALUES_ArticyIconKind(V) \
    V(NoKind) V(Leaf) V(Feather) V(Ember) V(Pebble) V(Bread) V(Ribbon) V(AnyKind) V(Bone)
// None is the last value, 5, and not 0 as NoKind and NoFact are. A zeroed category therefore means
// Honey.
#define VALUES_ArticyIngredientCategory(V) \
    V(Honey) V(Thorn) V(Smoke) V(Moss) V(Salt) V(None)
// There is no value for silence here: 0 is already Fireside.
#define VALUES_AmbienceId(V) \
    V(Fireside) V(Drizzle) V(Gale) V(Night) V(FirstLight)
// NoSound is 0 and Chime 26.
#define VALUES_SoundEffectId(V) \
    V(NoSound) V(DoorOpens) V(DoorCloses) V(Knock) V(GlassDown) V(Pour) V(Steps) V(Bell) V(Coins) V(Paper) \
    V(Chair) V(Cough) V(Laugh) V(Sigh) V(Cat) V(Thunder) V(Crackle) V(Key) V(Clock) V(Bird) V(Splash) V(Broom) \
    V(Cork) V(Spoon) V(Whistle) V(Snore) V(Chime)
// clang-format on

namespace db {

#define VALUE(name) name,
// Gives, for example, enum class ArticyEnumI : int32_t { Left, Right, }. The fixed underlying type
// lets an enum hold any int32_t, so a stored number outside the list can be cast without undefined
// behaviour and is still there to be checked later.
#define ENUM(type, technicalName) enum class type : int32_t { VALUES_##type(VALUE) };
STORY_ENUMS(ENUM)
#undef ENUM
#undef VALUE

#define VALUE(name) #name,
#define ENUM(type, technicalName)                                                                                      \
    constexpr auto enumNames(type) { return std::to_array<std::string_view>({VALUES_##type(VALUE)}); }
STORY_ENUMS(ENUM)
#undef ENUM
#undef VALUE

struct EnumDefinition {
    std::string_view technicalName;
    // The span does not own the names; it needs an array that lives as long as the definition. As
    // the bare value name is the text key, two enums with a value of the same name would ask for
    // the same text.
    std::span<const std::string_view> values; // by number; each is also the key of what the player reads
};
const EnumDefinition* findEnum(std::string_view technicalName); // null, and logged, when there is none

// Declared but not defined, so that GetDisplayName with a type outside STORY_ENUMS fails to
// compile instead of looking up a wrong name.
template <class E> struct EnumNameOf;
#define ENUM(type, name)                                                                                               \
    template <> struct EnumNameOf<type> { static constexpr std::string_view value = #name; };
STORY_ENUMS(ENUM)
#undef ENUM

// What the player reads for a value of any of these enums.
struct ArticyEnumDisplayNames {
    // GetDisplayName(ArticyEnumI::Right) becomes textOf("pageSide", 1), which resolves the key
    // Right. The value is not checked here, since textOf does that for both ways in.
    template <class E> static std::string GetDisplayName(E value) {
        return textOf(EnumNameOf<E>::value, static_cast<int32_t>(value));
    }
    static std::string textOf(std::string_view enumName, int32_t number); // empty, and logged, when there is none
};

}
