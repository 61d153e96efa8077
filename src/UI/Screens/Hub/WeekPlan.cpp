#include "UI/Screens/Hub/WeekPlan.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/National/Tournaments.h"
#include "Flow/News/NextMatch.h"
#include "Flow/Week/Rest.h"
#include "Hero/DevelopmentFocusService.h"
#include "Hero/InjuryService.h"
#include "Hero/SquadService.h"
#include "Match/Injuries.h"
#include "Match/MatchFormula.h"
#include "Platform/Rounding.h"
#include "Season/WeekAheadService.h"

namespace {

// Whatever he chooses now helps after this week's matches, and it is they that hurt him.
bool RisksInjury(Career& career) {
    return GameFlow::CalendarHasMatch(career) && !InjuryService::IsInjured(career.hero) &&
           !GameFlow::IsVacation(career) &&
           InjuryService::Exhaustion(career.hero.energy, career.content.balance) > 0;
}

// Once his club is back from its holiday, its training counts for him, too.
bool IsAwayForCountry(const Career& career) {
    return GameFlow::IsVacation(career) && career.data.national.MatchPending();
}

std::string FocusNote(const Career& career) {
    if (InjuryService::IsInjured(career.hero))
        return L::T("Травма: тренировок нет, XP за неделю не будет.");
    if (IsAwayForCountry(career))
        return L::T("Ты в сборной: в клубе не тренируются, XP дают только матчи.");
    if (GameFlow::IsVacation(career))
        return L::F("Отпуск: команда не тренируется, XP за неделю не будет. Сборы через {0}.",
                    Plural::Weeks(GameFlow::VacationWeeksLeft(career)));
    switch (career.state.weekFocus) {
        case WeekFocus::Rest:
            return L::T("Отдых: энергия вернётся быстрее, XP за неделю не будет.");
        case WeekFocus::Home:
            return L::T("Вечера дома. Роста на этой неделе не будет.");
        case WeekFocus::Training:
            break;
    }
    return "";  // the experience that it brings stands beside it
}

std::string CrowdedWeek(const Career& career, MidweekAhead midweek) {
    const bool plays =
        career.state.squadRole != SquadRole::Bench && SquadService::TiredForCoach(career.hero);
    if (midweek == MidweekAhead::None || !plays) return "";
    const bool two = midweek == MidweekAhead::Cup || midweek == MidweekAhead::League;
    return L::F(two ? "Два матча при энергии {0}%: к выходным можешь не попасть в старт, а отдых "
                      "вернёт силы только после них."
                    : "Три матча при энергии {0}%: к выходным можешь не попасть в старт, а отдых "
                      "вернёт силы только после них.",
                RoundToInt(career.hero.energy * 100));
}

// What he can spend of a week's training: his trainer's part goes into the attribute that he works
// on.
int ExperienceToSpend(const Career& career) {
    PlayerState hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const OriginDef* origin = GameFlow::PlayerOrigin(career);
    const auto xp =
        TrainerService::WeeklyXp(career.state.weekFocus, hero, career.state, config, origin);
    return DevelopmentFocusService::ApplyWeek(hero, xp, config, origin).toWallet;
}

}  // namespace

bool WeekPlan::HasChoice(const Career& career) {
    return !InjuryService::IsInjured(career.hero) && !GameFlow::IsVacation(career);
}

bool WeekPlan::CostsNothing(Career& career) {
    return !GameFlow::IsOffseason(career) && !RisksInjury(career) &&
           MatchFormula::EnergyPenalty(GameFlow::EnergyNextWeek(career, WeekFocus::Training),
                                       career.content.balance) <= 0;
}

std::string WeekPlan::Brief(Career& career) {
    const PlayerState& hero = career.hero;
    if (InjuryService::IsInjured(hero)) return L::T("Восстановление");
    if (IsAwayForCountry(career))
        return L::T(GameFlow::PlayerNationCup(career) ? "Турнир сборной" : "Сборная");
    if (GameFlow::IsVacation(career)) return L::T("Отпуск");
    const WeekFocus focus = career.state.weekFocus;
    if (focus == WeekFocus::Home) return L::T("+настрой и близкие") + " · 0 XP";
    const int xp = ExperienceToSpend(career);
    const std::string brief = (xp > 0 ? "+" : "") + std::to_string(xp) + " XP";
    if (CostsNothing(career)) return brief;
    return brief + " · " +
           L::F("энергия к новой неделе: {0:P0}", GameFlow::EnergyNextWeek(career, focus)) +
           (RisksInjury(career) ? " · " + L::T("риск травмы") : "");
}

std::vector<WeekPlan::Line> WeekPlan::Notes(Career& career) {
    std::vector<Line> notes;
    const auto add = [&](std::string text, bool warns) {
        if (!text.empty()) notes.push_back({std::move(text), warns});
    };
    const bool tired = RisksInjury(career);
    add(FocusNote(career), false);
    if (tired) add(L::T("Усталость повышает риск травмы. Неделя отдыха вернёт силы."), true);
    if (GameFlow::IsOffseason(career) || InjuryService::IsInjured(career.hero)) return notes;
    const MidweekAhead midweek = GameFlow::MidweekAhead(career);
    const bool weekend = GameFlow::PlaysAtWeekend(career);
    add(WeekAheadService::Note(midweek, weekend), false);
    if (!tired && weekend) add(CrowdedWeek(career, midweek), true);
    return notes;
}
