#include "Flow/National/Matches.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Data/NamePackService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Flow/MatchDay/Results.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"
#include "Flow/National/Duty.h"
#include "Flow/National/Tournaments.h"
#include "Flow/Stakes.h"
#include "Hero/CareerProgression.h"
#include "Hero/InjuryService.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "Platform/Hash.h"
#include "Platform/Text.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationalSchedule.h"
#include "Season/NationsLeagueService.h"
#include "Season/NationsService.h"

namespace GameFlow {

using NationalSchedule::Entry;
using NationalSchedule::Kind;

// ---- The season's plan ----

void PlayQualifying(Career& career, int day) {
    NationalCampaigns::CatchUp(career.World(), career.state.season, day, career.content.balance,
                               career.random);
}

std::string NationsLeagueCatchUp(Career& career, int day) {
    NationalState& national = career.data.national;
    const std::string& home = career.state.countryId;
    std::string news;
    for (const CupState* cup : NationsLeagueService::CatchUp(
             career.World(), day, career.content.balance, career.random)) {
        if (cup->winnerId != home || national.nationsLeaguePlayedEdition != cup->season) continue;
        ++national.nationsLeagueTitles;
        national.nationsLeagueTitleSeasons.push_back(cup->season + 1);
        news += L::F(national.calledUp ? "{0}: победитель — {1}, и ты в составе!"
                                       : "{0}: победитель — {1}. Медаль прислали и тебе.",
                     NationsLeagueService::Name(HomeCountry(career)->confederation),
                     career.World().ClubName(home));
    }
    return news;
}

void PlayFriendlies(Career& career, int day) {
    const WorldContext world = career.World();
    const BalanceConfig& config = career.content.balance;
    const std::string& own = career.state.countryId;
    for (NationalFriendly& friendly : career.data.national.friendlies) {
        const int date =
            GameCalendar::ToDay(NationalCampaigns::SlotDate(friendly.season, friendly.slot));
        if (friendly.played || date > day) continue;
        Random random(static_cast<int32_t>(
            Hash::Fnv1a(friendly.opponentId,
                        Hash::Fnv1a(career.state.careerUid) + static_cast<uint32_t>(date))));
        const float host = config.homeStrengthBonus;
        const Goals goals = LeagueService::SampleMatch(
            world.Strength(own) + (friendly.home ? host : 0),
            world.Strength(friendly.opponentId) + (friendly.home ? 0 : host), config, random);
        friendly.played = true;
        friendly.goalsFor = goals.home;
        friendly.goalsAgainst = goals.away;
    }
}

// A season that already has friendlies on the league's dates goes on without it.
static bool CanStartNationsLeague(const Career& career) {
    const auto& friendlies = career.data.national.friendlies;
    return std::none_of(friendlies.begin(), friendlies.end(), [&](const auto& friendly) {
        return friendly.season == career.state.season && (friendly.slot < 4 || friendly.slot > 7);
    });
}

void EnsureNationalPlan(Career& career) {
    const WorldContext ctx = career.World();
    const int season = career.state.season;
    const int lastWeek = GameCalendar::TodayOf(&career.state) - 7;
    ForgetLostTournament(career);
    NationalCampaigns::Ensure(ctx, season, career.random);
    if (CanStartNationsLeague(career)) NationsLeagueService::Ensure(ctx, season);
    PlayQualifying(career, lastWeek);
    NationsLeagueCatchUp(career, lastWeek);
    PlayFriendlies(career, lastWeek);
    NationalSchedule::EnsureFriendlies(career.data.national, ctx, career.state.countryId, season,
                                       lastWeek, career.random);
}

// ---- The window ----

bool IsNationalWindowNow(const Career& career) {
    return IsFifaWeekNow(career) ||
           NationalCampaigns::IsJuneWindow(career.state.season, career.state.offseasonWeeksLeft);
}

static int CurrentNationalSlot(const Career& career) {
    return NationalCampaigns::CurrentSlot(career.state, career.data.national.windowMatchesPlayed);
}

std::optional<Entry> CurrentNationalMatch(const Career& career) {
    const int slot = CurrentNationalSlot(career);
    if (slot < 0) return {};
    return NationalSchedule::At(career.data.national, career.data.world, career.state.countryId,
                                career.state.season, slot);
}

// ---- What it is called ----

std::string NationalTournamentTitle(const Entry& entry) {
    const auto* def = NationsService::FindDef(entry.tournamentId);
    if (!def) return L::T("турнир");
    return NamePackService::Resolve(def->id, def->displayName) + " " +
           std::to_string(NationsService::FinalsYear(entry.finalsSeason));
}

std::string PendingNationalTitle(const Career& career) {
    if (!career.data.national.MatchPending()) return {};
    if (const CupState* cup = PlayerNationCup(career)) {
        const std::string title = WorldContext::NationCupTitle(cup);
        return cup->inGroupStage ? title : title + " · " + CupService::StageName(cup);
    }
    const auto match = CurrentNationalMatch(career);
    return match ? Text::UpperFirst(NationalSchedule::Label(*match)) : "";
}

// "Лига наций, лига A, группа 2"
static std::string NationsLeagueTitle(const Entry& entry) {
    const std::string name = NationsLeagueService::NameOf(entry.tournamentId);
    if (entry.tie) return L::F("{0}, {1}", name, L::T(entry.neutral ? "финал" : "полуфинал"));
    const auto key = NationsLeagueService::ParseGroup(entry.group->leagueId);
    return L::F("{0}, {1}, группа {2}", name, NationsLeagueService::TierName(key->tier),
                key->group + 1);
}

// ---- After it ----

void TellNationalScore(Career& career, const std::string& title, const std::string& opponentId,
                       const MatchResult& result, const std::string& decided) {
    career.Tell(LineKind::National,
                L::F(decided.empty() ? "{0}, соперник — {1}: {2} {3}:{4}, рейтинг {5:F1}."
                                     : "{0}, соперник — {1}: {2} {3}:{4}{6}, рейтинг {5:F1}.",
                     title, career.World().ClubName(opponentId), OutcomeWord(result),
                     result.teamScore, result.opponentScore, result.rating, decided));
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
static std::string QualifyingPositionLine(const Entry& entry, const std::string& home) {
    const LeagueState& group = *entry.group;
    return L::F("{0}: {1}-е место из {2}, {3}{4}.",
                L::T(entry.kind == Kind::NationsLeague ? "В группе Лиги наций" : "В группе отбора"),
                LeagueService::PositionOf(group, home), group.clubIds.size(),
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
        if (entry.group) career.Tell(LineKind::National, QualifyingPositionLine(entry, home));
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
        if (injured && national.windowMatchesPlayed == 1)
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
    const auto setup = NationalSetup(career, match);
    SetTie(*entry, state.countryId, *setup);
    SetUpNational(career, match, setup, entry->tie != nullptr);
    return match;
}

}  // namespace GameFlow
