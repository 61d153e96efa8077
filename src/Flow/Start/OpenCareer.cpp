#include "Flow/Start/OpenCareer.h"

#include <algorithm>
#include <cstdlib>

#include "Context/GameCalendar.h"
#include "Core/Localization.h"
#include "Data/BalanceConfig.h"
#include "Deals/MarketRoll.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/SponsorYear.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Club/Place.h"
#include "Flow/Club/Rival.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Fame.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Trophies.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/Names.h"
#include "Flow/National/Matches.h"
#include "Flow/News/News.h"
#include "Flow/Start/NewLanguage.h"
#include "Flow/TelemetryEvents.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/DevelopmentFocusService.h"
#include "Hero/EnergyService.h"
#include "Hero/EnergyTrackService.h"
#include "Hero/FootService.h"
#include "Hero/MoraleService.h"
#include "Hero/ReputationService.h"
#include "Hero/ShirtNumbers.h"
#include "Hero/TrainingService.h"
#include "Hero/TrustService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeContext.h"
#include "Life/LifeNewsService.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"
#include "Life/StaffService.h"
#include "Platform/Rounding.h"
#include "Press/HeroPostService.h"
#include "Press/SocialService.h"
#include "Season/SeasonService.h"
#include "World/ScorerService.h"
#include "World/WorldPlayersService.h"
#include "World/WorldRecordService.h"
#include "World/WorldRivalService.h"

namespace GameFlow {

// Each answers whether it had to change something.
namespace {

bool RepairHero(Career& career) {
    PlayerState& hero = career.hero;
    CareerState& state = career.state;
    const auto& things = career.content.lifestyle;
    const int today = GameCalendar::TodayOf(&state);
    const int trainerBefore = state.personalCoach ? 1 : 0;
    TrainerService::AdoptFromLifestyle(
        hero, state, {HomeNameBank(career), career.random, career.content.balance});
    bool changed = trainerBefore != (state.personalCoach ? 1 : 0);
    changed |= LifestyleService::EnsureActive(hero, things);
    changed |= LifestyleService::NormalizeOwned(hero, things);
    changed |= StaffService::NormalizeStaff(hero, things);
    changed |= RelationsService::SeedFromLifestyle(hero, things, today);
    changed |= LifeChronicle::AdoptFromHistory(hero, things);
    changed |= LifeNewsService::EnsureSeeded(LifeOf(career));
    changed |= RelationsService::SeedParents(hero, FamilyNameBank(career), career.random);
    if (state.trainerRollWeek == 0 && state.trainerOffers.empty()) {
        RollTrainerRoster(career);
        changed = true;
    }
    if (hero.shirtNumber < ShirtNumbers::Min) {
        hero.shirtNumber = ShirtNumbers::Default(hero.positionId);
        changed = true;
    }
    DevelopmentFocusService::NormalizeToPosition(hero, PlayerPosition(career));
    FootService::EnsureInitialized(hero, PlayerPosition(career));
    return changed;
}

// Nothing that the game wrote itself lies outside. What does would stop it, or never let it end.
class Bounds {
public:
    template <class Number>
    void Hold(Number& value, Number least, Number most) {
        const Number held = std::clamp(value, least, most);
        changed |= held != std::exchange(value, held);
    }
    void Hold(StatLine& line) {
        HoldDeeds({&line.matches, &line.minutes, &line.goals, &line.assists, &line.keyPasses,
                   &line.tackles, &line.interceptions, &line.duels, &line.blocks});
    }
    void Hold(StatBook& book) {
        for (StatLine& line : book.lines)
            Hold(line);
    }
    void Hold(CareerTotals& totals) {
        HoldDeeds(
            {&totals.matches, &totals.minutes, &totals.goals, &totals.assists, &totals.tackles});
    }
    void Hold(ContractOffer& offer) {
        constexpr int kLongestContract = 10, kLastTalkStep = 3;
        Hold(offer.seasons, 0, kLongestContract);
        Hold(offer.talk.step, 0, kLastTalkStep);
    }
    void Hold(std::vector<ReportLine>& lines) {
        constexpr size_t kLongest = 2000;  // bytes; a line of a report has a few hundred
        const size_t before = lines.size();
        std::erase_if(lines, [](const ReportLine& line) { return line.text.size() > kLongest; });
        changed |= lines.size() != before;
    }
    void Hold(StableList<LeagueState>& leagues) {
        constexpr int kMostRounds = 100, kMostCircles = 6;
        for (LeagueState& league : leagues) {
            Hold(league.round, 0, kMostRounds);
            Hold(league.circles, 1, kMostCircles);
            for (Fixture& fixture : league.fixtures)
                Hold(fixture.round, 0, kMostRounds);
        }
    }

    bool changed = false;

private:
    void HoldDeeds(std::initializer_list<int*> deeds) {
        constexpr int kMost = 1'000'000;
        for (int* number : deeds)
            Hold(*number, 0, kMost);
    }
};

bool RepairBounds(Career& career) {
    PlayerState& hero = career.hero;
    CareerState& state = career.state;
    WorldState& world = career.data.world;
    Bounds bounds;
    constexpr int kMostSeasons = 60, kMostWeeks = 60, kLongestSummer = 20;
    bounds.Hold(state.season, 1, kMostSeasons);
    bounds.Hold(state.week, 1, kMostWeeks);
    bounds.Hold(state.matchWeek, 1, kMostWeeks);
    bounds.Hold(state.offseasonWeeksLeft, 0, kLongestSummer);
    // In a season only international weeks lie between those of the league.
    constexpr int kMostBetween = 8;
    const int due = GameCalendar::AlignedWeek(state.season, state.matchWeek);
    if (state.offseasonWeeksLeft < 1 && std::abs(state.week - due) > kMostBetween)
        bounds.Hold(state.week, due, due);
    // The calendar goes day by day to where the season is. From far away it begins anew there.
    constexpr int64_t kFar = 100;
    const int64_t away = int64_t{state.calendarDay} - GameCalendar::TodayOf(&state);
    if (state.calendarDay != 0 && std::abs(away) > kFar) {
        state.calendarDay = state.calendarDecisionDay = 0;
        bounds.changed = true;
    }
    bounds.Hold(hero.ageYears, 15, 60);
    for (int& attribute : hero.attributes)
        bounds.Hold(attribute, 1, TrainingService::BestAttribute);
    bounds.Hold(hero.formShortage, 0.0f, 1.0f);
    EnergyService::Add(hero, 0);  // each keeps it between none and all
    MoraleService::Shift(hero, 0);
    bounds.Hold(hero.seasonBook);
    bounds.Hold(hero.careerBook);
    for (CareerTotals* totals : {&hero.totals, &hero.seasonTotals, &hero.totalsElsewhere})
        bounds.Hold(*totals);
    for (ContractOffer& offer : state.offers.pending)
        bounds.Hold(offer);
    bounds.Hold(state.lastReport);
    bounds.Hold(state.thisWeek.lines);
    for (auto* leagues : {&world.divisions, &world.nationQualifying, &world.nationsLeagueGroups})
        bounds.Hold(*leagues);
    if (!PlayerPosition(career)) {
        hero.positionId = career.content.positions.front().id;
        bounds.changed = true;
    }
    return bounds.changed;
}

// With its first day: else weeks would flash by until the calendar is where it was.
void BeginSeasonAgain(Career& career) {
    CareerState& state = career.state;
    state.week = state.matchWeek = 1;
    state.calendarDay = state.calendarDecisionDay = 0;
    state.midweekPlayed = -1;
    state.midweekDoneWeek = 0;
    state.midweekDoneCups.clear();
    ClearPlayoff(career);
}

// A world that its definition has outgrown is made anew; its players keep their lives.
bool RepairWorld(Career& career) {
    const Content& content = career.content;
    WorldState& world = career.data.world;
    bool changed = false;
    if (!SeasonService::WorldMatchesDef(&world, &content.world)) {
        WorldState fresh =
            SeasonTurn::NewWorld(content.world, content.balance, content.nameBank, career.random);
        WorldPlayersService::KeepLife(world, fresh);
        world = std::move(fresh);
        world.cups.clear();  // those of a first season: they are made below for the one he is in
        BeginSeasonAgain(career);
        changed = true;
    }
    if (world.cups.empty()) {
        SeasonCups::Create(WorldRun(career));
        changed = true;
    }
    for (CupState& cup : world.cups) {  // its clubs were not always drawn later
        if (cup.started || (cup.ties.empty() && !cup.leaguePhase)) continue;
        cup.started = changed = true;
    }
    if (world.livingPlayers && world.records.empty()) {
        WorldRecordService::Seed(career.World(), content.balance);
        changed = true;
    }
    const size_t players = world.scorers.size();
    ScorerService::EnsureSquads(career.World(), content.nameBank, career.random);
    return changed || world.scorers.size() != players;
}

bool RepairClub(Career& career) {
    CareerState& state = career.state;
    const WorldDef& definition = career.content.world;
    bool changed = false;
    const auto set = [&](auto& field, auto value) {
        field = value;
        changed = true;
    };
    if (!definition.FindCountry(state.countryId)) {
        const CountryDef* country = definition.CountryOfClub(state.clubId);
        set(state.countryId, country ? country->id : definition.countries.front().id);
    }
    if (!career.World().DivisionOfClub(state.clubId)) {
        const CountryDef* country = definition.FindCountry(state.countryId);
        const LeagueDef& league = country->HasLeagues() ? country->divisions.back()
                                                        : definition.countries[0].divisions.back();
        const auto weakest = std::min_element(
            league.clubs.begin(), league.clubs.end(),
            [](const ClubEntry& a, const ClubEntry& b) { return a.strength < b.strength; });
        set(state.clubId, weakest->id);
    }
    if (const std::string league = LeagueIdOfClub(career, state.clubId); league != state.leagueId)
        set(state.leagueId, league);
    return changed;
}

bool RepairContract(Career& career) {
    if (career.hero.retired) return false;
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    bool changed = false;
    const auto atLeastOne = [&](auto& field, auto value) {
        if (field >= 1) return;
        field = value;
        changed = true;
    };
    if (state.wagePerWeek < 1) {  // goals alone may well be paid nothing: he bargains it away
        atLeastOne(state.wagePerWeek, config.startWagePerWeek);
        atLeastOne(state.goalBonus,
                   std::max<int64_t>(1, RoundToInt64(static_cast<double>(state.wagePerWeek) /
                                                     config.goalBonusDivisor)));
    }
    if (state.offers.pending.empty())
        atLeastOne(state.contractSeasonsLeft, config.startContractSeasons);
    if (state.season > 1) atLeastOne(state.contractsSigned, 10);
    if (state.coachTrust + state.teamTrust + state.fanTrust == 0) {
        TrustService::ResetForNewClub(state, career.hero);
        changed = true;
    }
    changed |= ReleaseFeeService::MigrateLegacy(state, CurrentValue(career), config);
    return changed;
}

bool RepairRival(Career& career) {
    const CareerState& state = career.state;
    if (WorldRivalService::PersonMissing(career.data.world, state)) {
        BindWorldRival(career);
        return true;
    }
    if (state.rival.Exists() || state.rival.vacantWeeksLeft > 0) return false;
    MeetRival(career);
    RefreshSquadRole(career);
    return true;
}

bool RepairReport(Career& career) {
    std::string& told = career.state.reportLanguage;
    const std::string before = told;
    // Careers from before it was kept were told in the language that they are opened in, as a rule.
    if (told.empty()) told = Localization::Code(Localization::Current());
    TellInNewLanguage(career);
    return told != before;
}

// Older saves counted his matches for a club otherwise, and the moods of brands from one.
void RecountNetwork(SaveData& data) {
    SocialState& social = data.player.social;
    if (std::exchange(social.recounted, true) || !social.seeded) return;
    HeroPostService::CountFromBooks(data);
    for (SocialMessage& message : social.messages)
        message.brandMood = std::max(0, message.brandMood - 1);
}

// Rules that came after a career had begun take hold once.
bool RepairOnce(Career& career) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    bool changed = false;
    const auto first = [&](bool& done) {
        changed |= !done;
        return !std::exchange(done, true);
    };
    if (first(state.reputationRebased)) {
        std::vector<const SeasonRecord*> history;
        for (const SeasonRecord& season : state.history)
            history.push_back(&season);
        if (state.reputationLegacy < 1)
            state.reputationLegacy =
                ReputationService::LegacyFromHistory(history, state.season, config);
        ReputationService::SetToTarget(career.hero, FameContextNow(career), config);
    }
    RecountNetwork(career.data);
    changed |= !career.hero.social.seeded;
    SocialService::EnsureSeeded(NewsroomOf(career));
    if (first(state.calendarAligned) && state.offseasonWeeksLeft < 1)
        state.week = GameCalendar::AlignedWeek(state.season, state.matchWeek);
    if (first(state.sponsorsDated))
        for (SponsorContract& deal : career.hero.sponsors)
            SponsorYear::DateLegacy(deal, career.hero, state.season);
    return changed;
}

}  // namespace

bool ContinueCareer(Career& career) {
    if (career.hero.positionId.empty()) return false;
    bool changed = false;
    for (const auto repair : {RepairBounds, RepairWorld, RepairClub, RepairHero, RepairContract,
                              RepairRival, RepairReport, RepairOnce, RecallTrophies})
        changed |= repair(career);
    EnsureNationalPlan(career);
    const std::string refund =
        EnergyTrackService::RefundRetired(career.hero, career.content.balance);
    career.AddToReport(LineKind::Week, refund);
    if (changed || !refund.empty()) career.Save();
    TelemetryEvents::Continued(career);
    return true;
}

}  // namespace GameFlow
