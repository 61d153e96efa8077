#include "Honours/CareerChartService.h"

#include <map>

#include "Records/Career.h"
#include "Records/Hero.h"

namespace CareerChartService {

std::vector<Point> Series(const CareerState& career, const PlayerState& player, int ovr,
                          int64_t value) {
    std::map<int, Point> points;
    for (const SeasonRecord& season : career.history)
        points[season.season] = {season.season,      0,
                                 season.clubId,      season.ovr,
                                 season.ovr > 0,     season.goals,
                                 season.assists,     season.matches,
                                 season.marketValue, season.marketValue > 0,
                                 season.reputation};
    if (!player.retired && !points.contains(career.season)) {
        const CareerTotals& now = player.seasonTotals;
        points[career.season] = {career.season, 0,         career.clubId,     ovr,
                                 ovr > 0,       now.goals, now.assists,       now.matches,
                                 value,         value > 0, player.reputation, true};
    }
    std::vector<Point> series;
    for (auto& [season, point] : points) {
        point.age = season + player.ageYears - career.season;
        series.push_back(point);
    }
    return series;
}

}  // namespace CareerChartService
