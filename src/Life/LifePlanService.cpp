#include "Life/LifePlanService.h"

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Hero/Closeness.h"
#include "Life/FreeEvening.h"
#include "Life/LifeDeedService.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifePlanService {

static FreeTimeActivity KindOf(const CareerState& career) {
    return static_cast<FreeTimeActivity>(career.lifePlanKind);
}

bool IsEndless(const CareerState& career) {
    return career.lifePlanActive && career.lifePlanWeeksLeft == Endless;
}

std::string StartBlock(const PlayerState& player, const CareerState& career, FreeTimeActivity kind,
                       int weeks) {
    if (!Contains(Kinds, kind)) return L::T("Это занятие нельзя поставить в план");
    if (!Contains(Lengths, weeks)) return L::T("Занятие недоступно");
    const bool nobody =
        (kind == FreeTimeActivity::Parents && !RelationsService::Has(player.relations.parents)) ||
        (kind == FreeTimeActivity::Home && !RelationsService::Has(player.relations.home));
    if (nobody) return L::T("Пока не с кем провести время");
    return kind == FreeTimeActivity::Team && career.clubId.empty() ? L::T("Сначала нужен клуб")
                                                                   : "";
}

bool Start(const PlayerState& player, CareerState& career, FreeTimeActivity kind, int weeks) {
    if (!StartBlock(player, career, kind, weeks).empty()) return false;
    career.lifePlanActive = true;
    career.lifePlanKind = static_cast<int>(kind);
    career.lifePlanWeeksLeft = weeks;
    career.lifePlanLastDay = 0;
    career.lifePlanSkipReason.clear();
    return true;
}

void Cancel(CareerState& career) {
    career.lifePlanActive = false;
    career.lifePlanWeeksLeft = 0;
    career.lifePlanSkipReason.clear();
}

// The same reason is told once, not every week.
static std::string TakeEvening(PlayerState& player, CareerState& career,
                               const BalanceConfig& config) {
    const FreeTimeActivity kind = KindOf(career);
    std::string reason = FreeTimeService::BlockReason(kind, player, career, config);
    if (reason.empty()) {
        FreeTimeService::Take(kind, player, career, config);
        career.lifePlanSkipReason.clear();
        return L::F("По плану: {0}", career.lifeActivityResult);
    }
    if (reason == career.lifePlanSkipReason) return {};
    career.lifePlanSkipReason = reason;
    return L::F("План «{0}» на этой неделе пропущен: {1}.", FreeTimeService::Title(kind), reason);
}

std::string Week(PlayerState& player, CareerState& career, const BalanceConfig& config) {
    const int today = GameCalendar::TodayOf(&career);
    if (!career.lifePlanActive || career.lifePlanLastDay == today) return {};
    career.lifePlanLastDay = today;
    std::string told;
    if (!FreeTimeService::Used(career)) told = TakeEvening(player, career, config);
    if (career.lifePlanWeeksLeft > 0 && --career.lifePlanWeeksLeft == 0) {
        Cancel(career);
        LifeDeedService::OnPlanEnded(career, KindOf(career));
    }
    return told;
}

}  // namespace LifePlanService
