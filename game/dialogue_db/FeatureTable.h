#pragma once

// clang-format off
// Every feature: FEATURE(number, name), and its properties as P(kind, name, technical name, detail). The detail is a
// value of the enum, the permitted range of a number or the permitted types of a reference. The order is fixed: copies
// and access by name follow it. A technical name that stands in several features is the same one on purpose.
#define FEATURE_NAME_00 noteCompletion
#define FEATURE_00(P) \
    P(Bool, Bool1, raisesFlag, kAny) P(Text, Text1, finishedNote, kAny)
#define FEATURE_NAME_01 order
#define FEATURE_01(P) \
    P(Bool, Bool1, singleOrder, kAny) P(Reference, Reference1, wanted, kTypes3) \
    P(Enum, Enum1, mainTaste, ArticyIngredientCategory()) P(Enum, Enum2, sideTaste, ArticyIngredientCategory()) \
    P(Enum, Enum3, wantedVessel, ArticyIconKind()) P(Enum, Enum4, soundState, ArticyEnumA())
#define FEATURE_NAME_02 guest
#define FEATURE_02(P) \
    P(Text, Text1, key, kAny) P(Text, Text2, firstImpression, kAny) P(Float, Float1, secondsPerLetter, atLeast(-1)) \
    P(ReferenceList, List1, sayings, only("Saying")) P(Text, Text3, birthplace, kAny) P(Text, Text4, trade, kAny) \
    P(Text, Text5, habit, kAny) P(Text, Text6, fear, kAny) P(Text, Text7, wish, kAny) \
    P(Text, Text8, companion, kAny) P(Text, Text9, song, kAny) \
    P(Enum, Enum1, favouriteTaste, ArticyIngredientCategory()) \
    P(Enum, Enum2, secondTaste, ArticyIngredientCategory()) P(Text, Text10, smell, kAny) \
    P(Text, Text11, luggage, kAny) P(Bool, Bool1, marked, kAny) P(Text, Text12, nameVariable, kAny) \
    P(Bool, Bool2, countsNothing, kAny) P(Bool, Bool3, inSecondMode, kAny) \
    P(Int, Int1, firstNameVariant, atLeast(-1))
#define FEATURE_NAME_03 nameList
#define FEATURE_03(P) \
    P(ReferenceList, List1, characters, kTypes1)
#define FEATURE_NAME_04 visit
#define FEATURE_04(P) \
    P(Reference, Reference1, character, kTypes1) P(Int, Int1, pose, between(0, 100)) P(Int, Int2, outfit, atLeast(0)) \
    P(Int, Int3, mood, atLeast(0)) P(Int, Int4, seat, keptUnlessGiven()) P(Text, Text1, flags, kAny)
#define FEATURE_NAME_05 departure
#define FEATURE_05(P) \
    P(Reference, Reference1, character, kTypes1)
#define FEATURE_NAME_06 line
#define FEATURE_06(P) \
    P(Int, Int1, pose, between(0, 100)) P(Int, Int2, outfit, keptUnlessGiven()) \
    P(Int, Int3, mood, keptUnlessGiven()) P(Int, Int4, seat, keptUnlessGiven()) P(Enum, Enum1, sound, SoundEffectId())
#define FEATURE_NAME_07 edition
#define FEATURE_07(P) \
    P(Enum, Enum1, textSet, ArticyEnumB())
#define FEATURE_NAME_08 saying
#define FEATURE_08(P) \
    P(Text, Text1, words, kAny) P(Bool, Bool1, inSecondMode, kAny)
#define FEATURE_NAME_09 keyedText
#define FEATURE_09(P) \
    P(Enum, Enum1, icon, ArticyIconKind()) P(Text, Text1, entryKey, kAny) P(Text, Text2, body, kAny)
#define FEATURE_NAME_10 card
#define FEATURE_10(P) \
    P(Text, Text1, heading, kAny) P(Text, Text2, subheading, kAny) P(Text, Text3, place, kAny) \
    P(Text, Text4, hour, kAny) P(Text, Text5, weather, kAny) P(Text, Text6, closing, kAny) \
    P(Int, Int1, pictureIndex, atLeast(-1)) P(Bool, Bool1, skipsPage, kAny) \
    P(Enum, Enum1, phaseSound, ArticyEnumA()) P(Enum, Enum2, ambience, AmbienceId()) \
    P(Enum, Enum3, loopValue, ArticyEnumA()) P(Bool, Bool2, playsLoop, kAny) \
    P(Reference, Reference1, presentation, only("StagePresentation"))
#define FEATURE_NAME_11 extra
#define FEATURE_11(P) \
    P(Bool, Bool1, hidden, kAny) P(Text, Text1, label, kAny) P(Bool, Bool2, locked, kAny) \
    P(Int, Int1, rank, atLeast(-1))
#define FEATURE_NAME_12 collectionItem
#define FEATURE_12(P) \
    P(Text, Text1, itemLabel, kAny) P(Text, Text2, itemStory, kAny) P(Float, Float1, sortOrder, atLeast(-1)) \
    P(Enum, Enum1, itemTaste, ArticyIngredientCategory())
#define FEATURE_NAME_13 reaction
#define FEATURE_13(P) \
    P(Text, Text1, reactionText, kAny) P(Reference, Reference1, recipe, only("Recipe")) \
    P(Int, Int1, minPortions, atLeast(-1)) P(Int, Int2, maxPortions, atLeast(-1)) \
    P(Int, Int3, minRepeats, atLeast(-1)) P(Bool, Bool1, notWithMatchingBase, kAny) \
    P(Bool, Bool2, whilePouring, kAny)
#define FEATURE_NAME_14 journalEntry
#define FEATURE_14(P) \
    P(Reference, Reference1, group, kTypes2) P(Text, Text1, entryTitle, kAny) P(Text, Text2, entryId, kAny) \
    P(Text, Text3, body, kAny)
#define FEATURE_NAME_15 noteRemoval
#define FEATURE_15(P) \
    P(Text, Text1, key, kAny)
#define FEATURE_NAME_16 announcement
#define FEATURE_16(P) \
    P(Bool, Bool1, asksFirst, kAny) P(Text, Text1, question, kAny) P(Enum, Enum1, music, ArticyEnumM()) \
    P(ReferenceList, List1, notices, only("Notice")) P(Bool, Bool2, promptOption, kAny)
#define FEATURE_NAME_17 bookOpening
#define FEATURE_17(P) \
    P(Enum, Enum1, journalTab, ArticyEnumE())
#define FEATURE_NAME_18 request
#define FEATURE_18(P) \
    P(Text, Text1, requestText, kAny) P(Reference, Reference1, continuation, kFlowTypes) \
    P(Reference, Reference2, alternative, kFlowTypes) P(Text, Text2, body, kAny) P(Bool, Bool1, countsMore, kAny) \
    P(Enum, Enum1, mainTaste, ArticyIngredientCategory()) P(Enum, Enum2, sideTaste, ArticyIngredientCategory()) \
    P(Enum, Enum3, baseKind, ArticyIconKind())
#define FEATURE_NAME_19 meeting
#define FEATURE_19(P) \
    P(Reference, Reference1, character, kTypes1) P(Reference, Reference2, group, kTypes2)
#define FEATURE_NAME_20 rumorGroup
#define FEATURE_20(P) \
    P(Text, Text1, groupTitle, kAny) P(Text, Text2, groupName, kAny) \
    P(ReferenceList, List1, requests, only("Request")) P(ReferenceList, List2, rumors, kTypes7) \
    P(Text, Text3, groupKey, kAny) P(Text, Text4, conclusion, kAny) P(Bool, Bool1, important, kAny)
#define FEATURE_NAME_21 drink
#define FEATURE_21(P) \
    P(Text, Text1, catalogueKey, kAny) P(Int, Int1, moss, atLeast(-1)) P(Text, Text2, origin, kAny) \
    P(Int, Int2, thorn, atLeast(-1)) P(Int, Int3, honey, atLeast(-1)) P(Int, Int4, salt, atLeast(-1)) \
    P(Int, Int5, smoke, atLeast(-1)) P(Bool, Bool1, known, kAny) P(Bool, Bool2, leftToChance, kAny) \
    P(Bool, Bool3, inSecondMode, kAny)
#define FEATURE_NAME_22 outcome
#define FEATURE_22(P) \
    P(Reference, Reference1, group, kTypes2)
#define FEATURE_NAME_23 introduction
#define FEATURE_23(P) \
    P(ReferenceList, List1, characters, kTypes1) P(Text, Text1, nameNote, kAny) \
    P(Int, Int1, nameVariant, atLeast(-1))
#define FEATURE_NAME_24 discovery
#define FEATURE_24(P) \
    P(Reference, Reference1, character, kTypes1) P(Enum, Enum1, fact, ArticyEnumL()) \
    P(Reference, Reference2, about, kTypes4)
#define FEATURE_NAME_25 hearsay
#define FEATURE_25(P) \
    P(Text, Text1, rumorKey, kAny) P(Text, Text2, body, kAny) P(Int, Int1, piece, atLeast(-1))
#define FEATURE_NAME_26 soundLoop
#define FEATURE_26(P) \
    P(Enum, Enum1, loopMode, ArticyEnumG()) P(Enum, Enum2, loopShape, ArticyEnumD()) P(Bool, Bool1, delayed, kAny) \
    P(Enum, Enum3, soundState, ArticyEnumA())
#define FEATURE_NAME_27 keyHandover
#define FEATURE_27(P) \
    P(Int, Int1, keyNumber, between(0, 2)) P(Reference, Reference1, character, kTypes1)
#define FEATURE_NAME_28 notice
#define FEATURE_28(P) \
    P(Text, Text1, key, kAny) P(Bool, Bool1, atOnce, kAny)
#define FEATURE_NAME_29 bookmark
#define FEATURE_29(P) \
    P(Reference, Reference1, markedGroup, kTypes2)
#define FEATURE_NAME_30 ingredient
#define FEATURE_30(P) \
    P(Enum, Enum1, category, ArticyIngredientCategory()) P(Text, Text1, entryKey, kAny) P(Text, Text2, body, kAny) \
    P(Float, Float1, sortOrder, atLeast(-1))
#define FEATURE_NAME_31 stage
#define FEATURE_31(P) \
    P(Text, Text1, stageTitle, kAny) P(Text, Text2, stageText, kAny) P(Text, Text3, caption, kAny) \
    P(Int, Int1, pictureIndex, atLeast(-1))
#define FEATURE_NAME_32 beginning
#define FEATURE_32(P) \
    P(Reference, Reference1, secondStart, kTypesB) P(Reference, Reference2, prologue, kTypesB) \
    P(Reference, Reference3, interlude, kTypesB) P(Reference, Reference4, epilogue, kTypesB) \
    P(Text, Text1, caption, kAny) P(Text, Text2, heading, kAny) P(Text, Text3, subheading, kAny) \
    P(Int, Int1, pictureIndex, atLeast(-1)) P(Reference, Reference5, presentation, only("StagePresentation")) \
    P(Reference, Reference6, firstStart, only("Conversation")) \
    P(Reference, Reference7, secondModeCard, only("PhaseStart"))
#define FEATURE_NAME_33 mixingItem
#define FEATURE_33(P) \
    P(Text, Text1, key, kAny) P(Text, Text2, material, kAny) P(Text, Text3, provenance, kAny) \
    P(Int, Int1, addsMoss, atLeast(-1)) P(Int, Int2, addsHoney, atLeast(-1)) P(Int, Int3, addsThorn, atLeast(-1)) \
    P(Int, Int4, addsSmoke, atLeast(-1)) P(Int, Int5, addsSalt, atLeast(-1)) \
    P(Enum, Enum1, itemKind, ArticyIconKind()) P(Bool, Bool1, inSecondMode, kAny)
#define FEATURE_NAME_34 feat
#define FEATURE_34(P) \
    P(Enum, Enum1, achievement, ArticyAchievementId())
#define FEATURE_NAME_35 firstMeetings
#define FEATURE_35(P) \
    P(ReferenceList, List1, discovered, kTypes1)
#define FEATURE_NAME_36 keepsakes
#define FEATURE_36(P) \
    P(ReferenceList, List1, keptItems, kTypes5)
#define FEATURE_NAME_37 recipeGain
#define FEATURE_37(P) \
    P(ReferenceList, List1, recipes, kTypes6)
#define FEATURE_NAME_38 rumorGain
#define FEATURE_38(P) \
    P(ReferenceList, List1, rumors, kTypes7)
#define FEATURE_NAME_39 itemGain
#define FEATURE_39(P) \
    P(Text, Text1, itemKey, kAny)
#define FEATURE_NAME_40 note
#define FEATURE_40(P) \
    P(Text, Text1, key, kAny)

#define FEATURES(F) \
    FEATURE_ROW(F, 00) FEATURE_ROW(F, 01) FEATURE_ROW(F, 02) FEATURE_ROW(F, 03) FEATURE_ROW(F, 04) FEATURE_ROW(F, 05) \
    FEATURE_ROW(F, 06) FEATURE_ROW(F, 07) FEATURE_ROW(F, 08) FEATURE_ROW(F, 09) FEATURE_ROW(F, 10) FEATURE_ROW(F, 11) \
    FEATURE_ROW(F, 12) FEATURE_ROW(F, 13) FEATURE_ROW(F, 14) FEATURE_ROW(F, 15) FEATURE_ROW(F, 16) FEATURE_ROW(F, 17) \
    FEATURE_ROW(F, 18) FEATURE_ROW(F, 19) FEATURE_ROW(F, 20) FEATURE_ROW(F, 21) FEATURE_ROW(F, 22) FEATURE_ROW(F, 23) \
    FEATURE_ROW(F, 24) FEATURE_ROW(F, 25) FEATURE_ROW(F, 26) FEATURE_ROW(F, 27) FEATURE_ROW(F, 28) FEATURE_ROW(F, 29) \
    FEATURE_ROW(F, 30) FEATURE_ROW(F, 31) FEATURE_ROW(F, 32) FEATURE_ROW(F, 33) FEATURE_ROW(F, 34) FEATURE_ROW(F, 35) \
    FEATURE_ROW(F, 36) FEATURE_ROW(F, 37) FEATURE_ROW(F, 38) FEATURE_ROW(F, 39) FEATURE_ROW(F, 40)
#define FEATURE_ROW(F, number) FEATURE_CALL(F, number, FEATURE_NAME_##number)
#define FEATURE_CALL(F, number, name) F(number, name)
