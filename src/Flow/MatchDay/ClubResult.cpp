// The result of a club match: what it changes in its competition, and how the day ends.
#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Flow/MatchDay/LeagueRound.h"
#include "Flow/MatchDay/MatchDay.h"
#include "Flow/MatchDay/Midweek.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/MatchDay/Results.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/News/News.h"
#include "Hero/CareerProgression.h"
#include "Match/MatchResult.h"
#include "Platform/Text.h"
#include "Season/CupService.h"
#include "World/ScorerService.h"

namespace GameFlow {

// ---- In its competition ----

static void CreditNamedGoals(Career& career, const std::string& clubId,
                             const std::vector<GoalCredit>& goals) {
    for (const GoalCredit& goal : goals)
        ScorerService::CreditNamedGoal(career.data.world, clubId, goal.scorer, goal.assist);
}

static void BookLeague(Career& career, const MatchInPlay& match, const ScoreSheet& sheet,
                       const MatchResult& result) {
    const std::string& own = career.state.clubId;
    const auto before = BeforeLeagueMatch(career, *sheet.fixture);
    BookFixture(*sheet.table, *sheet.fixture, own, result);
    CreditNamedGoals(career, own, result.teamGoals);
    CreditNamedGoals(career, match.opponentId, result.opponentGoals);
    AfterLeagueMatch(career, before, result);
    const std::string last = L::F("Последний матч: {0}", ScoreLine(result));
    career.Tell(LineKind::Score,
                match.midweek ? L::F("Тур в середине недели, {0}", Text::LowerFirst(last)) : last);
}

static void BookCup(Career& career, const ScoreSheet& sheet, const MatchResult& result) {
    const std::string& own = career.state.clubId;
    const std::string stage = CupService::StageName(sheet.cup);
    std::string leg;
    if (sheet.tie) {
        CupService::ApplyPlayerLeg(sheet.tie, own, LegOf(result), career.random);
        if (sheet.tie->played) HearOfTie(career, sheet.tie->WinnerId() == own);
        leg = CupService::LegSummary(sheet.tie, own, CupService::IsFinal(sheet.cup));
    } else {
        BookFixture(*sheet.table, *sheet.fixture, own, result);
    }
    career.Tell(LineKind::Match,
                WorldContext::CupName(sheet.cup) + ", " + stage + leg + ": " + ScoreLine(result));
}

static void BookPlayoff(Career& career, const MatchResult& result) {
    std::string head = ScoreLine(result);
    if (result.extraTime) head += " " + L::T("(после дополнительного времени)");
    if (const auto won = BookPlayoffLeg(career, LegOf(result), head)) HearOfTie(career, *won);
}

// The last four of a continental cup begin without yellow cards.
static void ForgetContinentalCards(Career& career, const MatchInPlay& match,
                                   const ScoreSheet& sheet) {
    if (sheet.tie && sheet.tie->played && match.competition == MatchCompetition::Continental &&
        !sheet.cup->inPlayoffRound && sheet.cup->clubIds.size() == 8)
        CareerProgression::WipeContinentalYellows(career.hero);
}

// ---- The end of the day ----

static std::optional<WeekEnd> Close(Career& career, const MatchInPlay& match,
                                    const MatchResult& result) {
    const int64_t bonus = TakeMatchMoney(career, result);
    const int64_t brands = BrandMatchMoney(career, result.playerGoals);
    if (match.playoff) return PlayoffWeek(career, bonus, brands);
    if (!match.midweek) return WeekEnd{bonus, brands};
    const bool continental =
        CareerProgression::ScopeOf(match.competition) == StatScope::Continental;
    EndMidweek(career, {MidweekId(match), bonus, brands, continental});
    return {};
}

std::optional<WeekEnd> EndClubMatch(Career& career, const MatchInPlay& match,
                                    const MatchResult& result) {
    const ScoreSheet sheet = SheetOf(career, match);
    career.state.lastMatchDay = GameCalendar::ToDay(StopDate(career));
    AfterMatch(career, match, result, [&] {
        if (match.playoff) return BookPlayoff(career, result);
        sheet.cup ? BookCup(career, sheet, result) : BookLeague(career, match, sheet, result);
    });
    ForgetContinentalCards(career, match, sheet);
    return Close(career, match, result);
}

}  // namespace GameFlow
