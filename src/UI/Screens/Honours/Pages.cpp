#include "UI/Screens/Pages.h"
#include "Flow/Hero.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/SeasonEnd/Report.h"
#include "Honours/ChallengeService.h"
#include "Save/HallOfFame.h"
#include "Season/NationsService.h"
#include "UI/Screens/Honours/AlbumPage.h"
#include "UI/Screens/Honours/AwardNoticePage.h"
#include "UI/Screens/Honours/ChallengeOutcome.h"
#include "UI/Screens/Honours/ChallengePage.h"
#include "UI/Screens/Honours/ChallengesPage.h"
#include "UI/Screens/Honours/EpiloguePage.h"
#include "UI/Screens/Honours/HallPage.h"
#include "UI/Screens/Honours/HeirPage.h"
#include "UI/Screens/Honours/PosterPage.h"
#include "UI/Screens/Honours/RecordsPage.h"
#include "UI/Screens/Honours/SeasonReportPage.h"
#include "UI/Screens/Hub/CareerPages.h"

// ---- A season that has ended ----

// The best of the world's clubs, and the hero on the left.
static std::vector<AwardCandidate> TeamOf(const Career& career, const AwardCandidate& hero) {
    constexpr std::pair<const char*, const char*> kTeam[] = {
        {"ST", "Ervin Dalgor"}, {"RW", "Jan Tessin"},
        {"CM", "Matis Ostern"}, {"CDM", "Davi Okoro"},
        {"CM", "Rune Liniers"}, {"LB", "Tomas Marek"},
        {"CB", "Bo Halvik"},    {"CB", "Olle Sandelin-Vandenberghe"},
        {"RB", "Sam Korhet"}};
    std::vector<AwardCandidate> team = {hero};
    for (const auto& [position, name] : kTeam) {
        const auto& division = career.data.world.divisions[team.size() * 3];
        AwardCandidate& player = team.emplace_back(hero);
        player.name = name;
        player.positionShort = position;
        player.clubId = division.clubIds.front();
        player.isPlayer = false;
        player.goals = static_cast<int>(team.size());
    }
    return team;
}

static SeasonRecord& EndSeason(Career& career, bool champion) {
    auto& history = career.state.history;
    const SeasonRecord last =
        history.empty() ? SeasonRecord{.matches = 31, .ratingSum = 7.1f * 31} : history.back();
    SeasonRecord& season = history.emplace_back();
    season = last;
    season.season = career.state.season;
    season.clubId = career.state.clubId;
    season.leagueId = career.state.leagueId;
    season.place = champion ? 1 : 7;
    season.champion = season.leaguePlayerOfSeason = season.teamOfSeason = champion;
    season.goldenBoot = season.nationalCup = false;
    season.goals = 17;
    season.assists = 9;
    season.best = {.teamId = season.clubId,
                   .opponentId = career.data.world.divisions.front().clubIds.front(),
                   .home = true,
                   .day = career.state.calendarDay,
                   .scored = 4,
                   .conceded = 1,
                   .goals = 3,
                   .assists = 1,
                   .rating = 9.6f};
    ++career.state.season;
    return season;
}

static PageEntry SeasonReview(std::string name, bool champion, bool ceremony = false) {
    return {std::move(name), [champion, ceremony](CareerScreen& screen) {
                using enum SeasonPrize;
                Career& career = *screen.career;
                const LeagueState& division = *GameFlow::PlayerDivision(career);
                SeasonRecord& season = EndSeason(career, champion);
                const AwardCandidate hero{.name = career.hero.FullName(),
                                          .clubId = season.clubId,
                                          .goals = season.goals,
                                          .assists = season.assists,
                                          .isPlayer = true,
                                          .positionShort = "LW",
                                          .rating = 7.6f};
                season.seasonTeam = TeamOf(career, hero);
                SeasonReport& report = GameFlow::OpenSeasonReport(career, division, season);
                SeasonReportBuilder::FillVerdict(report, season, career.World());
                report.seasonTeam = season.seasonTeam;
                report.scorers = {season.seasonTeam.begin(), season.seasonTeam.begin() + 5};
                for (const SeasonPrize prize : {LeaguePlayer, SeasonTeam, Title}) {
                    SeasonReport::Award award;
                    award.prize = prize;
                    award.personal = prize != Title;
                    award.spectator = !champion;
                    award.xp = 120;
                    if (prize == LeaguePlayer)
                        award.race = {report.scorers[0], report.scorers[1], report.scorers[2]};
                    SeasonReportBuilder::TellAward(award, season, career.World());
                    if (champion || prize == SeasonTeam) report.awards.push_back(award);
                }
                report.awardsSeen = !ceremony;
                GameFlow::FinishSeasonReport(career);
                screen.Open<SeasonReportPage>();
            }};
}

// Two prizes of a world cup, or the golden ball of last season.
static PageEntry Prizes(std::string name, bool national) {
    return {std::move(name), [national](CareerScreen& screen) {
                Career& career = *screen.career;
                const std::string hero = career.hero.FullName();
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
                    season.ballonDorTop = TeamOf(career, winner);
                    season.ballonDorTop.resize(3);
                    season.ballonDorTop.front().clubId = season.clubId;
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

// His card as it would hang in the hall, and one of a man whom his country has forgotten.
static std::vector<HallEntry> SampleHall(Career& career) {
    const CareerVerdict::Result verdict = GameFlow::VerdictOf(career);
    HallEntry card = HallOfFame::EntryOf(
        career.data, {verdict, career.World().ClubName(career.state.clubId), "", "coach"});
    HallEntry plain;
    plain.firstName = "Tim";
    plain.lastName = "Rosselin";
    plain.clubId = career.state.clubId;
    plain.rank = static_cast<int>(CareerRank::Professional);
    plain.seasons = 14;
    plain.ageAtEnd = 34;
    plain.matches = 377;
    plain.goals = 58;
    plain.afterCareerKey = "life";
    plain.countryId = career.state.countryId;
    return {card, plain};
}

static PageEntry Epilogue(std::string name, EpiloguePage::Step step) {
    return {std::move(name), [step](CareerScreen& screen) {
                screen.career->hero.retired = true;
                screen.Open<EpiloguePage>(step);
            }};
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
        Epilogue("epilogue", EpiloguePage::Farewell),
        Epilogue("epilogue?numbers", EpiloguePage::Numbers),
        Epilogue("epilogue?trophies", EpiloguePage::Trophies),
        Epilogue("epilogue?world", EpiloguePage::World),
        Epilogue("epilogue?path", EpiloguePage::Path),
        Epilogue("epilogue?verdict", EpiloguePage::Verdict),
        Plain<PosterPage>("poster"),
        {"hall", [](CareerScreen& screen) { screen.Open<HallPage>(SampleHall(*screen.career)); }},
        Plain<HallPage>("hall?empty", std::vector<HallEntry>()),
        {"heir",
         [](CareerScreen& screen) { screen.Open<HeirPage>(SampleHall(*screen.career).front()); }},
        {"heir?pupil",
         [](CareerScreen& screen) { screen.Open<HeirPage>(SampleHall(*screen.career).back()); }},
        SeasonReview("season-report", false),
        SeasonReview("season-report?title", true),
        SeasonReview("season-report?ceremony", true, true),
        {"season-report?past",
         [](CareerScreen& screen) {
             screen.Open<SeasonReportPage>(EndSeason(*screen.career, true).season);
         }},
    };
}
