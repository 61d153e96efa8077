// Achievements: what is counted, and from when on it counts.
#pragma once

#include <string>

#include "Platform/Record.h"

enum class AchievementCategory {
    Play,
    Trophies,
    Awards,
    National,
    Path,
    Life,
    AllCareers,
    Special
};
ENUM_NAMES(AchievementCategory, Play, Trophies, Awards, National, Path, Life, AllCareers, Special)

// The value is the points.
enum class AchievementTier { Bronze = 10, Silver = 25, Gold = 50, Legend = 100 };
ENUM_NAMES(AchievementTier, Bronze, Silver, Gold, Legend)

enum class AchievementScope { Career, AllCareers };
ENUM_NAMES(AchievementScope, Career, AllCareers)

enum class AchievementMetric {
    Matches,
    Goals,
    Assists,
    Reputation,
    Titles,
    GoldenBoots,
    Promotions,
    NationalCaps,
    NationalGoals,
    SeasonsPlayed,
    CountriesPlayed,
    NationalCups,
    ContinentalCups,
    ChampionsCups,
    NationalTournaments,
    NationalTournamentsWon,
    NationalSemiFinals,
    Tackles,
    BestMatchGoals,
    BestMatchRating10,
    SeasonGoalsRecord,
    SeasonAssistsRecord,
    Doubles,
    Trebles,
    TitleCountries,
    MonthlyAwards,
    TeamOfSeasonAwards,
    PlayerOfSeasonAwards,
    AssistCrowns,
    DefenderAwards,
    YoungPlayerAwards,
    EuropeanShoes,
    WorldTopThree,
    BallonDors,
    NationalBestPlayer,
    NationalTopScorer,
    WorldCupsWon,
    ClubsPlayed,
    MaxTransferFeeMillions,
    OnLoan,
    PlayingAge,
    Captain,
    Ovr,
    MoneyMillions,
    SponsorSigned,
    WorldBrandSponsor,
    ItemsOwned,
    SuccessfulInvestment,
    BottomToChampionsCup,
    BallonAsDefender,
    YoungBallon,
    StreetBallon,
    OneClubWithTitle,
    HomeClubContinental,
    BestStreak,
    Seasons85,
    CareersStarted,
    CareersFinished,
    OriginsPlayed,
    PositionsPlayed,
    SecondChanceTopFlight,
    NationalCaptain,
    NationalFarewell
};
ENUM_NAMES(AchievementMetric, Matches, Goals, Assists, Reputation, Titles, GoldenBoots, Promotions,
           NationalCaps, NationalGoals, SeasonsPlayed, CountriesPlayed, NationalCups,
           ContinentalCups, ChampionsCups, NationalTournaments, NationalTournamentsWon,
           NationalSemiFinals, Tackles, BestMatchGoals, BestMatchRating10, SeasonGoalsRecord,
           SeasonAssistsRecord, Doubles, Trebles, TitleCountries, MonthlyAwards, TeamOfSeasonAwards,
           PlayerOfSeasonAwards, AssistCrowns, DefenderAwards, YoungPlayerAwards, EuropeanShoes,
           WorldTopThree, BallonDors, NationalBestPlayer, NationalTopScorer, WorldCupsWon,
           ClubsPlayed, MaxTransferFeeMillions, OnLoan, PlayingAge, Captain, Ovr, MoneyMillions,
           SponsorSigned, WorldBrandSponsor, ItemsOwned, SuccessfulInvestment, BottomToChampionsCup,
           BallonAsDefender, YoungBallon, StreetBallon, OneClubWithTitle, HomeClubContinental,
           BestStreak, Seasons85, CareersStarted, CareersFinished, OriginsPlayed, PositionsPlayed,
           SecondChanceTopFlight, NationalCaptain, NationalFarewell)

struct AchievementDef {
    std::string id, title, description;
    AchievementMetric metric = AchievementMetric::Matches;
    int threshold = 1, order = 0;
    AchievementCategory category = AchievementCategory::Play;
    AchievementTier tier = AchievementTier::Bronze;
    AchievementScope scope = AchievementScope::Career;
    bool hidden = false;  // not shown before it is earned
    RECORD(AchievementDef, id, title, description, metric, threshold, order, category, tier, scope,
           hidden)

    int Points() const { return static_cast<int>(tier); }
};
