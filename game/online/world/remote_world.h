#pragma once

#include <memory>
#include <string>

#include "game/online/world/server_line.h"
#include "game/online/world/server_news.h"
#include "platform/saved_games.h"

// The shared world on the server for everybody, for one game: what its token proves to be the same
// one as before.
class RemoteWorld {
public:
    RemoteWorld(std::string address, std::string root, std::string token);

    std::unique_ptr<platform::HostedDb> Connect() const;
    std::unique_ptr<platform::SavedGames> ConnectSaves() const;

private:
    const std::shared_ptr<ServerLine> line_;
    const std::shared_ptr<ServerNews> news_;
};
