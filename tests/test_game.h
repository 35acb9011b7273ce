#pragma once

#include <unistd.h>

#include "engine/core/clock.h"
#include "engine/core/scenes.h"
#include "engine/net/http.h"
#include "engine/program.h"
#include "engine/store/files.h"
#include "engine/store/preference_store.h"
#include "game/play/dictionary/data_service.h"
#include "game/play/dictionary/dictionary_manager.h"
#include "platform/ads.h"
#include "platform/content_server.h"

// A folder for the player's files that outlives the game. A copy of it goes its own way.
class TestDevice {
public:
    TestDevice() : folder_(NewFolder()) {
        std::filesystem::create_directories(Data());
        std::filesystem::copy(Dictionary(), Data() / kDictionary);
    }
    TestDevice(const TestDevice& other) : folder_(NewFolder()) {
        std::filesystem::copy(other.Data(), Data(), std::filesystem::copy_options::recursive);
    }
    ~TestDevice() { std::filesystem::remove_all(folder_); }

    std::filesystem::path Data() const { return folder_ / Join("data", copies_); }
    // What a kill at this moment would leave behind.
    void Kill() {
        CPlayerPrefs::SaveAndWait();   // The disk is as fast as made-up time.
        const std::filesystem::path before = Data();
        ++copies_;
        std::filesystem::copy(before, Data(), std::filesystem::copy_options::recursive);
    }

private:
    static constexpr const char* kDictionary = "dictionary.db";

    // Filling it takes longer than most tests, so that each run does it once.
    static const std::filesystem::path& Dictionary() {
        static const struct Filled {
            Filled() {
                DataService data(file);
                DictionaryManager::Fill(data);
            }
            ~Filled() { std::filesystem::remove(file); }
            const std::filesystem::path file =
                std::filesystem::temp_directory_path() / Join("trelvan-dictionary-", getpid());
        } filled;
        return filled.file;
    }

    static std::filesystem::path NewFolder() {
        static int devices = 0;
        const auto folder = std::filesystem::temp_directory_path() /
                            Join("trelvan-device-", getpid(), "-", ++devices);
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        return folder;
    }

    std::filesystem::path folder_;
    int copies_ = 0;
};

// One run of the game, from the loading scene on.
class TestGame {
public:
    explicit TestGame(const std::filesystem::path& data, bool offline = false,
                      const std::string& server = {})
        : program_(
              {.data = data, .window = false, .seed = 1, .offline = offline, .server = server}) {
        platform::LocalContent().offline = true;   // Landscapes take their time.
        platform::LocalAds().SetNext(platform::LocalAdService::Next::DontLoad);
        Scenes::Load(0);
        Step(0.1f);
    }

    ~TestGame() { Http::offline = false; }

    Program& Run() { return program_; }

    void Step(float seconds) {
        for (double end = Clock::RealTime() + seconds - 1e-6; Clock::RealTime() < end;) {
            program_.Frame(1.0 / 60);
            program_.EndFrame();
        }
    }

private:
    Program program_;
};
