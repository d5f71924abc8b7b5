#pragma once

// How the story ends; decides which ending the outcome screen shows. Its animator gets each of them by name.
struct OutcomeFlags {
    bool VariableFlag = false;                                          // a guest came late
    bool PrimaryFlagB = false, PrimaryFlagA = false;                    // the moon and the jar stand before Ottoline
    bool AlternateFlagB = false, AlternateFlagA = false;                // the same while she is away
    bool OutcomeTwo = false, OutcomeOther = false, OutcomeZero = false; // at most one of them
    bool OutcomeLocked = false;                                         // none of the three
    bool Ready = false;                                                 // the story is over
    bool ShownAgain = false;                                            // its last picture, from the title

    bool HasPicture() const { return OutcomeTwo || OutcomeOther || OutcomeZero || OutcomeLocked; } // the cat's has none
};
