// Which match is due, and whether the hero plays it.
#include "Flow/MatchDay/ClubMatch.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/SquadPromiseService.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/Friendlies.h"
#include "Flow/MatchDay/Midweek.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/National/Status.h"
#include "Flow/News/News.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/EndWeek.h"
#include "Flow/Week/Events.h"
#include "Flow/Week/Place.h"
#include "Flow/Week/Rival.h"
#include "Hero/CareerProgression.h"
#include "Hero/DisciplineRules.h"
#include "Hero/InjuryService.h"
#include "Hero/MoraleService.h"
#include "Hero/TrustService.h"
#include "Honours/LateChapterService.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/SuperCupFormat.h"

namespace GameFlow {

namespace {

// ---- Cards that a cup forgets on its way ----

bool BeginsTie(const CupTie* tie) {
    return tie && !tie->played && tie->leg == 0;
}

void ForgetCards(Career& career, const CupState& cup, const CupTie* tie) {
    PlayerState& hero = career.hero;
    const CupKind kind = CupService::KindOf(cup);
    if (kind == CupKind::Continental) {
        if (!cup.inPlayoffRound && cup.clubIds.size() == 4 && BeginsTie(tie))
            CareerProgression::WipeContinentalYellows(hero);
        if ((cup.inLeaguePhase || cup.inGroupStage) &&
            hero.continentalWipeSeason != career.state.season) {
            CareerProgression::ExpireContinentalYellows(hero);
            hero.continentalWipeSeason = career.state.season;
        }
        return;
    }
    if (kind != CupKind::National && kind != CupKind::League) return;
    const int wipeAt = ClubDiscipline(career).cupWipeAtClubs;
    if (wipeAt < 1 || static_cast<size_t>(wipeAt) != cup.clubIds.size() || !BeginsTie(tie)) return;
    (kind == CupKind::League ? hero.leagueCupYellowCards : hero.cupYellowCards) = 0;
}

// ---- Without him ----

void WatchFromBench(Career& career, const MatchInPlay& match) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    const TrustService::Delta trust = TrustService::AfterBenchWeek(state, config);
    career.Tell(LineKind::Trust, TrustService::Describe(trust));
    DisappointNationalCoach(career);
    if (!state.thisWeek.seen.played) state.thisWeek.seen = {.benched = true};
    MoraleService::Apply(career.hero, -config.moraleBenchDelta, config, config.moraleBenchFloor);
    career.Tell(LineKind::Match, L::T("Весь матч ты провёл на скамейке."));
    const int64_t bonus = TakeBenchMoney(career, match.League());
    if (match.midweek) return EndMidweek(career, {MidweekId(match), bonus});
    state.lastLeagueRole = SquadRole::Bench;
    ++state.benchWeeksInRow;
    LateChapterService::CountRound(state, false);
    SquadPromiseService::CountWeek(state, !state.promise.tiredThisWeek, false, true);
    Note(career, {.kind = CareerFact::Kind::Round, .available = !state.promise.tiredThisWeek});
    career.Tell(LineKind::Week, RivalWeek(career, true));
    EndWeek(career, {bonus});
}

void WatchSuspended(Career& career, const MatchInPlay& match) {
    CareerProgression::ServeSuspension(career.hero, match.competition, 1);
    const TrustService::Delta trust =
        TrustService::AfterSuspension(career.state, career.content.balance);
    career.Tell(LineKind::Trust, TrustService::Describe(trust));
    const int left = CareerProgression::SuspensionFor(career.hero, match.competition);
    const bool inEurope = career.World().InEurope(career.state.clubId);
    if (!match.midweek) {
        const bool free = CareerProgression::SuspensionSummary(career.hero, inEurope).empty();
        const std::string served =
            L::T(free ? "Дисквалификация отбыта — в следующем матче можно играть."
                      : "Дисквалификация отбыта — в следующем матче чемпионата можно играть.");
        career.Tell(
            LineKind::Match,
            L::T("Дисквалификация: матч ты смотрел с трибуны.") + " " +
                (left < 1 ? served : L::F("Осталось пропустить: {0}.", Plural::Matches(left))));
        career.Tell(LineKind::Week, RivalWeek(career, false));
        return EndWeek(career);
    }
    const std::string name = CareerProgression::CompetitionName(match.competition, inEurope);
    career.Tell(
        LineKind::Match,
        L::F("Дисквалификация {0}: матч ты смотрел с трибуны.", name) + " " +
            (left < 1 ? L::F("Дисквалификация {0} отбыта.", name)
                      : L::F("Осталось пропустить {0}: {1}.", name, Plural::Matches(left))));
    EndMidweek(career, {MidweekId(match)});
}

// ---- With him ----

// Only a single match can be on neutral ground: a final or a super cup.
bool OnNeutralGround(const CupState& cup, const CupTie* tie) {
    if (!tie || tie->twoLegs) return false;
    if (SuperCupService::IsSuperCup(&cup)) return true;
    return CupService::IsFinal(&cup) && (cup.twoLegs || !cup.countryId.empty());
}

void Play(Career& career, MatchInPlay match) {
    const bool suspended = CareerProgression::SuspensionFor(career.hero, match.competition) > 0;
    if (suspended || career.state.squadRole == SquadRole::Bench)
        return EndWeekWith(career,
                           [&career, match, watch = suspended ? WatchSuspended : WatchFromBench] {
                               watch(career, match);
                           });
    const std::optional<bool> atHome =
        match.neutral ? std::optional<bool>() : std::optional(match.home);
    if (!career.Kept<ComingBack>().now && RollPreMatchEvent(career, match.opponentId, atHome)) {
        career.Kept<RunningCalendar>().toMatch = true;
        return ShowCareer(career);
    }
    LaunchMatch(career, std::move(match));
}

void SetSides(MatchInPlay& match, const std::string& ownId, const ScoreSheet& sheet) {
    match.home = sheet.HomeId() == ownId;
    match.opponentId = match.home ? sheet.AwayId() : sheet.HomeId();
}

void PlayCup(Career& career, CupState& cup) {
    const std::string& own = career.state.clubId;
    MatchInPlay match;
    match.midweek = true;
    match.competition = CompetitionOf(CupService::KindOf(cup));
    match.cupId = cup.cupId;
    const ScoreSheet sheet = SheetOf(career, match);
    ForgetCards(career, cup, sheet.tie);
    if (!sheet) return;
    SetSides(match, own, sheet);
    match.neutral = OnNeutralGround(cup, sheet.tie);
    Play(career, std::move(match));
}

void PlayLeague(Career& career, bool midweek) {
    MatchInPlay match;
    match.midweek = midweek;
    SetSides(match, career.state.clubId, SheetOf(career, match));
    Play(career, std::move(match));
}

// Of the games that the midweek holds for him, the first that is due.
bool PlayMidweek(Career& career) {
    if (!MidweekOpen(career)) return false;
    if (const auto cups = PendingCups(career); !cups.empty()) {
        PlayCup(career, *cups.front());
        return true;
    }
    if (LeagueMidweekPending(career)) {
        PlayLeague(career, true);
        return true;
    }
    CloseMidweek(career);
    return false;
}

}  // namespace

void StartMatch(Career& career) {
    const CareerState& state = career.state;
    const NationalState& national = career.data.national;
    const bool fit = !InjuryService::IsInjured(career.hero);
    if (career.hero.retired || HasPendingInterrupt(career)) return;
    CaptureNews(career);
    const bool cupFirst = fit && MidweekOpen(career) && !PendingCups(career).empty();
    if (state.playoff.active && !cupFirst) return StartPlayoffMatch(career);
    if (!fit || national.MatchPending()) return;
    if (IsOffseason(career)) {
        if (FriendlyDueNow(career)) StartFriendly(career);
        return;
    }
    if (IsFifaWeekNow(career) || PlayMidweek(career)) return;
    if (PlayerLeagueThisWeek(career)) PlayLeague(career, false);
}

void StartPlayoffMatch(Career& career) {
    if (!career.Kept<ComingBack>().now) RefreshSquadRole(career);
    const bool suspended =
        CareerProgression::SuspensionFor(career.hero, MatchCompetition::League) > 0;
    if (suspended) CareerProgression::ServeSuspension(career.hero, MatchCompetition::League, 1);
    if (suspended || InjuryService::IsInjured(career.hero) ||
        career.state.squadRole == SquadRole::Bench)
        return EndWeekWith(career,
                           [&career, suspended] { WatchPlayoffFromBench(career, suspended); });
    const PlayoffRun& playoff = career.state.playoff;
    MatchInPlay match;
    match.playoff = true;
    match.opponentId = playoff.opponentId;
    match.home = playoff.home;
    match.neutral = playoff.neutral;
    LaunchMatch(career, std::move(match));
}

}  // namespace GameFlow
