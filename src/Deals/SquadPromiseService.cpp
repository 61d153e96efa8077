#include "Deals/SquadPromiseService.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Deals/ContractValueService.h"
#include "Deals/InterestService.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"

namespace SquadPromiseService {

using ContractValueService::RoleShare;

void CountWeek(CareerState& career, const Week& week) {
    if (!week.available) return;
    RolePromiseState& promise = career.promise;
    ++promise.available;
    promise.starts += week.started;
    promise.benchWeeks += week.benched;
}

PromiseVerdict Judge(CareerState& career, bool seasonEnd, DemandVerdict tasks,
                     const BalanceConfig& config) {
    RolePromiseState& promise = career.promise;
    const auto forget = [&] { promise.starts = promise.available = promise.benchWeeks = 0; };
    if (career.role == RolePromise::None) {
        forget();
        return PromiseVerdict::NotApplicable;
    }
    if (promise.available < std::max(1, config.rolePromiseMinWeeks))
        return PromiseVerdict::NotApplicable;
    promise.lastShare = static_cast<float>(promise.starts) / static_cast<float>(promise.available);
    // Weeks on the bench speak for him: nobody fails from there.
    const bool distrusted = promise.benchWeeks + career.coachTrust < config.rolePromiseTrustNorm;
    forget();
    const bool poorSeason =
        seasonEnd && (tasks == DemandVerdict::Poor || tasks == DemandVerdict::Empty);
    if (seasonEnd) promise.downgradeRenewal = distrusted || poorSeason;
    if (distrusted) return PromiseVerdict::PlayerFailed;
    if (poorSeason) return PromiseVerdict::TasksFailed;
    if (promise.lastShare >= RoleShare(career.role, config)) return PromiseVerdict::Kept;
    promise.breachPending = true;
    return PromiseVerdict::ClubBroke;
}

Reaction ClubMovesOn(CareerState& career, int ageYears) {
    constexpr int kLoanUntilAge = 24;
    if (std::exchange(career.promise.clubMovedSeason, career.season) == career.season)
        return Reaction::None;
    if (ageYears < kLoanUntilAge) {
        InterestService::AllowLoan(career);
        return Reaction::LoanApproved;
    }
    InterestService::PutUpForSale(career);
    return Reaction::TransferListed;
}

int64_t Compensation(const CareerState& career, const BalanceConfig& config) {
    return career.promise.compensated ? 0
                                      : career.wagePerWeek * config.rolePromiseCompensationWeeks;
}

int64_t Compensate(CareerState& career, const BalanceConfig& config) {
    const int64_t sum = Compensation(career, config);
    career.promise.breachPending = false;
    career.promise.compensated = true;
    return sum;
}

void Leave(CareerState& career) {
    career.promise.breachPending = false;
    InterestService::PutUpForSale(career);
}

std::string RoleTitle(RolePromise role) {
    return L::T(role == RolePromise::Rotation  ? "ротация"
                : role == RolePromise::Regular ? "основной"
                : role == RolePromise::Key     ? "ключевой"
                                               : "без обещания");
}

RolePromise ActualRole(float share, const BalanceConfig& config) {
    for (RolePromise role : {RolePromise::Key, RolePromise::Regular, RolePromise::Rotation})
        if (share >= RoleShare(role, config)) return role;
    return RolePromise::None;
}

void Downgrade(ContractOffer& renewal, CareerState& career, const BalanceConfig& config) {
    if (renewal.isLoan || !career.promise.downgradeRenewal) return;
    career.promise.downgradeRenewal = false;
    renewal.role = std::min(renewal.role, ActualRole(career.promise.lastShare, config));
    for (int64_t* wage : {&renewal.wagePerWeek, &renewal.baseWage})
        *wage = RoundToInt64(static_cast<double>(*wage) *
                             static_cast<double>(config.rolePromiseDowngradeWage));
    renewal.matchBonus = renewal.trophyBonus = 0;
}

}  // namespace SquadPromiseService
