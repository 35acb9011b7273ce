/*
 * Builds the player's record from the preferences and the state of the game, and stores a changed
 * name, portrait and team back there. Name, portrait and token are drawn when first needed and
 * then kept, so later records carry the same ones.
 */
#include "game/online/own_player.h"

#include <openssl/rand.h>

#include "engine/core/random.h"
#include "game/analytics/game_analytics_controller.h"
#include "game/state/config_controller.h"
#include "game/state/cutils_install.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_online.h"

namespace {

constexpr Log kLog{"REALTIME_DB"};
constexpr int kPortraits = 40;   // That a new player may get.

std::string Name() {
    if (Prefs::UserName.Get().empty()) Prefs::UserName = Join("user_", Random::Range(1000, 9999));
    return Prefs::UserName;
}

int Portrait() {
    // Asks whether a value exists, because 0 is a portrait like the others.
    if (!Prefs::AvataUser.Exists()) Prefs::AvataUser = Random::Range(0, kPortraits);
    return Prefs::AvataUser;
}

}   // namespace

UserModel OwnPlayer::Record() {
    return {.id = GameAnalyticsController::GetAfUserId(),
            .name = Name(),
            .teamId = Prefs::TeamId,
            .country = CUtils::GetCountry(),
            .avatar = Portrait(),
            .level = ConfigController::GetLevelMaxReached() + 1,
            .score = CUtils::GetScoreUser(),
            .tournamentScore = Prefs::NumItemTournament,
            .highestRank = Prefs::HighestRankTournament,
            .timeUnlockRank = Prefs::TimeUnlockRank};
}

void OwnPlayer::Keep(const UserModel& user) {
    // Compared before the new portrait is stored below; afterwards the two would always be equal.
    if (user.avatar != Prefs::AvataUser) Prefs::HasEverSetAvatar = true;
    Prefs::UserName = user.name;
    Prefs::AvataUser = user.avatar;
    Prefs::TeamId = user.teamId;
}

void OwnPlayer::DrawId() {
    // Only empties the stored id. PlayerClient calls Record again right after, which asks
    // GetAfUserId anew.
    CUtils::SetAfUserId("");
}

std::string OwnPlayer::Token() {
    if (Prefs::OnlineToken.Get().empty()) {
        unsigned char bytes[32];
        // RAND_bytes returns 1 only on success; otherwise the bytes must not be used, and nothing
        // is stored.
        if (RAND_bytes(bytes, sizeof bytes) != 1) {
            kLog.Error("the system gives no random numbers");
            return "";   // The next start tries again. Without a token nothing can be written.
        }
        // Two digits for each byte, the high half first: 0xA7 becomes "a7", and 32 bytes give 64
        // characters.
        std::string token;
        for (unsigned char byte : bytes)
            for (int digit : {byte >> 4, byte & 15})
                token += "0123456789abcdef"[digit];
        Prefs::OnlineToken = token;
    }
    return Prefs::OnlineToken;
}
