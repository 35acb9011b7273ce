#include "game/online/world/world_store.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/store/files.h"
#include "game/online/world/local_world.h"
#include "game/online/world/shared_world.h"
#include "tests/test_stage.h"

namespace {

constexpr int kUsers = 300;
constexpr size_t kPage = 4096;   // Bytes.

std::unique_ptr<WorldStore> Open() {
    return OpenSqliteStore(Files::PathOf("world.db"), SharedWorld::Indexes());
}

int UsersIn(WorldStore& store) {
    const auto rows = store.List("release/users", {.orderBy = "level"});
    return rows ? static_cast<int>(rows->size()) : -1;
}

}   // namespace

// Its file is everybody's: teams, saved games and the tournament end with it.
TEST(WorldStore, GoesOnWithWhatADamagedPageLeaves) {
    TestStage stage;
    {
        const auto store = Open();
        for (int i = 0; i < kUsers; ++i)
            store->Write("release/users", Join(1000 + i),
                         Join(R"({"level":)", i, R"(,"name":")", std::string(100, 'x'), "\"}"));
    }
    const std::string whole = Files::Read("world.db").value();
    int mended = 0;
    for (size_t at = kPage; at < whole.size(); at += kPage) {
        SCOPED_TRACE(at / kPage);
        std::string damaged = whole;
        damaged.replace(at, kPage, kPage, '\0');
        Files::Write("world.db", damaged);
        const auto store = Open(), other = Open();
        EXPECT_TRUE(store->Write("release/users", "2000", R"({"level":1000,"name":"Ann"})"));
        EXPECT_NE(other->Read("release/users", "2000"), "");
        const int users = UsersIn(*other);
        EXPECT_GE(users, 1);   // All hang from one page.
        mended += users > kUsers * 9 / 10;
    }
    EXPECT_GT(mended, static_cast<int>(whole.size() / kPage) * 9 / 10);
}

TEST(WorldStore, IsTriedAgainWhenItDidntOpen) {
    TestStage stage;
    Files::Write("folder", "no folder");
    const auto world = LocalWorld::Open(Files::PathOf("folder/world.db"));
    const auto isStored = [&] {
        bool isOk = false;
        world->Ask([](SharedWorld& shared) { return shared.Write("release/users", "1", Json(7)); },
                   [&](bool ok) { isOk = ok; });
        stage.Frames(3);
        return isOk;
    };
    EXPECT_FALSE(isStored());
    Files::Delete("folder");
    EXPECT_TRUE(isStored());
}
