// His matches at the finals of a national tournament.
#include "Flow/MatchDay/MatchDay.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Flow/MatchDay/ForCountry.h"
#include "Flow/MatchDay/Results.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"
#include "Flow/National/Tournaments.h"
#include "Hero/InjuryService.h"
#include "Honours/NationalAwardService.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "Season/CupService.h"
#include "Season/NationalFinals.h"

namespace GameFlow {

namespace {

// The week goes on when another match day follows in it.
std::optional<WeekEnd> CloseDay(Career& career, bool played) {
    NationalState& national = career.data.national;
    ++national.windowMatchesPlayed;
    const int days =
        NationalFinals::DaysInWeek(career.state.season, career.state.offseasonWeeksLeft);
    if (national.windowMatchesPlayed >= days || !PlayerNationCup(career) ||
        InjuryService::IsInjured(career.hero))
        return ComeHome(career, played);
    StayInCamp(career, played);
    return {};
}

void BookTournamentMatch(Career& career, CupState& cup, const GreatDay& day,
                         const MatchResult& result) {
    const std::string& home = career.state.countryId;
    const CupService::Match match = CupService::MatchOf(cup, home);
    if (match.fixture)
        BookFixture(*match.table, *match.fixture, home, result);
    else
        CupService::ApplyPlayerLeg(match.tie, home, LegOf(result), career.random);
    NationalAwardService::RecordPlayer(cup, home, career.hero, result);
    TellNationalScore(career, day.Exists() ? day.name : WorldContext::NationCupTitle(&cup),
                      match.HomeId() == home ? match.AwayId() : match.HomeId(), result,
                      CupService::LegSummary(match.tie, home, CupService::IsFinal(&cup)));
}

// Cards are forgotten before the last four; at the world championship after the groups, too.
void ForgetCards(Career& career, const CupState& cup) {
    PlayerState& hero = career.hero;
    if (cup.inGroupStage) return;
    if (cup.clubIds.size() == 4) hero.nationalYellowCards = 0;
    const std::string key = cup.cupId + ":" + std::to_string(cup.season);
    if (cup.cupId != "nt_world" || hero.nationalWipeKey == key) return;
    hero.nationalWipeKey = key;
    hero.nationalYellowCards = 0;
}

}  // namespace

std::optional<WeekEnd> EndFinalsMatch(Career& career, const MatchInPlay& match,
                                      const MatchResult& result) {
    CupState& cup = *PlayerNationCup(career);
    AfterMatch(career, match, result,
               [&] { BookTournamentMatch(career, cup, match.greatDay, result); });
    career.Tell(AdvanceNationCup(career, cup));
    return CloseDay(career, true);
}

std::optional<WeekEnd> WatchFinalsMatch(Career& career) {
    career.Tell(LineKind::National, L::T("Дисквалификация: матч турнира ты смотрел с трибуны."));
    MissTournamentMatch(career);
    return CloseDay(career, false);
}

std::optional<MatchInPlay> BeginFinalsMatch(Career& career) {
    if (InjuryService::IsInjured(career.hero)) return {};
    CupState* cup = PlayFinalsToHisMatch(career);
    const std::string& home = career.state.countryId;
    const auto due = cup ? CupService::MatchOf(*cup, home) : CupService::Match();
    if (!due) {
        career.data.national.pendingTournamentMatch = false;
        return {};
    }
    ForgetCards(career, *cup);
    MatchInPlay match;
    match.competition = MatchCompetition::National;
    match.atFinals = match.neutral = true;
    match.home = due.HomeId() == home;
    match.opponentId = match.home ? due.AwayId() : due.HomeId();
    if (career.hero.nationalSuspension > 0) return match;
    const auto setup = MakeNationalSetup(career, match);
    NationalAwardService::Ensure(*cup, career.World());
    setup->teamScorers = NationalAwardService::Squad(*cup, home);
    setup->opponentScorers = NationalAwardService::Squad(*cup, match.opponentId);
    setup->tablePoints = due.fixture != nullptr;
    setup->knockout = due.tie != nullptr;
    setup->greatDay = DayAtFinals(*cup, due, home);
    SetUpNationalMatch(career, match, setup, due.tie != nullptr);
    return match;
}

}  // namespace GameFlow
