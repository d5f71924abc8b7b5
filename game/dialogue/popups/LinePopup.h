#pragma once

#include "framework/AudioEvent.h"
#include "framework/Presenter.h"
#include "game/dialogue/popups/LinePopupView.h"
#include "game/signals/DialogueSignals.h"
#include "game/signals/FaderSignals.h"
#include "game/signals/MenuSignals.h"
#include "game/signals/ScreenSignals.h"

#include <optional>

class IAudioParameterModel;
class IDisplayNameService;
class ISaveService;
class ISeenLineTracker;
class TextTokenResolver;

// What both popups need. Each screen with conversations binds one.
struct LinePopupServices {
    LinePopupServices(IAudioEventTracker& tracker, ISaveService& saves, TextTokenResolver& texts,
                      IDisplayNameService& names, ISeenLineTracker& seenLines, IAudioParameterModel& evening,
                      sig::DialogueLineSignal& line, sig::ContinueRequested& goOn, sig::ProceedSignal& proceed,
                      sig::AutoAdvanceSignal& autoAdvance, sig::SkipModeSignal& skipMode,
                      sig::ReadStateSignal& readState, sig::ReadStateRequestSignal& readStateRequest,
                      sig::PopupHideSignal& hide, sig::ConversationEnded& ended, sig::FocusRequested& focus,
                      sig::ScreenFadeRequested& fade, sig::TextSizeChanged& textSize,
                      sig::DecorationChangedSignal& decoration, sig::LanguageChanged& language,
                      sig::AppStateChangedSignal& appState)
        : Tracker(tracker), Saves(saves), Texts(texts), Names(names), SeenLines(seenLines), Evening(evening),
          Line(line), Continue(goOn), Proceed(proceed), AutoAdvance(autoAdvance), SkipMode(skipMode),
          ReadState(readState), ReadStateRequest(readStateRequest), Hide(hide), Ended(ended), Focus(focus), Fade(fade),
          TextSize(textSize), Decoration(decoration), Language(language), AppState(appState) {}

    IAudioEventTracker& Tracker;
    ISaveService& Saves;
    TextTokenResolver& Texts;
    IDisplayNameService& Names;
    ISeenLineTracker& SeenLines;
    IAudioParameterModel& Evening;
    sig::DialogueLineSignal& Line;
    sig::ContinueRequested& Continue;
    sig::ProceedSignal& Proceed;
    sig::AutoAdvanceSignal& AutoAdvance;
    sig::SkipModeSignal& SkipMode;
    sig::ReadStateSignal& ReadState;
    sig::ReadStateRequestSignal& ReadStateRequest;
    sig::PopupHideSignal& Hide;
    sig::ConversationEnded& Ended;
    sig::FocusRequested& Focus;
    sig::ScreenFadeRequested& Fade;
    sig::TextSizeChanged& TextSize;
    sig::DecorationChangedSignal& Decoration;
    sig::LanguageChanged& Language;
    sig::AppStateChangedSignal& AppState;
};

// Shows one line at a time and lets the player read on: a press completes the text, the next one goes on. In automatic
// mode the line goes on by itself, in skip mode at once when it was seen before.
class LinePopupPresenter : public Presenter<WorldAnchoredPopupView> {
  public:
    explicit LinePopupPresenter(LinePopupServices& services) : services_(services) {}
    void Initialize() override;

  protected:
    virtual void onLine(const EntryRecord& line) = 0;
    virtual void nameSpeaker(const EntryRecord& line) = 0;
    virtual std::string decorate(const EntryRecord& line, const std::string& text) const { return text; }
    void showSoon(const EntryRecord& line); // after the fade of the line before
    void hide(bool instant);

    LinePopupServices& services_;

  private:
    // Sounds that may overlap: a free one is used again.
    struct SoundPool {
        std::vector<std::unique_ptr<AudioEvent>> Events;
        void Play(IAudioEventTracker& tracker, SoundId sound);
    };

    void show();
    void refresh();
    void onProceed();
    void onTextShown();
    void readyToContinue();
    void goOn();
    void setAutoAdvance(bool on);
    void setSkipMode(bool on);
    void applyTextSize(int step);
    void playTyping();

    std::optional<EntryRecord> line_; // on show, or about to be
    bool autoAdvance_ = false, skipMode_ = false;
    Subscription showSoon_, continueLater_, unlock_;
    bool isLocked_ = false; // for a moment after a line appears, so that no press is meant for the one before
    int typed_ = 0;
    SoundPool typingSounds_, markerSounds_;
    std::optional<AudioEvent> skipSound_;
};
