#pragma once

#include "framework/AudioEvent.h"
#include "framework/IInstaller.h"
#include "framework/OneShotOperation.h"
#include "framework/SharedValue.h"
#include "game/evening/ISceneCharacter.h"
#include "game/evening/OutcomeFlags.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/InnSignals.h"
#include "game/signals/ScreenSignals.h"

class IAddressableAssetCache;
class IAudioParameterModel;
class IFmodIntParameterModel;
class IGameModeProvider;
class ISaveService;
class IStoryStages;

// Steps of the inn's rules. Each function says which services it needs.

// ---- The room as the running game has it ----
void PreloadPresentCharacters(ISaveService& saves, IAddressableAssetCache& characters);
void RestoreVisitors(ISaveService& saves, sig::SlotRequestSignal& slotRequest, sig::PresenceSignal& presence,
                     sig::VisitorStateSignal& visitorState, sig::FlagsRestoreSignal& flags);
// What guests have left in the room, and what of it can be used.
void ReplayNotes(ISaveService& saves, sig::ShowSpriteSignal& show, sig::ActivateSpriteSignal& activate);
void ResumePhase(ISaveService& saves, IAudioParameterModel& evening);
// That are over, by the card where the running game stands.
void CountEvenings(ISaveService& saves, IStoryStages& stages, IFmodIntParameterModel& evenings);
void FinishPhase(ISaveService& saves, IAudioParameterModel& evening); // of a game saved on the card between evenings

// One evening more, for a rule that does without CountEvenings.
class ParameterStepper : public Operation<> {
  public:
    explicit ParameterStepper(IFmodIntParameterModel& evenings) : evenings_(evenings) {}

  protected:
    void OnExecute() override;

  private:
    IFmodIntParameterModel& evenings_;
};

// A character takes the place they were given.
class CharacterSpawnPoint : public Operation<> {
  public:
    CharacterSpawnPoint(IAddressableAssetCache& characters, ISaveService& saves, IViewBinder& binder,
                        SharedList<ISceneCharacter>& present, SharedValue<ISceneCharacter>& currentVisitor,
                        sig::PresenceSignal& presence)
        : characters_(characters), saves_(saves), binder_(binder), present_(present), currentVisitor_(currentVisitor),
          presence_(presence) {}

    CharacterSpawnSettings Settings;
    static constexpr auto kArgs = std::tuple{&CharacterSpawnPoint::Settings};

  protected:
    void OnExecute() override;

  private:
    IAddressableAssetCache& characters_;
    ISaveService& saves_;
    IViewBinder& binder_;
    SharedList<ISceneCharacter>& present_;
    SharedValue<ISceneCharacter>& currentVisitor_;
    sig::PresenceSignal& presence_;
};

// What has become of the evenings and, if she ever came, of what Ottoline brought along.
void FillOutcomeFlags(OutcomeFlags& flags, int outcome, bool cameLate, const KeyedFlagsRecord* ottoline);

// At the end of the story the closing picture follows instead of the next evening, and the rule ends here.
class InnOutcomeStep : public Operation<> {
  public:
    InnOutcomeStep(sig::ScreenSignal& screens, sig::WhiteFadeRequested& whiteFade, IAudioEventTracker& tracker,
                   SharedValue<OutcomeFlags>& flags, IGameModeProvider& modes, ISaveService& saves)
        : screens_(screens), whiteFade_(whiteFade), tracker_(tracker), flags_(flags), modes_(modes), saves_(saves) {}

  protected:
    void OnExecute() override;

  private:
    sig::ScreenSignal& screens_;
    sig::WhiteFadeRequested& whiteFade_;
    IAudioEventTracker& tracker_;
    SharedValue<OutcomeFlags>& flags_;
    IGameModeProvider& modes_;
    ISaveService& saves_;
};
