/*
 * Tests the service without a network: web requests are answered from a table, the chat socket is
 * replaced by a peer that the test writes to and reads from, and the clock moves only by hand. A
 * test lays out the answers, starts the service, passes time and runs frames, then compares state,
 * trouble and the requests made. Frames have to follow a clock jump, since moving the clock runs
 * nothing by itself. Two tests look at the line parser and the poll alone.
 */
#include "engine/system/Files.h"
#include "game/twitch/ChatLine.h"
#include "tests/game/twitch/TwitchFixture.h"

#include <gmock/gmock.h>
#include <sys/stat.h>

#include <filesystem>

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

using Auth = TwitchAuthState;
using ChatState = TwitchConnectionState;

// The test answers for the service; its clock stands still unless the test moves it.
struct TwitchServiceTest : TwitchFixture {
    void SetUp() override {
        WallClock::hold(clock);
        Http::intercept([this](const Http::Call& call) -> std::optional<HttpReply> {
            // The table's key is the last part of the address, validate or device for instance.
            // Renewing a token is told apart by its first form field instead and entered as
            // refresh.
            const std::string name = call.url.substr(call.url.rfind('/') + 1);
            const bool refresh = !call.form.empty() && call.form[0].second == "refresh_token";
            asked.push_back(refresh ? "refresh" : name);
            const auto found = answers.find(asked.back());
            // No entry means no answer, which the service takes as an unreachable server.
            return found == answers.end() ? std::nullopt : std::optional(found->second);
        });
        // A new connection takes the place of the former, so chat is the latest one, and empty as
        // long as nobody connected.
        LineSocket::intercept([this](LineSocket::Peer peer) { chat.emplace(std::move(peer)); });
    }
    void TearDown() override {
        // The service goes while its requests are still caught; otherwise its last words could
        // reach the real network.
        TwitchFixture::TearDown();
        Http::intercept({});
        LineSocket::intercept({});
        WallClock::hold({});
    }
    void start() { TwitchFixture::start({{"clientId", "inn"}, {"authAddress", "https://auth"}, {"chatHost", "chat"}}); }
    void startAuthorized() {
        answers = {{"validate", kValid}};
        // Stored before the start, because the service checks a kept account by itself.
        keepTokens();
        start();
        frames(2);
        ASSERT_EQ(auth(), Auth::Authorized);
    }
    void startInChat() {
        startAuthorized();
        service->Connect();
        // 001 is the welcome that the service waits for before it joins, 366 the end of the
        // channel's name list, which tells it that it is in.
        chat->send(":tmi 001 keeper :Welcome\r\n:tmi 366 keeper #inn :End\r\n");
        frames();
        ASSERT_EQ(auth(), Auth::InChat);
        chat->received();
    }
    void keepTokens() {
        Files::setDataDir(dataDir());
        TwitchTokenStore kept;
        kept.Record() = {.AccessToken = "access", .RefreshToken = "refresh", .Login = "keeper", .Channel = "inn"};
        kept.Save();
    }
    void pass(double seconds) { WallClock::hold(clock += seconds); }
    static HttpReply reply(int status, std::string body) {
        return {.ok = status == 200, .status = status, .body = std::move(body)};
    }

    // The client id equals the one in start; a different one makes the service drop the account.
    inline static const HttpReply kValid = reply(200, R"({"client_id":"inn","login":"keeper"})");
    inline static const HttpReply kTokens =
        reply(200, R"({"access_token":"access2","refresh_token":"refresh2","scope":["chat:read"]})");
    // Asks for 5 seconds between questions and is good for 60; the times passed in the approval
    // tests follow from these two.
    inline static const HttpReply kCode =
        reply(200, R"({"device_code":"code","verification_uri":"https://web/activate","interval":5,"expires_in":60})");
    inline static const HttpReply kRefused = reply(401, "{}");

    double clock = 1000;
    std::map<std::string, HttpReply> answers;
    std::vector<std::string> asked;
    std::optional<LineSocket::Peer> chat;
};

}

TEST(ChatLineTest, TakesALineApart) {
    const ChatLine message("@color=#1;display-name=Ada;id=x :ada!a@ada.tv PRIVMSG #inn :2 :366 #inn");
    EXPECT_EQ(message.DisplayName, "Ada");
    EXPECT_EQ(message.Origin, "ada");
    EXPECT_FALSE(message.FromServer);
    EXPECT_EQ(message.Command, "PRIVMSG");
    // The first colon after the command opens the last parameter. What looks like another one
    // inside a viewer's text stays text.
    EXPECT_THAT(message.Parameters, ElementsAre("#inn", "2 :366 #inn"));

    // Lines that break off at awkward places must not break the parser. At most one character of
    // text is left, as in the last, which ends in a single byte.
    for (const char* odd : {"", "@", ":", "@a", "@display-name= :", " ", ":x!", "PING", "PING :", "\xff\xc3 :\xf0"})
        EXPECT_LE(ChatLine(odd).Text().size(), 1u) << odd;
}

TEST(TwitchPollTest, EachSenderHasOneVote) {
    TwitchPoll poll(3);
    // Words, a bare sign, numbers outside 1 to 3 and numbers at or past the edge of an int count
    // as nothing and do not use up ada's vote. Then 2 counts with blanks around it, ada's later 1
    // is dropped, and Ada is another sender: 0, 2, 0.
    for (const char* noVote : {"0", "4", "two", "2 please", "", " ", "+", "+-1", "-2147483648", "99999999999", "2.0"})
        poll.RecordVote(noVote, "ada");
    EXPECT_EQ(poll.TotalVotes.get(), 0);
    poll.RecordVote(" 2 ", "ada");
    poll.RecordVote("1", "ada");
    poll.RecordVote("+2", "Ada");
    EXPECT_THAT(poll.Votes, ElementsAre(0, 2, 0));
    EXPECT_EQ(poll.TotalVotes.get(), 2);
}

TEST_F(TwitchServiceTest, AskNothingWithoutAClientId) {
    keepTokens();
    TwitchFixture::start({{"clientId", ""}});
    service->Authorize();
    service->Connect();
    frames(3);
    EXPECT_FALSE(service->IsSetUp());
    EXPECT_TRUE(asked.empty() && !chat);
    service->SetLogin("other");
    EXPECT_EQ(store->Record().AccessToken, "access") << "which another build of the game may need";
}

TEST_F(TwitchServiceTest, KeepsTokensUntilTheyAreRefused) {
    const HttpReply lost{.connectionError = true}, busy = reply(503, ""), garbage = reply(200, "<html>"),
                                                   foreign = reply(200, R"({"client_id":"another"})");
    // Only a clear refusal costs the account: a lost connection, a 503 and garbage leave the token
    // in the file. Where the refresh answer would give access2 but access is expected, the service
    // must not have renewed it. A valid answer for another client counts as a refusal.
    const struct {
        const char* what;
        HttpReply validate, refresh;
        Auth state;
        TwitchTrouble trouble;
        std::string token;
    } cases[] = {
        {"valid", kValid, {}, Auth::Authorized, TwitchTrouble::None, "access"},
        {"offline", lost, kTokens, Auth::NotAuthorized, TwitchTrouble::ServiceUnreachable, "access"},
        {"busy", busy, kTokens, Auth::NotAuthorized, TwitchTrouble::ServiceUnreachable, "access"},
        {"garbage", garbage, kTokens, Auth::NotAuthorized, TwitchTrouble::ServiceUnreachable, "access"},
        {"expired", kRefused, kTokens, Auth::Authorized, TwitchTrouble::None, "access2"},
        {"refresh offline", kRefused, lost, Auth::NotAuthorized, TwitchTrouble::ServiceUnreachable, "access"},
        {"refresh garbage", kRefused, garbage, Auth::NotAuthorized, TwitchTrouble::ServiceUnreachable, "access"},
        {"revoked", kRefused, reply(400, "{}"), Auth::NotAuthorized, TwitchTrouble::LoginRejected, ""},
        {"of another game", foreign, kTokens, Auth::NotAuthorized, TwitchTrouble::LoginRejected, ""},
    };
    for (const auto& now : cases) {
        SCOPED_TRACE(now.what);
        answers = {{"validate", now.validate}, {"refresh", now.refresh}};
        keepTokens();
        start();
        frames(4);
        EXPECT_EQ(auth(), now.state);
        EXPECT_EQ(trouble(), now.trouble);
        // Reads the file anew, as the running service's own record would not show what was
        // written.
        TwitchTokenStore kept;
        kept.Load();
        EXPECT_EQ(kept.Record().AccessToken, now.token);
        EXPECT_EQ(kept.Record().AuthState, int(now.state));
        service.reset();
        App::shutDown();
        Assets::drop(TwitchSettings::kPath);
    }
}

TEST_F(TwitchServiceTest, ValidatesEveryHour) {
    startInChat();
    // The start checked once. 3599 seconds later nothing is due; 2 more make 3601 and pass the
    // hour. The refused check then leads to a renewal.
    pass(3599);
    frames(2);
    EXPECT_THAT(asked, ElementsAre("validate"));
    answers = {{"validate", kRefused}, {"refresh", kTokens}};
    pass(2);
    frames(4);
    EXPECT_THAT(asked, ElementsAre("validate", "validate", "refresh"));
    EXPECT_EQ(store->Record().RefreshToken, "refresh2");
    EXPECT_EQ(auth(), Auth::Authorized) << "the chat was silent for too long";
}

TEST_F(TwitchServiceTest, ApprovesInTheBrowserAtTheServicesPace) {
    answers = {
        {"device", kCode}, {"validate", kValid}, {"token", reply(400, R"({"message":"authorization_pending"})")}};
    start();
    EXPECT_FALSE(std::filesystem::exists(dataDir() + "/twitch-account"));
    service->Authorize();
    frames(2);
    EXPECT_EQ(auth(), Auth::AwaitingUser);
    EXPECT_THAT(System::openedUrls(), ElementsAre("https://web/activate"));

    // With an interval of 5, 4.9 is too early and 5.1 is not. slow_down adds 5 more, so after it
    // 9.9 is too early and 10.1 is enough.
    pass(4.9);
    frames(3);
    EXPECT_THAT(asked, ElementsAre("device"));
    answers["token"] = reply(400, R"({"message":"slow_down"})");
    pass(0.2);
    frames(3);
    pass(9.9);
    frames(3);
    EXPECT_THAT(asked, ElementsAre("device", "token"));

    std::string user;
    const auto subscription = service->UserName().stream().subscribe([&](const std::string& name) { user = name; });
    answers["token"] = kTokens;
    pass(0.2);
    frames(4);
    EXPECT_EQ(auth(), Auth::Authorized);
    EXPECT_EQ(user, "keeper");
    // The tokens bring no name, so a check follows them to learn whose they are.
    EXPECT_THAT(asked, ElementsAre("device", "token", "token", "validate"));
    struct stat info {};
    ASSERT_EQ(stat((dataDir() + "/twitch-account").c_str(), &info), 0);
    EXPECT_EQ(info.st_mode & 0777, 0600u);
}

TEST_F(TwitchServiceTest, EndsWaitingForApproval) {
    const struct {
        const char* what;
        HttpReply code, token;
        TwitchTrouble trouble;
    } cases[] = {
        {"refused", kCode, reply(400, R"({"message":"invalid device code"})"), TwitchTrouble::NotApproved},
        {"too late", kCode, reply(400, R"({"message":"authorization_pending"})"), TwitchTrouble::NotApproved},
        {"busy all the time", kCode, reply(503, ""), TwitchTrouble::NotApproved},
        {"garbage", kCode, reply(200, "[]"), TwitchTrouble::ServiceUnreachable},
        {"no code", reply(200, "{}"), kTokens, TwitchTrouble::ServiceUnreachable},
        {"no safe page", reply(200, R"({"device_code":"code","verification_uri":"http://web"})"), kTokens,
         TwitchTrouble::ServiceUnreachable},
    };
    start();
    for (const auto& now : cases) {
        SCOPED_TRACE(now.what);
        answers = {{"device", now.code}, {"token", now.token}};
        service->Authorize();
        frames(2);
        // A pending or busy server is asked again until the code runs out: 13 steps of 5.1 make
        // 66.3, past its 60. The other cases end sooner and must stay ended.
        for (int i = 0; i < 13; ++i) {
            pass(5.1);
            frames(2);
        }
        EXPECT_EQ(auth(), Auth::NotAuthorized);
        EXPECT_EQ(trouble(), now.trouble);
    }
}

TEST_F(TwitchServiceTest, CancelledApprovalOpensNoPage) {
    answers = {{"device", kCode}, {"token", kTokens}};
    start();
    service->Authorize();
    EXPECT_TRUE(service->IsAsking().get());
    // Cancelled before the code has come: its later arrival must open nothing.
    service->CancelAuthorization();
    EXPECT_FALSE(service->IsAsking().get());
    frames(3);
    EXPECT_TRUE(System::openedUrls().empty());

    service->Authorize();
    frames(2);
    service->CancelAuthorization();
    EXPECT_EQ(auth(), Auth::NotAuthorized);
    pass(5);
    frames(3);
    EXPECT_THAT(asked, ElementsAre("device", "device")) << "nobody asks for the token any more";
    service->Authorize(); // the same code is still good
    EXPECT_THAT(asked, ElementsAre("device", "device"));
    EXPECT_EQ(System::openedUrls().size(), 2u);
    EXPECT_EQ(trouble(), TwitchTrouble::None);
}

TEST_F(TwitchServiceTest, WhoWantsNoOtherAccountAfterAllKeepsTheirs) {
    startAuthorized();
    answers["device"] = kCode;
    service->Authorize();
    frames(2);
    ASSERT_EQ(auth(), Auth::AwaitingUser);
    EXPECT_FALSE(service->IsAsking().get());
    service->CancelAuthorization();
    // Only for now: the stored tokens were kept and are checked again in the next frames.
    EXPECT_EQ(auth(), Auth::NotAuthorized);
    frames(2);
    EXPECT_EQ(auth(), Auth::Authorized);

    answers["token"] = reply(400, R"({"message":"invalid device code"})"); // refused in the browser
    service->Authorize();
    frames(2);
    ASSERT_EQ(auth(), Auth::AwaitingUser);
    pass(6);
    frames(5);
    EXPECT_EQ(auth(), Auth::Authorized);
    EXPECT_EQ(store->Record().AccessToken, "access");
}

TEST_F(TwitchServiceTest, AsksForANewApprovalOnlyIfTheStoredAccountIsWorthNothing) {
    // The good account goes first because the list of opened pages is not emptied between the
    // rounds: it must hold 0 and then 1.
    for (const bool isGood : {true, false}) {
        answers = {{"device", kCode}};
        keepTokens();
        start();
        frames(2);
        ASSERT_EQ(trouble(), TwitchTrouble::ServiceUnreachable);
        answers["validate"] = isGood ? kValid : kRefused;
        answers["refresh"] = reply(400, "{}");
        // The stored tokens are tried first. If valid, that is all; if refused and not renewable,
        // a code is asked for and the page opens.
        service->Authorize();
        EXPECT_TRUE(service->IsAsking().get());
        frames(6);
        EXPECT_FALSE(service->IsAsking().get());
        EXPECT_EQ(auth(), isGood ? Auth::Authorized : Auth::AwaitingUser);
        EXPECT_EQ(System::openedUrls().size(), isGood ? 0u : 1u);
        EXPECT_EQ(trouble(), TwitchTrouble::None);
        service.reset();
        App::shutDown();
        Assets::drop(TwitchSettings::kPath);
    }
}

TEST_F(TwitchServiceTest, JoinsWithNamesThatAreNoCommands) {
    startAuthorized();
    // Line ends are taken out and letters made small, so QUIT becomes part of the name keeperquit
    // instead of a command of its own.
    service->SetLogin("Keeper\r\nQUIT");
    service->SetChannel(" #The_Inn\n");
    EXPECT_EQ(service->Channel(), "the_inn");
    service->Connect();
    EXPECT_EQ(connection(), ChatState::Connecting);
    EXPECT_EQ(chat->received(), "PASS oauth:access\r\nNICK keeperquit\r\nUSER keeperquit 0 * :keeperquit\r\n"
                                "CAP REQ :twitch.tv/tags twitch.tv/commands\r\n");
    // The server welcomes under a name other than the one sent, and from here on that name counts.
    chat->send(":tmi 001 real :Welcome\r\nPING :abc def\r\n");
    frames();
    EXPECT_EQ(chat->received(), "JOIN #the_inn\r\nPONG :abc def\r\n");
    // The end of another channel's list, then a list of names without real: neither proves that
    // the service is in. The next list has real in it and does.
    chat->send(":tmi 366 real #elsewhere :End\r\n:tmi 353 real = #the_inn :other\r\n");
    frames();
    EXPECT_EQ(connection(), ChatState::Connecting);
    chat->send(":tmi 353 real = #the_inn :other real\r\n");
    frames();
    EXPECT_EQ(auth(), Auth::InChat);
    service->Disconnect();
    EXPECT_EQ(chat->received(), "PART #the_inn\r\n");
    EXPECT_TRUE(chat->left());
    EXPECT_EQ(auth(), Auth::Authorized);
}

TEST_F(TwitchServiceTest, ViewersCannotSpeakForTheServer) {
    startInChat();
    service->StartPoll(2);
    // Most of these would mean something if taken for the server's own words; an answer to PING or
    // a lost chat would show it. In all, ada gets one vote for 1. Bob's 2 counts under his origin,
    // as his display name is empty, and the vote in #other does not count.
    for (const char* text : {":tmi NOTICE * :Login authentication failed", "PING :x", "RECONNECT", "001", "1"})
        chat->send(std::string(":ada!a@a PRIVMSG #inn :") + text + "\r\n");
    chat->send(":ada!a@a NOTICE * :Login authentication failed\r\n:ada!a@a RECONNECT\r\n");
    chat->send("@display-name= :bob!b@b PRIVMSG #inn :2\r\n:ada!a@a PRIVMSG #other :2\r\n");
    frames();
    EXPECT_EQ(auth(), Auth::InChat);
    EXPECT_EQ(chat->received(), "");
    EXPECT_THAT(service->CurrentPoll()->Votes, ElementsAre(1, 1));
    EXPECT_THAT(service->CurrentPoll()->Voters, ElementsAre("ada", "bob"));
}

TEST_F(TwitchServiceTest, CommandsWaitForTheirCooldown) {
    startInChat();
    int fired = 0;
    const auto subscription = command.AddListener([&](const std::string& text) { fired += text == "!purr"; });
    const auto type = [&](const char* text) {
        chat->send(std::string(":ada!a@a PRIVMSG #inn :") + text + "\r\n");
        frames();
        return fired;
    };
    // The cooldown of 10 runs from the start as well, so the first call comes to nothing. The
    // command must be the whole text, and one with more words does not start the wait anew.
    EXPECT_EQ(type("!purr"), 0);
    pass(10);
    EXPECT_EQ(type("!purr"), 0) << "exactly ten seconds are too early";
    pass(0.1);
    EXPECT_EQ(type("!purr please"), 0);
    EXPECT_EQ(type("!purr"), 1);
    EXPECT_EQ(type("!purr"), 1);
}

TEST_F(TwitchServiceTest, TheChatEndsWithAReason) {
    startAuthorized();
    // 31 passes the wait for the welcome or the join, 1201 the silence allowed in a joined chat.
    // The times add up to 1263, short of the hour at which the account would be checked again.
    const struct {
        const char* what;
        std::string sent;
        bool hangsUp;
        double silence;
        TwitchTrouble trouble;
    } cases[] = {
        {"no welcome", "", false, 31, TwitchTrouble::ServiceUnreachable},
        {"no such channel", ":tmi 001 keeper :Hi\r\n", false, 31, TwitchTrouble::ChannelSilent},
        {"cut", ":tmi 001 keeper :Hi\r\n", true, 0, TwitchTrouble::ConnectionLost},
        {"asked to come back", ":tmi 001 keeper :Hi\r\n:tmi RECONNECT\r\n", false, 0, TwitchTrouble::ConnectionLost},
        {"silence", ":tmi 001 keeper :Hi\r\n:tmi 366 keeper #inn :\r\n", false, 1201, TwitchTrouble::ConnectionLost},
        {"no line end", ":tmi 001 keeper :Hi\r\n" + std::string(20000, 'x'), false, 0, TwitchTrouble::ConnectionLost},
    };
    for (const auto& now : cases) {
        SCOPED_TRACE(now.what);
        service->Connect();
        chat->send(now.sent);
        if (now.hangsUp) chat->hangUp();
        frames(2);
        pass(now.silence);
        frames(2);
        EXPECT_EQ(connection(), ChatState::Disconnected);
        EXPECT_EQ(auth(), Auth::Authorized);
        EXPECT_EQ(trouble(), now.trouble);
    }
}

TEST_F(TwitchServiceTest, DuringAVoteTheChatIsJoinedAgainForAWhile) {
    startInChat();
    service->StartPoll(2);
    frames();
    answers = {{"validate", kRefused}, {"refresh", kTokens}};
    pass(3601);
    chat->send(":tmi PING\r\n"); // or it counts as lost for its silence
    frames(4);
    chat->send(":tmi RECONNECT\r\n");
    frames(2);
    EXPECT_EQ(connection(), ChatState::Connecting);
    EXPECT_TRUE(service->IsComingBack());
    EXPECT_THAT(chat->received(), HasSubstr("PASS oauth:access2")) << "the token has been renewed meanwhile";
    service->EndPoll(); // the next one wants its viewers, too
    for (int tries = 0; connection() == ChatState::Connecting; ++tries) {
        ASSERT_LT(tries, 60);
        // Each attempt is cut off at once. 60 rounds of 5 are 300 seconds, and the service has to
        // give up before that.
        chat->hangUp();
        frames(2);
        pass(5);
        frames();
    }
    EXPECT_EQ(trouble(), TwitchTrouble::ServiceUnreachable);
}

TEST_F(TwitchServiceTest, ARejectedLoginIsLookedInto) {
    startAuthorized();
    const auto reject = [&] {
        chat->send(":tmi NOTICE * :Login authentication failed\r\n");
        frames(5);
    };
    // The refused login leads to a check, a renewal and a single new attempt with access2; a
    // second refusal ends it.
    answers = {{"validate", kRefused}, {"refresh", kTokens}};
    service->Connect();
    reject();
    EXPECT_EQ(connection(), ChatState::Connecting) << "with the new token";
    EXPECT_THAT(chat->received(), HasSubstr("PASS oauth:access2"));
    reject();
    EXPECT_EQ(auth(), Auth::NotAuthorized) << "a newer one would fare no better";
    EXPECT_EQ(trouble(), TwitchTrouble::LoginRejected);

    // Now the check calls the token good, yet the chat refuses it, so the service gives up at the
    // first refusal.
    answers = {{"validate", kValid}};
    makeService();
    frames(2);
    service->Connect();
    ASSERT_EQ(connection(), ChatState::Connecting);
    reject();
    EXPECT_EQ(auth(), Auth::NotAuthorized);
    EXPECT_EQ(trouble(), TwitchTrouble::LoginRejected);
}

TEST_F(TwitchServiceTest, WhoIsOnlineAgainFindsTheirAccountAtTheTitle) {
    keepTokens();
    start();
    frames(2);
    ASSERT_EQ(trouble(), TwitchTrouble::ServiceUnreachable);
    answers = {{"validate", kValid}};
    makeService();
    frames(2);
    EXPECT_EQ(auth(), Auth::Authorized);
    EXPECT_EQ(trouble(), TwitchTrouble::None) << "the page would say both";
}

TEST_F(TwitchServiceTest, ViewersStayWhenTheGameReturnsToTheTitle) {
    startInChat();
    // The connection has to outlive the service. Had a new one been opened, chat would be a fresh
    // peer without a welcome, and InChat would not be reached.
    service.reset();
    App::restart();
    frames();
    makeService();
    frames();
    EXPECT_EQ(auth(), Auth::InChat);
    EXPECT_FALSE(chat->left());
    service->StartPoll(1);
    chat->send(":ada!a@a PRIVMSG #inn :1\r\n");
    frames();
    EXPECT_EQ(service->CurrentPoll()->TotalVotes.get(), 1);
}

TEST_F(TwitchServiceTest, AnAccountThatCannotBeWrittenHoldsForTheRun) {
    startAuthorized();
    // A directory of the same name makes writing fail whoever runs the test. The token and the new
    // channel can then come only from memory, and must survive the restart.
    std::filesystem::remove(dataDir() + "/twitch-account");
    std::filesystem::create_directory(dataDir() + "/twitch-account");
    service->SetChannel("cellar");
    expectError("the Twitch account is not kept");
    service.reset();
    App::restart();
    frames();
    makeService();
    service->Connect();
    ASSERT_TRUE(chat);
    chat->send(":tmi 001 keeper :Welcome\r\n");
    frames();
    EXPECT_THAT(chat->received(), AllOf(HasSubstr("PASS oauth:access\r\n"), HasSubstr("JOIN #cellar\r\n")));
}

TEST_F(TwitchServiceTest, ADamagedAccountFileIsNoSecretsLeak) {
    for (const char* text : {"not base 64!", "c2VjcmV0", "bnVsbA==", ""}) {
        Files::setDataDir(dataDir());
        Files::write(dataDir() + "/twitch-account", text);
        TwitchTokenStore damaged;
        // Load must clear this; a token left over would look like an account.
        damaged.Record().AccessToken = "old";
        damaged.Load();
        EXPECT_FALSE(damaged.Record().AccessToken) << text;
    }
    // The reports may say that the file is unreadable but not quote what is in it.
    expectError("cannot be read: connect it anew");
    for (const std::string& error : errors()) EXPECT_EQ(error.find("secret"), std::string::npos);
}
