#pragma once

// How the story ends; decides which ending the outcome screen shows.
struct OutcomeFlags {
    bool VariableFlag = false;
    bool PrimaryFlagB = false, PrimaryFlagA = false;
    bool AlternateFlagB = false, AlternateFlagA = false;
    bool OutcomeTwo = false, OutcomeOther = false, OutcomeZero = false; // at most one of them
    bool OutcomeLocked = false;                                         // none of the three
    bool Ready = false;                                                 // the story is over
};
