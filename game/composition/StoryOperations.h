#pragma once

#include "framework/SharedValue.h"
#include "game/dialogue/IEntryRecordLog.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/ScreenSignals.h"
#include "game/signals/StorySignals.h"

class IArticyCollectionService;
class IGameModeProvider;
class IOptionTextTokens;
class ISaveService;
class ISceneCharacter;
struct OutcomeFlags;
struct TimedCaption;

// Steps of the rules that begin a story or go on with one.

// ---- A new story ----

void resetStoryVariables(ISaveService& saves, IOptionTextTokens& words);

// What the second game mode says while its first screen loads.
void setModeNotice(IGameModeProvider& modes, SharedValue<TimedCaption>& caption);

void showStartScreen(sig::ScreenSignal& screens, IArticyCollectionService& collection, ISaveService& saves,
                     IGameModeProvider& modes);

// The second game mode begins with a journal that knows something already.
void seedEntries(IGameModeProvider& modes, ISaveService& saves);
void seedCharacterEntries(IGameModeProvider& modes, ISaveService& saves);

// ---- A new or a loaded one ----

// An earlier story's ending is none of this one's.
void resetOutcomeFlags(SharedValue<OutcomeFlags>& flags);

void startStory(IArticyCollectionService& collection, IEntryRecordLog& log, sig::ScreenSignal& screens,
                ISaveService& saves);

// Other pictures from the carousel hang in the inn.
void repickCarousel();

// A game saved on the second mode's first card has not begun to talk yet.
void chooseStartObject(IArticyCollectionService& collection, IGameModeProvider& modes);

// ---- Back at the inn ----

// Tells the story's scripts what the configuration says.
void setModeFlag();

void restoreMusic(ISaveService& saves, sig::MusicSignal& music);

// Without a current visitor, the one who spoke last takes the place.
void restoreSelection(SharedValue<ISceneCharacter>& current, SharedList<ISceneCharacter>& present, ISaveService& saves);
