#pragma once

#include "framework/SharedValue.h"
#include "game/signals/ScreenSignals.h"
#include "game/signals/StorySignals.h"

class IArticyCollectionService;
class IEntryRecordLog;
class IGameModeProvider;
class IOptionTextTokens;
class ISaveService;
class ISceneCharacter;
struct OutcomeFlags;
struct TimedCaption;

// Steps of the rules that begin a story or go on with one. Each says which services it needs.

// ---- A new one ----
void ResetStoryVariables(ISaveService& saves, IOptionTextTokens& words);
void SetModeNotice(IGameModeProvider& modes, SharedValue<TimedCaption>& caption); // shown while its first screen loads
void ShowStartScreen(sig::ScreenSignal& screens, IArticyCollectionService& collection, ISaveService& saves,
                     IGameModeProvider& modes);
// The second game mode begins with a journal that knows something already.
void SeedEntries(IGameModeProvider& modes, ISaveService& saves);
void SeedCharacterEntries(IGameModeProvider& modes, ISaveService& saves);

// ---- One that goes on ----
void ResetOutcomeFlags(SharedValue<OutcomeFlags>& flags); // an earlier story's ending is none of this one's
void StartStory(IArticyCollectionService& collection, IEntryRecordLog& log, sig::ScreenSignal& screens,
                ISaveService& saves);
void ChooseStartObject(IArticyCollectionService& collection, IGameModeProvider& modes);

// ---- Back at the inn ----
void SetModeFlag(); // tells the story's scripts what the configuration says
void RestoreMusic(ISaveService& saves, sig::MusicSignal& music);
void RestoreHeldCandidates(ISaveService& saves, IArticyCollectionService& collection);
// Without a current visitor, the one who spoke last takes the place.
void RestoreSelection(SharedValue<ISceneCharacter>& current, SharedList<ISceneCharacter>& present, ISaveService& saves);
