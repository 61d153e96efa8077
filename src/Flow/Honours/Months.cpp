#include "Flow/Honours/Months.h"

#include <utility>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Money.h"
#include "Honours/MonthlyAwardService.h"
#include "Press/HeroPostService.h"
#include "Press/HeroPostTexts.h"

namespace GameFlow {

void CloseAwardMonths(Career& career, Date today) {
    const WorldContext world = career.World();
    const auto tell = [&](std::string line) { career.Tell(LineKind::Event, std::move(line)); };
    for (const MonthlyAwardRecord& award : MonthlyAwardService::CloseBefore(
             career.state.monthlyAwards, today,
             {world, career.content.balance, career.content.positions})) {
        const std::string month =
            L::F(L::C("месяц", "{0}.{1}"), L::Num(award.month % 100, "00"), award.month / 100);
        const std::string division = world.DivisionName(award.leagueId);
        if (!award.winner.isPlayer) {
            if (award.leagueId != career.state.leagueId) continue;  // he has left it since
            tell(L::F("Игрок месяца: {0}. {1} · {2}", award.winner.name, month, division));
            continue;
        }
        tell(L::F("Ты — игрок месяца! {0} · {1}", month, division));
        HeroPostService::Offer(career.data, {.kind = HeroPostKind::Award,
                                             .refId = std::string(HeroPostTexts::PlayerOfMonth)});
        tell(PayAwardBonus(career, career.content.balance.awardBonusMonth));
    }
}

std::string PayAwardBonus(Career& career, int units) {
    Note(career, {.kind = CareerFact::Kind::Awards, .units = units});
    const int64_t gross = units * career.state.awardBonus;
    if (units < 1 || gross < 1) return {};
    const int64_t net = PayFootball(career, gross);
    return L::F("Бонус за награду по контракту: {0} на руки.", Money::Format(net));
}

}  // namespace GameFlow
