/*
 * Founds a team of two in a test's world and writes entries to its log by numbers of the test's
 * choosing. Ask keeps the entry as the world stored it, with its new id; Tell, Remove and NumberOf
 * rely on that id, so a number has to be asked for before it is told or removed.
 */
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
        // The team is put twice: by the owner with "1" in it, then by the member with "1" and "2",
        // so each adds only itself.
        for (const auto& [db, id] : {std::pair(&owner, "1"), {&member, "2"}}) {
            team.userIds.push_back(id);
            Put(*db, {"users", id}, UserModel{.id = id, .name = "Ann"});
            Put(*db, {"teams", "ducks"}, team);
        }
    }

    // Each has a number; its id is the world's choice.
    void Ask(const std::string& number) {
        TeamLogworkModel entry{.id = number,
                               .teamId = "ducks",
                               .ownerId = "1",
                               .typeLog = TypeTeamLogWork::REQUEST_HINT,
                               .message = number,
                               .requestHint = {.numMember = 3}};
        // The number serves as id just for sending; Read then replaces the entry with the stored
        // one.
        Put(owner_, path / number, entry).Read(entries_[number]);
    }
    void Tell(const std::string& number) {
        entries_[number].requestHint.isSentTracking = true;
        Put(owner_, path / Id(number), entries_[number]);
    }
    // An empty Json stands for removal.
    void Remove(const std::string& number) { Put(owner_, path / Id(number), {}); }

    const std::string& Id(const std::string& number) { return entries_[number].id; }
    std::string NumberOf(const platform::DbChild& child) const {
        // Goes from key back to number by the stored ids.
        for (const auto& [number, entry] : entries_)
            if (entry.id == child.key) return number;
        return child.value["message"].Get(std::string());   // Its answer hasn't come yet.
    }
    static std::string What(const Json& entry) {
        const bool isSentTracking = entry["requestHint"]["isSentTracking"].Get(false);
        return entry.IsNull() ? "gone" : isSentTracking ? "told" : "new";
    }

    const platform::DbPath path{"teamLogwork", "ducks"};

private:
    // Gives two frames for the answer. A refusal or silence fails the test with the path and
    // returns an empty Json.
    Json Put(platform::HostedDb& db, const platform::DbPath& where, const Json& value) {
        std::optional<Json> stored;
        db.Put(where, value, [&](const auto& answer) {
            if (answer.Ok()) stored = answer.value;
        });
        stage_.Frames(2);
        EXPECT_TRUE(stored) << where.Text();
        return stored.value_or(Json());
    }

    TestStage& stage_;
    platform::HostedDb& owner_;
    std::map<std::string, TeamLogworkModel> entries_;
};
