#pragma once

#include "engine/text/Label.h"
#include "engine/text/Markup.h"
#include "engine/time/Event.h"

namespace engine {

// Shows a label letter by letter. `<!name>` marks in the text are told when they are passed.
class Typewriter : public Component {
  public:
    Ref<Label> label;
    void setText(std::string_view marked);
    const std::u32string& shownText() const { return shown_; } // without tags
    void start(bool restart);
    void stop();
    void skip();
    bool isShowing() const { return showing_; }
    float charWait = 0.03f, longWait = 0.3f; // seconds after a letter, after a sentence
    float speed = 1;                         // stored only: the pace is already in the waits
    int startMode = 0;
    bool resetSpeedAtStart = true;
    Event<> textShown;
    Event<char32_t> characterVisible; // spaces too
    Event<const std::string&> message;

  protected:
    void update() override;

  private:
    void passMarks();
    void showNext();
    void finish();
    std::u32string shown_;
    std::vector<TextMark> marks_;
    size_t next_ = 0, nextMark_ = 0;
    float wait_ = 0;
    bool showing_ = false, finished_ = false;

  public:
    static constexpr auto kFields =
        fields<&Typewriter::label, &Typewriter::charWait, &Typewriter::longWait, &Typewriter::speed,
               &Typewriter::startMode, &Typewriter::resetSpeedAtStart>();
};

}
