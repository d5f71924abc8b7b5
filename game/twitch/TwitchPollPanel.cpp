/*
 * Lets the player put a question to the viewers and shows how their votes spread over the answers.
 * The view draws the button and the options; the presenter decides when, from the game's signals
 * and the state of the chat. A panel becomes active when a poll signal carries its id, and while
 * inactive it ignores the chat and the option signals. The button starts a poll or ends the
 * current one, and follow redraws the shares when the total changes. The poll itself stays with
 * the service and is asked for when needed.
 */
#include "game/twitch/TwitchPollPanel.h"

#include "engine/anim/Tweens.h"
#include "engine/core/Utf8.h"
#include "engine/time/Timers.h"
#include "engine/ui/EventSystem.h"
#include "game/config/GameConfig.h"

#include <cmath>
#include <numbers>

static constexpr const char* kNoVotes = "–";

// The total must be above zero, which UpdateCounts sees to. Counting in tenths leaves out a zero
// decimal: 1 of 3 gives 333, so 33 and 3 around the language's point; 1 of 2 gives 500, so "50%".
std::string FormatPercent(int votes, int total) {
    const int tenths = int(std::nearbyint(float(votes) / float(total) * 1000)); // half to even
    std::string text = std::to_string(tenths / 10);
    if (tenths % 10)
        text += Locales::available()[size_t(Locales::selected())].decimalPoint + std::to_string(tenths % 10);
    return text + "%";
}

// As bold ones of another face: the 1 of the usual one reads as an I, and viewers have to know what to type.
static std::string inClearFigures(std::string_view text) {
    // Done in UTF-32, as the new digits take four bytes each in UTF-8. A digit is shifted by its
    // distance from 0; the decimal point and the percent sign stay as they are.
    std::u32string letters = toUtf32(text);
    for (char32_t& letter : letters)
        if (letter >= U'0' && letter <= U'9') letter += U'\U0001D7CE' - U'0';
    return toUtf8(letters);
}

void TwitchPollPanelView::SetState(PollLook look) {
    for (const PollButtonLook& other : looks_) other.Caption->setActive(false);
    const PollButtonLook& now = looks_[size_t(look)];
    now.Caption->setActive(true);
    icon_->setSprite(now.Icon);
    button_->sprites = now.Button;
    if (look == PollLook::Running || look == PollLook::BrokenOff)
        for (const TwitchPollOptionEntry& option : options_) option.Animator->play("Open");
}

void TwitchPollPanelView::ShowOptions() {
    Show();
    for (size_t i = 0; i < options_.size(); ++i) {
        options_[i].Root->setActive(true);
        options_[i].Number->setText(inClearFigures(std::to_string(i + 1)));
    }
}

void TwitchPollPanelView::HideOptions(bool resetLabels) {
    Hide();
    for (const TwitchPollOptionEntry& option : options_) {
        if (resetLabels) option.Label->setText(kNoVotes);
        option.Root->setActive(false);
    }
}

int TwitchPollPanelView::CountActiveOptions() const {
    // An option under a hidden answer does not count, even if it is switched on itself, so the
    // poll gets as many options as the player sees.
    return int(std::ranges::count_if(options_, [](auto& option) { return option.Root->activeInHierarchy(); }));
}

void TwitchPollPanelView::UpdateCounts(const std::vector<int>& votes, int total) {
    for (size_t i = 0; i < std::min(votes.size(), options_.size()); ++i) {
        Label& label = *options_[i].Label;
        const std::string text = total == 0 ? kNoVotes : inClearFigures(FormatPercent(votes[i], total));
        if (text == label.text()) continue;
        label.setText(text);
        if (total > 0) punch(label);
    }
}

void TwitchPollPanelView::ShowResults(const std::vector<int>& votes, int total) {
    UpdateCounts(votes, total);
    for (size_t i = 0; i < std::min(votes.size(), options_.size()); ++i) {
        Tweens::cancelAll(options_[i].Label->object(), true);
        // Options that tie for the most votes win together: of 2, 5 and 5 the last two do. Without
        // votes none wins.
        if (total > 0 && votes[i] == std::ranges::max(votes)) options_[i].Animator->setTrigger("won");
    }
}

// The one before ends first: it puts size and place back.
void TwitchPollPanelView::punch(Label& label) {
    Tweens::cancelAll(label.object(), true);
    const auto set = [&label, size = label.fontSize, place = label.transform().localPosition(), this](float strength) {
        label.fontSize = size + punchFontBoost_ * strength;
        label.transform().setLocalPosition(place + Vec3{0, punchRise_ * strength, 0});
    };
    // Half a sine wave: full strength midway, none at both ends. The float nearest to pi lies a
    // little above it, so the sine would end just below zero without the max.
    Tweens::value(label.object(), 0, 1, punchDuration_)
        .onStep([set](float part) { set(std::max(0.0f, std::sin(std::numbers::pi_v<float> * part))); })
        .onDone([set] { set(0); });
}

void TwitchPollPanelPresenter::Initialize() {
    View->SetupSounds(tracker_, false);
    hide();
    Subscriptions += showPoll_.AddListener([this](const std::string& panel) {
        isActive_ = panel == View->PanelId;
        // Without a joined chat the panel stays active but hidden, until the connection handler
        // below shows it.
        if (isActive_ && isJoined()) show();
    });
    Subscriptions += resetPoll_.AddListener([this](const std::string&) {
        isActive_ = wasStarted_ = false; // nothing to vote on until something else is offered
        end();
    });
    Subscriptions += endPoll_.AddListener([this] { end(); });
    Subscriptions += twitch_.ConnectionState().stream().subscribe([this](TwitchConnectionState state) {
        if (!isActive_) return;
        if (state == TwitchConnectionState::Joined) show();
        if (state == TwitchConnectionState::Connecting && twitch_.CurrentPoll()) follow(*twitch_.CurrentPoll());
        if (state == TwitchConnectionState::Disconnected) hide();
    });
    Subscriptions += View->Clicked.AddListener([this] {
        if (press_.Counts()) onButton();
        if (appState_.CurrentInputMode() == InputMode::KeyboardMouse)
            EventSystem::select(nullptr); // the key to read on by is not to press it again
    });
    View->SetState(PollLook::Idle);
    Subscriptions += showOptions_.AddListener([this] {
        if (isActive_ && isJoined() && View->FollowShowHide) View->ShowOptions();
    });
    Subscriptions += hideOptions_.AddListener([this] {
        // Keeps the shares, as the same options may come back.
        if (isActive_ && View->FollowShowHide) hide(false);
    });
    Subscriptions += screens_.AddListener([this](ScreenId) {
        isActive_ = false;
        View->SetState(PollLook::Idle);
        hide();
    });
}

void TwitchPollPanelPresenter::show() {
    if (const auto poll = twitch_.CurrentPoll()) {
        follow(*poll);
    } else {
        View->SetState(wasStarted_ ? PollLook::Finished : PollLook::Idle);
    }
    const float delay = View->DelayOptions ? GameConfig::instance().PollOptionsDelay : 0;
    if (delay > 0) {
        appearing_ = after(delay, [this] { View->ShowOptions(); });
    } else {
        View->ShowOptions();
    }
}

void TwitchPollPanelPresenter::hide(bool resetLabels) {
    // Otherwise a delayed ShowOptions would still bring the options up after they were hidden.
    appearing_.end();
    View->HideOptions(resetLabels);
}

// Whoever began it.
void TwitchPollPanelPresenter::follow(const TwitchPoll& poll) {
    View->SetState(isJoined() ? PollLook::Running : PollLook::BrokenOff);
    // The poll is asked for again instead of captured, since it may have been replaced by then.
    votes_ = poll.TotalVotes.stream().subscribe([this](int total) {
        if (const auto current = twitch_.CurrentPoll()) View->UpdateCounts(current->Votes, total);
    });
}

void TwitchPollPanelPresenter::end() {
    votes_.end();
    twitch_.EndPoll();
    hide();
}

void TwitchPollPanelPresenter::onButton() {
    if (const auto poll = twitch_.CurrentPoll()) {
        // No more counts come in while the results are drawn, and EndPoll follows after the votes
        // have been read.
        votes_.end();
        View->ShowResults(poll->Votes, poll->TotalVotes.get());
        twitch_.EndPoll();
        View->SetState(PollLook::Finished);
        return;
    }
    twitch_.StartPoll(View->CountActiveOptions());
    wasStarted_ = true;
    follow(*twitch_.CurrentPoll());
}
