#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "engine/store/json.h"
#include "engine/store/pref.h"

// What small files on the content server announce: a configuration, and the pictures that belong to
// it. Answers are dropped when their owner has gone.
class RemotePictures {
public:
    // The configuration as it is now, else the last good one; none when there never was one.
    template <class Config>
    static void Fetch(Object& owner, const std::string& path, const Pref<std::string>& lastGood,
                      std::function<void(std::optional<Config>)> done) {
        Download(owner, path, [&lastGood, path, done](const std::optional<std::string>& text) {
            std::string error;
            auto config = text ? FromJson<Config>(*text, &error) : std::nullopt;
            if (config) {
                lastGood = *text;
                return done(std::move(config));
            }
            if (text) Refused(path, error);
            const std::string before = lastGood;
            done(before.empty() ? std::nullopt : FromJson<Config>(before));
        });
    }

    struct File {
        std::string path;   // On the server.
        std::string name;   // As `AssetBundleController` stores it.
    };
    // One after the other, each in place of the one that is there. Tells whether all have come.
    static void Load(Object& owner, std::vector<File> files, std::function<void(bool)> done);

private:
    static void Download(Object& owner, const std::string& path,
                         std::function<void(std::optional<std::string>)> done);
    static void Refused(const std::string& path, const std::string& error);
};
