#include "Honours/AchievementService.h"

#include <algorithm>
#include <limits>
#include <set>

#include "Context/HisClub.h"
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Data/AchievementDef.h"
#include "Data/PositionDef.h"
#include "Honours/CareerLegacy.h"
#include "Honours/GlobalAchievements.h"
#include "Honours/PersonalRecords.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/National.h"

namespace AchievementService {

namespace {

using enum AchievementMetric;

constexpr std::string_view kChampionsCup = "cup_champions", kWorldCup = "nt_world";

template <class List, class Test>
int CountOf(const List& list, Test test) {
    return static_cast<int>(std::count_if(list.begin(), list.end(), test));
}

// ---- Seasons ----

// The season that runs may be his best.
int BestSeason(const AchievementContext& of, int SeasonRecord::*past, int CareerTotals::*now) {
    int best = of.player.seasonTotals.*now;
    for (const SeasonRecord& season : of.career.history)
        best = std::max(best, season.*past);
    return best;
}

int Countries(const CareerState& career) {
    std::set<std::string_view> countries;
    for (const SeasonRecord& season : career.history)
        countries.insert(season.countryId);
    countries.erase("");
    return static_cast<int>(countries.size());
}

// Those that he left before a season was over are among them.
int ClubsOf(const CareerState& career) {
    return static_cast<int>(CareerLegacy::Clubs(career).size());
}

// ---- What his clubs have won ----

template <class Test>
int Trophies(const CareerState& career, Test test) {
    int count = 0;
    for (const SeasonRecord& season : career.history)
        count += season.TrophiesThat(test);
    return count;
}
int Trophies(const CareerState& career, ClubTrophy trophy) {
    return Trophies(career, [trophy](const TrophyWon& won) { return won.trophy == trophy; });
}
int ChampionsCupsWon(const CareerState& career) {
    return Trophies(career,
                    [](const TrophyWon& won) { return won.competitionId == kChampionsCup; });
}

int TitleLands(const CareerState& career) {
    std::set<std::string> countries;
    for (const SeasonRecord& season : career.history)
        for (const TrophyWon& won : season.Trophies())
            if (won.trophy == ClubTrophy::Title && !won.countryId.empty())
                countries.insert(won.countryId);
    return static_cast<int>(countries.size());
}

// All of them with one club.
bool WonTogether(const SeasonRecord& season, std::initializer_list<ClubTrophy> trophies) {
    return season.TrophiesThat([&](const TrophyWon& one) {
        return std::all_of(trophies.begin(), trophies.end(), [&](ClubTrophy trophy) {
            return season.TrophiesThat([&](const TrophyWon& won) {
                return won.trophy == trophy && won.clubId == one.clubId;
            });
        });
    }) > 0;
}

// ---- A tale in one achievement ----

bool IsDefender(const PlayerState& player) {
    return player.positionId == "cb" || player.positionId == "lb" || player.positionId == "rb";
}

bool TellsTale(AchievementMetric metric, const AchievementContext& of) {
    const PlayerState& player = of.player;
    const CareerState& career = of.career;
    const auto any = [&](auto test) { return CountOf(career.history, test) > 0; };
    const auto wonBall = [](const SeasonRecord& season) { return season.ballonDor; };
    switch (metric) {
        case BottomToChampionsCup:
            return !career.history.empty() &&
                   SeasonService::Tier(career.history.front().leagueId) >= 3 &&
                   ChampionsCupsWon(career) > 0;
        case BallonAsDefender:
            return IsDefender(player) && any(wonBall);
        case YoungBallon:
            return any([&](const SeasonRecord& season) {
                constexpr int kYoung = 22;
                return season.ballonDor &&
                       player.ageYears - (career.season - season.season) < kYoung;
            });
        case StreetBallon:
            return player.originId == "street" && any(wonBall);
        case OneClubWithTitle:
            return career.history.size() >= 10 && ClubsOf(career) == 1 &&
                   any([](const SeasonRecord& season) { return season.champion; });
        case HomeClubContinental:
            return !player.homeClubId.empty() &&
                   Trophies(career, [&](const TrophyWon& won) {
                       return won.trophy == ClubTrophy::ContinentalCup &&
                              won.clubId == player.homeClubId;
                   }) > 0;
        case SecondChanceTopFlight:
            return player.originId == "secondchance" && any([](const SeasonRecord& season) {
                       return season.matches >= 20 && SeasonService::Tier(season.leagueId) == 1;
                   });
        default:
            return false;
    }
}

int WorldBrands(const AchievementContext& of) {
    return of.sponsorTier ? CountOf(of.player.sponsors,
                                    [&](const SponsorContract& brand) {
                                        return of.sponsorTier(brand.sponsorId) >= WorldBrandTier;
                                    })
                          : 0;
}

int Millions(int64_t money) {
    constexpr int64_t kMillion = 1'000'000;
    return static_cast<int>(std::min<int64_t>(money / kMillion, std::numeric_limits<int>::max()));
}

}  // namespace

int Value(AchievementMetric metric, const AchievementContext& of) {
    const PlayerState& player = of.player;
    const CareerState& career = of.career;
    const NationalState& national = of.national;
    const auto seasons = [&](auto test) { return CountOf(career.history, test); };
    const auto tournaments = [&](auto test) { return CountOf(national.tournamentHistory, test); };
    if (const SeasonAward* award =
            FirstOf(kSeasonAwards, [&](const SeasonAward& one) { return one.metric == metric; }))
        return award->CountIn(career.history);
    switch (metric) {
        case Matches:
            return player.totals.matches;
        case Goals:
            return player.totals.goals;
        case Assists:
            return player.totals.assists;
        case Tackles:
            return player.totals.tackles;
        case Reputation:
            return player.reputation;
        case BestMatchGoals:
            return player.bestMatchGoals;
        case BestMatchRating10:
            return static_cast<int>(player.bestMatchRating * 10 + 0.001f);
        case BestStreak:
            return player.bestStreak;
        case PlayingAge:
            return player.seasonTotals.matches > 0 ? player.ageYears : 0;
        case Ovr:
            return of.position ? of.position->ComputeOvr(player.attributes) : 0;

        case SeasonsPlayed:
            return static_cast<int>(career.history.size());
        case CountriesPlayed:
            return Countries(career);
        case Promotions:
            return seasons([](const SeasonRecord& season) { return season.promoted; });
        case Titles:
            return Trophies(career, ClubTrophy::Title);
        case NationalCups:
            return Trophies(career, ClubTrophy::NationalCup);
        case ContinentalCups:
            return Trophies(career, ClubTrophy::ContinentalCup);
        case TitleCountries:
            return TitleLands(career);
        case ClubsPlayed:
            return ClubsOf(career);
        case ChampionsCups:
            return ChampionsCupsWon(career);
        case Doubles:
            return seasons([](const SeasonRecord& season) {
                return WonTogether(season, {ClubTrophy::Title, ClubTrophy::NationalCup});
            });
        case Trebles:
            return seasons([](const SeasonRecord& season) {
                return WonTogether(season, {ClubTrophy::Title, ClubTrophy::NationalCup,
                                            ClubTrophy::ContinentalCup});
            });
        case WorldTopThree:
            return seasons([](const SeasonRecord& season) {
                return season.worldPlace >= 1 && season.worldPlace <= 3;
            });
        case Seasons85:
            return seasons([](const SeasonRecord& season) { return season.ovr >= 85; });
        case SeasonGoalsRecord:
            return BestSeason(of, &SeasonRecord::goals, &CareerTotals::goals);
        case SeasonAssistsRecord:
            return BestSeason(of, &SeasonRecord::assists, &CareerTotals::assists);
        case MonthlyAwards:
            return CountOf(career.monthlyAwards.history,
                           [](const MonthlyAwardRecord& month) { return month.winner.isPlayer; });
        case MaxTransferFeeMillions:
            return Millions(std::max(career.joinFee, PersonalRecords::MaxSeasonFee(career)));
        case OnLoan:
            return LoanContractService::OnLoan(career);
        case Captain:
            return career.captain;

        case NationalCaps:
            return national.caps;
        case NationalGoals:
            return national.goals;
        case NationalTournaments:
            return national.tournamentsPlayed;
        case NationalTournamentsWon:
            return national.tournamentsWon;
        case NationalCaptain:
            return national.everCaptain;
        case NationalFarewell:
            return national.farewellPlayed;
        case NationalSemiFinals:
            return tournaments([](const auto& tournament) { return tournament.semiFinal; });
        case NationalBestPlayer:
            return tournaments([](const auto& tournament) {
                return tournament.bestPlayer && tournament.bestPlayer->isPlayer;
            });
        case NationalTopScorer:
            return tournaments([](const auto& tournament) {
                return tournament.topScorer && tournament.topScorer->isPlayer;
            });
        case WorldCupsWon:
            return tournaments([](const auto& tournament) {
                return tournament.won && tournament.tournamentId == kWorldCup;
            });

        case MoneyMillions:
            return Millions(player.money);
        case SponsorSigned:
            return !player.sponsors.empty();
        case WorldBrandSponsor:
            return WorldBrands(of) > 0;
        case ItemsOwned:
            return static_cast<int>(player.ownedLifestyle.size());
        case SuccessfulInvestment:
            return CountOf(player.investmentResults, [](const InvestmentResult& result) {
                       return result.returned > result.stake;
                   }) > 0;
        default:
            return TellsTale(metric, of);
    }
}

// ---- Winning ----

bool IsUnlocked(const PlayerState& player, const AchievementDef& achievement) {
    return Contains(player.unlockedAchievementIds, achievement.id);
}

std::vector<const AchievementDef*> CollectNew(const std::vector<AchievementDef>& pool,
                                              PlayerState& player,
                                              const AchievementContext& context,
                                              GlobalAchievementBook* book, int64_t unixTime) {
    // First, so that what he adds to a lifetime counts already.
    if (book)
        GlobalAchievements::Contribute(*book,
                                       GlobalAchievements::ContributionOf(player, &context.career));
    const std::string name = player.FullName();
    std::vector<const AchievementDef*> fresh;
    for (const AchievementDef& achievement : pool) {
        const bool lifetime = achievement.scope == AchievementScope::AllCareers;
        if (lifetime ? !book || GlobalAchievements::IsUnlocked(*book, achievement.id)
                     : IsUnlocked(player, achievement))
            continue;
        const int value = lifetime ? GlobalAchievements::LifetimeValue(*book, achievement.metric)
                                   : Value(achievement.metric, context);
        if (value < achievement.threshold) continue;
        if (!lifetime) player.unlockedAchievementIds.push_back(achievement.id);
        // An earlier career may have had it: then nobody needs to hear of it again.
        if (!book ||
            GlobalAchievements::Unlock(*book, achievement.id, lifetime ? "" : name, unixTime))
            fresh.push_back(&achievement);
    }
    return fresh;
}

std::string Describe(const std::vector<const AchievementDef*>& fresh) {
    if (fresh.empty()) return {};
    if (fresh.size() == 1) return L::F("Веха карьеры: {0}.", L::F("«{0}»", L::T(fresh[0]->title)));
    std::string titles;
    for (const AchievementDef* achievement : fresh)
        Text::AddPart(titles, L::F("«{0}»", L::T(achievement->title)), ", ");
    return L::F("Вехи карьеры: {0}.", titles);
}

}  // namespace AchievementService
