/*
 * Answers a few fixed paths out of the program itself: two constant JSON texts, a sale worked out
 * from the date, and pictures read from the game's resources.
 */
#include "platform/announced.h"

#include "engine/core/resources.h"

namespace platform {

namespace {

constexpr std::string_view kSale = "/iap_sale/word_game/trelvan/";
constexpr int kSaleDays = 7;

std::string Time(DateTime time) {
    return Join(time.Year(), '-', time.Month(), '-', time.Day(), "-0-0-0");
}

// The sale ends on the first of next month and starts seven days before. For any day of December
// 2024 that gives id 202412, from 2024-12-25 to 2025-1-1, and option 12 % 3 = 0.
std::string Sale(DateTime now) {
    const DateTime end = DateTime::Of(now.Year(), now.Month(), 1).AddMonths(1);
    return Join(R"({"id":)", now.Year() * 100 + now.Month(), R"(,"eventName":"Super Promo",)",
                R"("typeEvent":"","timeStart":")", Time(end.AddDays(-kSaleDays)),
                R"(","timeEnd":")", Time(end), R"(","option":)", now.Month() % 3,
                R"(,"color":"#3E6FA8"})");
}

}   // namespace

std::string Announced(std::string_view path, DateTime now) {
    if (path == "/trelvan/tournament/tournament_config.json")
        return R"({"refesh_id":1,"num_portrait":5,"current_portrait":0})";
    if (path == "/trelvan/loading/loading_config.json") return R"({"refesh_id":1})";
    if (!path.starts_with(kSale)) return "";
    const std::string_view name = path.substr(path.rfind('/') + 1);
    if (name == "config.json") return Sale(now);
    // The name is cut at its first dot, so the .png is found whatever ending the path asks for.
    const auto picture = Resources::Find(
        Join("Sprite/Dialog/SpecialSale/", name.substr(0, name.find('.'))), {".png"});
    return picture ? ReadFile(*picture).value_or("") : "";
}

}   // namespace platform
