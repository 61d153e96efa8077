// Makes a season's cups and plays their steps, with the news of the hero's club.
#include <algorithm>
#include <optional>
#include <unordered_set>
#include <utility>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Flow/World/WorldSeason.h"
#include "Platform/Lists.h"
#include "Platform/Log.h"
#include "Platform/Text.h"
#include "Records/World.h"
#include "Season/CalendarService.h"
#include "Season/ContinentalCalendar.h"
#include "Season/ContinentalCups.h"
#include "Season/CountryCalendar.h"
#include "Season/CupCalendarLayout.h"
#include "Season/CupService.h"
#include "Season/QualificationService.h"
#include "Season/SuperCupService.h"

namespace SeasonCups {

using Ids = std::vector<std::string>;

// ---- Creating ----

Ids ClubsOfCountry(const WorldSeason& run, const CountryDef& country) {
    Ids clubs;
    for (const LeagueDef& league : country.divisions)
        for (const LeagueState* state : SeasonService::TierStates(run.World(), &league))
            clubs.insert(clubs.end(), state->clubIds.begin(), state->clubIds.end());
    return clubs;
}

static CupService::DomesticCup CupOfCountry(const WorldSeason& run, const CountryDef& country,
                                            const std::string& cupId, const std::string& name) {
    CupService::DomesticCup wanted;
    wanted.cupId = cupId;
    wanted.displayName = name + country.displayName;
    wanted.countryId = country.id;
    wanted.clubIds = run.ctx.StrongestFirst(ClubsOfCountry(run, country));
    wanted.maxBracket = run.config.nationalCupTeams;
    return wanted;
}

static void Add(const WorldSeason& run, const CupService::DomesticCup& wanted) {
    CupState cup;
    if (CupService::Create(wanted, run.random, cup)) run.World().cups.push_back(std::move(cup));
}

static void CreateNationalCups(const WorldSeason& run) {
    for (const CountryDef& country : run.ctx.def->countries)
        if (country.HasLeagues())
            Add(run, CupOfCountry(run, country, CupService::NationalCupId(country.id),
                                  "Кубок страны: "));
}

// Clubs that play on the continent join their league cup late.
static void CreateLeagueCups(const WorldSeason& run) {
    Ids continental;
    for (const auto& cup : QualificationService::Cups()) {
        const Ids entrants = QualificationService::EntrantsOf(run.World(), cup.id);
        continental.insert(continental.end(), entrants.begin(), entrants.end());
    }
    for (const CountryDef& country : run.ctx.def->countries) {
        if (!country.HasLeagues() || !country.leagueCup) continue;
        CupService::DomesticCup wanted =
            CupOfCountry(run, country, CupService::LeagueCupId(country.id), "Кубок лиги: ");
        wanted.blindQualifying = true;
        wanted.lateEntrants = continental;
        wanted.twoLegSemi = true;
        Add(run, wanted);
    }
}

static void CreateContinentalCups(const WorldSeason& run) {
    WorldState& world = run.World();
    const bool marked = QualificationService::SlotsMarked(world);
    for (const auto& definition : QualificationService::Cups()) {
        const auto& family = QualificationService::CupsOf(definition.confederation);
        const auto next = static_cast<size_t>(definition.tier) + 1;
        const bool last = next == family.size();
        CupService::ContinentalCup wanted;
        wanted.cupId = definition.id;
        wanted.displayName = definition.displayName;
        wanted.entrants =
            run.ctx.StrongestFirst(QualificationService::EntrantsOf(world, definition.id));
        wanted.leaguePhaseMatchdays =
            last ? run.config.leaguePhaseMatchdaysThird : run.config.leaguePhaseMatchdays;
        if (!last) wanted.dropsToCupId = family[next].id;
        wanted.groupSize = definition.groupSize;
        wanted.advancePerGroup = run.config.groupAdvancePerGroup;
        wanted.directRule = marked;
        if (marked) {
            wanted.directEntrants = QualificationService::DirectEntrantsOf(world, definition.id);
            wanted.priorityEntrants =
                QualificationService::ChampionEntrantsOf(world, definition.id);
        }
        CupState cup = CupService::CreateContinental(wanted);
        cup.season = run.season;
        cup.realCalendar = CountryCalendar::Active(&world, run.season);
        world.cups.push_back(std::move(cup));
    }
}

static void OpenReadyContinentalCups(const WorldSeason& run, ReportLines& news);

ReportLines Create(const WorldSeason& run) {
    WorldState& world = run.World();
    world.cups.clear();
    world.continentalCalendar = 1;
    CreateNationalCups(run);
    if (world.euroSlots.empty()) QualificationService::CaptureSlots(run.ctx, true);
    CreateLeagueCups(run);
    CreateContinentalCups(run);
    ReportLines news;
    OpenReadyContinentalCups(run, news);
    if (CountryCalendar::Active(&world, run.season))
        for (const CountryDef& country : run.ctx.def->countries)
            if (country.HasLeagues())
                CupCalendarLayout::Build(&world, &country, run.season,
                                         SeasonRounds::SeasonWeeks(run));
    SuperCupService::CreateAll(run.ctx, run.season);
    return news;
}

// ---- Opening continental cups ----

static void DropClubsTo(const WorldSeason& run, const std::string& cupId, const Ids& clubs,
                        bool direct) {
    CupState* cup = cupId.empty() ? nullptr : run.World().FindCup(cupId);
    if (!cup || cup->started) return;
    cup->pendingEntrants.insert(cup->pendingEntrants.end(), clubs.begin(), clubs.end());
    if (direct && cup->directRule)
        cup->directEntrants.insert(cup->directEntrants.end(), clubs.begin(), clubs.end());
}

static bool WaitsForQualifyingAbove(const WorldSeason& run, const CupState& cup) {
    const auto& cups = run.World().cups;
    return std::any_of(cups.begin(), cups.end(), [&](const CupState& above) {
        return above.dropsToCupId == cup.cupId && !above.finished &&
               (!above.started || above.inQualifyingRound);
    });
}

static int ContinentalSize(const CupState& cup) {
    const auto* definition = QualificationService::FindCup(cup.cupId);
    return definition && definition->teams > 0 ? definition->teams : 36;
}

static std::string OpenCup(const WorldSeason& run, CupState& cup) {
    const bool wasIn = CupService::IsInCup(&cup, run.heroClubId);
    cup.pendingEntrants = run.ctx.StrongestFirst(std::move(cup.pendingEntrants));
    const auto opening = CupService::Open(&cup, ContinentalSize(cup), run.random);
    if (!opening.started) {
        Log::Info("[GameFlow] " + WorldContext::CupName(&cup) +
                  ": участников не хватило, турнир не проводится.");
        cup.finished = true;
    }
    DropClubsTo(run, cup.dropsToCupId, opening.cut, false);
    if (!wasIn || !opening.started) return {};
    const std::string name = WorldContext::CupName(&cup);
    if (!CupService::IsInCup(&cup, run.heroClubId)) {
        const CupState* next = run.World().FindCup(cup.dropsToCupId);
        return Text::Sentences({L::F("{0}: клуб не попал в число участников.", name),
                                CupService::IsInCup(next, run.heroClubId)
                                    ? L::F("Теперь его ждёт {0}.", WorldContext::CupName(next))
                                    : std::string()});
    }
    const bool direct = cup.inQualifyingRound && Contains(cup.directQualified, run.heroClubId);
    return L::F("{0}. Жеребьёвка, {1}.", name,
                direct ? L::T("сразу в основной этап") : CupService::StageName(&cup));
}

static void OpenReadyContinentalCups(const WorldSeason& run, ReportLines& news) {
    std::unordered_set<std::string> cancelled;
    for (CupState& cup : run.World().cups) {
        if (cup.started || cup.finished || !cup.countryId.empty()) continue;
        if (WaitsForQualifyingAbove(run, cup)) continue;
        Tell(news, LineKind::Match, OpenCup(run, cup));
        if (!cup.started) cancelled.insert(cup.cupId);
    }
    run.World().cups.RemoveIf([&](const CupState& cup) { return cancelled.contains(cup.cupId); });
}

// ---- Playing ----

bool PlaysThisWeek(const WorldSeason& run, const CupState& cup) {
    const WorldState& world = run.World();
    if (cup.finished) return false;
    if (CupService::KindOf(cup) == CupKind::Continental)
        return world.continentalCalendar == 1 && cup.twoLegs
                   ? ContinentalCalendar::Due(&cup, run.season, run.matchWeek)
                   : CalendarService::ContinentalPlaysThisWeek(run.matchWeek);
    return CalendarService::DomesticCupPlaysThisWeek(
        &cup, run.matchWeek, SeasonRounds::SeasonWeeks(run),
        ContinentalCalendar::WeeksOf(&world, run.season), run.ctx);
}

namespace {

// One step of one cup, and what it meant for the hero's club.
class CupStep {
public:
    CupStep(const WorldSeason& run, CupState& cup, ReportLines& news)
        : run(run),
          cup(cup),
          news(news),
          wasIn(CupService::IsInCup(&cup, run.heroClubId)),
          waiting(wasIn && Waits()) {
        if (!wasIn || waiting) return;
        const CupTie* tie = CupService::FindTie(&cup, run.heroClubId);
        if (tie && (CupService::InFirstLeg(cup) ? tie->leg == 0 : !tie->played)) missed = *tie;
        stage = CupService::StageName(&cup);
    }

    void Play() {
        if (CupService::InFirstLeg(cup)) return PlayFirstLeg();
        if (cup.inQualifyingRound) return PlayQualifying();
        if (cup.inGroupStage) return PlayGroups();
        if (cup.inLeaguePhase) return PlayLeaguePhase();
        if (!cup.ties.empty()) PlayKnockout();
    }

private:
    bool Waits() const {
        return ((cup.inQualifyingRound || cup.inPlayoffRound) &&
                Contains(cup.directQualified, run.heroClubId)) ||
               CupService::WaitsLateEntry(cup, run.heroClubId);
    }
    bool StillIn() const { return CupService::IsInCup(&cup, run.heroClubId); }
    void Tell(const char* text) { Tell(text, CupService::StageName(&cup)); }
    void Tell(const char* text, const std::string& of) {
        ::Tell(news, LineKind::Match, L::F(text, WorldContext::CupName(&cup), of));
    }
    // The score of a game that was played without the hero: nobody else tells it.
    void TellScore(const std::string& opponentId, Goals goals, const std::string& leg = {}) {
        if (run.onMissedMatch) run.onMissedMatch(opponentId, goals);
        const char* outcome = goals.home > goals.away   ? "Победа"
                              : goals.home < goals.away ? "Поражение"
                                                        : "Ничья";
        run.World().heroPress.lastMatch.outcome = 0;  // the talk of that is over
        ::Tell(news, LineKind::Match,
               L::F("{0}, {1}{2}: {3} {4}:{5} без тебя.", WorldContext::CupName(&cup), stage, leg,
                    L::T(outcome), goals.home, goals.away));
    }
    void TellMissedTie() {
        if (!missed) return;
        const auto same = [&](const CupTie& tie) {
            return tie.round == missed->round && tie.homeId == missed->homeId &&
                   tie.awayId == missed->awayId;
        };
        const CupTie* tie = FirstOf(cup.ties, same);
        if (!tie) tie = FirstOf(cup.history, same);
        if (!tie) return;
        Goals goals{tie->firstHomeGoals, tie->firstAwayGoals};
        if (tie->played) {
            const Goals total = CupService::Aggregate(*tie);
            goals = {total.home - goals.home, total.away - goals.away};
        }
        if (tie->homeId != run.heroClubId) std::swap(goals.home, goals.away);
        TellScore(tie->OpponentOf(run.heroClubId), goals,
                  CupService::LegSummary(tie, run.heroClubId, cup.finished));
    }
    void TellMissed(const Fixture* match) {
        if (!match) return;
        const Fixture::Side side = match->Of(run.heroClubId);
        TellScore(side.opponentId, {side.scored, side.conceded});
    }
    void TellDraw() {
        if (!CupService::WaitsLateEntry(cup, run.heroClubId)) Tell("{0}. Жеребьёвка, {1}.");
    }

    void PlayFirstLeg() {
        CupService::PlayFirstLeg(cup, run.ctx, run.config, run.random);
        TellMissedTie();
        if (wasIn && !waiting && !missed) Tell("{0}: {1}, первый матч сыгран.", stage);
    }

    void PlayQualifying() {
        const Ids losers = CupService::ResolveQualifying(cup, run.ctx, run.config, run.random);
        DropClubsTo(run, cup.dropsToCupId, losers, true);
        TellMissedTie();
        const bool continental = cup.countryId.empty();
        if (waiting) {
            TellDraw();
        } else if (wasIn && continental) {
            Tell(StillIn() ? "{0}: квалификация пройдена, впереди {1}."
                           : "{0}: квалификация проиграна.");
        } else if (wasIn) {
            Tell(StillIn() ? "{0}. Вы идёте дальше, впереди {1}." : "{0}. Вылет.");
            CreditRound();
        }
        if (continental) OpenReadyContinentalCups(run, news);
    }

    void PlayGroups() {
        const Fixture* match = wasIn ? CupService::FindGroupFixture(cup, run.heroClubId) : nullptr;
        CupService::AdvanceGroupRound(cup, run.ctx, run.config, run.random);
        TellMissed(match);
        const bool over = CupService::GroupStageFinished(cup);
        if (over) CupService::PromoteFromGroups(run.ctx, cup);
        if (wasIn && over)
            Tell(StillIn() ? "{0}: группа позади, впереди {1}." : "{0}: из группы не вышли.");
        else if (wasIn && !match)
            Tell("{0}: {1} сыгран.", stage);
    }

    void PlayLeaguePhase() {
        const Fixture* match =
            wasIn ? CupService::FindLeaguePhaseFixture(cup, run.heroClubId) : nullptr;
        CupService::AdvanceLeaguePhaseRound(cup, run.ctx, run.config, run.random);
        TellMissed(match);
        const bool over = CupService::LeaguePhaseFinished(cup);
        if (over)
            CupService::PromoteFromLeaguePhase(run.ctx, cup, run.config.continentalDirectSlots,
                                               run.config.continentalPlayoffSlots);
        if (wasIn && over)
            Tell(!StillIn() ? "{0}: не прошли этап лиги."
                 : Waits()  ? "{0}: вы среди лучших этапа лиги и пропускаете стыковые матчи."
                            : "{0}: этап лиги позади, впереди {1}.");
        else if (wasIn && !match)
            Tell("{0}: {1} сыгран.", stage);
    }

    void PlayKnockout() {
        CupService::ResolveRound(&cup, run.ctx, run.config, run.random);
        if (!wasIn) return;
        TellMissedTie();
        if (!waiting) CreditRound();
        if (cup.finished)
            Tell(cup.winnerId == run.heroClubId ? "{0} — трофей ваш!"
                                                : "{0}. Вы уступили в финале.");
        else if (!StillIn())
            Tell("{0}. Вылет.");
        else if (waiting)
            TellDraw();
        else
            Tell("{0}. Вы идёте дальше, впереди {1}.");
    }

    // The round of the national cup that the hero's club has reached, counted from 1 as on all
    // pages.
    void CreditRound() const {
        const bool national = CupService::KindOf(cup) == CupKind::National;
        const bool through = cup.finished ? cup.winnerId == run.heroClubId : StillIn();
        if (national && through && run.onCupRound) run.onCupRound(cup.round + 1);
    }

    const WorldSeason& run;
    CupState& cup;
    ReportLines& news;
    const bool wasIn, waiting;
    std::string stage;             // that is played today
    std::optional<CupTie> missed;  // played without the hero
};

}  // namespace

ReportLines ResolveRounds(const WorldSeason& run) {
    // Cups may be opened or called off on the way: only those that run already are played.
    Ids running;
    for (const CupState& cup : run.World().cups)
        if (cup.started && !cup.finished) running.push_back(cup.cupId);
    ReportLines news;
    for (const std::string& id : running) {
        CupState* cup = run.World().FindCup(id);
        if (!cup || !PlaysThisWeek(run, *cup)) continue;
        cup->lastStepWeek = run.matchWeek;
        CupStep(run, *cup, news).Play();
    }
    return news;
}

}  // namespace SeasonCups
