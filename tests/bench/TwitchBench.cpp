#include "game/twitch/TwitchChat.h"
#include "game/twitch/TwitchPoll.h"
#include "game/twitch/TwitchSettings.h"

#include <benchmark/benchmark.h>

#include <optional>

namespace {

// The network's share of a frame in which as many viewers vote at once as the argument says.
void readVotes(benchmark::State& state) {
    std::string votes;
    for (int i = 0; i < state.range(0); ++i)
        votes += "@badges=;display-name=Viewer" + std::to_string(i) + ";user-id=1 :viewer!v@v PRIVMSG #inn :1\r\n";
    std::optional<LineSocket::Peer> server;
    LineSocket::intercept([&](LineSocket::Peer peer) { server.emplace(std::move(peer)); });
    TwitchSettings settings;
    TwitchChat chat(settings);
    std::optional<TwitchPoll> poll;
    int64_t sent = 0, read = 0;
    const Subscription voting = chat.MessageReceived.on([&](const std::string& sender, const std::string& text) {
        ++read;
        poll->RecordVote(text, sender);
    });
    chat.Join("keeper", "inn", "access");
    for (auto _ : state) {
        poll.emplace(3);
        if (read == sent) {
            server->send(votes);
            sent += state.range(0);
        }
        chat.Read();
    }
    state.counters["votes"] = poll->TotalVotes.get(); // fewer: the rest keeps until the next frame
    LineSocket::intercept({});
}
BENCHMARK(readVotes)->Arg(0)->Arg(10)->Arg(300)->Arg(10000)->Unit(benchmark::kMicrosecond);

}
