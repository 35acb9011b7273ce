/*
 * Checks the file store on a real folder: whole reads and writes, odd files, leftovers of
 * interrupted writes, the lock on a folder and a write that fails halfway. The fixture points
 * Files at a temporary folder named after the process, so that test processes running side by side
 * don't meet. Files keeps that folder statically, which is why it is set anew before each test.
 */
#include "engine/store/files.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/resource.h>
#include <sys/stat.h>

#include <csignal>

#include "engine/store/own_file.h"

namespace {

class FilesTest : public testing::Test {
protected:
    void SetUp() override {
        Files::SetData(std::filesystem::temp_directory_path() / Join("files-test-", getpid()));
        // Clears beforehand too, since a run that died may have left a folder under the same
        // process id.
        Files::Delete("");
    }
    void TearDown() override { Files::Delete(""); }
};

}   // namespace

TEST_F(FilesTest, KeepsWholeFiles) {
    EXPECT_EQ(Files::Read("a/b.bin"), std::nullopt);
    // The length is given because the text would otherwise end at its leading zero byte.
    const std::string bytes("\0\xff\n", 3);
    EXPECT_TRUE(Files::Write("a/b.bin", bytes));
    EXPECT_TRUE(Files::Write("a/c", ""));
    EXPECT_EQ(Files::Read("a/b.bin"), bytes);
    EXPECT_EQ(Files::Read("a/c"), "");
    EXPECT_EQ(Files::List("a"), (std::vector<std::string>{"b.bin", "c"}));
    EXPECT_TRUE(Files::Delete("a"));
    EXPECT_FALSE(Files::Exists("a"));
    EXPECT_TRUE(Files::Delete("a"));
    EXPECT_TRUE(Files::List("a").empty());
}

TEST_F(FilesTest, FindsWhatItMadeInAFolderGivenFromWhereOneStands) {
    // PathOf's result goes back into Read here, so the relative folder mustn't be put before it a
    // second time.
    Files::SetData(std::filesystem::relative(Files::Data()));
    ASSERT_TRUE(Files::Write("a", "x"));
    EXPECT_EQ(Files::Read(Files::PathOf("a")), "x");
    EXPECT_TRUE(Files::Delete(Files::Data()));
    EXPECT_FALSE(Files::Exists("a"));
}

TEST_F(FilesTest, LeavesAloneWhatIsNoSensibleFile) {
    Files::Write("large", "x");
    // Only the length grows to 100 GB, hardly any disk is used. Read has to give up on the size
    // before it makes room for the content.
    std::filesystem::resize_file(Files::PathOf("large"), 100'000'000'000);
    // Opening a pipe normally waits for the other end, so a plain open would hang the test.
    ASSERT_EQ(mkfifo(Files::PathOf("pipe").c_str(), 0600), 0);
    for (const char* name : {"large", "pipe"})
        EXPECT_EQ(Files::Read(name), std::nullopt) << name;
    Files::Append("pipe", "x");   // Nobody will ever read it.
    Files::Append("log", "a");
    Files::Append("log", "b");
    EXPECT_EQ(Files::Read("log"), "ab");
}

TEST_F(FilesTest, SweepsWhatAKillHasLeftHalfWritten) {
    // Neither object is used again: they stand for the names whose drafts may go. A draft of any
    // other name stays.
    const OwnFile log{"test.log"}, folder{"test pictures/"};
    const std::vector<std::string> rest{"test pictures/a.png", "test.log", "of others.31-4.tmp"};
    for (const std::string& name : rest)
        Files::Write(name, "x");
    Files::Write("test.log.31-4.tmp", "half");
    Files::Write("test pictures/a.png.31-5.tmp", "half");
    OwnFile::DeleteDrafts();
    for (const std::string& name : rest)
        EXPECT_TRUE(Files::Exists(name)) << name;
    // Three entries at the top, the folder among them, and one picture inside it.
    EXPECT_EQ(Files::List().size() + Files::List("test pictures").size(), 4u);
}

TEST_F(FilesTest, KeepsAFolderToOneRun) {
    ASSERT_TRUE(Files::Write("a", "x"));
    // A lock of flock belongs to the opened file, not to the process, so a second open can play
    // another run. Closing it lets go of the lock.
    const int otherRun = open(Files::Data().c_str(), O_RDONLY);
    ASSERT_EQ(flock(otherRun, LOCK_EX), 0);
    EXPECT_FALSE(Files::Claim(Files::Data(), 0));
    close(otherRun);
    EXPECT_TRUE(Files::Claim(Files::Data(), 0));
}

// The limit on a file's size stands in for a full disk.
TEST_F(FilesTest, KeepsTheOldContentWhenTheNewOneCannotBeWritten) {
    ASSERT_TRUE(Files::Write("a", "old"));
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    rlimit tight = before;
    tight.rlim_cur = 4096;
    // Without this the signal would end the process; ignored, it leaves the write to fail with an
    // error. Only the soft limit is lowered, so it can be raised again.
    auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &tight);
    bool written = Files::Write("a", std::string(10'000, 'x'));
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);

    EXPECT_FALSE(written);
    EXPECT_EQ(Files::Read("a"), "old");
    // No half-written draft is left beside the old file.
    EXPECT_EQ(Files::List(), std::vector<std::string>{"a"});
    EXPECT_FALSE(Files::Write("a/below_a_file", "x"));
    EXPECT_FALSE(Files::Write("/proc/nothing", "x"));
}
