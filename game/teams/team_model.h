#pragma once

#include <string>
#include <vector>

// A team's badge: pictures and colours by number.
struct AvataTeam {
    int bage = 0;   // Colour of the badge.
    int label1 = 0;
    int color1 = 0;
    int label2 = 0;
    int color2 = 0;
};

struct TeamModel {
    AvataTeam avata;
    std::string ownerId;
    std::vector<std::string> userIdRequestJoin;   // Players who ask to join.
};

// What became of the player's own requests.
struct TeamRequestModel {
    std::vector<TeamModel> acceptJoins;
};
