#include "Flow/MatchDay/Setup.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/CrestPackService.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/Stakes.h"
#include "Flow/TelemetryEvents.h"
#include "Hero/CareerProgression.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryFormService.h"
#include "Hero/MatchMarkService.h"
#include "Hero/OriginService.h"
#include "Hero/SquadService.h"
#include "Hero/TrustService.h"
#include "Life/LifestyleService.h"
#include "Match/MatchFormula.h"
#include "Match/MatchSetup.h"
#include "Match/MatchTaskService.h"
#include "Match/PenaltyService.h"
#include "Match/PerkService.h"
#include "Platform/Hash.h"
#include "Platform/Random.h"
#include "Season/CupService.h"
#include "Season/PreseasonService.h"
#include "Season/SeasonStakes.h"
#include "World/PeopleMemory.h"
#include "World/ScorerService.h"
#include "World/WorldRivalService.h"

namespace GameFlow {

// ---- The hero ----

static float XpMultiplier(const Career& career) {
    const PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    return CareerProgression::XpAgeMultiplier(hero.ageYears, config) *
           LifestyleService::XpMultiplier(hero, career.content.lifestyle) * config.MatchXpFactor() *
           (1 + TrainerService::MatchXpBonus(career.state, hero)) *
           OriginService::MatchXpMultiplier(PlayerOrigin(career), hero, career.state);
}

Random MatchRandom(const Career& career, const std::string& opponentId) {
    const uint32_t careerHash = Hash::Fnv1a(career.state.careerUid);
    const int before = career.hero.totals.matches;  // two matches of one day are not alike
    return Random(static_cast<int32_t>(
        Hash::Fnv1a(opponentId, careerHash + 31u * static_cast<uint32_t>(career.state.calendarDay) +
                                    7919u * static_cast<uint32_t>(before))));
}

static std::string YellowWarning(const Career& career, const MatchInPlay& match) {
    if (match.friendly) return {};
    return CareerProgression::YellowWarning(
        career.hero, career.content.balance, match.competition, ClubDiscipline(career),
        ClubLeagueMatchesPlayed(career) + 1, career.World().InEurope(career.state.clubId));
}

void SetHero(Career& career, const MatchInPlay& match, MatchSetup& setup) {
    PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const OriginDef* origin = PlayerOrigin(career);
    setup.config = &config;
    setup.commentary = &career.content.commentary;
    setup.attributes = hero.attributes;
    setup.position = PlayerPosition(career);
    setup.preferredFoot = hero.preferredFoot;
    if (hero.weakFoot > 0) setup.weakFootStars = hero.weakFoot;
    setup.energy01 = hero.energy;
    setup.morale01 = hero.morale;
    setup.firstGoal = hero.totals.goals == 0;
    setup.penaltySkill = hero.penaltySkill;
    setup.penaltyHistory = hero.penaltyHistory;
    setup.penaltyTakerPerk = PenaltyPerk::Active(hero);
    if (setup.penaltyTakerPerk) setup.penaltyPerkBonus = PenaltyPerk::Bonus;
    setup.setPiecePerk = SetPieceTaker::PerkActive(hero);

    PerkService::EnforceSlots(hero, PerkService::Slots(HeroOvr(career), config));
    setup.perks = PerkService::Collect(hero, career.content.perks, config);
    setup.formPenalty = 1 - InjuryFormService::MatchMultiplier(hero, config);
    setup.injuryRiskMultiplier =
        LifestyleService::InjuryRiskMultiplier(hero, career.content.lifestyle);
    // Not above: what helps him can only lower the risk.
    setup.originInjuryMultiplier = OriginService::InjuryMultiplier(origin, hero) *
                                   EnergyService::StrainInjuryMultiplier(career.state);
    setup.yellowCardMultiplier = OriginService::YellowCardMultiplier(origin);
    setup.yellowWarning = YellowWarning(career, match);
    setup.energyDrainMultiplier = EnergyService::DrainMultiplier(hero, config, origin);
    setup.energyFloorLift =
        EnergyService::SecondWindFloor(hero, config) - config.energyFloorMultiplier;
    setup.xpMultiplier = XpMultiplier(career);
    setup.momentPool = career.content.moments;
    setup.situationPool = career.content.scenes;
    setup.recentScenes = hero.recentScenes;
    setup.recentLines = hero.recentLines;
}

void SetSides(const WorldContext& world, const MatchSides& sides, float hostBonus,
              MatchSetup& setup) {
    const float atHome = sides.neutral ? 0 : hostBonus;
    setup.isHome = sides.home && !sides.neutral;
    setup.neutral = sides.neutral;
    setup.teamStrength = world.Strength(sides.ownId) + (setup.isHome ? atHome : 0);
    setup.opponentStrength = world.Strength(sides.opponentId) + (setup.isHome ? 0 : atHome);
    setup.teamName = world.ClubName(sides.ownId);
    setup.opponentName = world.ClubName(sides.opponentId);
    setup.teamCrest = world.ClubCrest(sides.ownId);
    setup.opponentCrest = world.ClubCrest(sides.opponentId);
    setup.hasTeamCrest = setup.hasOpponentCrest = true;
    setup.crestFigures = &world.CrestFigures();
    setup.teamCrestPicture = CrestPackService::Resolve(sides.ownId);
    setup.opponentCrestPicture = CrestPackService::Resolve(sides.opponentId);
    if (world.def->FindCountry(sides.ownId)) {
        setup.teamCountry = sides.ownId;
        setup.opponentCountry = sides.opponentId;
    }
}

void IssueMatchTasks(MatchSetup& setup, std::optional<CoachBias> bias) {
    setup.tasks = MatchTaskService::Build(setup, bias);
    setup.taskCoach = MatchTaskService::Coach(bias);
}

// ---- His club ----

static GreatDay DayOfLeague(const SeasonStakes::Read& stakes) {
    static constexpr GreatDay::Kind kKinds[] = {GreatDay::Kind::None, GreatDay::Kind::Title,
                                                GreatDay::Kind::Promotion,
                                                GreatDay::Kind::Survival};
    if (!SeasonStakes::Decides(stakes)) return {};
    return {kKinds[static_cast<size_t>(stakes.stake)], SeasonStakes::Title(stakes), {}};
}

static void SetPeople(Career& career, const MatchInPlay& match, MatchSetup& setup) {
    const WorldContext ctx = career.World();
    const CareerState& state = career.state;
    WorldState& world = career.data.world;
    setup.teamScorers = WorldRivalService::TeamScorers(world, state);
    setup.opponentScorers = ScorerService::SquadForMatch(world, match.opponentId);
    setup.rivalName = WorldRivalService::MatchRival(world, state);
    const auto known = [&](const PeopleMemory::Known& people) {
        KnownPlayers players;
        for (const auto& [name, clubId] : people)
            players.emplace_back(name, ctx.ClubName(clubId));
        std::sort(players.begin(), players.end());
        return players;
    };
    setup.formerTeammates = known(PeopleMemory::FormerTeammates(state, world, match.opponentId));
    setup.formerRivals = known(PeopleMemory::FormerRivals(state, world, match.opponentId));
    setup.nationalPartners = known(PeopleMemory::NationalPartners(state, world, match.opponentId));
}

// How a level score is settled today.
static void SetTie(Career& career, const MatchInPlay& match, const ScoreSheet& sheet,
                   MatchSetup& setup) {
    const auto firstLeg = [&](Goals goals) {
        setup.firstLegTeamGoals = goals.home;
        setup.firstLegOpponentGoals = goals.away;
    };
    if (sheet.tie)
        setup.greatDay = DayOfTie(WorldContext::CupName(sheet.cup), *sheet.cup, *sheet.tie);
    if (sheet.tie && CupService::DecidesToday(*sheet.tie)) {
        setup.knockout = true;
        setup.noExtraTime = !CupService::PlaysExtraTime(career.World(), *sheet.cup);
        firstLeg(CupService::FirstLegFor(*sheet.tie, career.state.clubId));
    }
    const PlayoffRun& playoff = career.state.playoff;
    if (match.playoff) setup.greatDay = PlayoffDay(career);
    if (!match.playoff || (playoff.twoLegs && playoff.leg == 0)) return;
    const auto tie = PlayerPlayoffTie(career);
    setup.knockout = tie != PlayoffService::PlayoffTie::Seed;
    setup.noExtraTime = tie == PlayoffService::PlayoffTie::PenaltiesOnly;
    setup.noPenalties = tie == PlayoffService::PlayoffTie::ExtraTimeThenSeed;
    if (playoff.twoLegs) firstLeg({playoff.firstLegFor, playoff.firstLegAgainst});
}

// What chance brings to a friendly, apart from whom it has brought as the opponent.
static Random FriendlyRandom(const Career& career) {
    constexpr int kMatchStream = 10;
    const int index = PreseasonService::FriendlyIndex(career.state.offseasonWeeksLeft);
    return PreseasonService::Rng(career.state, index + kMatchStream);
}

static void SetFriendly(Career& career, MatchSetup& setup) {
    const BalanceConfig& config = career.content.balance;
    setup.firstGoal = false;
    setup.injuryRiskMultiplier *= config.friendlyInjuryRisk;
    setup.xpMultiplier *= config.friendlyXpShare;
}

static std::shared_ptr<MatchSetup> MakeSetup(Career& career, const MatchInPlay& match) {
    const CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    auto setup = std::make_shared<MatchSetup>();
    SetHero(career, match, *setup);
    SetSides(career.World(), {state.clubId, match.opponentId, match.home, match.neutral},
             config.homeStrengthBonus, *setup);
    SetPeople(career, match, *setup);
    const ScoreSheet sheet = SheetOf(career, match);
    SetTie(career, match, sheet, *setup);
    setup->captain = state.captain;
    setup->tablePoints = sheet.fixture != nullptr;
    setup->assistConversionMultiplier = TrustService::TeamAssistMultiplier(state);
    if (match.League()) {
        setup->stakes = std::make_shared<SeasonStakes::Read>(StakesFor(career, match.opponentId));
        setup->greatDay = DayOfLeague(*setup->stakes);
    }
    if (!match.friendly)
        setup->mark = MatchMarkService::For(career.World(), state, match.opponentId);
    Random random = match.friendly ? FriendlyRandom(career) : MatchRandom(career, match.opponentId);
    setup->seed = random.Next();
    if (match.friendly) SetFriendly(career, *setup);
    if (!match.friendly && state.squadRole == SquadRole::Substitute) {
        setup->enterMinute =
            SquadService::SubEnterMinute(state.coachTrust, TrustService::Neutral, config, random);
        setup->replacingName = state.rival.name;
    }
    setup->episodeMean = TrustService::EpisodeMean(state, config);
    setup->decisionMoments = MatchEpisodes::Roll(
        setup->episodeMean, MatchEpisodes::Share(setup->enterMinute), config, random);
    std::optional<CoachBias> bias;
    if (state.coach.Exists()) bias = state.coach.bias;
    IssueMatchTasks(*setup, bias);
    return setup;
}

void SetUpClubMatch(Career& career, MatchInPlay& match) {
    const auto setup = MakeSetup(career, match);
    match.strengthGap = setup->opponentStrength - setup->teamStrength;
    match.greatDay = setup->greatDay;
    match.setup = setup;
    career.Kept<MatchBonus>() = {.due = !match.friendly, .league = match.League()};
    TelemetryEvents::MatchStarted(career, match);
}

}  // namespace GameFlow
