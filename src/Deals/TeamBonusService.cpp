#include "Deals/TeamBonusService.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "Data/BalanceConfig.h"
#include "Deals/ContractValueService.h"
#include "Deals/RoleBonusCatalog.h"
#include "Deals/RoleBonusService.h"
#include "Deals/RoleBonusText.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "World/ClubFinanceService.h"

namespace TeamBonusService {

using enum BonusKind;

int Tier(int rank, int clubs) {
    if (rank < 1 || clubs < 1) return 1;
    const double place = (rank - 1.0) / clubs;
    return place < 1.0 / 3 ? 2 : place < 2.0 / 3 ? 1 : 0;
}

// ---- Which ones a club offers ----

static float ContinentalChance(const Situation& club) {
    if (club.continentalSlots < 1 || club.rank < 1) return 0;
    return club.rank < club.continentalSlots        ? 0.8f
           : club.rank <= club.continentalSlots + 1 ? 0.5f
                                                    : 0.15f;
}

// How much of the club's matches he is expected to play.
static float MatchShare(const ContractOffer& offer) {
    return offer.expMatchShare > 0 ? offer.expMatchShare : offer.expPlayShare;
}

static int Count(ClubPayStyle style, bool crisis) {
    const int usual = style == ClubPayStyle::BonusHeavy ? 2 : style == ClubPayStyle::Balanced;
    return std::max(0, usual - crisis);
}

namespace {

// Stable numbers of the club's season: what it offers does not change from week to week.
struct ClubRolls {
    ClubRolls(const std::string& clubId, int season)
        : first(ClubFinanceService::Roll(clubId, season, 1413827889)),
          second(ClubFinanceService::Roll(clubId, season, 1413827890)),
          weeks(ClubFinanceService::Roll(clubId, season, 1413827891)) {}
    double first, second, weeks;
};

BonusKind FirstKind(const Situation& club, double roll) {
    constexpr float kFearsRelegation = 0.15f, kHopesForEurope = 0.45f;
    switch (Tier(club.rank, club.clubs)) {
        case 0:
            return club.relegation >= kFearsRelegation ? Survival : LeaguePoints;
        case 1:
            if (club.rank >= 2 && roll < 1.0 / 3) return Place;
            return roll < 2.0 / 3 ? TeamWin : LeaguePoints;
        default:
            return ContinentalChance(club) >= kHopesForEurope &&
                           club.level != ClubFinanceLevel::Crisis
                       ? Europe
                       : TeamWin;
    }
}

BonusKind SecondKind(const Situation& club, const ContractOffer& offer, BonusKind first,
                     double roll) {
    constexpr float kRotation = 0.6f;
    if (MatchShare(offer) < kRotation) return UnusedSub;
    if (club.level == ClubFinanceLevel::Rich || club.level == ClubFinanceLevel::NewOwner)
        return Started;
    std::vector<BonusKind> kinds = {SeasonTarget, StartsRaise};
    if (offer.expCaps > 0) kinds.push_back(CapsRaise);
    kinds.push_back(first == TeamWin ? LeaguePoints : TeamWin);
    return kinds[static_cast<size_t>(roll * static_cast<double>(kinds.size()))];
}

// ---- How much they pay ----

// Times a match that a clause of the team pays.
float RateOf(BonusKind kind, int tier, float matchShare) {
    constexpr float kWins[] = {0.442f, 0.591f, 0.779f}, kStarts[] = {0.758f, 0.559f, 0.479f};
    constexpr float kPoints[] = {1.51f, 1.69f, 1.87f};
    const float played = std::max(matchShare, 0.05f);
    const float benched = std::clamp((1 - played) / played * 0.8f, 0.0f, 2.0f);
    switch (kind) {
        case TeamWin:
            return kWins[tier];
        case LeaguePoints:
            return (1 + benched) * kPoints[tier];
        case Started:
            return kStarts[tier];
        default:
            return benched;
    }
}

int SeasonTargetFor(const ContractOffer& offer, const std::string& positionId,
                    const BalanceConfig& config) {
    const BonusKind main = RoleBonusCatalog::Main(positionId);
    const float expected = main == Assist ? offer.expAssists * (1 + config.contractCupOutputShare)
                           : main == Goal
                               ? offer.expGoals * (1 + config.contractCupOutputShare)
                               : RoleBonusCatalog::Rate(positionId, main) * offer.expMatches *
                                     (1 + config.contractCupMatchShare);
    return std::max(2, RoundToInt(expected));
}

class ClauseMaker {
public:
    ClauseMaker(const ContractOffer& offer, const Situation& club, const std::string& positionId,
                double roll, const BalanceConfig& config)
        : offer(offer),
          club(club),
          positionId(positionId),
          roll(roll),
          config(config),
          wage(std::max<int64_t>(1, offer.wagePerWeek)),
          seasons(static_cast<float>(std::max(1, offer.seasons))) {}

    std::optional<BonusClause> Make(BonusKind kind) const {
        switch (kind) {
            case Survival:
                return Lump(kind, 4, 8, 1 - club.relegation, 0);
            case Europe:
                return Lump(kind, 6, 12, ContinentalChance(club), 0);
            case Place:
                return Lump(kind, 4, 8, 0.5f, std::max(1, club.rank));
            case SeasonTarget:
                return Lump(kind, 3, 6, 0.5f, SeasonTargetFor(offer, positionId, config));
            case StartsRaise:
                return Raise(kind,
                             roll < 1.0 / 3   ? 5
                             : roll < 2.0 / 3 ? 10
                                              : 15,
                             std::max(5, RoundToInt(offer.expMatches * 0.5f * seasons)), 0.6f);
            case CapsRaise:
                if (offer.expCaps <= 0) return {};
                return Raise(kind, roll < 0.5 ? 5 : 10,
                             std::max(3, RoundToInt(offer.expCaps * 0.6f * seasons)), 0.5f);
            default:
                return PerMatch(kind);
        }
    }

private:
    BonusClause Lump(BonusKind kind, int fewest, int most, float chance, int threshold) const {
        const int weeks = fewest + static_cast<int>((most - fewest + 1) * roll);
        return {kind, wage * weeks, threshold, std::clamp(chance, 0.0f, 1.0f)};
    }
    BonusClause Raise(BonusKind kind, int percent, int threshold, float chance) const {
        return {kind, std::max<int64_t>(1, wage * percent / 100), threshold, chance};
    }
    BonusClause PerMatch(BonusKind kind) const {
        const double amount =
            static_cast<double>(RoleBonusCatalog::AmountShare(kind)) * static_cast<double>(wage);
        return {kind, std::max<int64_t>(1, RoundToInt64(amount)), 0,
                RateOf(kind, Tier(club.rank, club.clubs), MatchShare(offer))};
    }

    const ContractOffer& offer;
    const Situation& club;
    const std::string& positionId;
    double roll;
    const BalanceConfig& config;
    int64_t wage;
    float seasons;
};

// They cost him as much of his wage as they bring; where the wage can't fall so far, they shrink.
void PayFromWage(ContractOffer& offer, std::vector<BonusClause> clauses,
                 const BalanceConfig& config) {
    double worth = 0;
    for (const BonusClause& clause : clauses)
        worth += ContractValueService::Expected(clause, offer, config);
    const double cut = worth / ContractValueService::ItemValue(TalkItem::Wage, 1, offer, config);
    const int64_t before = std::max<int64_t>(1, offer.wagePerWeek);
    const int64_t wage = std::max(ContractValueService::WageFloor(before, config),
                                  RoundToInt64(static_cast<double>(before) - cut));
    const double paid = cut > 1e-9 ? std::min(1.0, static_cast<double>(before - wage) / cut) : 0;
    for (BonusClause& clause : clauses) {
        clause.amount = RoundToInt64(static_cast<double>(clause.amount) * paid);
        if (clause.amount >= 1) offer.clauses.push_back(clause);
    }
    offer.wagePerWeek = offer.baseWage = wage;
}

}  // namespace

void Build(ContractOffer& offer, const Situation& situation, const std::string& positionId,
           const std::string& clubId, int season, const BalanceConfig& config) {
    const int count = Count(offer.payStyle, situation.level == ClubFinanceLevel::Crisis);
    if (offer.isLoan || offer.wageFrozen || count < 1) return;
    const ClubRolls rolls(clubId, season);
    std::vector<BonusKind> kinds = {FirstKind(situation, rolls.first)};
    if (count > 1) {
        const BonusKind second = SecondKind(situation, offer, kinds.front(), rolls.second);
        if (second != kinds.front()) kinds.push_back(second);
    }
    const ClauseMaker maker(offer, situation, positionId, rolls.weeks, config);
    std::vector<BonusClause> clauses;
    for (BonusKind kind : kinds)
        if (const auto clause = maker.Make(kind)) clauses.push_back(*clause);
    PayFromWage(offer, std::move(clauses), config);
}

int64_t WageCut(const ContractOffer& offer, const BalanceConfig& config) {
    double worth = 0;
    for (const BonusClause& clause : offer.clauses)
        if (clause.amount > 0 && RoleBonusCatalog::IsWageFunded(clause.kind))
            worth += ContractValueService::Expected(clause, offer, config);
    return RoundToInt64(worth / ContractValueService::ItemValue(TalkItem::Wage, 1, offer, config));
}

void RescaleRaises(ContractOffer& offer, int seasonsBefore, int seasonsNow) {
    if (seasonsBefore == seasonsNow || seasonsBefore < 1 || seasonsNow < 1) return;
    for (BonusClause& clause : offer.clauses)
        if (RoleBonusCatalog::IsRaise(clause.kind))
            clause.threshold = std::max(
                clause.kind == StartsRaise ? 5 : 3,
                RoundToInt(static_cast<double>(seasonsNow) * clause.threshold / seasonsBefore));
}

// ---- A match ----

int Points(int goalsFor, int goalsAgainst) {
    return goalsFor > goalsAgainst ? 3 : goalsFor == goalsAgainst;
}
bool Won(const MatchResult& result) {
    return result.teamScore > result.opponentScore || result.WonOnPenalties();
}

static int BenchHits(BonusKind kind, bool league, int goalsFor, int goalsAgainst) {
    if (kind == LeaguePoints) return league ? Points(goalsFor, goalsAgainst) : 0;
    return kind == UnusedSub;
}

static int Hits(BonusKind kind, const Match& match) {
    const MatchResult& result = match.result;
    if (result.minutes < 1)
        return BenchHits(kind, match.league, result.teamScore, result.opponentScore);
    switch (kind) {
        case Started:
            return match.started;
        case LeaguePoints:
            return match.league ? Points(result.teamScore, result.opponentScore) : 0;
        case TeamWin:
            return Won(result);
        default:
            return 0;
    }
}

// What his clauses of the team pay, each as often as it was earned.
template <class Earned>
static int64_t Pay(const CareerState& career, std::vector<std::string>* titles, Earned earned) {
    int64_t money = 0;
    for (const BonusClause& clause : career.clauses) {
        if (clause.amount < 1 || !RoleBonusCatalog::IsTeam(clause.kind)) continue;
        const int hits = earned(clause.kind);
        money += clause.amount * hits;
        if (titles) RoleBonusText::AddTitle(*titles, clause, hits);
    }
    return money;
}

int64_t MatchMoney(const Match& match, const CareerState& career) {
    return Pay(career, nullptr, [&](BonusKind kind) { return Hits(kind, match); });
}
std::vector<std::string> HitTitles(const Match& match, const CareerState& career) {
    std::vector<std::string> titles;
    Pay(career, &titles, [&](BonusKind kind) { return Hits(kind, match); });
    return titles;
}

// ---- From the bench ----

bool Has(const CareerState& career, BonusKind kind) {
    return FirstOf(career.clauses, [&](const BonusClause& clause) {
        return clause.kind == kind && clause.amount >= 1;
    });
}

int64_t UnusedSubMoney(const CareerState& career, std::vector<std::string>& titles) {
    return Pay(career, &titles, [](BonusKind kind) { return int{kind == UnusedSub}; });
}
int64_t LeaguePointsMoney(const CareerState& career, int goalsFor, int goalsAgainst,
                          std::vector<std::string>& titles) {
    return Pay(career, &titles, [&](BonusKind kind) {
        return kind == LeaguePoints ? Points(goalsFor, goalsAgainst) : 0;
    });
}

void HoldBenchPoints(CareerState& career, const Fixture* fixture) {
    if (!fixture) return;
    career.benchPointsRound = fixture->round + 1;
    career.benchPointsSeason = career.season;
    career.benchPointsClubId = career.clubId;
}

const Fixture* TakeBenchPointsFixture(CareerState& career, const LeagueState* league) {
    const int round = career.benchPointsRound - 1;
    if (round < 0) return nullptr;
    const bool stillHis =
        career.benchPointsSeason == career.season && career.benchPointsClubId == career.clubId;
    const Fixture* held =
        stillHis && league
            ? FirstOf(league->fixtures,
                      [&](const Fixture& fixture) {
                          return fixture.round == round && (fixture.homeId == career.clubId ||
                                                            fixture.awayId == career.clubId);
                      })
            : nullptr;
    if (held && !held->played) return nullptr;
    career.benchPointsRound = 0;
    return held;
}

}  // namespace TeamBonusService
