#pragma once

// clang-format off
// Every kind of object with a template: its number, the name in the story's files, the object type it extends, and the
// features of its template in order.
#define TEMPLATES(NONE, ONE, TWO) \
    ONE(00, DrinkOrder, ObjectType07, 01) \
    NONE(01, Pause, ObjectType07) \
    ONE(02, CharacterNameList, ObjectType07, 03) \
    ONE(03, VisitorArrival, ObjectType07, 04) \
    ONE(04, VisitorDeparture, ObjectType07, 05) \
    ONE(05, SpokenLine, ObjectType03, 06) \
    TWO(06, Character, ObjectType05, 07, 02) \
    NONE(07, CaptionTransition, ObjectType07) \
    ONE(08, Saying, ObjectType05, 08) \
    NONE(09, ChoiceHub, ObjectType07) \
    TWO(10, KeyedText, ObjectType05, 07, 09) \
    ONE(11, PhaseStart, ObjectType07, 10) \
    TWO(12, Digression, ObjectType02, 07, 11) \
    TWO(13, CollectionItem, ObjectType05, 07, 12) \
    TWO(14, ReactionLine, ObjectType05, 07, 13) \
    TWO(15, JournalEntry, ObjectType05, 07, 14) \
    ONE(16, NoteRemoval, ObjectType07, 15) \
    ONE(17, StrayRumor, ObjectType05, 25) \
    ONE(18, MusicAnnouncement, ObjectType07, 16) \
    ONE(19, JournalOpening, ObjectType07, 17) \
    TWO(20, Request, ObjectType05, 07, 18) \
    ONE(21, CharacterArrival, ObjectType07, 19) \
    NONE(22, Narration, ObjectType03) \
    TWO(23, RumorGroup, ObjectType05, 07, 20) \
    TWO(24, Recipe, ObjectType05, 07, 21) \
    ONE(25, RequestResolution, ObjectType07, 22) \
    ONE(26, Introduction, ObjectType07, 23) \
    ONE(27, CharacterFact, ObjectType07, 24) \
    TWO(28, RumorPiece, ObjectType05, 07, 25) \
    ONE(29, LoopSound, ObjectType07, 26) \
    ONE(30, CharacterKey, ObjectType07, 27) \
    ONE(31, Notice, ObjectType05, 28) \
    ONE(32, Bookmark, ObjectType07, 29) \
    NONE(33, ClickModeToggle, ObjectType07) \
    TWO(34, Ingredient, ObjectType05, 07, 30) \
    TWO(35, StagePresentation, ObjectType05, 07, 31) \
    ONE(36, Beginning, ObjectType05, 32) \
    TWO(37, MixingItem, ObjectType05, 07, 33) \
    NONE(38, Remark, ObjectType07) \
    ONE(39, NoteSubject, ObjectType05, 40) \
    ONE(40, AchievementGain, ObjectType07, 34) \
    ONE(41, CharacterDiscovery, ObjectType07, 35) \
    NONE(42, SceneFlagsOff, ObjectType07) \
    ONE(43, NoteCompletion, ObjectType07, 00) \
    ONE(44, KeepsakeGain, ObjectType07, 36) \
    ONE(45, RecipeUnlock, ObjectType07, 37) \
    ONE(46, RumorUnlock, ObjectType07, 38) \
    NONE(47, SceneFlagsOn, ObjectType07) \
    ONE(48, MixingItemUnlock, ObjectType07, 39) \
    ONE(49, NoteShown, ObjectType07, 40)
