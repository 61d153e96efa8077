// The clauses of a contract: how its wage changes with the seasons, and what it pays for matches,
// honours and loyalty.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct RoleTerms;
struct SeasonRecord;
namespace SeasonService {
enum class ClubMove;
}

namespace ContractClauseService {

// The first day of a season, back from a loan; the line of a wage that changed.
std::string ApplyNewSeason(CareerState& career, SeasonService::ClubMove move,
                           const BalanceConfig& config);
std::string Describe(const RoleTerms& terms, const BalanceConfig& config);  // how the wage changes
int64_t MatchMoney(int goals, int assists, const CareerState& career);
int AwardUnits(const SeasonRecord& season, const BalanceConfig& config);
int64_t LoyaltyOnSigning(CareerState& career, bool sameClub, bool isLoan);  // taken: paid at once
std::string LoyaltyNote();                                                  // when that is
std::string TrophyNote();  // how often its bonus is paid

}  // namespace ContractClauseService
