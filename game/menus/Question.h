#pragma once

#include "game/signals/MenuSignals.h"

// Asks the player by the dialog that all screens share, and hears the answer to its own question only:
//   leaving_.Ask(View->QuestionText(), [this](bool yes) { if (yes) leave(); });
class Question {
  public:
    Question(sig::ConfirmRequested& requested, sig::ConfirmAnswered& answered)
        : requested_(requested), answered_(answered) {}

    // With a number of seconds, no answer within them is a no.
    void Ask(const std::string& text, std::function<void(bool yes)> whenAnswered, int seconds = 0) {
        whenAnswered_ = std::move(whenAnswered);
        answer_ = answered_.AddListener([this](bool yes) {
            answer_.end();
            std::exchange(whenAnswered_, nullptr)(yes); // may ask the next one
        });
        requested_.Fire(text, seconds);
    }
    // Before what would lose something. Where nothing would be lost, it goes on unasked.
    void AskIf(bool losesSomething, const std::string& text, std::function<void()> goOn) {
        if (!losesSomething) return goOn();
        Ask(text, [goOn = std::move(goOn)](bool yes) {
            if (yes) goOn();
        });
    }

  private:
    sig::ConfirmRequested& requested_;
    sig::ConfirmAnswered& answered_;
    std::function<void(bool)> whenAnswered_;
    Subscription answer_;
};
