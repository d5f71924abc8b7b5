/*
 * Runs the service over real sockets against a helper program, a chat server and a name that is
 * never resolved. A test tells the peer what to do, then lets frames pass in wait until the
 * service shows the expected state; the longest of them is checked at the end. The last test makes
 * sure, in a process of its own, that open lookups do not keep the program from ending.
 */
#include "engine/system/Files.h"
#include "engine/system/Network.h"
#include "engine/test/Paths.h"
#include "tests/game/twitch/Peer.h"
#include "tests/game/twitch/TwitchFixture.h"

#include <gmock/gmock.h>

#include <atomic>
#include <chrono>
#include <dlfcn.h>
#include <filesystem>
#include <netdb.h>
#include <thread>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// The network asks here for addresses; one of them is never found out.
static std::atomic<int> unanswered = 0;
// A definition in the program itself comes before the one in the C library, so lookups arrive here
// first. For the one name the calling thread sleeps in pause, and the counter tells that a lookup
// is truly stuck. Others go on to the real function.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    if (name && std::string_view(name) == "never.answers") {
        ++unanswered;
        pause();
    }
    using Ask = int (*)(const char*, const char*, const addrinfo*, addrinfo**);
    static const Ask ask = reinterpret_cast<Ask>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return ask(name, service, hints, found);
}

namespace {

using Auth = TwitchAuthState;
using ChatState = TwitchConnectionState;
using Clock = std::chrono::steady_clock;

// Real sockets and real time, so every limit leaves room for a busy machine.
struct TwitchPeerTest : TwitchFixture {
    // Frames go on meanwhile, and none of them waits for the network.
    bool wait(const std::function<bool()>& reached, double seconds = 60) {
        const auto end = Clock::now() + std::chrono::duration<double>(seconds);
        // The condition is tried before the clock, so one that already holds passes without a
        // frame. A condition that is never true simply lets frames run for the given time.
        while (!reached()) {
            if (Clock::now() > end) return false;
            const auto started = Clock::now();
            frames();
            longestFrame = std::max(longestFrame, std::chrono::duration<double>(Clock::now() - started).count());
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        return true;
    }
    void startWithPeer(Json changes = Json::object()) {
        std::filesystem::create_directories(dataDir());
        peer.emplace(std::vector<std::string>{"python3", sourcePath("tests/game/twitch/peer.py"), "--tls", dataDir()});
        // The peer's first line holds its settings. It is read before the first tell, while the
        // pipe still blocks, and the test's changes are laid over it.
        Json settings = Json::parse(peer->firstLine());
        Network::trustAlso(dataDir() + "/peer.pem");
        settings.update(changes);
        start(settings);
    }
    void approve() {
        service->Authorize();
        ASSERT_TRUE(wait([&] { return auth() == Auth::AwaitingUser; }));
        peer->tell("approve");
        ASSERT_TRUE(wait([&] { return service->UserName().get() == "innkeeper"; }));
        service->SetLogin("innkeeper");
        service->SetChannel("innkeeper");
    }
    void join() {
        service->Connect();
        ASSERT_TRUE(wait([&] { return auth() == Auth::InChat; }));
    }
    bool heard(const std::string& line) {
        return wait([&] { return peer->said().find(line) != std::string::npos; });
    }
    // The service goes while the peer still runs, since that lives as long as the fixture. Trust
    // and clock are global and are put back for the next test.
    void TearDown() override {
        EXPECT_LT(longestFrame, 8) << "seconds, as if it had waited for a peer that is silent for good";
        TwitchFixture::TearDown();
        Network::trustAlso("");
        WallClock::hold({});
    }

    std::optional<Peer> peer;
    std::string log;
    double longestFrame = 0;
};

}

TEST_F(TwitchPeerTest, ViewersVoteFromApprovalToLeaving) {
    startWithPeer();
    approve();
    EXPECT_THAT(System::openedUrls(), ElementsAre("https://localhost/activate?device-code=ABCDEFGH"));
    join();
    service->StartPoll(3);
    // 301 votes over three options make 101, 100, 100. The second round adds nothing, as a sender
    // counts once, and Last brings the third to 101. Coming last, that vote also shows that those
    // before it were read.
    peer->tell("votes 301 3");
    peer->tell("votes 301 3");
    peer->tell("say Last 3");
    ASSERT_TRUE(wait([&] { return service->CurrentPoll()->Voters.contains("Last"); }));
    EXPECT_THAT(service->CurrentPoll()->Votes, ElementsAre(101, 100, 101));
    EXPECT_TRUE(heard("chat PONG :are you there\n"));
    service->Disconnect();
    EXPECT_EQ(auth(), Auth::Authorized);
    EXPECT_TRUE(heard("chat PART #innkeeper\nchat gone\n"));
}

TEST_F(TwitchPeerTest, NoVoteIsLostInAFlood) {
    startWithPeer();
    approve();
    join();
    service->StartPoll(2);
    // The line stops in the middle of the channel's name. The pause lets this half be read alone
    // before the rest completes it into a vote for 1.
    peer->tell(R"(send :half!h@h PRIVMSG #innk)");
    wait([] { return false; }, 0.3);
    EXPECT_EQ(auth(), Auth::InChat);
    peer->tell(R"(send eeper :1\r\n)");
    // The line end stays spelled out, since a real one would cut the command short. These lines
    // carry broken UTF-8 and no vote. The 300 votes that follow split evenly, and the one sent in
    // halves makes 151 to 150.
    peer->tell(R"(repeat 10000 :talker!t@t PRIVMSG #innkeeper :\xff\xc3(\xf0\x9f hello\r\n)");
    peer->tell("votes 300 2");
    ASSERT_TRUE(wait([&] { return service->CurrentPoll()->TotalVotes.get() == 301; }));
    EXPECT_THAT(service->CurrentPoll()->Votes, ElementsAre(151, 150));

    // With a poll running the service would connect again by itself, and Disconnected would not be
    // reached.
    service->EndPoll();
    peer->tell("repeat 100000 endless");
    ASSERT_TRUE(wait([&] { return connection() == ChatState::Disconnected; }));
    EXPECT_EQ(trouble(), TwitchTrouble::ConnectionLost);
    join();
}

TEST_F(TwitchPeerTest, ACutConnectionLeavesAWayOn) {
    startWithPeer();
    peer->tell("answer 503");
    service->Authorize();
    ASSERT_TRUE(wait([&] { return trouble() == TwitchTrouble::ServiceUnreachable; }));
    EXPECT_EQ(auth(), Auth::NotAuthorized);
    peer->tell("answer as");
    approve();

    double clock = WallClock::now(); // only the test lets time run out, however long the peer takes
    WallClock::hold(clock);
    // Before the welcome, silence and a cut both count as unreachable; after it, while the service
    // waits to be let in, they are told apart.
    const struct {
        const char *mute, *then;
        TwitchTrouble trouble;
    } cases[] = {
        {"welcome", "", TwitchTrouble::ServiceUnreachable},
        {"welcome", "cut", TwitchTrouble::ServiceUnreachable},
        {"join", "", TwitchTrouble::ChannelSilent},
        {"join", "cut", TwitchTrouble::ConnectionLost},
    };
    for (const auto& now : cases) {
        SCOPED_TRACE(std::string(now.mute) + " " + now.then);
        peer->tell(std::string("mute ") + now.mute);
        const size_t before = peer->said().size();
        service->Connect();
        // The last thing the service says before it has to wait. Only once the peer has it may the
        // connection be cut or the clock moved by 31, or an earlier step would be tested.
        const char* last = std::string_view(now.mute) == "join" ? "chat JOIN" : "chat CAP";
        ASSERT_TRUE(wait([&] { return peer->said().find(last, before) != std::string::npos; }));
        *now.then ? peer->tell(now.then) : WallClock::hold(clock += 31);
        ASSERT_TRUE(wait([&] { return connection() == ChatState::Disconnected; }));
        EXPECT_EQ(auth(), Auth::Authorized);
        EXPECT_EQ(trouble(), now.trouble);
    }
    peer->tell("hear");
    join();
    peer->tell("cut");
    ASSERT_TRUE(wait([&] { return connection() == ChatState::Disconnected; }));
    EXPECT_EQ(trouble(), TwitchTrouble::ConnectionLost);

    join();
    service->StartPoll(2);
    peer->tell("say Ada 1");
    ASSERT_TRUE(wait([&] { return service->CurrentPoll()->TotalVotes.get() == 1; }));
    peer->tell("cut");
    ASSERT_TRUE(wait([&] { return connection() == ChatState::Connecting; })) << "by itself, as there is a vote";
    // Past the pause before the next attempt. The poll survives the break with its voters, so
    // Ada's second vote is dropped and Bob's makes it 1 to 1.
    WallClock::hold(clock += 6);
    ASSERT_TRUE(wait([&] { return auth() == Auth::InChat; }));
    peer->tell("say Ada 2");
    peer->tell("say Bob 2");
    ASSERT_TRUE(wait([&] { return service->CurrentPoll()->Voters.contains("Bob"); }));
    EXPECT_THAT(service->CurrentPoll()->Votes, ElementsAre(1, 1));
}

TEST_F(TwitchPeerTest, TokensAreRenewedAndNeverTold) {
    Log::setListener([this](Log::Level, const std::string& message) { log += message + "\n"; });
    startWithPeer();
    approve();
    peer->tell("expire");
    service->Connect(); // which the chat refuses
    ASSERT_TRUE(wait([&] { return auth() == Auth::InChat; }));
    EXPECT_EQ(store->Record().AccessToken, "access-secret-2");
    peer->tell("revoke");
    service->Connect();
    ASSERT_TRUE(wait([&] { return auth() == Auth::NotAuthorized; }));
    EXPECT_EQ(trouble(), TwitchTrouble::LoginRejected);
    EXPECT_EQ(store->Record().RefreshToken, "");
    // The access token carries this word, so one search finds it in whatever was logged.
    EXPECT_THAT(log, Not(HasSubstr("secret")));
}

TEST_F(TwitchPeerTest, AStrangersCertificateIsRefused) {
    startWithPeer();
    approve();
    // Takes back the trust given at the start, for the chat and the web requests alike. PASS must
    // not have gone out, as it carries the token.
    Network::trustAlso("");
    service->Connect();
    ASSERT_TRUE(wait([&] { return connection() == ChatState::Disconnected; }));
    EXPECT_EQ(trouble(), TwitchTrouble::ServiceUnreachable);
    service->Authorize();
    ASSERT_TRUE(wait([&] { return trouble() == TwitchTrouble::ServiceUnreachable; }));
    EXPECT_THAT(peer->said(), Not(HasSubstr("chat PASS")));
}

TEST_F(TwitchPeerTest, ReadsAnotherChatServer) {
    const int id = getpid(); // an address of its own, so that no port can be taken
    // The port is fixed, so the address has to differ. Process 70000 is 1 * 65536 + 17 * 256 + 112
    // and gets 1, 17 and 112 after the 127.
    const std::string address =
        "127." + std::to_string(id >> 16 & 127) + "." + std::to_string(id >> 8 & 255) + "." + std::to_string(id & 255);
    Files::setDataDir(dataDir());
    Files::write(dataDir() + "/ngircd.conf",
                 "[Global]\nName = irc.inn\nInfo = x\nPorts = 6667\nListen = " + address +
                     "\nPassword = oauth:access\n"
                     "[Options]\nDNS = no\nIdent = no\nPAM = no\n[Limits]\nMaxConnectionsIP = 0\n");
    const Peer server({"/usr/sbin/ngircd", "-n", "-f", dataDir() + "/ngircd.conf"});
    TwitchTokenStore kept;
    kept.Record() = {.AccessToken = "access", .RefreshToken = "refresh", .Login = "keeper", .Channel = "inn"};
    kept.Save();
    // Only the chat is real here. This answer stands for the web side and names the same client
    // and login as the settings and the stored account.
    Http::intercept([](const Http::Call&) {
        return HttpReply{.ok = true, .status = 200, .body = R"({"client_id":"inn","login":"keeper"})"};
    });
    start({{"clientId", "inn"},
           {"authAddress", "https://auth"},
           {"chatHost", address},
           {"chatPort", 6667},
           {"chatTls", false}});
    ASSERT_TRUE(wait([&] { return auth() == Auth::Authorized; }));
    ASSERT_TRUE(wait([&] { // the server may still be starting
        if (connection() == ChatState::Disconnected) service->Connect();
        return auth() == Auth::InChat;
    }));

    service->StartPoll(2);
    LineSocket viewer;
    viewer.connect(address, 6667, false);
    for (const char* line : {"PASS oauth:access", "NICK ada", "USER ada 0 * :ada", "JOIN #inn", "PRIVMSG #inn :2"})
        viewer.writeLine(line);
    EXPECT_TRUE(wait([&] {
        while (viewer.readLine()) {
        }
        return service->CurrentPoll()->TotalVotes.get() == 1;
    }));
    EXPECT_THAT(service->CurrentPoll()->Voters, ElementsAre("ada"));
    Http::intercept({});
}

TEST_F(TwitchPeerTest, ANameThatIsNeverFoundHoldsUpNothing) {
    startWithPeer({{"chatHost", "never.answers"}});
    approve();
    service->Connect();
    EXPECT_EQ(connection(), ChatState::Connecting);
    ASSERT_TRUE(wait([&] { return connection() == ChatState::Disconnected; }));
    EXPECT_EQ(trouble(), TwitchTrouble::ServiceUnreachable);
}

TEST(NetworkDeathTest, ANameThatIsNeverFoundDoesNotHoldUpQuitting) {
    // Runs the child as a fresh process, since a fork alone would carry over only the calling
    // thread.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto quitWhileAsking = [] {
        LineSocket socket;
        // Two lookups must be stuck, one for the socket and one for the request, before quitting
        // proves anything.
        socket.connect("never.answers", 1, true, 600);
        const Subscription request = Http::get("https://never.answers/", {}, [](const HttpReply&) {});
        while (unanswered < 2) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        // The alarm ends the process by a signal, which does not count as leaving with code 0, so
        // hanging at exit fails the test.
        alarm(60); // far more than quitting takes, far less than the connection may
        std::exit(0);
    };
    EXPECT_EXIT(quitWhileAsking(), testing::ExitedWithCode(0), "");
}
