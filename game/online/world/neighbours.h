#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "game/online/user_model.h"
#include "game/online/world/shared_world.h"

// Puts into a new world what is there from the beginning. The rules don't ask it anything.
class Seeds {
public:
    Seeds(SharedWorld& world, std::string root, std::string language, std::string country,
          DateTime now)
        : language(std::move(language)),
          country(std::move(country)),
          now(now),
          world_(world),
          root_(std::move(root)) {}

    const std::string language;   // "en",
    const std::string country;    // and "GB": the player's.
    const DateTime now;           // UTC.

    void Put(const platform::DbPath& path, const Json& value);
    Json Read(const platform::DbPath& path);
    void PutUser(const UserModel& user);   // With the copy in its country.
    void Own(const std::string& player, const std::string& token);   // Who may write as them.

    // Runs the seeds of each node that this world hasn't had yet, and the neighbours' days.
    void Sow();

private:
    SharedWorld& world_;
    const std::string root_;
};

// Animals and plants of the garden, who play along in a world of one machine, so that nobody is
// alone there. Their names say what they are. The id begins with "garden", its token is known here.
constexpr int kNeighbours = 250;
std::string NeighbourId(int neighbour);
std::string NeighbourToken(const std::string& id);
void MoveIn(Seeds& seeds);
