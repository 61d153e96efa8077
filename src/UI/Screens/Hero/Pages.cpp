#include "UI/Screens/Pages.h"
#include "Season/NationsService.h"
#include "UI/Screens/Hero/ProfilePage.h"
#include "UI/Screens/Hero/StatisticsPage.h"
#include "UI/Screens/Hub/CareerPages.h"

// What his national team has won with him, and the best of four months.
static void Remember(Career& career) {
    const AwardCandidate hero{.name = career.hero.FullName(),
                              .clubId = career.state.clubId,
                              .goals = 6,
                              .assists = 2,
                              .isPlayer = true,
                              .positionShort = "ST",
                              .rating = 7.94f};
    AwardCandidate other = hero;
    other.name = "Olle Sandelin-Vandenberghe";
    other.isPlayer = false;
    other.clubId = career.data.world.divisions.front().clubIds.back();
    for (const int month : {202709, 202710, 202711, 202802})
        career.state.monthlyAwards.history.push_back(
            {month, career.state.leagueId, month % 2 ? hero : other, 2});
    NationalState& national = career.data.national;
    national.caps = 31;
    national.goals = 14;
    for (const auto& def : NationsService::All()) {
        NationalTournamentRecord& record = national.tournamentHistory.emplace_back();
        record.tournamentId = def.id;
        record.displayName = def.displayName;
        record.season = ++national.tournamentsPlayed;
        record.won = record.season == 2;
        record.result = record.won ? "чемпион" : "групповой этап";
        record.awardsResolved = record.season > 1;
        record.bestPlayer = other;
        record.topScorer = hero;
        if (national.tournamentsPlayed == 3) break;
    }
    national.tournamentsWon = 1;
}

PageList HeroPages() {
    return {
        Plain<CareerPages>("profile", CareerPages::Profile),
        Plain<StatisticsPage>("statistics", StatScope::League),
        Plain<ProfilePage>("profile?career", ProfilePage::Past),
        {"profile?memories",
         [](CareerScreen& screen) {
             Remember(*screen.career);
             screen.career->state.lateGoal = LateGoal::HoldPlace;
             screen.Open<ProfilePage>(ProfilePage::Past);
         }},
    };
}
