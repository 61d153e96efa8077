// His matches for his country in the windows of a season.
#include "Flow/MatchDay/MatchDay.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Due.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Flow/MatchDay/ForCountry.h"
#include "Flow/MatchDay/Results.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"
#include "Flow/National/Matches.h"
#include "Flow/Stakes.h"
#include "Hero/CareerProgression.h"
#include "Hero/InjuryService.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationalSchedule.h"
#include "Season/NationsLeagueService.h"
#include "Season/NationsService.h"

namespace GameFlow {

using NationalSchedule::Entry;
using NationalSchedule::Kind;

// ---- After it ----

// "Лига наций, лига A, группа 2"
static std::string NationsLeagueTitle(const Entry& entry) {
    const std::string name = NationsLeagueService::NameOf(entry.tournamentId);
    if (entry.tie) return L::F("{0}, {1}", name, L::T(entry.neutral ? "финал" : "полуфинал"));
    const auto key = NationsLeagueService::ParseGroup(entry.group->leagueId);
    return L::F("{0}, {1}, группа {2}", name, NationsLeagueService::TierName(key->tier),
                key->group + 1);
}

static std::string RestOfGroup(const Entry& entry, const std::string& home) {
    const auto& fixtures = entry.group->fixtures;
    const auto left = std::count_if(fixtures.begin(), fixtures.end(), [&](const Fixture& fixture) {
        return !fixture.played && fixture.Involves(home);
    });
    if (left > 0) return L::F(", ещё {0}", Plural::Matches(static_cast<int>(left)));
    return L::T(entry.kind == Kind::NationsLeague ? ", общий этап сыгран" : ", отбор сыгран");
}

// "В группе отбора: 2-е место из 5, 9 очков, ещё 4 матча."
static std::string QualifyingPositionLine(const WorldContext& ctx, const Entry& entry,
                                          const std::string& home) {
    const LeagueState& group = *entry.group;
    return L::F("{0}: {1}-е место из {2}, {3}{4}.",
                L::T(entry.kind == Kind::NationsLeague ? "В группе Лиги наций" : "В группе отбора"),
                LeagueService::PositionOf(ctx, group, home), group.clubIds.size(),
                Plural::Points(LeagueService::FindStanding(*entry.group, home).points),
                RestOfGroup(entry, home));
}

namespace {

class FinishedNational {
public:
    FinishedNational(Career& career, const MatchInPlay& match, const MatchResult& result)
        : career(career),
          match(match),
          result(result),
          national(career.data.national),
          home(career.state.countryId),
          entry(*CurrentNationalMatch(career)) {}

    std::optional<WeekEnd> Apply() {
        national.pendingMatch = false;
        AfterMatch(career, match, result, [this] { Book(); });
        return Close();
    }

private:
    void BookFriendly() {
        NationalFriendly& friendly =
            *NationalSchedule::FriendlyAt(national, entry.season, entry.slot);
        friendly.played = true;
        friendly.goalsFor = result.teamScore;
        friendly.goalsAgainst = result.opponentScore;
        career.Tell(
            LineKind::National,
            L::F("Товарищеский матч за сборную, соперник — {0}: {1} {2}:{3}, рейтинг {4:F1}. "
                 "Матчей за сборную: {5}, голов: {6}",
                 career.World().ClubName(entry.opponentId), OutcomeWord(result), result.teamScore,
                 result.opponentScore, result.rating, national.caps, national.goals));
    }

    void TellScore(const std::string& title) {
        TellNationalScore(career, title, entry.opponentId, result,
                          CupService::LegSummary(entry.tie, home, entry.neutral));
    }

    void Book() {
        if (entry.kind == Kind::Friendly) return BookFriendly();
        const int day = GameCalendar::ToDay(entry.date);
        if (entry.tie)
            CupService::ApplyPlayerLeg(entry.tie, home, LegOf(result), career.random);
        else
            BookFixture(*entry.group, *entry.fixture, home, result);
        if (entry.kind == Kind::Qualifier) {
            TellScore(L::F("Отбор, {0}", NationalTournamentTitle(entry)));
            PlayQualifying(career, day);
        } else {
            TellScore(NationsLeagueTitle(entry));
            national.nationsLeaguePlayedEdition = entry.finalsSeason;
        }
        const std::string title = NationsLeagueCatchUp(career, day);
        if (entry.group)
            career.Tell(LineKind::National, QualifyingPositionLine(career.World(), entry, home));
        career.Tell(LineKind::National, title, LineTone::Good);
    }

    std::optional<WeekEnd> Close() {
        ++national.windowMatchesPlayed;
        const bool injured = InjuryService::IsInjured(career.hero);
        if (NationsService::SecondWindowMatchDue(national.windowMatchesPlayed, injured,
                                                 national.calledUp)) {
            national.pendingMatch = true;
            StayInCamp(career, true);
            return {};
        }
        if (injured && national.calledUp && national.windowMatchesPlayed == 1)
            career.Tell(LineKind::National, L::T("Из-за травмы второй матч окна пройдёт без тебя."),
                        LineTone::Bad);
        return ComeHome(career, true);
    }

    Career& career;
    const MatchInPlay& match;
    const MatchResult& result;
    NationalState& national;
    const std::string& home;
    Entry entry;
};

}  // namespace

std::optional<WeekEnd> EndNationalMatch(Career& career, const MatchInPlay& match,
                                        const MatchResult& result) {
    return FinishedNational(career, match, result).Apply();
}

// His ban is served; the match is played without him when its day has come.
std::optional<WeekEnd> WatchNationalMatch(Career& career) {
    NationalState& national = career.data.national;
    CareerProgression::ServeSuspension(career.hero, MatchCompetition::National, 1);
    ++national.windowMatchesPlayed;
    career.Tell(LineKind::National,
                L::T("Дисквалификация в сборной: этот матч ты смотрел с трибуны."));
    national.pendingMatch = NationsService::SecondWindowMatchDue(
        national.windowMatchesPlayed, InjuryService::IsInjured(career.hero), national.calledUp);
    if (!national.pendingMatch) return WeekEnd{.playsClubFootball = false};
    StayInCamp(career, false);
    return {};
}

// ---- Before it ----

static void SetTie(const Entry& entry, const std::string& home, MatchSetup& setup) {
    setup.tablePoints = entry.Competitive() && !entry.tie;
    if (!entry.tie) return;
    setup.greatDay =
        DayOfTie(NationsLeagueService::NameOf(entry.tournamentId), *entry.cup, *entry.tie);
    if (!CupService::DecidesToday(*entry.tie)) return;
    setup.knockout = true;
    const Goals first = CupService::FirstLegFor(*entry.tie, home);
    setup.firstLegTeamGoals = first.home;
    setup.firstLegOpponentGoals = first.away;
}

std::optional<MatchInPlay> BeginNationalMatch(Career& career) {
    NationalState& national = career.data.national;
    const CareerState& state = career.state;
    if (InjuryService::IsInjured(career.hero) || HasPendingInterrupt(career)) return {};
    const int slot = std::max(0, CurrentNationalSlot(career));
    const int dayBefore = GameCalendar::ToDay(NationalCampaigns::SlotDate(state.season, slot)) - 1;
    PlayQualifying(career, dayBefore);
    NationsLeagueCatchUp(career, dayBefore);
    EnsureNationalPlan(career);
    const auto entry = CurrentNationalMatch(career);
    if (!entry || entry->played) {
        national.pendingMatch = false;
        return {};
    }
    MatchInPlay match{.opponentId = entry->opponentId,
                      .home = entry->home,
                      .neutral = entry->neutral,
                      .competition = MatchCompetition::National,
                      .friendly = !entry->Competitive()};
    if (career.hero.nationalSuspension > 0 && entry->Competitive()) return match;
    const auto setup = MakeNationalSetup(career, match);
    SetTie(*entry, state.countryId, *setup);
    SetUpNationalMatch(career, match, setup, entry->tie != nullptr);
    return match;
}

}  // namespace GameFlow
