/*
 * Shows or withholds the component it is attached to, and swaps its picture, by the season that
 * `SpecialEvent` reports. `Refresh` does all of it from scratch, at creation and then once a
 * minute, so a season may begin or end while the scene is open.
 */
#include "game/events/season_dress.h"

#include "engine/core/scene_class.h"
#include "engine/draw/picture.h"
#include "game/events/special_event.h"

SCENE_CLASS(SeasonDress, Behaviour, seenAt, christmas, newYear)

namespace {

constexpr float kRecheck = 60;   // Seconds.

}   // namespace

void SeasonDress::OnCreate() {
    // Read before the first `Refresh`, which may replace the picture and leave no way back to it.
    if (auto* picture = dynamic_cast<Picture*>(&Owner())) everyday_ = picture->Path();
    Refresh();
    CallEvery("Refresh", kRecheck, kRecheck, [this] { Refresh(); });   // Also while it is unseen.
}

void SeasonDress::Refresh() {
    const auto now = SpecialEvent::GetSpecialEventByTime();
    const bool isChristmas = now == SpecialEvent::Season::Christmas;
    const bool isNewYear = now == SpecialEvent::Season::NewYear;
    const bool isSeen =
        seenAt == Season::Always || (seenAt == Season::Never && !isChristmas && !isNewYear) ||
        (seenAt == Season::Any && (isChristmas || isNewYear)) ||
        (seenAt == Season::Christmas && isChristmas) || (seenAt == Season::NewYear && isNewYear);
    Owner().Withhold(!isSeen);
    if (christmas.path.empty() && newYear.path.empty()) return;
    auto* picture = dynamic_cast<Picture*>(&Owner());
    if (!picture) return;
    // With only a New Year picture set, Christmas finds an empty path here and keeps the everyday
    // one.
    const std::string& ofSeason =
        isNewYear && !newYear.path.empty() ? newYear.path : christmas.path;
    picture->SetPicture((isChristmas || isNewYear) && !ofSeason.empty() ? ofSeason : everyday_);
}
