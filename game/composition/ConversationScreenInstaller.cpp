#include "game/composition/States.h"
#include "game/dialogue/popups/SpeakerPopups.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/MixingSignals.h"

void ConversationScreenInstaller::BindConversationSignals() {
    using namespace sig;
    BindSingle<StartRequested, RecordStartRequested, ResumeRequested, ConversationEnded, ContinueWithTextSignal>();
    BindSingle<SuspendChanged, HoldChanged, ChoicesAllowedChanged, DialogueChoiceSignal, ChoicesPresented,
               ChoiceSelected, ProceedSignal>();
    BindSingle<AutoAdvanceSignal, SkipModeSignal, ReadStateSignal, ReadStateRequestSignal, SkipNextSignal,
               PopupHideSignal, FocusRequested, LeaveSignal>();
    BindSingle<AnnouncementShown, NoteAnnounced, SpriteActivated>();
    BindSingle<TutorialOpenRequested, TutorialShowRequested, TutorialCloseRequested, TutorialRecordRequested,
               TutorialLockRequested, TutorialUnlockRequested>();
    BindSingle<LinePopupServices>();
}

void ConversationScreenInstaller::BindConversationPresenters() {
    BindPresenters<Pair<WorldAnchoredPopupPresenter, WorldAnchoredPopupView>,
                   Pair<ReservedSpeakerPopupPresenter, ReservedSpeakerPopupView>>();
}
