#pragma once

#include "engine/anim/Animator.h"
#include "framework/Presenter.h"
#include "game/controls/SoundButtonView.h"
#include "game/input/DoubleClickFilter.h"
#include "game/input/IAppStateService.h"
#include "game/signals/PollSignals.h"
#include "game/signals/ScreenSignals.h"
#include "game/twitch/ITwitchService.h"

// Beside one of the answers: its number, and how many viewers are for it.
struct TwitchPollOptionEntry {
    Ref<GameObject> Root;
    Ref<engine::Label> Number, Label;
    Ref<engine::Animator> Animator; // takes "won"
    static constexpr auto kFields = fields<&TwitchPollOptionEntry::Root, &TwitchPollOptionEntry::Number,
                                           &TwitchPollOptionEntry::Label, &TwitchPollOptionEntry::Animator>();
};

enum class PollLook { Idle, Running, Finished, BrokenOff };
struct PollButtonLook {
    Ref<Sprite> Icon;
    SpriteState Button;
    Ref<GameObject> Caption;
    static constexpr auto kFields = fields<&PollButtonLook::Icon, &PollButtonLook::Button, &PollButtonLook::Caption>();
};

// With one decimal at most, in the language's way.
std::string FormatPercent(int votes, int total);

// The button by which the player asks the viewers, and what these say.
class TwitchPollPanelView : public SoundButtonView {
  public:
    bool FollowShowHide = false; // also hides while something else lies over the answers
    bool DelayOptions = false;   // until what is voted on has appeared
    std::string PanelId;         // of the polls it shows

    void SetState(PollLook look);
    void ShowOptions();
    void HideOptions(bool resetLabels);
    int CountActiveOptions() const; // those of answers that are on show
    void UpdateCounts(const std::vector<int>& votes, int total);
    void ShowResults(const std::vector<int>& votes, int total);

  private:
    void punch(Label& label);

    Ref<Image> icon_;
    std::array<PollButtonLook, 4> looks_;
    std::vector<TwitchPollOptionEntry> options_;                       // from the first answer on
    float punchDuration_ = 0.1f, punchFontBoost_ = 10, punchRise_ = 5; // seconds, points, pixels

  public:
    static constexpr auto kFields =
        fields<SoundButtonView, &TwitchPollPanelView::FollowShowHide, &TwitchPollPanelView::DelayOptions,
               &TwitchPollPanelView::PanelId, &TwitchPollPanelView::icon_, &TwitchPollPanelView::looks_,
               &TwitchPollPanelView::options_, &TwitchPollPanelView::punchDuration_,
               &TwitchPollPanelView::punchFontBoost_, &TwitchPollPanelView::punchRise_>();
};

// The viewers only say what they think: the player still chooses.
class TwitchPollPanelPresenter : public Presenter<TwitchPollPanelView> {
  public:
    TwitchPollPanelPresenter(IAudioEventTracker& tracker, IAppStateService& appState, ITwitchService& twitch,
                             sig::ShowPoll& showPoll, sig::ResetPoll& resetPoll, sig::EndPollSignal& endPoll,
                             sig::ShowOptionsSignal& showOptions, sig::HideOptionsSignal& hideOptions,
                             sig::ScreenSignal& screens)
        : tracker_(tracker), appState_(appState), twitch_(twitch), showPoll_(showPoll), resetPoll_(resetPoll),
          endPoll_(endPoll), showOptions_(showOptions), hideOptions_(hideOptions), screens_(screens) {}
    void Initialize() override;

  private:
    bool isJoined() { return twitch_.ConnectionState().get() == TwitchConnectionState::Joined; }
    void show();
    void hide(bool resetLabels = true);
    void follow(const TwitchPoll& poll);
    void end();
    void onButton();

    IAudioEventTracker& tracker_;
    IAppStateService& appState_;
    ITwitchService& twitch_;
    sig::ShowPoll& showPoll_;
    sig::ResetPoll& resetPoll_;
    sig::EndPollSignal& endPoll_;
    sig::ShowOptionsSignal& showOptions_;
    sig::HideOptionsSignal& hideOptions_;
    sig::ScreenSignal& screens_;

    bool isActive_ = false;   // there is something of this panel's to vote on
    bool wasStarted_ = false; // a poll on it
    DoubleClickFilter press_; // the second of a double click would end what the first began
    Subscription appearing_, votes_;
};
