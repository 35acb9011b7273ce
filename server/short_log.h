#pragma once

#include <spdlog/sinks/base_sink.h>

#include <chrono>
#include <mutex>
#include <string>
#include <unordered_map>

// Writes what begins alike once a minute, and how often it was said meanwhile: what somebody makes
// the server say again and again would else fill the disk.
class ShortLog : public spdlog::sinks::base_sink<std::mutex> {
public:
    static void Begin();   // From now on the program's log is kept short.

    explicit ShortLog(spdlog::sink_ptr to) : to_(std::move(to)) {}

private:
    struct Said {
        spdlog::log_clock::time_point at;
        int more = 0;   // Times since then.
    };

    void sink_it_(const spdlog::details::log_msg& line) override;
    void flush_() override { to_->flush(); }
    void set_pattern_(const std::string& pattern) override { to_->set_pattern(pattern); }
    void set_formatter_(std::unique_ptr<spdlog::formatter> formatter) override {
        to_->set_formatter(std::move(formatter));
    }

    const spdlog::sink_ptr to_;
    std::unordered_map<std::string, Said> said_;   // By how it begins.
};
