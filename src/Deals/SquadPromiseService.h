// The role that a contract promises, and whether both sides keep to it.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct ContractOffer;
enum class DemandVerdict;
enum class RolePromise;

// Who has lost his coach's trust fails; who has only missed his club's tasks is told so.
enum class PromiseVerdict { Kept, ClubBroke, PlayerFailed, TasksFailed, NotApplicable };

namespace SquadPromiseService {

struct Week {
    bool available = true, started = false, benched = false;
};
void CountWeek(CareerState& career, const Week& week);
PromiseVerdict Judge(CareerState& career, bool seasonEnd, DemandVerdict tasks,
                     const BalanceConfig& config);
enum class Reaction { None, LoanApproved, TransferListed };
Reaction ClubMovesOn(CareerState& career, int ageYears);  // once a season
// For staying although the club broke it, once in a contract; before tax.
int64_t Compensation(const CareerState& career, const BalanceConfig& config);
int64_t Compensate(CareerState& career, const BalanceConfig& config);
void Leave(CareerState& career);
std::string RoleTitle(RolePromise role);
RolePromise ActualRole(float share, const BalanceConfig& config);
void Downgrade(ContractOffer& renewal, CareerState& career, const BalanceConfig& config);

}  // namespace SquadPromiseService
