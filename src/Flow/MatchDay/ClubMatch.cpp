// Which match is due, and whether the hero plays it.
#include "Flow/MatchDay/MatchDay.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Data/DisciplineRules.h"
#include "Deals/SquadPromiseService.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Club/Events.h"
#include "Flow/Club/Place.h"
#include "Flow/Club/Rival.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/Midweek.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/National/Status.h"
#include "Flow/News/News.h"
#include "Hero/CareerProgression.h"
#include "Hero/InjuryService.h"
#include "Hero/MoraleService.h"
#include "Hero/TrustService.h"
#include "Honours/LateChapterService.h"
#include "Season/CupService.h"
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

std::optional<WeekEnd> WatchFromBench(Career& career, const MatchInPlay& match) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    const TrustService::Delta trust = TrustService::AfterBenchWeek(state, config);
    career.Tell(LineKind::Trust, TrustService::Describe(trust));
    DisappointNationalCoach(career);
    if (!state.thisWeek.seen.played) state.thisWeek.seen = {.benched = true};
    MoraleService::Apply(career.hero, -config.moraleBenchDelta, config, config.moraleBenchFloor);
    career.Tell(LineKind::Match, L::T("Весь матч ты провёл на скамейке."));
    const int64_t bonus = TakeBenchMoney(career, match.League());
    if (match.midweek) {
        EndMidweek(career, {MidweekId(match), bonus});
        return {};
    }
    state.lastLeagueRole = SquadRole::Bench;
    ++state.benchWeeksInRow;
    LateChapterService::CountRound(state, false);
    SquadPromiseService::CountWeek(state,
                                   {.available = !state.promise.tiredThisWeek, .benched = true});
    Note(career, {.kind = CareerFact::Kind::Round, .available = !state.promise.tiredThisWeek});
    career.Tell(LineKind::Week, RivalWeek(career, true));
    return WeekEnd{bonus};
}

std::optional<WeekEnd> WatchSuspended(Career& career, const MatchInPlay& match) {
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
        return WeekEnd();
    }
    const std::string name = CareerProgression::CompetitionName(match.competition, inEurope);
    career.Tell(
        LineKind::Match,
        L::F("Дисквалификация {0}: матч ты смотрел с трибуны.", name) + " " +
            (left < 1 ? L::F("Дисквалификация {0} отбыта.", name)
                      : L::F("Осталось пропустить {0}: {1}.", name, Plural::Matches(left))));
    EndMidweek(career, {MidweekId(match)});
    return {};
}

// ---- The one that is due ----

MatchInPlay PlayoffMatch(const Career& career) {
    const PlayoffRun& playoff = career.state.playoff;
    MatchInPlay match;
    match.playoff = true;
    match.opponentId = playoff.opponentId;
    match.home = playoff.home;
    match.neutral = playoff.neutral;
    return match;
}

MatchInPlay Friendly(const Career& career) {
    MatchInPlay match;
    match.opponentId = FriendlyOpponentId(career);
    match.friendly = match.neutral = true;
    return match;
}

void SetSides(MatchInPlay& match, const std::string& ownId, const ScoreSheet& sheet) {
    match.home = sheet.HomeId() == ownId;
    match.opponentId = match.home ? sheet.AwayId() : sheet.HomeId();
}

// Only a single match can be on neutral ground: a final or a super cup.
bool OnNeutralGround(const CupState& cup, const CupTie* tie) {
    if (!tie || tie->twoLegs) return false;
    if (SuperCupService::IsSuperCup(&cup)) return true;
    return CupService::IsFinal(&cup) && (cup.twoLegs || !cup.countryId.empty());
}

std::optional<MatchInPlay> CupMatch(Career& career, CupState& cup) {
    MatchInPlay match;
    match.midweek = true;
    match.competition = CompetitionOf(CupService::KindOf(cup));
    match.cupId = cup.cupId;
    const ScoreSheet sheet = SheetOf(career, match);
    ForgetCards(career, cup, sheet.tie);
    if (!sheet) return {};
    SetSides(match, career.state.clubId, sheet);
    match.neutral = OnNeutralGround(cup, sheet.tie);
    return match;
}

MatchInPlay LeagueMatch(Career& career, bool midweek) {
    MatchInPlay match;
    match.midweek = midweek;
    SetSides(match, career.state.clubId, SheetOf(career, match));
    return match;
}

std::optional<MatchInPlay> DueMatch(Career& career) {
    const bool fit = !InjuryService::IsInjured(career.hero);
    const bool cupFirst = fit && MidweekOpen(career) && !PendingCups(career).empty();
    if (career.state.playoff.active && !cupFirst) return PlayoffMatch(career);
    if (!fit) return {};
    if (IsOffseason(career))
        return FriendlyDueNow(career) ? std::optional(Friendly(career)) : std::nullopt;
    if (IsFifaWeekNow(career)) return {};
    if (MidweekOpen(career)) {
        if (const auto cups = PendingCups(career); !cups.empty())
            return CupMatch(career, *cups.front());
        if (LeagueMidweekPending(career)) return LeagueMatch(career, true);
        CloseMidweek(career);
    }
    return PlayerLeagueThisWeek(career) ? std::optional(LeagueMatch(career, false)) : std::nullopt;
}

bool IsBanned(const Career& career, const MatchInPlay& match) {
    return CareerProgression::SuspensionFor(career.hero, match.competition) > 0;
}

// In a friendly everybody is tried.
bool Plays(const Career& career, const MatchInPlay& match) {
    return match.friendly || (!IsBanned(career, match) && !InjuryService::IsInjured(career.hero) &&
                              career.state.squadRole != SquadRole::Bench);
}

}  // namespace

std::optional<MatchInPlay> BeginClubMatch(Career& career, bool comesBack) {
    if (career.hero.retired || HasPendingInterrupt(career)) return {};
    CaptureNews(career);
    std::optional<MatchInPlay> match = DueMatch(career);
    if (!match) return {};
    if (match->playoff && !comesBack) RefreshSquadRole(career);
    if (!Plays(career, *match)) return match;
    const std::optional<bool> atHome =
        match->neutral ? std::optional<bool>() : std::optional(match->home);
    if (!match->playoff && !match->friendly && !comesBack &&
        RollPreMatchEvent(career, match->opponentId, atHome))
        return {};
    SetUpClubMatch(career, *match);
    return match;
}

std::optional<WeekEnd> WatchClubMatch(Career& career, const MatchInPlay& match) {
    if (match.playoff) return WatchPlayoff(career);
    return IsBanned(career, match) ? WatchSuspended(career, match) : WatchFromBench(career, match);
}

}  // namespace GameFlow
