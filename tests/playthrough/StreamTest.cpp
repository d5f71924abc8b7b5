#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/system/Network.h"
#include "game/controls/FlowButton.h"
#include "game/twitch/ITwitchService.h"
#include "tests/game/twitch/Peer.h"
#include "tests/playthrough/Player.h"

#include <gmock/gmock.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

// A player who streams; who plays the service is another program.
struct StreamTest : Player, testing::WithParamInterface<Hand> {
    void SetUp() override {
        frameSeconds = 1.0f / 30;
        Log::setListener([this](Log::Level level, const std::string& message) {
            log += message + "\n";
            if (level == Log::Level::Error) ADD_FAILURE() << message;
        });
        const std::string certificates = contentDir() + "/../peer", settings = "config/twitch.json";
        std::filesystem::create_directories(certificates);
        peer.emplace(
            std::vector<std::string>{"python3", sourcePath("tests/game/twitch/peer.py"), "--tls", certificates});
        Network::trustAlso(certificates + "/peer.pem");

        Json json = Json::parse(std::ifstream(buildPath("content/" + settings)));
        json.update(Json::parse(peer->firstLine()));
        linkContent({"config"});
        std::filesystem::remove(contentDir() + "/" + settings);
        write(settings, json.dump());
        start(contentDir());
        takeUp(GetParam());
    }
    void TearDown() override {
        Player::TearDown();
        Network::trustAlso("");
    }

    ITwitchService& twitch() { return the<ITwitchService>(); }
    // In real time, which is the peer's.
    bool waitFor(const std::function<bool()>& reached) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!reached() && std::chrono::steady_clock::now() < end) {
            frames();
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        return reached();
    }
    bool waitFor(TwitchAuthState state) {
        return waitFor([&] { return twitch().AuthState().get() == state; });
    }
    void openTwitchPage() {
        use(findObjects<FlowButtonView>().front()->object());
        ASSERT_TRUE(reaches(AppStateId::MainMenu));
        hand == Hand::Mouse ? click(*findByName("Twitch entry")) : tap("pad/leftShoulder"); // the last of the pages
        run(0.3f);
    }

    std::optional<Peer> peer;
    std::string log;
};

}

TEST_P(StreamTest, ViewersAdviseThePlayer) {
    openTitleMenu();
    openTwitchPage();
    use("Account");
    ASSERT_TRUE(waitFor(TwitchAuthState::AwaitingUser));
    peer->tell("approve");
    ASSERT_TRUE(waitFor([&] { return twitch().Channel() == "innkeeper"; }));
    use("Chat");
    ASSERT_TRUE(waitFor(TwitchAuthState::InChat));
    goBackTo(AppStateId::TitleMenu, "Back");

    startStory();
    readToAnswers();
    const size_t options = answers().size();
    use("Viewers");
    peer->tell("votes 301 " + std::to_string(options));
    const auto poll = twitch().CurrentPoll();
    ASSERT_TRUE(poll);
    ASSERT_EQ(poll->Votes.size(), options);
    ASSERT_TRUE(waitFor([&] { return poll->TotalVotes.get() == 301; }));
    run(0.5f);
    use("Viewers");
    EXPECT_FALSE(twitch().CurrentPoll());
    answer(0); // the player still chooses

    run(1);
    save("Card 2");
    returnToTitle();
    EXPECT_EQ(twitch().AuthState().get(), TwitchAuthState::InChat) << "the viewers stay";
    openTwitchPage();
    use("Chat");
    EXPECT_TRUE(waitFor([&] { return peer->said().find("chat PART #innkeeper\nchat gone\n") != std::string::npos; }));
    EXPECT_EQ(twitch().AuthState().get(), TwitchAuthState::Authorized);

    EXPECT_THAT(log, Not(HasSubstr("secret")));
    for (const auto& file : std::filesystem::recursive_directory_iterator(dataDir())) {
        std::stringstream content;
        content << std::ifstream(file.path()).rdbuf();
        EXPECT_THAT(content.str(), Not(HasSubstr("secret"))) << file.path();
    }
}

INSTANTIATE_TEST_SUITE_P(By, StreamTest, testing::Values(Hand::Mouse, Hand::Gamepad),
                         [](const auto& info) { return std::string(enumNames(Hand{})[size_t(info.param)]); });
