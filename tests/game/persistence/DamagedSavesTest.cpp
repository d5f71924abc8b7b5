/*
 * Checks that a saved game survives damage and sudden death of the program. One half cuts and
 * alters the bytes of a stored record and accepts either a usable record or a DecodeError. The
 * other forks a child that saves without pause, kills it at a random moment and loads what is left
 * on disk.
 */
#include "tests/game/persistence/PersistenceTest.h"

#include <chrono>
#include <csignal>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;

namespace {

// A game some evenings in.
GameStateRecord playedGame() {
    GameStateRecord game;
    game.StageObjectId = 1;
    game.FlowObjectId = 1234;
    for (int i = 0; i < 4; ++i) game.Visitors.push_back({"guest" + std::to_string(i), i, 1, 2, i});
    game.CharacterEntries = {{"guest1", 7, 1, {1, 2, 3}}, {"guest2"}};
    game.CharacterFlags = {{"guest1", {{"sat", true}, {"left", false}}}};
    game.NamedFlags = {{"the locked cellar", true}};
    game.BoardEntries = {{5}, {6, {0.25f, 0.5f}}};
    game.LogEntries = {{{1, 2}, 3, {{4, 5}}}, {{6, 7}, 8}};
    game.HeldCandidateIds = {1, 2};
    for (int i = 0; i < 20; ++i) game.ArticyState.IntValues["Inn.number" + std::to_string(i)] = i;
    return game;
}

// The fields are built from top to bottom and each uses those above it, so their order must stay.
struct DamagedSavesTest : testing::Test {
    RecordSerializer<GameStateRecord> options{86016};
    GameStateRecord game = playedGame();
    Bytes good = options.Serialize(game);
    size_t used = 36 + encode(&game).size();

    // Either a record that can be stored again or a DecodeError, never anything else.
    bool loads(const Bytes& bytes) const {
        std::unique_ptr<GameStateRecord> record;
        try {
            record = options.Deserialize(bytes);
        } catch (const DecodeError&) {
            return false;
        }
        // The results are thrown away: what counts is that every stored part can be read again
        // without trouble.
        encode(record.get());
        for (const VisitorEntry& visitor : record->Visitors) visitor.CharacterId.str();
        return true;
    }
};

TEST_F(DamagedSavesTest, EveryCutIsNoticed) {
    // Without this a loader that refuses everything would pass.
    ASSERT_TRUE(loads(good));
    for (size_t length = 0; length < used; ++length)
        ASSERT_FALSE(loads({good.begin(), good.begin() + length})) << length;
}

TEST_F(DamagedSavesTest, RandomChangesNeverDoHarm) {
    std::mt19937 random(7);
    for (int round = 0; round < 4000; ++round) {
        Bytes bytes = good;
        for (int changes = 1 + random() % 4; changes > 0; --changes) bytes[random() % used] = uint8_t(random());
        // The answer is ignored because a change may hit a harmless byte or write the value it
        // already had.
        loads(bytes);
    }
}

double secondsNow() {
    using namespace std::chrono;
    return duration<double>(steady_clock::now().time_since_epoch()).count();
}

struct KilledWhileSavingTest : PersistenceTest {
    [[noreturn]] void saveForever(int begun) {
        for (uint64_t line = 1;; ++line) {
            saves.GameState().FlowObjectId = line;
            // The list follows from the number, so a reader can tell whether both come from the
            // same save: 5003 goes with three entries of 5003, and 5000 with an empty list.
            saves.GameState().DiscoveredBaseItems.assign(line % 5000, line);
            saves.SaveCurrent();
            if (line == 1 && ::write(begun, "!", 1) != 1) _exit(1);
        }
    }
};

TEST_F(KilledWhileSavingTest, TheLastGameAlwaysLoads) {
    saves.SaveCurrent();
    const double start = secondsNow();
    saves.SaveCurrent();
    const double oneSave = secondsNow() - start;

    std::mt19937 random(7);
    for (int round = 0; round < 40; ++round) {
        int begun[2];
        ASSERT_EQ(pipe(begun), 0);
        const pid_t child = fork();
        if (child == 0) saveForever(begun[1]);
        // With the parent's own end closed, the read below returns 0 if the child dies early
        // instead of waiting forever.
        close(begun[1]);
        char sign = 0;
        ASSERT_EQ(read(begun[0], &sign, 1), 1); // however slow the machine is, it is saving now
        close(begun[0]);
        // Waits between none and just under four times the length of a save, so with saves of 2 ms
        // the kill falls somewhere in the first 8 ms.
        usleep(static_cast<useconds_t>(oneSave * 1e6 * (random() % 1000) / 250));
        kill(child, SIGKILL);
        // The child must be gone before loading, or it could still be writing.
        waitpid(child, nullptr, 0);

        ASSERT_TRUE(saves.LoadCurrent());
        const GameStateRecord& game = saves.GameState();
        ASSERT_GT(game.FlowObjectId, 0u);
        ASSERT_EQ(game.DiscoveredBaseItems, std::vector<uint64_t>(game.FlowObjectId % 5000, game.FlowObjectId));
    }
}

}
