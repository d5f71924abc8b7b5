#include "game/audio/AudioOperations.h"
#include "game/audio/SoundEmitter.h"
#include "game/audio/SoundView.h"
#include "game/camera/CameraOperations.h"
#include "game/composition/SceneOperations.h"
#include "game/composition/States.h"
#include "game/composition/StoryOperations.h"
#include "game/controls/SignalButton.h"
#include "game/dialogue/CharacterLookahead.h"
#include "game/dialogue/DialogueInstaller.h"
#include "game/dialogue/popups/DialogueChoice.h"
#include "game/inn/AnimatedCharacter.h"
#include "game/inn/AnimatedPagedBook.h"
#include "game/inn/FastForward.h"
#include "game/inn/FlipBook.h"
#include "game/inn/InnOperations.h"
#include "game/inn/InnPanels.h"
#include "game/inn/InnScene.h"
#include "game/inn/Keepsakes.h"
#include "game/inn/NoticePanel.h"
#include "game/inn/PagedBook.h"
#include "game/inn/ParameterDisplay.h"
#include "game/inn/RandomIdle.h"
#include "game/inn/ScheduledDecoration.h"
#include "game/inn/ScreenEffects.h"
#include "game/inn/StepPrompt.h"
#include "game/inn/Toasts.h"
#include "game/input/InputMapSteps.h"
#include "game/input/PromptIcon.h"
#include "game/journal/JournalButton.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/SaveOperations.h"
#include "game/persistence/records/GameStateRecord.h"
#include "game/shared/PickedSprite.h"
#include "game/things/catalogues/IAddressableAssetCache.h"
#include "game/twitch/TwitchPollPanel.h"

namespace {

// Lifts the cover over a new evening, unless the story has done so or another evening is under way.
void showNewEvening(IAudioParameterModel& evening, sig::FramingSignal& eveningCount) {
    const bool isNext = evening.Step() >= EveningStep::Next; // else the same goes on, or it is the first
    if (!isNext && evening.Step() != EveningStep::None) return;
    if (isNext) eveningCount.Fire(true);
    evening.Restart();
}
// An evening may have ended on another screen.
void repeatEveningsEnd(IAudioParameterModel& evening, sig::EveningEndedSignal& ended) {
    if (evening.Step() == EveningStep::Over) ended.Fire();
}
void putEveningCountAway(sig::FramingSignal& eveningCount) { eveningCount.Fire(false); }
void tellWhetherLineWasSeen(sig::ReadStateRequestSignal& request) { request.Fire(true); }
void forgetWhoHasLeft(SharedValue<ISceneCharacter>& currentVisitor, sig::LeftSignal& left) {
    if (currentVisitor.HasValue() && currentVisitor->Id() == left.GetLastArgument<std::string>())
        currentVisitor.Clear();
}
bool comesIn(const SignalBase& seat) { return !seat.GetLastArgument<CharacterSpawnSettings>().AtOnce; }

}

void InnInstaller::InstallBindings() {
    using namespace sig;
    BindConversationSignals();
    BindSingle<SlotAssignedSignal, PresenceSignal, LeftSignal, GlassLiftedSignal, RestoreServedSignal, ServeSignal,
               ServingFinishedSignal, IndicatorCheckSignal, OutdoorsSignal, FramingSignal, TextNoticeSignal>();
    BindSingle<SpriteReady, ForceReady, SpriteShown, SpriteClicked, NoticeFinished, ActedSignal, InputRestoreSignal,
               InputUnblockSignal, InputReblockSignal>();
    BindSingle<RoomBlocked>();
    BindSingle<AutoAdvanceToggled, SkipModeToggled, FastForwardStopped>();

    BindConversationPresenters();
    BindPresenters<Pair<DialogueChoicePresenter, DialogueChoiceView>, Pair<InnScenePresenter, InnSceneView>,
                   Pair<AnimatedCharacterPresenter, AnimatedCharacterView>,
                   Pair<StaticCharacterPresenter, CharacterView>, Pair<SignalButtonPresenter, SignalButtonView>,
                   Pair<SoundEmitterPresenter, SoundEmitterView>, Pair<PromptIconPresenter, PromptIconView>,
                   Pair<ParameterDisplayPresenter, ParameterDisplayView>, Pair<StepPromptPresenter, StepPromptView>,
                   Pair<PagedBookPresenter, PagedBookView>, Pair<AnimatedPagedBookPresenter, AnimatedPagedBookView>,
                   Pair<FlipBookPresenter, FlipBookView>, Pair<ScreenEffectPresenter, ScreenEffectView>,
                   Pair<ScheduledDecorationPresenter, ScheduledDecorationView>, Pair<ToastPresenter, FadingToastView>,
                   Pair<NoticePanelPresenter, NoticePanelView>, Pair<ToggleButtonPresenter, ToggleButtonView>,
                   Pair<SettingToggleButton, SettingToggleButtonView>, Pair<FadingSpritePresenter, FadingSpriteView>,
                   Pair<AnimatedSpritePresenter, AnimatedSpriteView>, Pair<JournalButtonPresenter, JournalButtonView>,
                   Pair<JournalShortcutPresenter, JournalShortcutView>>();
    BindPresenters<Pair<ClickableSpriteEventPresenter, ClickableSpriteView>,
                   Pair<ChangingSpritePresenter, ChangingSpriteView>, Pair<InnPickedSprite, InnPickedSpriteView>,
                   Pair<SoundViewPresenter, SoundView>, Pair<SoundViewPresenter, SoundListPlayer>,
                   Pair<RandomIdleAnimator, FmodEventEmitter>, Pair<TimedNoticePresenter, TimedNoticeView>,
                   Pair<StateGatedPanelPresenter, StateGatedPanelView>, Pair<SlidingPanelPresenter, SlidingPanelView>,
                   Pair<TwitchPollPanelPresenter, TwitchPollPanelView>>();

    const auto speaksOutOfSight = [&saves = Container().resolve<ISaveService>()](const SignalBase& line) {
        const VisitorEntry* speaker = saves.GameState().FindVisitor(line.GetLastArgument<EntryRecord>().SpeakerKey);
        return speaker && !speaker->InFocus;
    };

    On<InstallerInitializedSignal>()
        .Then<LogOperation>("inn")
        .Then<BindSceneViewsOperation>()
        .Then<&setModeFlag>()
        .ThenChangeState<DialogueInstaller>()
        .Then<&restoreMusic>()
        .Then<GameStateLoopOperation>(false)
        .Then<WaitOperation>(0.01f)
        .Then<&PreloadPresentCharacters>()
        .Then<&RestoreVisitors>()
        .Then<CameraPlacementOperation>()
        .ThenFire<RestoreServedSignal>()
        .Then<&ReplayNotes>()
        .Then<&ResumePhase>()
        .Then<&CountEvenings>()
        .Then<&repeatEveningsEnd>()
        .Then<&IEntryRecordLog::Rebuild>()
        .ThenFire<IndicatorCheckSignal>()
        .ThenFire<ServeSignal>()
        .ThenFire<RefreshHintsSignal>()
        .Then<&IAppStateService::DisableAllMaps>()
        .Then<WaitOperation>(1.0f)
        .Then<EnableActionMapStep>(kInnMaps)
        .Then<&IAppStateService::SetAppState>(AppStateId::Inn)
        .Then<&showNewEvening>();

    On<SlotAssignedSignal>().Then<CharacterSpawnPoint>();
    On<LeftSignal>().Then<CharacterInstanceKeeper>().Then<&forgetWhoHasLeft>();

    // The camera stays with the guests, and goes back to the room when the last has left.
    On<SlotAssignedSignal>().If(&comesIn).Then<CompanyFocusOperation>();
    On<CharacterArrivedSignal>().Then<GuestFocusOperation>();
    On<DialogueLineSignal>().If(speaksOutOfSight).Then<CompanyFocusOperation>();
    On<LeftSignal>().Then<CompanyFocusOperation>();

    On<SkipSeenLinesOnlyOn>().Then<&tellWhetherLineWasSeen>();
    On<SkipSeenLinesOnlyOff>().Then<&tellWhetherLineWasSeen>();
    On<LanguageChanged>().Then<&IEntryRecordLog::Rebuild>();
    // On every way into the inn, the story goes on once the guest has their drink, if there is one.
    On<ServingFinishedSignal>().ThenFire<StartRequested>();
    On<DialogueLineSignal>().Then<&ISaveService::SaveCurrent>().Then<&ISaveService::SaveProfile>();

    // A request that is resolved later leaves the story here and comes back; else the story is over. In this order: the
    // second rule makes the first one's condition true.
    const auto isOver = [&saves = Container().resolve<ISaveService>()] { return saves.GameState().ResumeNodeId == 0; };
    On<ConversationEnded>()
        .If(isOver)
        .Then<LogOperation>("the story is over")
        .Then<&ISaveService::FlushProfile>()
        .ThenFire<SystemMenuOpenRequested>();
    On<ConversationEnded>().If(std::not_fn(isOver)).ThenFire<ResumeRequested>();

    On<EveningEndedSignal>()
        .Then<&IAppStateService::DisableAllMaps>()
        .Then<InnOutcomeStep>()
        .Then<&CountEvenings>()
        .ThenFire<BlankCoverRequested>()
        .Then<WaitOperation>(0.5f)
        .Then<ShowScreenOperation>(ScreenId::Location);
    On<ScreenCovered>().ThenFire<PopupHideSignal>().ThenFire<RoomAtRest>().Then<SavedMusicOperation>();
    On<FocusRequested>().Then<CameraFocusOperation>().ThenFire<RoomAtRest>();
    On<MusicSignal>().Then<SavedMusicOperation>();
    // Another screen lies on top: no line goes by unread below it.
    On<AppStateChangedSignal>().If(lastIsNot(AppStateId::Inn)).ThenFire<FastForwardStopped>();
    On<FramingSignal>().If(lastIs(true)).Then<WaitOperation>(7.0f).Then<&putEveningCountAway>();

    On<StateKindSignal>()
        .WithArgument(StateKind::DrinkOrder)
        .ThenFire<RecordStartRequested>()
        .Then<&IAppStateService::DisableAllMaps>()
        .ThenFire<OrderRearmSignal>()
        .Then<WaitOperation>(0.2f)
        .ThenFire<BlankCoverRequested>()
        .Then<&IAudioService::PlayMixingTransition>()
        .Then<WaitOperation>(0.5f)
        .Then<ShowScreenOperation>(ScreenId::DrinkMixing);
    On<BoardRequested>()
        .ThenFire<RecordStartRequested>()
        .Then<&IAppStateService::DisableAllMaps>()
        .Then<WaitOperation>(0.2f)
        .ThenFire<BlankCoverRequested>()
        .Then<WaitOperation>(0.5f)
        .Then<ShowScreenOperation>(ScreenId::RumorBoard);

    On<ScreenSignal>()
        .ThenCancelOthers()
        .Then<&restoreSelection>()
        .Then<&IAudioService::StopMusic>()
        .Then<&IAddressableAssetCache::ReleaseAll>()
        .Then<UnloadActiveSceneStep>();
}
