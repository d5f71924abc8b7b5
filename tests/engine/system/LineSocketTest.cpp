/*
 * Connects a LineSocket through an intercept that hands the test the other end of the connection.
 * The tests send raw bytes through `peer` and drain the socket with lines(), so they can check how
 * bytes are cut into lines, when the socket closes and what it writes.
 */
#include "engine/system/LineSocket.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

struct LineSocketTest : testing::Test {
    void SetUp() override {
        LineSocket::intercept([this](LineSocket::Peer connected) { peer.emplace(std::move(connected)); });
        socket.connect("test", 1, true);
    }
    void TearDown() override { LineSocket::intercept({}); }
    std::vector<std::string> lines() {
        std::vector<std::string> read;
        while (auto line = socket.readLine()) read.push_back(std::move(*line));
        return read;
    }

    std::optional<LineSocket::Peer> peer;
    LineSocket socket;
};

}

TEST_F(LineSocketTest, SplitsLinesHoweverTheyArrive) {
    peer->send("one\r\ntwo\nthree\rfo");
    EXPECT_THAT(lines(), ElementsAre("one", "two", "three"));
    // The \r completes "four" at once. The \n that opens the next send belongs to the same line
    // break and must not give an empty line.
    peer->send("ur\r");
    EXPECT_THAT(lines(), ElementsAre("four"));
    peer->send("\nfive\r\n\r\nsix\r\nse");
    peer->hangUp();
    EXPECT_EQ(socket.state(), LineSocket::State::Open) << "there is more to read";
    EXPECT_THAT(lines(), ElementsAre("five", "", "six"));
    EXPECT_EQ(socket.state(), LineSocket::State::Closed);
}

TEST_F(LineSocketTest, ALineTooLongEndsTheConnection) {
    peer->send(std::string(16 * 1024, 'x') + "\n");
    EXPECT_EQ(lines().size(), 1u);
    // 16384 characters are still a line. One more gives no line at all, and the peer sees the
    // socket leave.
    peer->send(std::string(16 * 1024 + 1, 'x') + "\n");
    EXPECT_TRUE(lines().empty());
    EXPECT_TRUE(peer->left());
}

TEST_F(LineSocketTest, WritesOneLineAtATime) {
    socket.writeLine("NICK ada\r\nQUIT\n");
    socket.close();
    socket.writeLine("too late");
    EXPECT_EQ(peer->received(), "NICK adaQUIT\r\n");
}
