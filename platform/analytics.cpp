/*
 * Writes analytics and game statistics as lines of JSON into a local log. Both classes turn their
 * calls into named fields and hand them to Write, which adds the time and a kind and sets a full
 * log aside. Nothing waits for Open, so events are written before it as well.
 */
#include "platform/analytics.h"

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "engine/core/worker.h"
#include "engine/store/files.h"
#include "engine/store/own_file.h"

namespace platform {

namespace {

const OwnFile kFile{"events.log"}, kOlder{"events.1.log"};

// Opens the file for each line: events are rare, and the player's folder may be deleted meanwhile.
void Write(std::string_view kind, const Params& fields) {
    constexpr std::uintmax_t kMegabyte = 1 << 20;
    Json line;
    line["time"] = Clock::Now().Text("yyyy-MM-dd HH:mm:ss");
    line["kind"] = kind;
    // The fields share one object with time and kind, so a parameter of either name would take its
    // place.
    for (const auto& [name, value] : fields)
        line[name] = value;
    const std::filesystem::path file = kFile;
    std::error_code error;
    // For a file that isn't there, file_size returns the largest number and sets error, so without
    // the second test it would count as full.
    bool isFull = std::filesystem::file_size(file, error) > kMegabyte && !error;
    // An earlier older log is replaced, which keeps both together near two megabytes. If renaming
    // fails, the line still goes into the full file.
    if (isFull) std::filesystem::rename(file, kOlder, error);
    Files::Append(file, line.Text() + '\n');
}

class LoggedAnalytics : public Analytics {
public:
    void Open(std::function<void(bool)> done) override {
        Worker::Post([done = std::move(done)] { done(true); });
    }
    void SetUser(const std::string& id) override { UserProperty("id", id); }
    void SetSessionTimeout(int) override {}
    void Event(const std::string& name, const Params& params) override { Write(name, params); }
    void UserProperty(const std::string& name, const std::string& value) override {
        Write("user", {{name, value}});
    }
};

class LoggedGameStats : public GameStats {
public:
    void Open(const std::string&, std::function<void()> done) override {
        // True as soon as Open is called, before done has run.
        requested_ = true;
        Worker::Post(std::move(done));
    }
    bool OpenRequested() const override { return requested_; }
    void Resource(bool earned, const std::string& currency, int amount, const std::string& itemType,
                  const std::string& itemId) override {
        // The direction lies in flow alone; the amount is written as it was given.
        Write("resource", {{"flow", earned ? "source" : "sink"},
                           {"currency", currency},
                           {"amount", amount},
                           {"type", itemType},
                           {"item", itemId}});
    }
    void Ad(const AdEvent& ad) override {
        Params fields{{"action", EnumName(ad.action)},
                      {"type", EnumName(ad.type)},
                      {"network", ad.network},
                      {"placement", ad.placement}};
        // Left out when not known, so that a missing time differs from 0 seconds.
        if (ad.seconds) fields.emplace_back("seconds", *ad.seconds);
        if (ad.failure) fields.emplace_back("failure", EnumName(*ad.failure));
        Write("ad", fields);
    }
    void Progression(bool complete, const std::string& mode, const std::string& level) override {
        Write("progression",
              {{"status", complete ? "complete" : "start"}, {"mode", mode}, {"level", level}});
    }

private:
    bool requested_ = false;
};

}   // namespace

Analytics& LocalAnalytics() {
    // Made on the first call and shared by all later ones.
    static LoggedAnalytics analytics;
    return analytics;
}
GameStats& LocalGameStats() {
    static LoggedGameStats stats;
    return stats;
}

}   // namespace platform
