// How careers are honoured: awards by position and level, verdicts, achievements, challenges.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "Data/Content.h"
#include "Players/CareerPlayer.h"

class HonoursWatch {
public:
    void AddCareer(const Career& career, std::string_view way);
    void Print() const;

private:
    struct Seasons {
        double count = 0, strong = 0;  // strong: in a league that the golden ball is given in
        double months = 0, best = 0, scorer = 0, assists = 0, defender = 0;
        double team = 0, podium = 0, ball = 0;
    };
    void AddSeason(const Career& career, const SeasonRecord& season);

    std::map<int, std::map<std::string, Seasons>> byLevel;                    // by position
    std::map<std::string, std::map<std::string, int>, std::less<>> verdicts;  // by way
    std::map<int, std::pair<double, double>> achievements;  // careers that had them, by season
    std::map<std::string, int> won;
    std::map<LateGoal, std::pair<int, int>> lastGoals;  // reached, of all
    int careers = 0;
};

// Sensible players try every challenge so many times.
void MeasureChallenges(const Content& content, int times);
