#pragma once

#include <gtest/gtest.h>

#include <map>

#include "engine/store/files.h"
#include "game/online/world/local_world.h"
#include "game/online/world/remote_world.h"
#include "tests/online/test_server.h"

// Each way into the shared world keeps the same promises.
enum class Way { Local, Remote };

// A shared world, and games that meet there by one of the ways: each token is another one, as if in
// a process of its own.
class TestWorld {
public:
    explicit TestWorld(Way way) {
        if (way == Way::Remote) server_ = std::make_unique<TestServer>();
    }

    std::unique_ptr<platform::HostedDb> Connect(const SharedWorld::Asker& asker) {
        return server_ ? Remote(asker).Connect() : Local(asker).Connect(asker);
    }
    std::unique_ptr<platform::SavedGames> ConnectSaves(const SharedWorld::Asker& asker) {
        return server_ ? Remote(asker).ConnectSaves() : Local(asker).ConnectSaves(asker);
    }

    static std::string Name(const testing::TestParamInfo<Way>& way) {
        return way.param == Way::Local ? "Local" : "Remote";
    }

private:
    LocalWorld& Local(const SharedWorld::Asker& asker) {
        auto& game = locals_[asker.token];
        if (!game) game = LocalWorld::Open(Files::PathOf("world.db"));
        return *game;
    }
    RemoteWorld& Remote(const SharedWorld::Asker& asker) {
        auto& game = remotes_[asker.token];
        if (!game)
            game = std::make_unique<RemoteWorld>(server_->Address(), asker.root,
                                                 SharedWorld::Hash(asker.token));
        return *game;
    }

    std::unique_ptr<TestServer> server_;
    std::map<std::string, std::shared_ptr<LocalWorld>> locals_;
    std::map<std::string, std::unique_ptr<RemoteWorld>> remotes_;
};
