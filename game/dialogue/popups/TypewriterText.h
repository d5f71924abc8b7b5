#pragma once

#include "engine/text/Typewriter.h"
#include "framework/Signal.h"
#include "game/config/GameEnums.h"

#include <optional>

// Types a line at the pace it is spoken: a letter, a breath between dots, a pause after a sentence. `pace` is seconds.
class TypewriterText : public Component {
  public:
    EventSignal CharactersTyped; // every few letters, for the sound
    EventSignal MarkerReached;   // <!beat> in the text
    EventSignal TextCompleted;
    Signal<bool> Typing; // letters begin to appear, or no more do

    bool IsTextComplete() const { return isComplete_; }
    void SetFontSize(int size) { typewriter_->label->fontSize = float(size); }
    void ShowText(const std::string& text, float pace); // ready to be typed
    void StartTyping();
    void StopTyping();
    void StopTypingWith(AppStateId); // whatever lies over it now: the next letter waits until typing is resumed
    void ResumeTyping();
    void FinishTyping();
    static std::string PrepareText(std::string text); // writers' <!.> is short for <!beat>

  protected:
    void awake() override;

  private:
    void onCharacterVisible(char32_t letter);

    Ref<Typewriter> typewriter_;
    Bag typing_;
    int visible_ = 0;
    float charWait_ = 0, repeatPunctuationWait_ = 0;
    bool isComplete_ = true;

  public:
    static constexpr auto kFields = fields<&TypewriterText::typewriter_>();
};
