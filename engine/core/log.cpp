/*
 * Sends tagged lines to one spdlog logger on stderr, made on the first call and kept.
 */
#include "engine/core/log.h"

#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>

void Log::Write(LogLevel level, std::string_view tag, const std::string& line) {
    static const auto logger = [] {
        auto made = spdlog::stderr_color_mt("trelvan");
        made->set_pattern("%H:%M:%S.%e %^%L%$ %v");
        return made;
    }();
    // In the order of LogLevel, whose value is the index.
    constexpr spdlog::level::level_enum kLevels[] = {spdlog::level::info, spdlog::level::warn,
                                                     spdlog::level::err};
    logger->log(kLevels[static_cast<int>(level)], "[{}] {}", tag, line);
}
