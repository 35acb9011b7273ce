#include "game/online/leader_board_controller.h"

#include <vector>

#include "engine/store/json.h"
#include "game/state/prefs_online.h"

namespace {

std::vector<int> AvatarsCollected() {
    const std::string text = Prefs::WeekdayEventAvatarCollected;
    return text.empty() ? std::vector<int>()
                        : FromJson<std::vector<int>>(text).value_or(std::vector<int>());
}

}   // namespace

bool LeaderBoardController::IsAvatarCollected(int avatar) {
    return std::ranges::count(AvatarsCollected(), avatar) > 0;
}

void LeaderBoardController::AddAvatarCollected(int avatar) {
    std::vector<int> avatars = AvatarsCollected();
    if (avatar < 0 || std::ranges::count(avatars, avatar) > 0) return;
    avatars.push_back(avatar);
    Prefs::WeekdayEventAvatarCollected = ToJson(avatars);
}
