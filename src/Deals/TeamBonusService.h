// The bonuses of a contract for what the team reaches, and for what the hero reaches with it over a
// season. The club takes what they are worth out of the wage that it offers.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct BalanceConfig;
struct BonusClause;
struct CareerState;
struct ContractOffer;
struct Fixture;
struct LeagueState;
struct MatchResult;
enum class BonusKind;
enum class ClubFinanceLevel;

namespace TeamBonusService {

// The club that offers them.
struct Situation {
    int rank = 0, clubs = 0;  // by strength in its league, 1 for the strongest
    ClubFinanceLevel level{};
    float relegation = 0;      // the chance of it
    int continentalSlots = 0;  // of its country, 0 below the top division
};

int Tier(int rank, int clubs);  // the third of the league: 0 the weakest, 2 the strongest

// The same for a club all season long, however often it makes its offer.
void Build(ContractOffer& offer, const Situation& situation, const std::string& positionId,
           const std::string& clubId, int season, const BalanceConfig& config);
// What of the weekly wage has paid for them.
int64_t WageCut(const ContractOffer& offer, const BalanceConfig& config);
// A raise is due in the same share of a contract of another length.
void RescaleRaises(ContractOffer& offer, int seasonsBefore, int seasonsNow);

// ---- A match, before tax ----

int Points(int goalsFor, int goalsAgainst);
// On penalties, too; and a second leg that he won counts, whatever they brought after it.
bool Won(const MatchResult& result);
struct Match {
    const MatchResult& result;
    bool league = false, started = false;
};
int64_t MatchMoney(const Match& match, const CareerState& career);
std::vector<std::string> HitTitles(const Match& match, const CareerState& career);

// ---- A match that he watched from the bench ----

bool Has(const CareerState& career, BonusKind kind);
int64_t UnusedSubMoney(const CareerState& career, std::vector<std::string>& titles);
int64_t LeaguePointsMoney(const CareerState& career, int goalsFor, int goalsAgainst,
                          std::vector<std::string>& titles);
// Points are paid when his club's round has been played: the fixture is remembered until then.
void HoldBenchPoints(CareerState& career, const Fixture* fixture);
const Fixture* TakeBenchPointsFixture(CareerState& career, const LeagueState* league);  // or none

}  // namespace TeamBonusService
