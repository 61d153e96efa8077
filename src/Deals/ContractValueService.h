// What a contract is worth: what the club expects of the hero under it, and every term in money.
#pragma once

#include <cstdint>

struct BalanceConfig;
struct BonusClause;
struct ContractOffer;
struct PositionDef;
enum class ClubPayStyle;
enum class RolePromise;
enum class TalkItem;
namespace SquadService {
enum class Outlook;
}

// A season of his at a club.
struct ContractExpectations {
    float playShare = 0;   // of matches in which he plays, as roles are promised
    float matchShare = 0;  // of the club's league matches
    float matches = 0, goals = 0;
    float trophies = 0;  // the chance of one
};

namespace ContractValueService {

// ---- A new offer, in this order ----

struct Signing {
    int ovr = 0;
    float clubStrength = 0;
    const PositionDef* position = nullptr;
};
// The rank is the club's by strength in its division, 1 for the strongest, 0 outside it.
ContractExpectations Expect(const Signing& signing, int clubLeagueMatches, int strengthRank,
                            const BalanceConfig& config);
float MatchShare(const Signing& signing, const BalanceConfig& config);
void ExpectStage2(ContractOffer& offer, const Signing& signing, const BalanceConfig& config);

// The club's way to pay; the package keeps its value.
ClubPayStyle StyleFor(float clubStrength, float wealth, int32_t seed);
void ApplyStyle(ContractOffer& offer, ClubPayStyle style, const BalanceConfig& config);

struct League {
    int rank = 0, clubs = 0, tier = 0;
    bool hasLowerTier = false;
};
void ClauseChances(ContractOffer& offer, const League& league, const BalanceConfig& config);
void ApplyClubClauses(ContractOffer& offer, SquadService::Outlook outlook,
                      const BalanceConfig& config);
float RoleShare(RolePromise role, const BalanceConfig& config);  // of starts that it promises
RolePromise DefaultRole(float playShare, SquadService::Outlook outlook,
                        const BalanceConfig& config);

// ---- Terms in money ----

// What a clause pays over the whole contract.
double Expected(const BonusClause& clause, const ContractOffer& offer, const BalanceConfig& config);
// What so much of an item costs the club over the whole contract.
double ItemValue(TalkItem item, int64_t amount, const ContractOffer& offer,
                 const BalanceConfig& config);
// What an ask costs it against its opening; below zero it gains.
double Delta(TalkItem item, int64_t asked, const ContractOffer& offer, const BalanceConfig& config);
double ReleaseCost(int64_t asked, int64_t opening, int64_t valueRef, const BalanceConfig& config);
int64_t PointWage(const ContractOffer& offer);
double PointMoney(const ContractOffer& offer, const BalanceConfig& config);  // a negotiation point
int64_t WageFloor(int64_t wage, const BalanceConfig& config);  // a wage never falls lower

}  // namespace ContractValueService
