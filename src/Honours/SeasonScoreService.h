// The races for the awards of a season.
#pragma once

#include <string>

namespace SeasonScoreService {

// One ranked player of a race.
struct Line {
    std::string name, clubId, positionShort;
    bool isPlayer = false;  // the hero
    int playerId = 0;       // of a world player
    int goals = 0, assists = 0;
    float rating = 0, score = 0;
    bool defensive = false;
};

}  // namespace SeasonScoreService
