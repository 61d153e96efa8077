#include "UI/Screens/Pages.h"
#include "Flow/Hero.h"
#include "Flow/SeasonEnd/Report.h"
#include "Honours/ChallengeService.h"
#include "Season/NationsService.h"
#include "UI/Screens/Honours/AlbumPage.h"
#include "UI/Screens/Honours/AwardNoticePage.h"
#include "UI/Screens/Honours/ChallengeOutcome.h"
#include "UI/Screens/Honours/ChallengePage.h"
#include "UI/Screens/Honours/ChallengesPage.h"
#include "UI/Screens/Honours/RecordsPage.h"
#include "UI/Screens/Honours/SeasonReportPage.h"
#include "UI/Screens/Hub/CareerPages.h"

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

// A career that has lived with a challenge for a while.
static PageEntry InChallenge(std::string name, ChallengeStatus status,
                             std::function<void(CareerScreen&)> open) {
    return {std::move(name), [status, open](CareerScreen& screen) {
                CareerState& state = screen.career->state;
                state.challengeId = "scorer";
                state.challengeStartClubId = state.clubId;
                state.challengeStatus = static_cast<int>(status);
                state.challengeMedal = status == ChallengeStatus::Done ? 3 : 0;
                screen.career->hero.ageYears = 25;
                open(screen);
            }};
}
static void OpenChallenge(CareerScreen& screen) {
    screen.Open<ChallengePage>(*ChallengeCatalog::Find("scorer"), screen.career != nullptr);
}

PageList HonoursPages() {
    using enum ChallengeStatus;
    return {
        Prizes("award-notice", true),
        Prizes("award-notice?ball", false),
        Plain<ChallengesPage>("challenges"),
        {"challenge?start",
         [](CareerScreen& screen) {
             screen.Open<ChallengePage>(*ChallengeCatalog::Find("one_club"), false);
         }},
        InChallenge("challenge?career", Running, OpenChallenge),
        InChallenge("challenge?hub", Running,
                    [](CareerScreen& screen) { screen.Open<CareerPages>(); }),
        InChallenge("challenge?warning", Running,
                    [](CareerScreen& screen) { screen.Open<ChallengeWarning>(); }),
        InChallenge("challenge?done", Done,
                    [](CareerScreen& screen) { screen.Open<ChallengeOutcome>(); }),
        InChallenge("challenge?failed", Failed,
                    [](CareerScreen& screen) { screen.Open<ChallengeOutcome>(); }),
        Plain<AlbumPage>("album"),
        Plain<AlbumPage>("album?won", AlbumPage::Won),
        Plain<RecordsPage>("records"),
        SeasonReview("season-report", false),
        SeasonReview("season-report?title", true),
    };
}
