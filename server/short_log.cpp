#include "server/short_log.h"

#include <spdlog/spdlog.h>

#include "engine/core/log.h"

namespace {

constexpr Log kLog{"Server"};
constexpr std::chrono::seconds kApart{55};   // A line that comes each minute isn't left out.
constexpr size_t kAlike = 40;                // Letters; what players wrote may stand behind them.
constexpr size_t kMostKinds = 1000;

}   // namespace

void ShortLog::Begin() {
    kLog.Info("begins");   // That makes the logger.
    for (spdlog::sink_ptr& sink : spdlog::get("trelvan")->sinks())
        sink = std::make_shared<ShortLog>(sink);
}

void ShortLog::sink_it_(const spdlog::details::log_msg& line) {
    if (said_.size() > kMostKinds) said_.clear();
    const std::string text(line.payload.begin(), line.payload.end());
    const auto [entry, isNew] = said_.try_emplace(text.substr(0, kAlike), Said{line.time});
    Said& said = entry->second;
    if (!isNew && line.time - said.at < kApart) {
        ++said.more;
        return;
    }
    const std::string counted =
        said.more ? Join(text, " (and ", said.more, " times before)") : text;
    said = {line.time};
    spdlog::details::log_msg once = line;
    once.payload = counted;
    to_->log(once);
}
