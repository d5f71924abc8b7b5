/*
 * Reads a viewer's message as an option number and counts it once per sender.
 */
#include "game/twitch/TwitchPoll.h"

#include "engine/core/Numbers.h"
#include "game/twitch/TwitchLog.h"

static std::optional<int32_t> wholeNumberIn(std::string_view text) {
    constexpr auto spaces = " \t\v\f";
    text.remove_prefix(std::min(text.find_first_not_of(spaces), text.size()));
    text = text.substr(0, text.find_last_not_of(spaces) + 1);
    // A plus before a minus stays, so "+-2" is not read as -2.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    return numberIn<int32_t>(text);
}

void TwitchPoll::RecordVote(const std::string& message, const std::string& sender) {
    const auto number = wholeNumberIn(message);
    // The sender is entered last, so an invalid message costs no vote.
    if (!number || *number < 1 || size_t(*number) > Votes.size() || !Voters.insert(sender).second) return;
    // Before the total, whose watchers read Votes.
    ++Votes[*number - 1];
    TotalVotes.set(TotalVotes.get() + 1);
    TwitchLog::Log(
        [&] { return "a vote for " + std::to_string(*number) + ", " + std::to_string(TotalVotes.get()) + " in all"; });
}
