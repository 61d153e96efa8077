#include "World/WorldPlayersService.h"

#include <algorithm>
#include <array>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Hero/SquadService.h"
#include "Honours/SeasonScoreService.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "Season/CalendarService.h"
#include "Season/SeasonService.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"
#include "World/WorldRivalService.h"
#include "World/WorldTransfersService.h"
#include "World/WorldWindowService.h"

namespace WorldPlayersService {

constexpr int FirstAge = 18;
constexpr std::array AgeWeights = {1, 2, 3, 4, 5, 6, 7, 7, 8, 8, 8, 8, 7, 6, 5, 3, 2};
constexpr double WinterShare = 1.0 / 3.0;
constexpr int WinterGapRelax = 6, FirstWinterGapRelax = 7;
constexpr size_t TrailLimit = 4;

static int Clamp(int ovr) {
    return std::clamp(ovr, MinOvr, MaxOvr);
}

// ---- A new player ----

std::string PickNationality(const CountryDef* clubCountry, const WorldDef& world, Random& random) {
    if (!clubCountry) return {};
    const int foreignPercent = clubCountry->prestige > 3 ? 30 : clubCountry->prestige == 3 ? 15 : 5;
    if (random.Next(100) >= foreignPercent) return clubCountry->id;
    const auto weight = [&](const CountryDef& country) {
        const bool foreign = country.HasLeagues() && country.id != clubCountry->id;
        return foreign ? std::max(1, country.prestige) : 0;
    };
    const CountryDef* drawn = random.ByWeight(world.countries, weight);
    return drawn ? drawn->id : clubCountry->id;
}

int StartAge(int slot, Random& random, const SquadLayout& layout) {
    auto weights = AgeWeights;
    if (layout.IsAttack(slot))  // forwards are more often in their prime
        for (int age = 23; age <= 30; ++age) {
            int& weight = weights[static_cast<size_t>(age - FirstAge)];
            weight = weight * 3 / 2;
        }
    const auto* drawn = random.ByWeight(weights, [](int weight) { return weight; });
    return FirstAge + static_cast<int>(drawn - weights.data());
}

bool HasUncountedPast(int age, int season) {
    return age - (season - 1) >= FirstAge;
}

static int AgeOffset(int age) {
    if (age < 21) return -6;
    if (age <= 23) return -3;
    if (age <= 26) return -1;
    if (age <= 30) return 0;
    return age <= 32 ? -1 : -3;
}

int StartOvr(float clubStrength, int slot, int age, Random& random, const SquadLayout& layout) {
    return Clamp(RoundToInt(clubStrength) + layout.Offset(slot) + AgeOffset(age) +
                 random.Next(-3, 4));
}

void Endow(ScorerState& player, const WorldContext& ctx, int slot, int age, Random& random) {
    player.id = ctx.world->nextPlayerId++;
    player.age = age;
    player.ovr =
        StartOvr(ctx.Strength(player.clubId), slot, age, random, SquadLayout::Of(ctx.world));
}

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

bool IsNotable(const ScorerState& player) {
    return player.balls > 0 || player.top3 > 0 || player.boots > 0 || player.pots > 0 ||
           player.cGoals >= 150;
}

namespace {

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
            if (SquadService::SameLastName(name, input.heroLastName)) continue;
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
        if (layout.IsAttack(slot)) {
            fresh.age = random.Next(21, 28);
            fresh.ovr = Clamp(RoundToInt(strength) + layout.Offset(slot) + random.Next(-2, 3));
        } else {
            fresh.age = random.Next(17, 21);
            fresh.ovr = StartOvr(strength, slot, fresh.age, random, layout);
        }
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
        player.ovr = Clamp(player.ovr + GrowthFor(player.age, random));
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

void Archive(WorldState& world, RetiredStar star) {
    auto& stars = world.retiredStars;
    stars.push_back(std::move(star));
    if (stars.size() <= ArchiveLimit) return;
    // The earliest to retire is forgotten first, but a player of the year last of all.
    const auto forgotten = std::min_element(
        stars.begin(), stars.end(), [](const RetiredStar& a, const RetiredStar& b) {
            const auto order = [](const RetiredStar& of) {
                return std::pair(of.player.balls > 0, of.player.balls > 0 ? 0 : of.season);
            };
            return order(a) < order(b);
        });
    stars.erase(forgotten);
}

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

std::vector<std::string> TopDivisionIds(const WorldContext& ctx) {
    std::vector<std::string> ids;
    for (const LeagueState& division : ctx.world->divisions)
        if (SeasonService::CountryOfTopDivision(*ctx.def, division.leagueId))
            ids.push_back(division.leagueId);
    return ids;
}

static ScorerState* ById(WorldState& world, const SeasonScoreService::Line* line) {
    if (!line || line->isPlayer || line->playerId < 1) return nullptr;
    for (ScorerState& player : world.scorers)
        if (player.id == line->playerId) return &player;
    return nullptr;
}

void CountAwards(WorldState& world, const SeasonAwards& awards) {
    if (!world.livingPlayers) return;
    if (awards.topDivisionIds) {
        const auto& top = *awards.topDivisionIds;
        for (const LeagueState& division : world.divisions) {
            if (division.leagueId == awards.heroBootDivisionId || !Contains(top, division.leagueId))
                continue;
            const auto best = ScorerService::TopScorers(world, division, 1);
            if (!best.empty() && best[0]->id > 0 && best[0]->goals > 0) ++best[0]->boots;
        }
    }
    if (ScorerState* player = ById(world, awards.playerOfSeason)) ++player->pots;
    const size_t honoured = awards.ballonDor ? std::min<size_t>(3, awards.ballonDor->size()) : 0;
    for (size_t place = 0; place < honoured; ++place)
        if (ScorerState* player = ById(world, &(*awards.ballonDor)[place]))
            ++(place == 0 ? player->balls : player->top3);
}

void KeepLife(const WorldState& old, WorldState& fresh) {
    if (!old.livingPlayers) return;
    fresh.fullSquads = old.fullSquads;
    fresh.livingPlayers = true;
    fresh.nextPlayerId = std::max(fresh.nextPlayerId, old.nextPlayerId);
    fresh.retiredStars = old.retiredStars;
}

void AddTrail(ScorerState& player, const std::string& clubId) {
    if (clubId.empty()) return;
    std::vector<std::string> clubs;
    if (!player.trail.empty()) clubs = Text::Split(player.trail, ';');
    clubs.push_back(clubId);
    if (clubs.size() > TrailLimit)
        clubs.erase(clubs.begin(), clubs.end() - static_cast<std::ptrdiff_t>(TrailLimit));
    player.trail = Text::Join(clubs, ";");
}

}  // namespace WorldPlayersService
