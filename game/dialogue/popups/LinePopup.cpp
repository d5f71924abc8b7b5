#include "game/dialogue/popups/LinePopup.h"

#include "engine/time/Timers.h"
#include "game/config/GameConfig.h"
#include "game/config/SoundBank.h"
#include "game/dialogue/texts/TextTokenResolver.h"
#include "game/evening/IAudioParameterModel.h"
#include "game/persistence/ISaveService.h"
#include "game/persistence/ISeenLineTracker.h"

#include <cmath>

// A menu or the journal; a lesson does not hide what is said.
static bool liesOverConversations(AppStateId state) {
    using enum AppStateId;
    constexpr std::array kCovers{GameMenu, MainMenu, SaveSlotBook, ConfirmDialog, Journal, JournalEntryGroup};
    return std::ranges::find(kCovers, state) != kCovers.end();
}

void LinePopupPresenter::Initialize() {
    View->Setup();
    TypewriterText& typewriter = View->Typewriter();
    Subscriptions += typewriter.TextCompleted.AddListener([this] { onTextShown(); });
    Subscriptions += typewriter.CharactersTyped.AddListener([this] { playTyping(); });
    Subscriptions += typewriter.MarkerReached.AddListener(
        [this] { markerSounds_.Play(services_.Tracker, SoundBank::instance().PopupMessageEvent); });

    Subscriptions += services_.Line.AddListener([this](const EntryRecord& line) { onLine(line); });
    Subscriptions += services_.Proceed.AddListener([this] { onProceed(); });
    Subscriptions += services_.AutoAdvance.AddListener([this](bool on) { setAutoAdvance(on); });
    Subscriptions += services_.SkipMode.AddListener([this](bool on) { setSkipMode(on); });
    Subscriptions += services_.ReadStateRequest.AddListener([this](bool wanted) {
        if (wanted && View->IsActive() && line_) services_.ReadState.Fire(services_.SeenLines.IsSeen(line_->ObjectId));
    });
    Subscriptions += services_.TextSize.AddListener([this](int step) { applyTextSize(step); });
    Subscriptions += services_.Decoration.AddListener([this] { refresh(); });
    Subscriptions += services_.Language.AddListener([this] { refresh(); });

    Subscriptions += services_.AppState.AddListener([this](AppStateId state) {
        liesOverConversations(state) ? View->StopTypingWith(state) : View->Typewriter().ResumeTyping();
    });

    const auto hides = [this](const auto&...) { hide(false); };
    Subscriptions += services_.Hide.AddListener(hides);
    Subscriptions += services_.Ended.AddListener(hides);
    Subscriptions += services_.Focus.AddListener(hides);
    Subscriptions += services_.Fade.AddListener(hides);
    Subscriptions += services_.Evening.FirstStepReached().AddListener(hides);
    applyTextSize(services_.Saves.Settings().GetInt(SettingKey::TextOption));
}

void LinePopupPresenter::hide(bool instant) {
    showSoon_.end();
    continueLater_.end();
    line_.reset();
    View->Hide(instant);
}

void LinePopupPresenter::showSoon(const EntryRecord& line) {
    line_ = line;
    services_.ReadState.Fire(services_.SeenLines.IsSeen(line.ObjectId));
    if (skipMode_) return show();
    showSoon_ = after(GameConfig::instance().PopupFadeTime + Time::fixedStep, [this] { show(); });
}

void LinePopupPresenter::show() {
    isLocked_ = true;
    unlock_ = after(0.2f, [this] { isLocked_ = false; });
    nameSpeaker(*line_);
    View->ShowText(decorate(*line_, line_->Text), line_->TypingSpeed, skipMode_);
}

// The same line in another language or dress.
void LinePopupPresenter::refresh() {
    if (!line_) return;
    line_->Text = services_.Texts.TextOf(line_->TextKey);
    if (!View->IsActive()) return; // it is about to be shown
    nameSpeaker(*line_);
    View->ShowText(decorate(*line_, line_->Text), line_->TypingSpeed, true);
}

void LinePopupPresenter::onProceed() {
    if (isLocked_ || !line_ || !View->IsActive() || View->IsBusy()) return;
    if (View->Typewriter().IsTextComplete()) {
        services_.SeenLines.MarkSeen(line_->ObjectId);
        return goOn();
    }
    if (!skipSound_) skipSound_.emplace(services_.Tracker, SoundBank::instance().SkipEvent);
    skipSound_->Play();
    View->Typewriter().FinishTyping();
}

void LinePopupPresenter::onTextShown() {
    if (!skipMode_) return readyToContinue();
    continueLater_ = after(GameConfig::instance().SkipModeDelay, [this] { readyToContinue(); });
}

void LinePopupPresenter::readyToContinue() {
    if (!line_ || !View->IsActive()) return;
    View->ShowContinueIndicator();
    if (!autoAdvance_) return;
    if (skipMode_) return goOn();
    continueLater_ = after(GameConfig::instance().AutoAdvanceDelay, [this] {
        services_.SeenLines.MarkSeen(line_->ObjectId);
        goOn();
    });
}

void LinePopupPresenter::goOn() {
    continueLater_.end();
    services_.Continue.Fire(false);
}

void LinePopupPresenter::setAutoAdvance(bool on) {
    continueLater_.end();
    autoAdvance_ = on;
    if (on && View->Typewriter().IsTextComplete()) readyToContinue();
}

void LinePopupPresenter::setSkipMode(bool on) {
    continueLater_.end();
    autoAdvance_ = skipMode_ = on;
    const bool isKnown = on && line_ && services_.SeenLines.IsSeen(line_->ObjectId);
    if (isKnown || View->Typewriter().IsTextComplete()) onTextShown();
}

void LinePopupPresenter::applyTextSize(int step) {
    View->SetFontSize(services_.Saves.Settings().TextSize(), step);
    refresh();
}

// Fast typing would rattle: the faster, the more letters for a sound.
void LinePopupPresenter::playTyping() {
    if (typed_ < int(std::ceil(1 / services_.Saves.Settings().TypingPace()))) {
        ++typed_;
        return;
    }
    typed_ = 0;
    typingSounds_.Play(services_.Tracker, SoundBank::instance().TypingEvent);
}

void LinePopupPresenter::SoundPool::Play(IAudioEventTracker& tracker, SoundId sound) {
    auto free = std::ranges::find_if(Events, [](const auto& event) { return !event->IsPlaying(); });
    if (free == Events.end()) free = Events.insert(free, std::make_unique<AudioEvent>(tracker, sound));
    (*free)->Play();
}
