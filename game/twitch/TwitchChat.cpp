#include "game/twitch/TwitchChat.h"

#include "engine/system/WallClock.h"
#include "game/twitch/ChatLine.h"
#include "game/twitch/TwitchLog.h"
#include "game/twitch/TwitchSettings.h"

#include <algorithm>

static constexpr double kSecondsPerFrame = 0.002;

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
    ownName_.clear();
    lastActivity_ = WallClock::now();
    joinBy_ = lastActivity_ + settings_.JoinTimeout;
    socket_.connect(settings_.ChatHost, settings_.ChatPort, settings_.ChatTls);
    socket_.writeLine("PASS oauth:" + accessToken);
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
    State.set(TwitchConnectionState::Disconnected);
}

double TwitchChat::SilentFor() const { return WallClock::now() - lastActivity_; }

void TwitchChat::Read() {
    if (State.get() == TwitchConnectionState::Disconnected) return;
    const double started = WallClock::now();
    while (const auto line = socket_.readLine()) {
        lastActivity_ = started;
        take(ChatLine(*line));
        if (WallClock::now() > started + kSecondsPerFrame) return; // the rest keeps until the next frame
    }

    const bool connecting = State.get() == TwitchConnectionState::Connecting;
    if (State.get() == TwitchConnectionState::Disconnected) return;
    if (socket_.state() == LineSocket::State::Closed)
        end(ownName_.empty() ? TwitchTrouble::ServiceUnreachable : TwitchTrouble::ConnectionLost);
    else if (connecting && started > joinBy_)
        end(ownName_.empty() ? TwitchTrouble::ServiceUnreachable : TwitchTrouble::ChannelSilent);
    else if (SilentFor() > settings_.IdleTimeout)
        end(TwitchTrouble::ConnectionLost);
}

void TwitchChat::take(const ChatLine& line) {
    if (line.Command == "PRIVMSG") return takeMessage(line);
    if (!line.FromServer) return;
    if (line.Command == settings_.KeepAliveText) {
        socket_.writeLine(settings_.KeepAliveReply + " :" + line.Text());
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
    const std::string names = " " + line.Text() + " ";
    return line.Command == "353" && line.Parameter(2) == channel_ && names.find(" " + ownName_ + " ") != names.npos;
}

void TwitchChat::end(TwitchTrouble trouble) {
    Leave();
    Ended.emit(trouble);
}
