#pragma once

#include "game/teams/team_logwork_model.h"
#include "game/teams/team_model.h"
#include "tests/online/guest.h"
#include "tests/test_stage.h"

// The log of a team of two: one asks for hints, the other one may listen.
class TeamLog {
public:
    TeamLog(TestStage& stage, platform::HostedDb& owner, platform::HostedDb& member)
        : stage_(stage), owner_(owner) {
        TeamModel team{.id = "ducks", .name = "Ducks", .ownerId = "1", .maxMember = 5};
        for (const auto& [db, id] : {std::pair(&owner, "1"), {&member, "2"}}) {
            team.userIds.push_back(id);
            Put(*db, {"users", id}, UserModel{.id = id, .name = "Ann"});
            Put(*db, {"teams", "ducks"}, team);
        }
    }

    void Ask(const char* key, bool isSentTracking = false) {
        Put(owner_, path / key,
            TeamLogworkModel{.id = key,
                             .teamId = "ducks",
                             .ownerId = "1",
                             .typeLog = TypeTeamLogWork::REQUEST_HINT,
                             .requestHint = {3, {}, false, isSentTracking}});
    }
    void Remove(const char* key) { Put(owner_, path / key, {}); }

    static std::string What(const Json& entry) {
        const bool isSentTracking = entry["requestHint"]["isSentTracking"].Get(false);
        return entry.IsNull() ? "gone" : isSentTracking ? "told" : "new";
    }

    const platform::DbPath path{"teamLogwork", "ducks"};

private:
    void Put(platform::HostedDb& db, const platform::DbPath& where, const Json& value) {
        bool isDone = false;
        db.Put(where, value, [&](const auto& answer) { isDone = answer.Ok(); });
        stage_.Frames(2);
        EXPECT_TRUE(isDone) << where.Text();
    }

    TestStage& stage_;
    platform::HostedDb& owner_;
};
