// What a club can win, and what he has won with one.
#pragma once

#include <string>

#include "Platform/Record.h"

enum class ClubTrophy {
    Title,
    NationalCup,
    LeagueCup,
    SuperCup,
    ContinentalSuperCup,
    ContinentalCup
};
ENUM_NAMES(ClubTrophy, Title, NationalCup, LeagueCup, SuperCup, ContinentalSuperCup, ContinentalCup)

struct TrophyWon {
    ClubTrophy trophy = ClubTrophy::Title;
    std::string clubId, countryId;
    std::string competitionId;  // of a title its league, of a continental cup its id
    int stage = 0;              // of two championships a year, from 1
    RECORD(TrophyWon, trophy, clubId, countryId, competitionId, stage)

    bool operator==(const TrophyWon&) const = default;
};
