#include "Honours/AwardCalendar.h"

#include <utility>

#include "Platform/Lists.h"
#include "Records/Career.h"

namespace AwardCalendar {

Date BallonDorDate(int year) {
    constexpr int kMonday = 1, kWeek = 7;
    const Date last = MakeDate(year, 10, 31);
    return AddDays(last, -((WeekDayOf(last) - kMonday + kWeek) % kWeek));
}

SeasonRecord* Pending(CareerState& career, int today) {
    return FirstOf(career.history, [today](const SeasonRecord& season) {
        return season.ballonDor && !season.ballonDorCeremonySeen &&
               season.ballonDorCeremonyDay > 0 && today >= season.ballonDorCeremonyDay;
    });
}

int CompleteCeremony(SeasonRecord& season) {
    if (!season.ballonDor || std::exchange(season.ballonDorCeremonySeen, true)) return 0;
    return season.awardXpRecorded ? season.ballonDorXp : 0;
}

bool InTheNews(const SeasonRecord& season, int today) {
    constexpr int kDays = 14;
    const int day = season.ballonDorCeremonyDay;
    return day > 0 && today >= day && today < day + kDays && !season.ballonDorTop.empty();
}

}  // namespace AwardCalendar
