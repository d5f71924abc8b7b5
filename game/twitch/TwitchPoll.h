#pragma once

#include "engine/time/Stream.h"

#include <set>
#include <string>
#include <vector>

using namespace engine;

// What the viewers think of what the player is offered. Each may vote once.
struct TwitchPoll {
    explicit TwitchPoll(int options) : Votes(options) {}

    void RecordVote(const std::string& message, const std::string& sender); // a message that is just a number

    Property<int> TotalVotes{0};
    std::vector<int> Votes; // for option 1, 2, …
    std::set<std::string> Voters;
};
