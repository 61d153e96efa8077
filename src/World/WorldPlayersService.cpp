#include "World/WorldPlayersService.h"

#include <algorithm>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Hero/CareerCreationRules.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "Season/CalendarService.h"
#include "Season/SeasonService.h"
#include "World/NewPlayers.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"
#include "World/WindowDeals.h"
#include "World/WorldRivalService.h"
#include "World/WorldTransfersService.h"
#include "World/WorldWindowService.h"

namespace WorldPlayersService {

constexpr double WinterShare = 1.0 / 3.0;
constexpr int WinterGapRelax = 6, FirstWinterGapRelax = 7;

// ---- A year ----

int GrowthFor(int age, Random& random) {
    if (age < 21) return random.Next(3, 6);
    if (age <= 23) return random.Next(2, 4);
    if (age <= 26) return 1;
    if (age <= 30) return 0;
    if (age <= 32) return -random.Next(1, 3);
    return age <= 34 ? -random.Next(2, 4) : -random.Next(3, 6);
}

double RetireChance(int age) {
    static constexpr double kFrom31[] = {0.03, 0.08, 0.2, 0.35, 0.55, 0.75, 0.9};
    if (age <= 30) return 0;
    return age >= 38 ? 1 : kFrom31[age - 31];
}

namespace {

// Great clubs buy from smaller ones, so these bring up better men than they need, and now and then
// a beginner. Above the greatest clubs there is nobody.
int SurplusOf(float clubStrength) {
    return RoundToInt(std::clamp((93 - clubStrength) / 2, 0.0f, 9.0f));
}
constexpr int YoungPercent = 2;  // of the newcomers, for each point of it

int GrowthLeft(int age, Random& random) {
    constexpr int kPrime = 26;
    int growth = 0;
    while (age < kPrime)
        growth += GrowthFor(++age, random);
    return growth;
}

// Gives the places of those who leave to new people, whose names nobody bears.
struct Successors {
    const YearInput& input;
    Random& random;
    ScorerService::Names taken;

    explicit Successors(const YearInput& input, Random& random) : input(input), random(random) {
        for (const ScorerState& player : input.ctx.world->scorers)
            taken.insert(player.name);
        for (const RetiredStar& star : input.ctx.world->retiredStars)
            taken.insert(star.player.name);
    }

    std::string Numbered(const std::string& name) {
        size_t number = taken.size() + 1;
        while (!taken.insert(name + " " + std::to_string(number)).second)
            ++number;
        return name + " " + std::to_string(number);
    }

    std::string FreshName(const NameBankDef& bank) {
        constexpr int kTries = 60;
        std::string base;
        for (int tries = 0; tries < kTries && bank.IsUsable(); ++tries) {
            const std::string name = bank.RandomName(random);
            if (CareerCreationRules::SameLastName(name, input.heroLastName)) continue;
            if (taken.insert(name).second) return name;
            if (base.empty()) base = name;
        }
        return Numbered(base.empty() ? L::F("Игрок {0}", taken.size() + 1) : base);
    }

    void Replace(ScorerState& place) {
        const WorldContext& ctx = input.ctx;
        const SquadLayout& layout = SquadLayout::ForShare(place.share);
        const int slot = layout.SlotOf(place.share);
        const float strength = ctx.Strength(place.clubId);
        ScorerState fresh;
        fresh.clubId = place.clubId;
        fresh.share = place.share;
        fresh.nat = PickNationality(ctx.CountryOfClub(place.clubId), *ctx.def, random);
        const CountryDef* country = ctx.def->FindCountry(fresh.nat);
        const bool ownBank = country && country->nameBank.IsUsable();
        fresh.name =
            FreshName(ownBank ? country->nameBank
                              : ScorerService::BankFor(ctx, place.clubId, input.fallbackBank));
        fresh.id = ctx.world->nextPlayerId++;
        const int surplus = SurplusOf(strength);
        const bool isYoung = random.Next(100) < YoungPercent * surplus;
        fresh.age = isYoung ? random.Next(17, 21) : random.Next(22, 26);
        const int grown = RoundToInt(strength) + layout.Offset(slot) + surplus + random.Next(-2, 3);
        fresh.ovr = ClampOvr(grown - GrowthLeft(fresh.age, random));
        place = std::move(fresh);
    }
};

// Whom the last season has made the best of the world.
int GoldenBallOf(const CareerState* career) {
    if (!career || career->history.empty()) return 0;
    const auto& race = career->history.back().ballonDorTop;
    return race.empty() ? 0 : race.front().playerId;
}

// The season's goals become career goals; who is too old will leave.
void Age(WorldTransfersService::Window& window, WorldState& world, Random& random) {
    for (ScorerState& player : world.scorers) {
        if (player.id == 0) continue;
        player.cGoals += player.goals;
        player.cAssists += player.assists;
        ++player.age;
        player.ovr = ClampOvr(player.ovr + GrowthFor(player.age, random));
        if (random.NextDouble() < RetireChance(player.age)) window.Leave(player);
    }
}

WorldTransfersService::Window OpenWindow(const YearInput& input) {
    WorldTransfersService::Window window(input.ctx, input.config, input.career, input.heroLastName);
    window.moved = WorldRivalService::Pinned(*input.ctx.world, input.career);
    return window;
}

// A club buys somebody for a place that is left, or trains him.
void FillPlaces(WorldTransfersService::Window& window, Successors& successors, Random& random) {
    for (ScorerState* leaving : window.leavingOrder) {
        ScorerState* vacant = WorldTransfersService::Purchase(window, *leaving, random);
        ScorerState& place = vacant ? *vacant : *leaving;
        successors.Replace(place);
        window.moved.insert(place.id);
    }
}

// The hero knows at once whether his rival goes on.
void SettleRival(const YearInput& input) {
    const auto pinned = WorldRivalService::Pinned(*input.ctx.world, input.career);
    for (WindowDeal& deal : input.ctx.world->window.deals)
        if (FirstOf(deal.slots,
                    [&](const WindowSlot& slot) { return pinned.contains(slot.beforeId); }))
            WorldWindowService::Execute(input.ctx, deal, input.career, input.heroLastName);
}

}  // namespace

void Summer(const YearInput& input, int closedSeason, Random& random) {
    WorldState& world = *input.ctx.world;
    if (!world.livingPlayers) return;
    world.retiredThisSummer.clear();
    RememberLeader(world, input.career);
    Successors successors(input, random);
    WorldTransfersService::Window window = OpenWindow(input);
    window.goldenBall = GoldenBallOf(input.career);
    Age(window, world, random);
    const auto before = WorldWindowService::Snapshot(world);
    WorldTransfersService::Down(window, 1.0, true, 0, random);
    FillPlaces(window, successors, random);
    WorldTransfersService::Up(window, -1, 0, random);
    WorldWindowService::Capture(
        world, before,
        {CalendarService::SummerWindow, closedSeason, window.log, HeroClubs(input.career)});
    SettleRival(input);
}

bool FirstWinter(const WorldState& world) {
    return std::none_of(world.scorers.begin(), world.scorers.end(),
                        [](const ScorerState& player) { return player.moves >= 1; });
}

void Winter(const YearInput& input, int season, Random& random) {
    WorldState& world = *input.ctx.world;
    if (!world.livingPlayers || WorldWindowService::AnyPending(world)) return;
    world.transfersThisWinter.clear();
    world.winterWeek = input.career ? input.career->week : 0;
    const int gapRelax = FirstWinter(world) ? FirstWinterGapRelax : WinterGapRelax;
    WorldTransfersService::Window window = OpenWindow(input);
    const auto before = WorldWindowService::Snapshot(world);
    WorldTransfersService::Down(window, WinterShare, false, gapRelax, random);
    WorldTransfersService::Up(window, WorldTransfersService::UpChance * WinterShare, gapRelax,
                              random);
    WorldWindowService::Capture(world, before,
                                {CalendarService::WinterWindow, season, window.log, {}});
}

void RememberLeader(WorldState& world, const CareerState* career) {
    world.leaderClubId.clear();
    world.leaderName.clear();
    world.leaderId = 0;
    if (!career || career->clubId.empty()) return;
    const int rivalId = career->rival.playerId;
    for (const ScorerState* player : ScorerService::SquadOf(world, career->clubId)) {
        if (rivalId > 0 && player->id == rivalId) continue;
        world.leaderClubId = career->clubId;
        world.leaderName = player->name;
        world.leaderId = player->id;
        return;
    }
}

std::unordered_set<std::string> HeroClubs(const CareerState* career) {
    std::unordered_set<std::string> clubs;
    if (!career) return clubs;
    clubs.insert(career->clubId);
    for (const auto& season : career->history)
        clubs.insert(season.clubId);
    clubs.erase("");
    return clubs;
}

// ---- The past ----

std::vector<RetiredStar> RetirementNews(std::vector<RetiredStar> candidates,
                                        const CareerState* career, const WorldContext& ctx) {
    const auto heroClubs = HeroClubs(career);
    const LeagueState* division = career ? ctx.DivisionOfClub(career->clubId) : nullptr;
    constexpr int kNoNews = 4;
    const auto rank = [&](const ScorerState& player) {
        if (player.balls > 0) return 0;
        if (player.top3 > 0) return 1;
        if (heroClubs.contains(player.clubId)) return 2;
        const bool awarded = player.boots + player.pots > 0;
        return division && awarded && ctx.DivisionOfClub(player.clubId) == division ? 3 : kNoNews;
    };
    std::erase_if(candidates,
                  [&](const RetiredStar& star) { return rank(star.player) == kNoNews; });
    std::stable_sort(candidates.begin(), candidates.end(),
                     [&](const RetiredStar& a, const RetiredStar& b) {
                         return std::pair(rank(a.player), -a.player.cGoals) <
                                std::pair(rank(b.player), -b.player.cGoals);
                     });
    if (candidates.size() > RetirementNewsLimit) candidates.resize(RetirementNewsLimit);
    return candidates;
}

void KeepLife(const WorldState& old, WorldState& fresh) {
    if (!old.livingPlayers) return;
    fresh.fullSquads = old.fullSquads;
    fresh.livingPlayers = true;
    fresh.nextPlayerId = std::max(fresh.nextPlayerId, old.nextPlayerId);
    fresh.retiredStars = old.retiredStars;
}

}  // namespace WorldPlayersService
