/*
 * Turns portrait numbers into pictures and keeps two lists of numbers as JSON text in the
 * preferences: portraits won in events, and those already seen. Numbers 0 to 39 are pictures under
 * avatars, 40 to 99 belong to tournaments, and from 100 on to events. A portrait counts as new
 * until it is in the second list, so taking its notice away means adding a number there.
 */
#include "game/online/leader_board_controller.h"

#include "engine/draw/picture.h"
#include "engine/store/json.h"
#include "game/state/prefs_online.h"
#include "game/ui/backgrounds/asset_bundle_controller.h"

namespace {

constexpr int kFirstOfEvents = 100;

std::vector<int> Read(const Pref<std::string>& list) {
    const std::string text = list;
    // Empty or unreadable text counts as an empty list.
    return text.empty() ? std::vector<int>()
                        : FromJson<std::vector<int>>(text).value_or(std::vector<int>());
}

bool Holds(const std::vector<int>& list, int avatar) {
    return std::ranges::find(list, avatar) != list.end();
}

void Add(const Pref<std::string>& stored, int avatar) {
    std::vector<int> list = Read(stored);
    // Negative numbers and those already listed leave the stored text as it is.
    if (avatar < 0 || Holds(list, avatar)) return;
    list.push_back(avatar);
    stored = ToJson(list);
}

}   // namespace

std::string LeaderBoardController::GetUserAvatar(int avatar) {
    std::string picture;
    if (avatar >= kFirstOfEvents) {
        picture = AssetBundleController::GetWeekdayEventPortrait(avatar);
    } else if (avatar >= 0 && avatar < kPortraits) {
        picture = Join("avatars/avatar_", avatar);
    }
    // Numbers from 40 to 99 match neither branch and end here too, which is what ShowAvatar falls
    // back on without a tournament's sprite.
    return picture.empty() ? "avatars/avatar_0" : picture;
}

void LeaderBoardController::ShowAvatar(Picture& picture, int avatar) {
    auto& server = AssetBundleController::instance;
    const bool isOfTournament = avatar >= kPortraits && avatar < kFirstOfEvents;
    const Sprite won =
        isOfTournament && server ? server->GetTournamentPortait(avatar - kPortraits) : nullptr;
    won ? picture.SetTexture(won) : picture.SetPicture(GetUserAvatar(avatar));
}

std::string LeaderBoardController::GetWeekdayEventName(int avatar) {
    constexpr std::string_view kNames[] = {"monday", "tuesday", "wednesday", "thursday",
                                           "special_event"};
    // The first digit chooses: 205 gives '2' - '1' = 1, tuesday. 0 gives -1 and 612 gives 5, both
    // outside the table.
    const int first = Join(std::abs(avatar))[0] - '1';
    return first >= 0 && first < 5 ? std::string(kNames[first]) : "";
}

std::vector<int> LeaderBoardController::AvatarsCollected() {
    return Read(Prefs::WeekdayEventAvatarCollected);
}
bool LeaderBoardController::IsAvatarCollected(int avatar) {
    return Holds(AvatarsCollected(), avatar);
}
void LeaderBoardController::AddAvatarCollected(int avatar) {
    Add(Prefs::WeekdayEventAvatarCollected, avatar);
    NoteNewAvatar();
}
void LeaderBoardController::NoteNewAvatar() {
    Prefs::NewProfile = true;
    onNewAvatar();
}
bool LeaderBoardController::IsWeekdayEventNew(int avatar) {
    return !Holds(Read(Prefs::WeekdayAvatarNotify), avatar);
}
void LeaderBoardController::RemoveWeekdayEventNotify(int avatar) {
    Add(Prefs::WeekdayAvatarNotify, avatar);
}
