// For two weeks everybody talks of the golden ball.
#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Honours/AwardCalendar.h"
#include "Press/NewsWeek.h"

namespace NewsSections {

void AddAwards(NewsWeek& week) {
    const int today = GameCalendar::CalendarDayOf(week.career);
    for (const SeasonRecord& season : week.career.history) {
        if (!AwardCalendar::InTheNews(season, today)) continue;
        const AwardCandidate& winner = season.ballonDorTop[0];
        const Date day = GameCalendar::FromDay(season.ballonDorCeremonyDay);
        NewsItem& item = week.Add(NewsScope::Near, -100,
                                  L::F("Золотой мяч {0}: {1} («{2}»).", YearOf(day), winner.name,
                                       week.world.ClubName(winner.clubId)),
                                  SeasonDate::Of(day).DayMonth());
        item.tag = L::T("ЗОЛОТОЙ МЯЧ");
        item.kind = NewsKind::GoldenBall;
        if (winner.isPlayer) continue;  // he says thank you himself, or doesn't
        item.playerId = winner.playerId;
        item.playerName = winner.name;
        item.playerClubId = winner.clubId;
    }
}

}  // namespace NewsSections
