#include "Flow/Deals/Demands.h"

#include <algorithm>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Deals/DemandCatalogue.h"
#include "Deals/DemandService.h"
#include "Deals/DemandSet.h"
#include "Deals/Suitors.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Hero/AgingService.h"
#include "Hero/InjuryService.h"
#include "Honours/AwardBarService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/NationalSchedule.h"

namespace GameFlow {

namespace {

// ---- What the season has in store ----

constexpr int kInCups = 2;  // more matches, for most clubs

int CupRoundsBehind(const Career& career, const CupState& cup) {
    const bool later = cup.inQualifyingRound && Contains(cup.directQualified, career.state.clubId);
    return later ? cup.preliminaryRounds : cup.round;
}

// Strong clubs wait for a later round.
int CupRoundsAhead(const Career& career, const CupState& cup) {
    return std::max(0, cup.TotalRounds() - CupRoundsBehind(career, cup));
}

const CupState* NationalCupOfPlayer(const Career& career) {
    return FirstOf(career.data.world.cups, [&](const CupState& cup) {
        return CupService::KindOf(cup) == CupKind::National &&
               CupService::IsInCup(&cup, career.state.clubId);
    });
}

// The last place that is safe; 0 where nobody goes down.
int SafePlace(const Career& career, const LeagueState& division) {
    const CountryDef* country = HomeCountryOfClub(career);
    if (!country || country->swapSlots < 1) return 0;
    const int tier = country->TierOfLeague(SeasonService::BaseLeagueId(division.leagueId));
    if (tier < 0 || tier >= country->Count() - 1) return 0;
    return std::max(1, static_cast<int>(division.clubIds.size()) - country->swapSlots);
}

int LeagueMatches(const LeagueState& division) {
    const int clubs = static_cast<int>(division.clubIds.size());
    return std::max(0, clubs - 1) * std::max(1, division.circles);
}

int LeagueMatchesLeft(const Career& career, const LeagueState& division) {
    const int total = LeagueMatches(division);
    return IsOffseason(career) ? total : std::max(1, total - ClubLeagueMatchesPlayed(career));
}

bool CanBeVotedFor(const Career& career) {
    const LeagueState* division = PlayerDivision(career);
    if (!division || IsOffseason(career)) return true;
    return AwardBarService::PlayedEnough(
        career.hero.LeagueTotals().matches + LeagueMatchesLeft(career, *division),
        LeagueMatches(*division), career.content.balance);
}

// What he was there last season tells whether he can be among the division's best. Of a newcomer,
// or after a season without him in the vote, only the club's leader is asked for it.
bool CanBeAmongBest(const Career& career) {
    const CareerState& state = career.state;
    if (!CanBeVotedFor(career)) return false;
    const SeasonRecord* last = state.history.empty() ? nullptr : &state.history.back();
    const bool known = last && last->clubId == state.clubId && last->leagueId == state.leagueId &&
                       last->divisionPlace > 0;
    return known ? last->divisionPlace <= career.content.balance.demandRankingTop
                 : state.demand.level == DemandLevel::Leader;
}

// Called up now, or not long ago: nobody asks for matches that his country won't give him.
bool PlaysForCountry(const Career& career) {
    constexpr int kSeasons = 2;
    const auto played = [](const StatBook& book) {
        return book.Total().matches > book.OfClubs().matches;
    };
    const NationalState& national = career.data.national;
    const auto& history = career.state.history;
    return !national.retiredFromNational &&
           (national.calledUp || played(career.hero.seasonBook) ||
            std::any_of(history.begin(), history.end(), [&](const SeasonRecord& season) {
                return season.season + kSeasons >= career.state.season && played(season.book);
            }));
}

// This season.
int CountryMatchesLeft(const Career& career) {
    const auto matches = NationalSchedule::Season(career.data.national, career.data.world,
                                                  career.state.countryId, career.state.season);
    return static_cast<int>(std::count_if(matches.begin(), matches.end(),
                                          [](const auto& match) { return !match.played; }));
}

DemandContext DemandContextNow(const Career& career) {
    DemandContext season;
    const CareerState& state = career.state;
    const int mostCaps = career.content.balance.demandNationalCaps + 1;  // that a club asks for
    season.inNationalSquad = PlaysForCountry(career) && CountryMatchesLeft(career) >= mostCaps;
    season.beforePeak = AgingService::BeforePeak(career.hero, career.content.balance);
    season.seasonMatches = std::max(
        1, IsOffseason(career) ? SeasonWeeks(career) : SeasonWeeks(career) + 1 - state.matchWeek);
    if (const LeagueState* division = PlayerDivision(career)) {
        season.safePlace = SafePlace(career, *division);
        season.expectedPlace = ExpectedPlace(career);
        season.leagueMatchesLeft = LeagueMatchesLeft(career, *division);
        // Not every league plays each week, or in winter.
        season.seasonMatches = std::min(season.seasonMatches, season.leagueMatchesLeft + kInCups);
    }
    season.relegationRisk = season.safePlace > 0 && season.safePlace - 3 < season.expectedPlace;
    if (const CupState* cup = NationalCupOfPlayer(career)) {
        season.inCup = true;
        season.cupRoundsBehind = CupRoundsBehind(career, *cup);
        season.cupRoundsAhead = CupRoundsAhead(career, *cup);
        season.cupRounds = cup->TotalRounds();
    }
    return season;
}

// ---- What a task pays: once ----

std::string PayForDemandTask(Career& career, DemandTask& task) {
    CareerState& state = career.state;
    if (task.paid || task.status != DemandTaskStatus::Done) return {};
    const auto wage = static_cast<double>(state.wagePerWeek);
    const int64_t gross =
        state.demand.premiumPerTask +
        static_cast<int64_t>(
            wage * static_cast<double>(DemandService::WeeksOfWage(task, career.content.balance)));
    task.paid = true;
    if (gross < 1) return {};
    const int64_t net = PayFootball(career, gross);
    state.demand.premiumPaid += net;
    return L::F("Премия: {0}.", Money::Format(net));
}

void CloseDemandTasks(Career& career) {
    const int trust = career.state.coachTrust;
    const auto earned = DemandService::CloseEarned(career.state, career.content.balance);
    if (const int gained = career.state.coachTrust - trust; gained > 0)
        career.Tell(LineKind::Trust, L::F("За задачу клуба: доверие тренера +{0}.", gained));
    for (DemandTask* task : earned)
        career.Tell(LineKind::Week,
                    Text::Sentences({L::F("Задача взята: {0}.", DemandCatalogue::Title(*task)),
                                     PayForDemandTask(career, *task)}));
}

}  // namespace

// ---- The tasks are set ----

ReportLines RollDemandSet(Career& career) {
    CareerState& state = career.state;
    DemandState& demand = state.demand;
    if (career.hero.retired || state.clubId.empty() || !DemandService::ShouldIssue(state))
        return {};
    const float strength = career.World().Strength(state.clubId);
    const PositionDef* position = PlayerPosition(career);
    const BalanceConfig& config = career.content.balance;
    if (demand.level == DemandLevel::None)
        demand.level = DemandService::LevelFor(
            TransferService::Appeal(career.hero, position, config) - strength);
    const DemandContext season = DemandContextNow(career);
    std::vector<DemandTask> tasks = DemandSet::Build(
        demand.level, {HeroOvr(career), strength, position, CanBeAmongBest(career)}, season,
        demand.lastFamilies, career.random, config);
    ReportLines news;
    std::string wanted = DemandService::LevelTitle(demand.level);
    if (demand.level < DemandLevel::Starter && state.squadRole == SquadRole::Starter)
        wanted = L::F("{0}, а ты уже в основе", wanted);  // as he was told when he signed
    Tell(news, LineKind::Week, L::F("Клуб назвал задачи на сезон — {0}:", wanted));
    for (const DemandTask& task : tasks)
        Tell(news, LineKind::Week, "— " + DemandCatalogue::Title(task) + ".");
    DemandService::Issue(state, std::move(tasks), season.seasonMatches, HeroOvr(career));
    return news;
}

// ---- The season ----

void RecordDemandGrowth(Career& career) {
    DemandService::RecordOvr(career.state, HeroOvr(career));
    CloseDemandTasks(career);
}
void RecordDemandMatch(Career& career, const MatchResult& result) {
    DemandService::RecordMatch(career.state, result);
    RecordDemandGrowth(career);
}
void RecordDemandCupRound(Career& career, int round) {
    DemandService::RecordCupRound(career.state, round);
    CloseDemandTasks(career);
}
void RecordDemandCap(Career& career) {
    DemandService::RecordNationalMatch(career.state);
    CloseDemandTasks(career);
}

int LeagueRoundsLeft(const Career& career) {
    const LeagueState* division = PlayerDivision(career);
    return division ? std::max(0, LeagueService::RoundsPerSeason(*division) - division->round) : 0;
}

DemandService::ClubAhead AheadOfClub(const Career& career) {
    DemandService::ClubAhead ahead{.cup = NationalCupOfPlayer(career) != nullptr,
                                   .ofCountry = CountryMatchesLeft(career)};
    const bool open =
        career.state.playoff.active || FirstOf(career.data.world.cups, [&](const CupState& cup) {
            return CupService::IsInCup(&cup, career.state.clubId);
        });
    if (!open) ahead.matches = LeagueRoundsLeft(career);
    return ahead;
}

// Less than a third of what his club has played in the league, and not because he was hurt.
static bool WasLeftOut(const Career& career) {
    constexpr int kMatch = 90;
    if (InjuryService::IsInjured(career.hero) || career.hero.formShortage > 0) return false;
    const LeagueState* division = PlayerDivision(career);
    return division && career.hero.LeagueTotals().minutes * 3 < division->round * kMatch;
}

ReportLines ReviewDemands(Career& career) {
    CareerState& state = career.state;
    const float gone =
        static_cast<float>(state.matchWeek) / static_cast<float>(std::max(1, SeasonWeeks(career)));
    const int left = AheadOfClub(career).matches.value_or(LeagueRoundsLeft(career) + kInCups);
    ReportLines news;
    if (DemandService::WinterCut(state, std::min(1.0f, gone), career.content.balance))
        Tell(news, LineKind::Week, L::T("Клуб недоволен тем, как идёт твой сезон."), LineTone::Bad);
    for (const DemandTask& task : DemandService::WaiveUnreachable(state, left))
        Tell(news, LineKind::Week,
             L::F(WasLeftOut(career) ? "Клуб снял задачу «{0}»: играть тебе не давали."
                                     : "Клуб снял задачу «{0}»: до неё уже не дотянуться.",
                  DemandCatalogue::ShortTitle(task.kind)),
             LineTone::Bad);
    return news;
}

// ---- The verdict ----

static int ToneOf(DemandTaskStatus status) {
    switch (status) {
        case DemandTaskStatus::Done:
            return 1;
        case DemandTaskStatus::Failed:
            return -1;
        case DemandTaskStatus::Waived:
            return SeasonReport::WaivedTask;
        case DemandTaskStatus::Open:
            break;
    }
    return 0;
}

void JudgeDemands(Career& career, const DemandService::SeasonEnd& season,
                  SeasonReport::Block& block) {
    CareerState& state = career.state;
    DemandService::RecordOvr(state, HeroOvr(career));  // he may have grown since his last match
    const DemandVerdict verdict = DemandService::JudgeSeason(state, season, career.content.balance);
    Note(career, {.kind = CareerFact::Kind::Tasks});
    for (DemandTask& task : state.demand.tasks) {
        PayForDemandTask(career, task);
        block.Task(Text::UpperFirst(DemandCatalogue::Title(task)),
                   DemandService::StatusTitle(task.status), ToneOf(task.status));
    }
    if (state.demand.tasks.empty()) block.Line(L::T("В этом сезоне клуб задач не ставил."));
    if (verdict != DemandVerdict::None)
        block.Line(DemandService::VerdictTitle(verdict) + ".",
                   verdict <= DemandVerdict::Fine ? 1 : -1);
    block.Line(JudgePromise(career, true, verdict));
    if (state.demand.premiumPaid > 0)
        block.Line(L::F("Премий за задачи: {0}.", Money::Format(state.demand.premiumPaid)));
    DemandService::ResetSeason(state);
}

}  // namespace GameFlow
