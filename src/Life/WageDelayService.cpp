#include "Life/WageDelayService.h"

#include <utility>

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "World/ClubFinanceService.h"

namespace WageDelayService {

constexpr int kDelayWeeks = 4;
constexpr int kEarliestWeek = 6, kLatestWeek = 30;
constexpr uint32_t kSalt = 0x57414745;

int TargetWeek(const std::string& clubId, int season) {
    return kEarliestWeek + static_cast<int>(ClubFinanceService::Roll(clubId, season, kSalt) *
                                            (kLatestWeek - kEarliestWeek + 1));
}

bool Due(const CareerState& career, WorldState& world) {
    return career.season > 1 && !career.clubId.empty() && !LoanContractService::OnLoan(career) &&
           career.offseasonWeeksLeft < 1 && career.wagePerWeek > 0 &&
           career.wageDelaySeason != career.season && career.deferredWeeks < 1 &&
           career.deferredWage < 1 &&
           ClubFinanceService::Level(world, career.clubId) == ClubFinanceLevel::Crisis &&
           career.week >= TargetWeek(career.clubId, career.season);
}

void MarkRaised(CareerState& career) {
    career.wageDelaySeason = career.season;
}

void Defer(CareerState& career) {
    if (career.deferredWeeks < 1) career.deferredWeeks = kDelayWeeks;
}

int64_t WeekWage(CareerState& career) {
    if (career.deferredWeeks < 1) return career.wagePerWeek;
    career.deferredWage += career.wagePerWeek;
    return --career.deferredWeeks > 0 ? 0 : std::exchange(career.deferredWage, 0);
}

int64_t Release(CareerState& career) {
    career.deferredWeeks = 0;
    return std::exchange(career.deferredWage, 0);
}

std::string Notice(const CareerState& career) {
    if (career.deferredWeeks < 1) return {};
    return L::F("Клуб задерживает зарплату: всё придёт разом через {0}.",
                Plural::Weeks(career.deferredWeeks));
}

}  // namespace WageDelayService
