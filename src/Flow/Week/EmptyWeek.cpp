#include "Flow/Week/EmptyWeek.h"

#include <string>
#include <utility>
#include <vector>

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Club/Rival.h"
#include "Flow/Dates.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"
#include "Flow/National/Tournaments.h"
#include "Hero/CareerProgression.h"
#include "Hero/InjuryService.h"
#include "Season/CupService.h"

namespace GameFlow {

// The matches that his club plays without him, hurt as he is: they count for his bans, and his
// rival plays in them.
static void MissMatches(Career& career) {
    bool round = PlayerLeagueThisWeek(career);
    std::vector<MatchCompetition> missed(round, MatchCompetition::League);
    if (MidweekOpen(career)) {
        if (LeagueMidweekPending(career)) {
            round = true;
            missed.push_back(MatchCompetition::League);
        }
        for (const CupState* cup : PendingCups(career))
            missed.push_back(CompetitionOf(CupService::KindOf(*cup)));
    }
    for (const MatchCompetition match : missed)
        CareerProgression::ServeSuspension(career.hero, match, 1);
    if (round) career.Tell(LineKind::Week, RivalWeek(career, false));
}

// Hurt, or in the summer.
static WeekEnd SkipWeek(Career& career) {
    const bool injured = InjuryService::IsInjured(career.hero);
    NationalState& national = career.data.national;
    const auto without = [&](LineKind kind, std::string text) {
        career.Tell(kind, std::move(text));
        return WeekEnd{.playsClubFootball = false};
    };
    if (national.pendingMatch) {
        national.pendingMatch = false;
        return without(LineKind::National, L::T("Из-за травмы ты снялся с матча сборной."));
    }
    if (national.pendingTournamentMatch) {
        career.Tell(LineKind::National, L::T("Из-за травмы ты пропустил матч турнира."));
        MissTournamentMatch(career);
        return {.playsClubFootball = false, .nationalTrip = true};
    }
    if (IsOffseason(career))
        return without(LineKind::Week,
                       L::T(injured ? "Неделя межсезонья: восстановление после травмы."
                            : IsVacation(career) ? "Неделя отпуска: ни тренировок, ни матчей."
                                                 : "Неделя межсезонья: сборы, зал и отдых."));
    if (IsFifaWeekNow(career))
        return without(LineKind::Week,
                       L::T("Пауза на матчи сборных: восстановление после травмы."));
    career.Tell(LineKind::Week, L::T("Неделя пропущена: восстановление после травмы."));
    MissMatches(career);
    return {};
}

WeekEnd SpendEmptyWeek(Career& career) {
    if (InjuryService::IsInjured(career.hero) || IsOffseason(career)) return SkipWeek(career);
    career.Tell(LineKind::Week,
                L::T(IsFifaWeekNow(career) ? "Пауза на матчи сборных: тренировки и отдых."
                     : MidweekOpen(career) ? "Неделя без матчей: тренировки и отдых."
                                           : "Выходные без матча: тренировки и отдых."));
    return {};
}

}  // namespace GameFlow
