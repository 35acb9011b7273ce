#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <utility>

#include "engine/core/resources.h"
#include "engine/net/http.h"

namespace platform {

// The server that has the game's landscapes and its small configuration files, at fixed paths such
// as "/bg_12.jpg". Answers come like those of `Http`.
class ContentServer {
public:
    virtual ~ContentServer() = default;

    virtual void Get(std::string path, Http::Done done) = 0;
    virtual bool Reachable() const = 0;
};

// Serves on this machine, whatever its network: the files of a folder, and what `make` makes. The
// switches are for tests and demonstrations.
class LocalContentServer : public ContentServer {
public:
    std::filesystem::path folder = Resources::Made() / "content";
    // "" for an unknown path. Runs on a worker.
    std::function<std::string(std::string_view path)> make;
    float delay = 0;   // Seconds before each answer. One that takes too long fails.
    int failure = 0;   // An HTTP status that comes in place of every answer.
    bool offline = false;

    void Get(std::string path, Http::Done done) override;
    bool Reachable() const override { return !offline && !Http::offline; }
};

// The one at the address that a setting gives, or `local` without it. Chosen anew for each request:
// the settings are the player's, who may change.
class ChosenContentServer : public ContentServer {
public:
    ChosenContentServer(std::string_view setting, ContentServer& local)
        : setting_(setting), local_(local) {}

    void Get(std::string path, Http::Done done) override;
    bool Reachable() const override;

private:
    const std::string setting_;
    ContentServer& local_;
};

LocalContentServer& LocalContent();
// The one at the address that the settings give as "contentServer"; the local one without it.
ContentServer& DefaultContent();

}   // namespace platform
