#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/core/lifetime.h"
#include "engine/core/signal.h"
#include "game/online/user_model.h"
#include "game/teams/team_model.h"
#include "platform/hosted_db.h"

// What a player keeps on their side. The game's own one has it in the preferences.
class PlayerStore {
public:
    virtual ~PlayerStore() = default;

    virtual UserModel Record() = 0;                 // As the player stands now.
    virtual void Keep(const UserModel& user) = 0;   // Name, portrait and team were changed.
    virtual void DrawId() = 0;                      // Somebody else has the present one.
};

// One player of the shared world: their way to the database, their record, their team. The game's
// own player is `RealtimeDBController::Player()`; neighbours and tests have clients of their own.
class PlayerClient {
public:
    using Done = std::function<void(bool ok)>;

    PlayerClient(platform::HostedDb& db, PlayerStore& store) : db_(&db), store_(&store) {}
    PlayerClient(const PlayerClient&) = delete;   // Answers come back to this one.

    platform::HostedDb& Db() const { return *db_; }
    PlayerStore& Store() const { return *store_; }

    UserModel user;   // As it was last written. No id before that.
    std::optional<TeamModel> team;
    Signal<> onTeam;   // It was read, or left.
    bool HasTeam() const { return !user.teamId.empty(); }

    // Writes the player's record as it stands now.
    void SynDataUSerModel(Done done = {});
    // Anybody's record, as far as the rules allow it, and its copy in the player's country.
    void SetUserModel(const UserModel& record, Done done = {}, bool isMine = false);
    void ChangeUserProfile(int avatar, const std::string& name, Done done = {});
    void GetUser(const std::string& id, std::function<void(std::optional<UserModel>)> done);

    Signal<const UserModel&> onChangeUserProfile;

    Lifetime lifetime;

private:
    void Write(int triesLeft, Done done);

    platform::HostedDb* db_;
    PlayerStore* store_;
};
