#pragma once

#include "engine/core/component.h"
#include "engine/draw/texture.h"

// Attached to whatever changes with the season: seen only then, or another picture. New Year does
// with Christmas's where it has none of its own.
//     Picture + SeasonDress { picture: icons/hat_santa  seenAt: Christmas }
//     Picture window + SeasonDress { picture: events/wednesday  christmas:
//     events/wednesday_christmas }
class SeasonDress : public Behaviour {
public:
    enum class Season { Always, Never, Christmas, NewYear, Any };

    Season seenAt = Season::Always;   // Never: in no season.
    PicturePath christmas;
    PicturePath newYear;

    void OnCreate() override;

private:
    void Refresh();

    std::string everyday_;
};
