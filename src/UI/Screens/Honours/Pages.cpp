#include "UI/Screens/Pages.h"
#include "Flow/Hero.h"
#include "Flow/SeasonEnd/Report.h"
#include "Season/NationsService.h"
#include "UI/Screens/Honours/AwardNoticePage.h"
#include "UI/Screens/Honours/SeasonReportPage.h"

// Of the last season, or of a first one that ends today.
static PageEntry SeasonReview(std::string name, bool champion) {
    return {std::move(name), [champion](CareerScreen& screen) {
                Career& career = *screen.career;
                const auto& history = career.state.history;
                SeasonRecord record = history.empty() ? SeasonRecord{} : history.back();
                if (champion) record.champion = record.leaguePlayerOfSeason = record.matches > 0;
                const LeagueState& division = *GameFlow::PlayerDivision(career);
                SeasonReportBuilder::FillVerdict(
                    GameFlow::OpenSeasonReport(career, division, record), record,
                    career.World().DivisionName(division.leagueId));
                GameFlow::FinishSeasonReport(career);
                screen.Open<SeasonReportPage>();
            }};
}

// Two prizes of a world cup, or the golden ball of last season.
static PageEntry Prizes(std::string name, bool national) {
    return {std::move(name), [national](CareerScreen& screen) {
                Career& career = *screen.career;
                const std::string hero = career.hero.firstName + " " + career.hero.lastName;
                const AwardCandidate winner{.name = hero,
                                            .clubId = career.state.countryId,
                                            .goals = 6,
                                            .assists = 3,
                                            .isPlayer = true,
                                            .rating = 8.12f};
                if (national) {
                    NationalTournamentRecord& record =
                        career.data.national.tournamentHistory.emplace_back();
                    record.tournamentId = NationsService::All().front().id;
                    record.displayName = NationsService::All().front().displayName;
                    record.season = career.state.season;
                    record.awardsResolved = true;
                    record.bestPlayer = record.topScorer = winner;
                } else {
                    SeasonRecord& season = career.state.history.emplace_back();
                    season.season = career.state.season - 1;
                    season.clubId = career.state.clubId;
                    season.ballonDor = season.awardXpRecorded = true;
                    season.ballonDorXp = 1500;
                    season.ballonDorTop = {winner};
                    season.ballonDorCeremonyDay = career.state.calendarDay;
                }
                screen.Open<AwardNoticePage>();
            }};
}

PageList HonoursPages() {
    return {
        Prizes("award-notice", true),
        Prizes("award-notice?ball", false),
        SeasonReview("season-report", false),
        SeasonReview("season-report?title", true),
    };
}
