/*
 * Checks that the SQLite file of the shared world outlives damaged pages, a path that can't be
 * opened and a disk that fails to answer. The tests fill the file with users, harm the file or its
 * reads, and then ask a WorldStore directly or a LocalWorld through Ask(). What counts is how many
 * users are left and whether a write that was reported as done is really there.
 */
#include "game/online/world/world_store.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/store/database.h"
#include "engine/store/files.h"
#include "game/online/world/local_world.h"
#include "game/online/world/shared_world.h"
#include "tests/store/silent_disk.h"
#include "tests/test_stage.h"

namespace {

constexpr int kUsers = 300;
constexpr size_t kPage = 4096;   // Bytes.

std::unique_ptr<WorldStore> Open() {
    return OpenSqliteStore(Files::PathOf("world.db"), SharedWorld::Indexes());
}

// -1 tells a list that couldn't be read from an empty one.
int UsersIn(WorldStore& store) {
    const auto rows = store.List("release/users", {.orderBy = "level"});
    return rows ? static_cast<int>(rows->size()) : -1;
}

// Its file is everybody's: teams, saved games and the tournament end with it.
class WorldFile : public testing::Test {
protected:
    // With over 100 bytes each, 300 users spread over at least eight pages. The store is closed at
    // the end, before a test touches the file's bytes.
    void Fill() {
        const auto store = Open();
        for (int i = 0; i < kUsers; ++i)
            store->Write("release/users", Join(1000 + i),
                         Join(R"({"level":)", i, R"(,"name":")", std::string(100, 'x'), "\"}"));
    }
    // No answer within three frames counts as not written.
    bool IsWritten(LocalWorld& world, const std::string& user) {
        bool isOk = false;
        world.Ask([=](SharedWorld& shared) { return shared.Write("release/users", user, Json(7)); },
                  [&](bool ok) { isOk = ok; });
        stage_.Frames(3);
        return isOk;
    }

    TestStage stage_;
    const std::filesystem::path file_ = Files::PathOf("world.db");
};

}   // namespace

TEST_F(WorldFile, GoesOnWithWhatADamagedPageLeaves) {
    Fill();
    const std::string whole = Files::Read(file_).value();
    int mended = 0;
    // Begins with the second page: the first holds SQLite's header, without which this is no
    // database.
    for (size_t at = kPage; at < whole.size(); at += kPage) {
        SCOPED_TRACE(at / kPage);
        std::string damaged = whole;
        damaged.replace(at, kPage, kPage, '\0');
        Files::Write(file_, damaged);
        // Two stores on one file: what the first writes after the mending has to be visible to the
        // second.
        const auto store = Open(), other = Open();
        EXPECT_TRUE(store->Write("release/users", "2000", R"({"level":1000,"name":"Ann"})"));
        EXPECT_NE(other->Read("release/users", "2000"), "");
        const int users = UsersIn(*other);
        EXPECT_GE(users, 1);   // All hang from one page.
        // Counts the pages whose loss leaves more than 270 users.
        mended += users > kUsers * 9 / 10;
    }
    EXPECT_GT(mended, static_cast<int>(whole.size() / kPage) * 9 / 10);
}

TEST_F(WorldFile, IsMendedWhenItsDamageShowsLater) {
    Fill();
    const auto world = LocalWorld::Open(file_);
    ASSERT_TRUE(IsWritten(*world, "1000"));
    const auto pages = std::filesystem::file_size(file_) / kPage;
    // Leaves the first two pages and clears the rest beneath the open world. The stream is a
    // temporary, so all is written when the statement ends.
    std::fstream(file_, std::ios::in | std::ios::out).seekp(2 * kPage)
        << std::string((pages - 2) * kPage, '\0');
    Database::Open(file_).Run("PRAGMA user_version = 1");   // What was read counts no more.
    int failed = 0;
    for (int i = 0; i < kUsers; i += 10)
        failed += !IsWritten(*world, Join(1000 + i));
    // Of 30 writes at least one meets the damage, and at most two may be lost until the file is
    // mended.
    EXPECT_GT(failed, 0);
    EXPECT_LE(failed, 2);
}

TEST_F(WorldFile, IsTriedAgainWhenItDidntOpen) {
    // A plain file in the folder's place keeps the database from opening. The same LocalWorld has
    // to succeed once it is gone.
    Files::Write("folder", "no folder");
    const auto world = LocalWorld::Open(Files::PathOf("folder/world.db"));
    EXPECT_FALSE(IsWritten(*world, "1"));
    Files::Delete("folder");
    EXPECT_TRUE(IsWritten(*world, "1"));
}

// Whichever read it begins with, and however long it lasts.
TEST_F(WorldFile, LosesNothingToADiskThatDoesntAnswer) {
    Fill();
    const std::string whole = Files::Read(file_).value();
    for (int error : {EIO, 0}) {
        for (int count : {1, 5, SilentDisk::kForEver}) {
            bool isAsked = true;
            // Moves the failure on until it lies behind the last read, when the disk is no longer
            // asked.
            for (int first = 0; isAsked; first += SilentDisk::Step()) {
                SCOPED_TRACE(Join("error ", error, " for ", count, " reads from ", first));
                Files::Write(file_, whole);
                bool isKept = false;
                {
                    const SilentDisk disk("world.db", first, count, error);
                    // Declared after the disk, so it is closed while the disk still fails.
                    const auto store = Open();
                    isKept = store->Write("release/users", "1000", R"({"level":1000})");
                    isAsked = disk.WasAsked();
                }
                const auto store = Open();
                // User 1000 is replaced and not added, so the number stays at 300 whether or not
                // the write was kept.
                ASSERT_EQ(UsersIn(*store), kUsers);
                EXPECT_EQ(store->Read("release/users", "1000") == R"({"level":1000})", isKept);
            }
        }
    }
}
