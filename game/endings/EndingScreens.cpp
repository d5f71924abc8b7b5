#include "game/endings/EndingScreens.h"

#include "engine/time/Timers.h"
#include "game/config/SoundBank.h"
#include "game/evening/OutcomeFlags.h"

void FlagScreenView::SetFlags(const OutcomeFlags& flags) {
    flagAnimator_->setBool("cameLate", flags.VariableFlag);
    flagAnimator_->setBool("moon", flags.PrimaryFlagB);
    flagAnimator_->setBool("jar", flags.PrimaryFlagA);
    flagAnimator_->setBool("moonAlone", flags.AlternateFlagB);
    flagAnimator_->setBool("jarAlone", flags.AlternateFlagA);
    flagAnimator_->setBool("outcomeTwo", flags.OutcomeTwo);
    flagAnimator_->setBool("outcomeLocked", flags.OutcomeLocked);
    flagAnimator_->setBool("outcomeOther", flags.OutcomeOther);
    flagAnimator_->setBool("outcomeZero", flags.OutcomeZero);
    flagAnimator_->setEnabled(true); // it may have waited for them
}

void FlagScreenPresenter::Initialize() {
    const OutcomeFlags& flags = *flags_.Value();
    if (flags.OutcomeTwo) View->UseAlternateLayout();
    View->SetFlags(flags);
    ScreenPresenter::Initialize();

    const SoundBank& sounds = SoundBank::instance();
    if (flags.OutcomeZero)
        PlaySound(sounds.FlagSound1);
    else if (flags.OutcomeOther)
        PlaySound(sounds.FlagSound2);
    else if (flags.OutcomeTwo)
        PlaySound(sounds.FlagSound3);
    else if (flags.OutcomeLocked)
        PlaySound(sounds.FlagSound4);

    Subscriptions += View->AnimationDone.AddListener([this] {
        hints_.Fire("story-ended");
        Subscriptions += appState().BackRequested().AddListener([this] { Close(); });
    });
}

void TimedScreenPresenter::Initialize() {
    ScreenPresenter::Initialize();
    PlaySound(SoundBank::instance().TimedScreenSound);
    Subscriptions +=
        View->SlideFinished.AddListener([this] { Subscriptions += after(View->CloseDelay, [this] { Close(); }); });
}
