/*
 * Writes and reads players' records in the shared database: each under users and, if it has a
 * country, as a copy under local_users. Callers hear only of the first write; the copy's answer is
 * ignored.
 */
#include "game/online/player_client.h"

using platform::DbAnswer;
using platform::DbFail;

namespace {

constexpr Log kLog{"REALTIME_DB"};
constexpr int kMostIds = 5;   // Drawn one after another, when each is taken.

}   // namespace

void PlayerClient::SynDataUSerModel(Done done) {
    Write(kMostIds, std::move(done));
}

void PlayerClient::Write(int triesLeft, Done done) {
    // Taken anew at each try, so that the id changed by DrawId is in the record.
    user = store_->Record();
    const auto written = [this, triesLeft, done](const DbAnswer<Json>& answer) {
        // Starting from 5, this allows five new ids and so six writes; after that a taken id is
        // reported as a failure.
        if (answer.fail == DbFail::Taken && triesLeft > 0) {
            kLog.Warn("the player's id is somebody else's: another one is drawn");
            store_->DrawId();
            return Write(triesLeft - 1, done);
        }
        if (!answer.Ok()) kLog.Warn("the player's record can't be written: ", answer.message);
        if (done) done(answer.Ok());
    };
    db_->Put({"users", user.id}, user, lifetime.IfAlive(written));
    if (!user.country.empty())
        db_->Put({"local_users", user.country, user.id}, user, [](const auto&) {});
}

void PlayerClient::SetUserModel(const UserModel& record, Done done, bool isMine) {
    const auto written = [this, record, done, isMine](const DbAnswer<Json>& answer) {
        if (!answer.Ok()) kLog.Warn("a player's record can't be written: ", answer.message);
        // After a failed write `user` keeps the earlier values, so that trying the same change
        // again isn't mistaken for no change.
        if (answer.Ok() && isMine) user = record;
        if (done) done(answer.Ok());
    };
    db_->Put({"users", record.id}, record, lifetime.IfAlive(written));
    if (!record.country.empty())
        db_->Put({"local_users", record.country, record.id}, record, [](const auto&) {});
}

void PlayerClient::ChangeUserProfile(int avatar, const std::string& name, Done done) {
    // Nothing is written or signalled here, and `done` runs before this call returns.
    if (avatar == user.avatar && name == user.name) {
        if (done) done(true);
        return;
    }
    UserModel changed = user;
    changed.name = name;
    changed.avatar = avatar;
    // SetUserModel has already updated `user` when this runs, so listeners that read it from the
    // client, as OwnPortrait does, get the new portrait.
    const auto stored = [this, changed, done](bool ok) {
        if (ok) {
            store_->Keep(changed);
            onChangeUserProfile(changed);
        }
        if (done) done(ok);
    };
    SetUserModel(changed, stored, true);
}

void PlayerClient::GetUser(const std::string& id,
                           std::function<void(std::optional<UserModel>)> done) {
    db_->Get({"users", id},
             lifetime.IfAlive([done = std::move(done)](const DbAnswer<Json>& answer) {
                 UserModel found;
                 // A record that can't be read is given as nullopt.
                 done(answer.value.Read(found) ? std::optional(found) : std::nullopt);
             }));
}
