#include "World/WorldTransfersService.h"

#include <algorithm>
#include <limits>
#include <span>

#include "Context/GameCalendar.h"
#include "Context/WorldContext.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Hero/CareerCreationRules.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "World/ClubFinanceService.h"
#include "World/PlayerPast.h"
#include "World/PlayerValueService.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"
#include "World/WindowDeals.h"
#include "World/WorldRecordService.h"

namespace WorldTransfersService {

constexpr int UpGap = 10;       // so much above his place a young player has outgrown his club
constexpr int DownGap = 12;     // so much below it a veteran steps down
constexpr int PurchaseGap = 4;  // how far below the place a bought player may be
constexpr int MaxUpAge = 29, MinDownAge = 30;
constexpr float LevelWindow = 4;  // of club strengths that are looked through
constexpr double HomeChance = 0.7, StarHomeChance = 0.4;
constexpr int StarOvr = 80;
constexpr int AbroadMinPrestige = 3;
constexpr size_t MostTargets = 16;

using Levels = std::vector<const ClubLevel*>;

// ---- The window ----

Window::Window(const WorldContext& ctx, const BalanceConfig& config, const CareerState* career,
               std::string heroLastName)
    : ctx(ctx),
      config(config),
      heroClubId(career ? career->clubId : ""),
      heroLastName(std::move(heroLastName)) {
    for (const LeagueState& division : ctx.world->divisions)
        for (const std::string& club : division.clubIds) {
            const ClubFinanceLevel finance = ClubFinanceService::Level(*ctx.world, club);
            levels.push_back({club, ctx.Strength(club), ctx.CountryOfClub(club),
                              ScorerService::SquadOf(*ctx.world, club),
                              ClubFinanceService::CanBuy(finance),
                              ClubFinanceService::BuysFirst(finance)});
        }
    std::stable_sort(levels.begin(), levels.end(), [](const ClubLevel& a, const ClubLevel& b) {
        return a.strength != b.strength ? a.strength < b.strength : a.id < b.id;
    });
}

void Window::Leave(ScorerState& player) {
    if (player.id != goldenBall && leaving.insert(&player).second) leavingOrder.push_back(&player);
}

static std::span<const ClubLevel> Near(const Window& window, float lowest, float highest) {
    const ClubLevel *begin = window.levels.data(), *end = begin + window.levels.size();
    const auto first = std::lower_bound(
        begin, end, lowest,
        [](const ClubLevel& level, float strength) { return level.strength < strength; });
    const auto last = std::upper_bound(
        first, end, highest,
        [](float strength, const ClubLevel& level) { return strength < level.strength; });
    return {first, last};
}

// The clubs whose level is a player's own.
static std::span<const ClubLevel> Fitting(const Window& window, const ScorerState& player) {
    const auto strength = static_cast<float>(player.ovr - SquadLayout::OffsetOf(player.share));
    return Near(window, strength - LevelWindow, strength + LevelWindow);
}

// Of the clubs that `suit`, those at home and those abroad, the ones with money first.
template <class Suits>
static Levels Preferred(std::span<const ClubLevel> near, Suits suits, const CountryDef* home,
                        bool stayHome, Random& random) {
    Levels domestic, abroad;
    domestic.reserve(near.size());
    abroad.reserve(near.size());
    for (const ClubLevel& level : near) {
        const bool isHome = level.country == home;
        if (!level.country || (!isHome && level.country->prestige < AbroadMinPrestige)) continue;
        if (suits(level)) (isHome ? domestic : abroad).push_back(&level);
    }
    for (Levels* levels : {&domestic, &abroad}) {
        random.Shuffle(*levels);
        std::stable_partition(levels->begin(), levels->end(),
                              [](const ClubLevel* level) { return level->buysFirst; });
    }
    Levels &first = stayHome ? domestic : abroad, &second = stayHome ? abroad : domestic;
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

// Whether he is a person, and nothing has happened to him in this window yet.
static bool IsFree(const Window& window, const ScorerState& player) {
    return player.id != 0 && !window.moved.contains(player.id) && !window.leaving.contains(&player);
}

// Who fills a place of a club, when he is free.
static ScorerState* FreePlayer(const Window& window, const ClubLevel& club, int share) {
    for (ScorerState* player : club.squad)
        if (player->share == share) return IsFree(window, *player) ? player : nullptr;
    return nullptr;
}

// ---- Moves ----

float SlotExpected(const WorldContext& ctx, const std::string& clubId, int slot) {
    return ctx.Strength(clubId) + static_cast<float>(SquadLayout::Of(ctx.world).Offset(slot));
}

int64_t Fee(const ScorerState& player, float buyerExpected, float sellerExpected,
            const BalanceConfig& config) {
    const int64_t value = PlayerValueService::ValueOf(player.ovr, player.age,
                                                      SquadLayout::RoleOf(player.share), config);
    const double gap = static_cast<double>(std::max(0.0f, buyerExpected - sellerExpected));
    const double premium = std::min(0.3, gap / 30);
    if (premium == 0) return value;
    return RoundToInt64((1 + premium) * static_cast<double>(value) / 1000) * 1000;
}

bool CanJoin(const ScorerState& player, const std::string& clubId, const std::string& heroClubId,
             const std::string& heroLastName) {
    return heroClubId.empty() || clubId != heroClubId ||
           !CareerCreationRules::SameLastName(player.name, heroLastName);
}

static bool CanJoin(const Window& window, const ScorerState& player, const std::string& clubId) {
    return CanJoin(player, clubId, window.heroClubId, window.heroLastName);
}

void CopyPerson(const ScorerState& from, ScorerState& to) {
    ScorerState person = from;
    person.clubId = to.clubId;
    person.share = to.share;
    person.lf = to.lf;
    to = std::move(person);
}

// The seat holds the person who has just come.
static void Arrive(ScorerState& seat, const std::string& fromClubId, int64_t fee,
                   std::vector<TransferRecord>& log) {
    WorldPlayersService::AddTrail(seat, fromClubId);
    ++seat.moves;
    const auto thousands =
        static_cast<int>(std::min<int64_t>(fee / 1000, std::numeric_limits<int>::max()));
    if (seat.bestFee < thousands) {
        seat.bestFee = thousands;
        seat.bestAt = seat.moves;
    }
    log.push_back({seat.id, seat.name, fromClubId, seat.clubId, fee, 0});
}

void Exchange(ScorerState& up, ScorerState& down, const WorldContext& ctx,
              const BalanceConfig& config, std::vector<TransferRecord>& log) {
    const int slot = SquadLayout::SlotOfShare(up.share);
    const float seller = SlotExpected(ctx, up.clubId, slot);
    const float buyer = SlotExpected(ctx, down.clubId, slot);
    const ScorerState rising = up;
    CopyPerson(down, up);
    CopyPerson(rising, down);
    Arrive(down, up.clubId, Fee(down, buyer, seller, config), log);
    Arrive(up, down.clubId, Fee(up, seller, buyer, config), log);
}

static void Swap(Window& window, ScorerState& up, ScorerState& down) {
    Exchange(up, down, window.ctx, window.config, window.log);
    window.moved.insert({up.id, down.id});
}

// What is expected of players at their places. They stand by clubs, so each club is asked once.
class Expected {
public:
    explicit Expected(const WorldContext& ctx) : ctx(ctx), layout(SquadLayout::Of(ctx.world)) {}

    float Of(const ScorerState& player) {
        if (player.clubId != clubId) {
            clubId = player.clubId;
            strength = ctx.Strength(clubId);
        }
        return strength + static_cast<float>(layout.Offset(SquadLayout::SlotOfShare(player.share)));
    }

private:
    const WorldContext& ctx;
    const SquadLayout& layout;
    std::string clubId;
    float strength = 0;
};

static bool HasOutgrown(const ScorerState& player, const ClubLevel& level) {
    const auto offset = static_cast<float>(SquadLayout::OffsetOf(player.share));
    return player.age <= MaxUpAge &&
           static_cast<float>(player.ovr) >= level.strength + offset + UpGap;
}

static unsigned BitOf(int share) {
    return 1u << SquadLayout::SlotOfShare(share);
}

// They are few, and every veteran looks through hundreds of clubs. Whoever comes to a place in this
// window has moved and is not free any more.
static void FindOutgrown(Window& window) {
    for (ClubLevel& level : window.levels)
        for (const ScorerState* player : level.squad)
            if (HasOutgrown(*player, level)) level.outgrown |= BitOf(player->share);
}

// A young player who has outgrown a club where the veteran fits, and who fits the veteran's.
static ScorerState* SuccessorOf(const Window& window, const ScorerState& veteran, float expected,
                                Random& random) {
    const auto offset = static_cast<float>(SquadLayout::OffsetOf(veteran.share));
    const unsigned place = BitOf(veteran.share);
    Levels levels;
    for (const ClubLevel& level : Fitting(window, veteran))
        levels.push_back(&level);
    random.Shuffle(levels);
    for (const ClubLevel* level : levels) {
        if (!(level->outgrown & place) || level->id == veteran.clubId ||
            level->strength + offset >= expected)
            continue;
        ScorerState* player = FreePlayer(window, *level, veteran.share);
        if (player && HasOutgrown(*player, *level) && CanJoin(window, *player, veteran.clubId) &&
            CanJoin(window, veteran, level->id))
            return player;
    }
    return nullptr;
}

void Down(Window& window, double swapChance, bool retire, int gapRelax, Random& random) {
    FindOutgrown(window);
    Expected places(window.ctx);
    for (ScorerState& veteran : window.ctx.world->scorers) {
        if (veteran.age < MinDownAge) continue;
        const float expected = places.Of(veteran);
        if (static_cast<float>(veteran.ovr) >= expected - static_cast<float>(DownGap - gapRelax) ||
            !IsFree(window, veteran) ||
            !ClubFinanceService::CanBuy(
                ClubFinanceService::Level(*window.ctx.world, veteran.clubId)))
            continue;
        if (swapChance < 1 && random.NextDouble() >= swapChance) continue;
        if (ScorerState* successor = SuccessorOf(window, veteran, expected, random))
            Swap(window, *successor, veteran);
        else if (retire)
            window.Leave(veteran);
    }
}

static void TryUp(Window& window, ScorerState& candidate, double upChance, Random& random) {
    WorldState& world = *window.ctx.world;
    const double chance =
        (upChance < 0 ? UpChance : upChance) *
        ClubFinanceService::UpChanceMul(ClubFinanceService::Level(world, candidate.clubId));
    if (window.moved.contains(candidate.id) || random.NextDouble() >= chance) return;

    const int slot = SquadLayout::SlotOfShare(candidate.share);
    const auto offset = static_cast<float>(SquadLayout::OffsetOf(candidate.share));
    const float own = SlotExpected(window.ctx, candidate.clubId, slot);
    const double drawn = random.NextDouble();
    const auto suits = [&](const ClubLevel& level) {
        return level.buys && level.strength + offset >= own + UpGap * 0.5f &&
               level.id != candidate.clubId;
    };
    const bool stayHome = drawn < (candidate.ovr >= StarOvr ? StarHomeChance : HomeChance);
    const Levels targets = Preferred(Fitting(window, candidate), suits,
                                     window.ctx.CountryOfClub(candidate.clubId), stayHome, random);
    for (size_t i = 0; i < std::min(targets.size(), MostTargets); ++i) {
        ScorerState* other = FreePlayer(window, *targets[i], candidate.share);
        if (other && other->ovr <= candidate.ovr && CanJoin(window, candidate, targets[i]->id) &&
            CanJoin(window, *other, candidate.clubId))
            return Swap(window, candidate, *other);
    }
}

void Up(Window& window, double upChance, int gapRelax, Random& random) {
    std::vector<ScorerState*> candidates;
    Expected places(window.ctx);
    for (ScorerState& player : window.ctx.world->scorers) {
        if (player.id == 0 || player.age > MaxUpAge) continue;
        const float expected = places.Of(player);
        if (static_cast<float>(player.ovr) >= expected + static_cast<float>(UpGap - gapRelax) &&
            !window.moved.contains(player.id))
            candidates.push_back(&player);
    }
    std::stable_sort(candidates.begin(), candidates.end(),
                     [](const ScorerState* a, const ScorerState* b) {
                         return a->ovr != b->ovr ? a->ovr > b->ovr : a->id < b->id;
                     });
    for (ScorerState* candidate : candidates)
        TryUp(window, *candidate, upChance, random);
}

ScorerState* Purchase(Window& window, ScorerState& leaving, Random& random) {
    WorldState& world = *window.ctx.world;
    const SquadLayout& layout = SquadLayout::Of(&world);
    const int slot = layout.SlotOf(leaving.share);
    const ClubFinanceLevel level = ClubFinanceService::Level(world, leaving.clubId);
    if (!world.livingPlayers || !ClubFinanceService::CanBuy(level)) return nullptr;
    if (!world.fullSquads && !layout.IsAttack(slot)) return nullptr;

    const float expected = SlotExpected(window.ctx, leaving.clubId, slot);
    const float strength = expected - static_cast<float>(layout.Offset(slot));
    const auto isAnother = [&](const ClubLevel& seller) { return seller.id != leaving.clubId; };
    const bool stayHome = random.NextDouble() < HomeChance;
    const Levels sellers = Preferred(Near(window, strength - 10, strength - 3), isAnother,
                                     window.ctx.CountryOfClub(leaving.clubId), stayHome, random);
    const auto bar =
        expected - static_cast<float>(PurchaseGap - ClubFinanceService::PurchaseBarShift(level));
    for (const ClubLevel* seller : sellers) {
        ScorerState* player = FreePlayer(window, *seller, leaving.share);
        if (!player || player->age < 21 || player->age > 27 ||
            static_cast<float>(player->ovr) < bar || !CanJoin(window, *player, leaving.clubId))
            continue;
        const float sellerExpected = SlotExpected(window.ctx, seller->id, slot);
        CopyPerson(*player, leaving);
        Arrive(leaving, seller->id, Fee(leaving, expected, sellerExpected, window.config),
               window.log);
        window.moved.insert(leaving.id);
        return player;
    }
    return nullptr;
}

bool Book(WorldState& world, const TransferRecord& move) {
    WorldWindowService::LogOf(world.window).push_back(move);
    const int64_t record = WorldRecordService::FeeRecord(world);
    WorldRecordService::Fee(world, {move.name, move.playerId, move.toClubId, move.fee,
                                    YearOf(GameCalendar::FromDay(move.day))});
    return WorldRecordService::FeeRecord(world) != record;
}

std::vector<TransferRecord> TransferNews(std::vector<TransferRecord> all, const CareerState* career,
                                         const WorldContext& ctx) {
    const std::string heroClub = career ? career->clubId : "";
    const LeagueState* division = heroClub.empty() ? nullptr : ctx.DivisionOfClub(heroClub);
    const auto rank = [&](const TransferRecord& move) {
        if (!heroClub.empty() && (move.toClubId == heroClub || move.fromClubId == heroClub))
            return 0;
        const bool near = division && (ctx.DivisionOfClub(move.toClubId) == division ||
                                       ctx.DivisionOfClub(move.fromClubId) == division);
        return near ? 1 : 2;
    };
    std::stable_sort(all.begin(), all.end(), [&](const TransferRecord& a, const TransferRecord& b) {
        return std::pair(rank(a), -a.fee) < std::pair(rank(b), -b.fee);
    });
    if (all.size() > TransferNewsLimit) all.resize(TransferNewsLimit);
    return all;
}

}  // namespace WorldTransfersService
