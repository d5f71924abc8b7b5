/*
 * Keeps a line connection to one chat channel and turns what the server sends into State changes
 * and events. Join keeps the names and the token and calls enter, which writes the whole login at
 * once; after that, progress depends on Read being called each frame. Read hands lines to take,
 * where the server's answers lead from Connecting to Joined. Failures go through end, which either
 * plans another enter or leaves and emits Ended.
 */
#include "game/twitch/TwitchChat.h"

#include "engine/system/WallClock.h"
#include "game/twitch/ChatLine.h"
#include "game/twitch/TwitchLog.h"
#include "game/twitch/TwitchSettings.h"

#include <algorithm>

static constexpr double kSecondsPerFrame = 0.002;
static constexpr double kBetweenTries = 5, kTryingToReturn = 120; // seconds

// Capitals become small and other characters are dropped, so "@Some_One " gives "some_one" and
// "?!" gives an empty name. No blank or line break can get into the lines that enter writes.
std::string TwitchNameIn(std::string_view typed) {
    std::string name;
    for (const char c : typed) {
        if (c >= 'A' && c <= 'Z') name += char(c - 'A' + 'a');
        if ((c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '_') name += c;
    }
    return name;
}

void TwitchChat::Join(const std::string& login, const std::string& channel, const std::string& accessToken) {
    Leave();
    login_ = TwitchNameIn(login);
    channel_ = "#" + TwitchNameIn(channel);
    AccessToken = accessToken;
    // With no deadline to come back by, a failure before the first join is reported through Ended
    // instead of being tried again.
    backBy_ = 0;
    enter();
}

void TwitchChat::enter() {
    TwitchLog::Log("connecting to the chat");
    enterAgainAt_.reset();
    // An empty name means that the server has not accepted the login yet; Leave, Read and
    // confirmsJoining go by it.
    ownName_.clear();
    lastActivity_ = enteredAt_ = WallClock::now();
    socket_.connect(settings_.ChatHost, settings_.ChatPort, settings_.ChatTls);
    socket_.writeLine("PASS oauth:" + AccessToken);
    socket_.writeLine("NICK " + login_);
    socket_.writeLine("USER " + login_ + " 0 * :" + login_);
    socket_.writeLine("CAP REQ :twitch.tv/tags twitch.tv/commands");
    State.set(TwitchConnectionState::Connecting);
}

void TwitchChat::Leave() {
    if (State.get() == TwitchConnectionState::Disconnected) return;
    TwitchLog::Log("leaving the chat");
    if (!ownName_.empty()) socket_.writeLine("PART " + channel_);
    socket_.close();
    enterAgainAt_.reset();
    State.set(TwitchConnectionState::Disconnected);
}

double TwitchChat::SilentFor() const { return WallClock::now() - lastActivity_; }

void TwitchChat::Read() {
    const double started = WallClock::now();
    if (enterAgainAt_ && started >= *enterAgainAt_) enter();
    if (!isReading()) return;
    while (const auto line = socket_.readLine()) {
        lastActivity_ = started;
        take(ChatLine(*line));
        if (WallClock::now() > started + kSecondsPerFrame) return; // the rest keeps until the next frame
    }

    if (!isReading()) return;
    const bool connecting = State.get() == TwitchConnectionState::Connecting;
    // Looked at after the waiting lines are taken, so a refusal sent just before the server hung
    // up still counts as LoginRejected.
    if (socket_.state() == LineSocket::State::Closed) {
        end(ownName_.empty() ? TwitchTrouble::ServiceUnreachable : TwitchTrouble::ConnectionLost);
    } else if (connecting && started > enteredAt_ + settings_.JoinTimeout) {
        TwitchLog::Log("joining the chat takes too long");
        end(ownName_.empty() ? TwitchTrouble::ServiceUnreachable : TwitchTrouble::ChannelSilent);
    } else if (SilentFor() > settings_.IdleTimeout) {
        end(TwitchTrouble::ConnectionLost);
    }
}

void TwitchChat::take(const ChatLine& line) {
    TwitchLog::Log([&] { return "received " + line.Command; }); // the rest may quote the token
    if (line.Command == "PRIVMSG") return takeMessage(line);
    if (!line.FromServer) return;
    if (line.Command == settings_.KeepAliveText) {
        socket_.writeLine(settings_.KeepAliveReply + " :" + line.Text());
        TwitchLog::Log("the chat knows that the game is still there");
    } else if (line.Command == "001") {
        ownName_ = line.Parameter(0);
        socket_.writeLine("JOIN " + channel_);
    } else if (confirmsJoining(line)) {
        State.set(TwitchConnectionState::Joined);
    } else if (line.Command == "NOTICE" && line.Parameter(0) == "*") {
        const std::string& text = line.Text();
        if (text == "Login authentication failed" || text == "Improperly formatted auth")
            end(TwitchTrouble::LoginRejected);
    } else if (line.Command == "RECONNECT") {
        end(TwitchTrouble::ConnectionLost);
    }
}

void TwitchChat::takeMessage(const ChatLine& line) {
    if (line.FromServer || line.Parameter(0) != channel_) return;
    MessageReceived.emit(line.DisplayName.empty() ? line.Origin : line.DisplayName, line.Text());
}

bool TwitchChat::confirmsJoining(const ChatLine& line) const {
    if (ownName_.empty() || line.Parameter(0) != ownName_) return false;
    if (line.Command == "366") return line.Parameter(1) == channel_;
    // The blanks make it a whole-word search: "bob" is not found in " alice bobby ".
    const std::string names = " " + line.Text() + " ";
    return line.Command == "353" && line.Parameter(2) == channel_ && names.find(" " + ownName_ + " ") != names.npos;
}

void TwitchChat::end(TwitchTrouble trouble) {
    const double now = WallClock::now();
    // Set on leaving Joined and kept over failed tries: a chat lost at 1000 may return until 1120,
    // however often it fails between.
    if (State.get() == TwitchConnectionState::Joined) backBy_ = ComesBack ? now + kTryingToReturn : 0;
    if (trouble != TwitchTrouble::LoginRejected && now < backBy_) {
        TwitchLog::LogWarning("the chat has broken off");
        socket_.close();
        // At least five seconds lie between two tries: entered at 1000 and lost at 1002, it enters
        // again at 1005; lost at 1060, with the next Read.
        enterAgainAt_ = std::max(now, enteredAt_ + kBetweenTries);
        return State.set(TwitchConnectionState::Connecting);
    }
    Leave();
    Ended.emit(trouble);
}
