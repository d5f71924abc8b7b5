/*
 * Exercises the file functions on a real folder made anew for each test, and the text and Base64
 * decoders on bytes in memory. The file tests look at what is left on the disk after success,
 * failure, a killed program or a refused removal, often by counting the entries of the folder. One
 * test forks a second process, because a claim on the data folder has to be seen from another
 * program.
 */
#include "tests/engine/system/FullDisk.h"
#include "tests/engine/system/TemporaryFolder.h"

#include "engine/core/Errors.h"
#include "engine/system/Base64.h"

#include <csignal>
#include <filesystem>
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;

namespace {

Bytes bytes(std::string_view text) { return {text.begin(), text.end()}; }

struct FilesTest : testing::Test {
    TemporaryFolder folder;
    // Counts files and folders at all depths, so leftovers of a write would show up too.
    size_t entries() const { return std::distance(std::filesystem::recursive_directory_iterator(folder.path), {}); }
};

TEST_F(FilesTest, WritesWholeFilesIntoMissingFolders) {
    const std::string path = folder / "a/b/c.txt";
    EXPECT_FALSE(Files::read(path));
    EXPECT_FALSE(Files::exists(path));
    Files::write(path, "a long first content");
    // Shorter than the first content, of which no tail may remain.
    Files::write(path, "short", 0600);
    EXPECT_EQ(Files::read(path), bytes("short"));
    EXPECT_EQ(std::filesystem::status(path).permissions(), std::filesystem::perms(0600));
    // The two folders and the file.
    EXPECT_EQ(entries(), 3u);

    Files::write(path, "");
    // An empty file reads as no bytes, which differs from the missing result for a file that does
    // not exist.
    EXPECT_EQ(Files::read(path), Bytes());
    EXPECT_TRUE(Files::remove(path));
    EXPECT_FALSE(Files::remove(path));
    // The folder is there, but exists() speaks of files.
    EXPECT_FALSE(Files::exists(folder / "a"));
    EXPECT_THROW(Files::read(folder / "a"), InvalidOperation);
    Files::write(path, "a damaged disk says it is long");
    // Claims 4 TiB, which read() must refuse with its usual exception instead of failing for lack
    // of memory.
    std::filesystem::resize_file(path, uintmax_t(1) << 42);
    EXPECT_THROW(Files::read(path), InvalidOperation);
}

TEST_F(FilesTest, FailedWriteKeepsTheOldContent) {
    const std::string path = folder / "save";
    Files::write(path, "good");
    {
        const FullDisk disk(1000);
        EXPECT_THROW(Files::write(path, std::string(5000, 'x')), InvalidOperation);
        EXPECT_THROW(Files::writeAnew(path, Bytes(5000)), InvalidOperation);
    }
    EXPECT_EQ(Files::read(path), bytes("good"));
    // The failed writes left no unfinished file beside the old one.
    EXPECT_EQ(entries(), 1u);
}

TEST_F(FilesTest, WhatKilledWritesLeftIsRemovedOnceItIsOld) {
    // The ending marks a write that did not finish. This file is marked and old, the next is
    // marked but new, and the save is old but unmarked; the first alone may go.
    const std::string killed = folder / "saves/records/game.sav.unfinished-a1B2c3";
    const std::string underWay = folder / "preferences.json.unfinished-x9Y8z7",
                      save = folder / "saves/records/game.sav";
    for (const std::string& path : {killed, underWay, save}) Files::write(path, "x");
    for (const std::string& path : {killed, save})
        std::filesystem::last_write_time(path, std::filesystem::file_time_type::clock::now() - std::chrono::hours(2));
    Files::removeUnfinished();
    EXPECT_FALSE(Files::exists(killed));
    EXPECT_TRUE(Files::exists(underWay));
    EXPECT_TRUE(Files::exists(save));
}

TEST_F(FilesTest, ACopyStaysWhenTheFileIsWrittenAnew) {
    const std::string path = folder / "save", copy = folder / "backup/save";
    Files::write(path, "old");
    for (int i = 0; i < 2; ++i) Files::keepAs(path, copy); // the second time they are the same file
    // Must put a new file in place of the old one: writing into it would change the copy as well,
    // as both names stand for one file.
    Files::write(path, "new");
    EXPECT_EQ(Files::read(copy), bytes("old"));
    Files::keepAs(path, copy);
    EXPECT_EQ(Files::read(copy), bytes("new"));
    // The save, the backup folder and the copy in it.
    EXPECT_EQ(entries(), 3u);
}

TEST_F(FilesTest, DataFolderIsOneProgramsUntilThatIsGone) {
    Files::setDataDir(folder.path);
    int claimed[2];
    ASSERT_EQ(pipe(claimed), 0);
    const pid_t other = fork();
    if (other == 0) {
        // The sign tells the parent that the claim is made; the child then keeps it until it is
        // killed.
        if (Files::claimDataDir() && ::write(claimed[1], "!", 1) == 1) pause();
        // Leaves without the clean-up of the test, whose folder still belongs to the parent.
        _exit(1);
    }
    // With its own writing end closed, the parent reads an end of file if the child exits early,
    // instead of waiting for good.
    close(claimed[1]);
    char sign = 0;
    ASSERT_EQ(read(claimed[0], &sign, 1), 1);
    close(claimed[0]);
    EXPECT_FALSE(Files::claimDataDir());
    kill(other, SIGKILL);
    // Once the child has been waited for it is surely gone, and its claim with it.
    waitpid(other, nullptr, 0);
    EXPECT_TRUE(Files::claimDataDir());
    Files::releaseDataDir();
}

TEST_F(FilesTest, RemovesTreesOnlyInsideTheDataFolder) {
    Files::write(folder / "saves/deep/file", "x");
    for (const std::string& path :
         {folder.path, folder / "", folder / "saves/../..", folder / "../other", std::string("/")})
        EXPECT_THROW(Files::removeTree(path), InvalidOperation) << path;
    EXPECT_TRUE(Files::exists(folder / "saves/deep/file"));

    const TemporaryFolder outside;
    Files::setDataDir(folder.path);
    Files::write(outside / "sub/file", "x");
    std::filesystem::create_symlink(outside.path, folder / "saves/link");
    // The path begins in the data folder, but the link leads out of it.
    EXPECT_THROW(Files::removeTree(folder / "saves/link/sub"), InvalidOperation);
    // Takes away the link without following it, so the file outside stays.
    Files::removeTree(folder / "saves");
    EXPECT_TRUE(Files::exists(outside / "sub/file"));
    // A tree that is already gone is no error.
    Files::removeTree(folder / "saves");
    EXPECT_EQ(entries(), 0u);
}

TEST_F(FilesTest, CombinesPaths) {
    EXPECT_EQ(Files::combine({"a", "", "b/", "c"}), "a/b/c");
    // An absolute part discards what stands before it.
    EXPECT_EQ(Files::combine({"a", "/b", "c"}), "/b/c");
    EXPECT_EQ(Files::combine({"", ""}), "");
    EXPECT_EQ(Files::absolute("/a/./b/../c/"), "/a/c");
}

TEST(DecodeText, HonoursByteOrderMarks) {
    EXPECT_EQ(Files::decodeText(bytes("\xEF\xBB\xBFt\u00E9")), "t\u00E9");
    // Low bytes come first: 0x3C, 0xD8 and 0x75, 0xDF are the surrogates D83C and DF75, which
    // together make U+1F375. The next line has the high bytes first and ends after one surrogate,
    // which is replaced.
    EXPECT_EQ(Files::decodeText(Bytes{0xFF, 0xFE, 'a', 0, 0x3C, 0xD8, 0x75, 0xDF}), "a\U0001F375");
    EXPECT_EQ(Files::decodeText(Bytes{0xFE, 0xFF, 0, 'a', 0xD8, 0x3C}), "a\uFFFD");
}

TEST(Base64, FollowsTheStandardBothWays) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {"\xFB\xFF", "+/8="}};
    for (const auto& [plain, coded] : cases) {
        EXPECT_EQ(base64(bytes(plain)), coded);
        EXPECT_EQ(fromBase64(coded), bytes(plain));
    }
    // White space is skipped wherever it stands.
    EXPECT_EQ(fromBase64(" Zm\n9v\tYg==\r\n"), bytes("foob"));
    // Missing, surplus or misplaced padding is refused, and so is the minus sign of the URL
    // alphabet.
    for (std::string_view invalid : {"Zg", "Zg=", "Z", "Zg==Zg==", "Zg===", "Z===", "=", "Zm-v", "Zg=a"})
        EXPECT_FALSE(fromBase64(invalid)) << invalid;
}

}
