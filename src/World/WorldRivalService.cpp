#include "World/WorldRivalService.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "Context/GameCalendar.h"
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Hero/CareerCreationRules.h"
#include "Match/MatchScorer.h"
#include "Platform/Hash.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"
#include "World/WindowDeals.h"
#include "World/WorldTransfersService.h"

namespace WorldRivalService {

constexpr int StrengthBand = 6;  // how far he may be from the club's usual man

// What a draw is for: one more draw for one purpose changes no other.
enum class Salt { Bind = 1, Depart, Upgrade, DepartAnywhere, AfterSummer };

static Random Rng(const CareerState& career, Salt salt) {
    const auto week = static_cast<uint32_t>(career.week + 31 * career.season);
    const uint32_t place = Hash::Fnv1a(career.clubId) + 31 * week + 506447;
    return Random(static_cast<int32_t>(static_cast<uint32_t>(salt) + 31 * place));
}

bool Active(const WorldState& world) {
    return world.livingPlayers;
}

int SlotForPosition(std::string_view positionId, const WorldState& world) {
    return SquadLayout::Of(&world).SlotForHero(positionId);
}

// ---- Who he is ----

static ScorerState* InClub(WorldState& world, const std::string& clubId, int playerId) {
    if (playerId < 1) return nullptr;
    for (ScorerState* player : ScorerService::SquadOf(world, clubId))
        if (player->id == playerId) return player;
    return nullptr;
}

// Who fills the hero's place in the squad; none when he is only a name.
static ScorerState* PlaceHolder(const Hero& hero) {
    WorldState& world = *hero.ctx.world;
    const int share = SquadLayout::Of(&world).Share(SlotForPosition(hero.positionId, world));
    ScorerState* player = ScorerService::PlayerAt(world, hero.career.clubId, share);
    return player && player->id != 0 ? player : nullptr;
}

static bool IsNamesake(const Hero& hero, const ScorerState& player) {
    return CareerCreationRules::SameLastName(player.name, hero.lastName) ||
           CareerCreationRules::SameLastName(player.name, Text::Surname(hero.career.coach.name));
}

// Somebody who could fill the place of another club's player, as far as names and the window go.
static bool CanReplace(const Hero& hero, const ScorerState& player, const ScorerState& seat,
                       const std::unordered_set<int>& pending) {
    return player.id != 0 && player.share == seat.share && player.clubId != seat.clubId &&
           !pending.contains(player.id) && !IsNamesake(hero, player);
}

// A namesake changes places with a player of about his level. It isn't a transfer.
static void SwapAway(const Hero& hero, ScorerState& seat, Random random) {
    constexpr int kCloseEnough = 5;
    WorldState& world = *hero.ctx.world;
    const size_t count = world.scorers.size();
    const auto start = static_cast<size_t>(random.Next(static_cast<int>(count)));
    const auto pending = WorldWindowService::PendingIds(world);
    const auto distance = [&](const ScorerState& player) {
        return std::abs(player.ovr - seat.ovr);
    };
    ScorerState* best = nullptr;
    for (size_t i = 0; i < count && !(best && distance(*best) < kCloseEnough); ++i) {
        ScorerState& player = world.scorers[(start + i) % count];
        if (CanReplace(hero, player, seat, pending) &&
            (!best || distance(player) < distance(*best)))
            best = &player;
    }
    if (!best) return;
    const ScorerState namesake = seat;
    WorldTransfersService::CopyPerson(*best, seat);
    WorldTransfersService::CopyPerson(namesake, *best);
}

// Who fills the place now, and may be the hero's rival.
static ScorerState* NextRival(const Hero& hero, Salt salt) {
    ScorerState* seat = PlaceHolder(hero);
    if (seat && IsNamesake(hero, *seat)) SwapAway(hero, *seat, Rng(hero.career, salt));
    return seat;
}

void Bind(const Hero& hero) {
    if (!Active(*hero.ctx.world)) return;
    const ScorerState* seat = NextRival(hero, Salt::Bind);
    if (!seat) return;
    RivalState& rival = hero.career.rival;
    rival.name = seat->name;
    rival.playerId = seat->id;
    rival.incomingId = 0;
    rival.strengthSynced = true;
    SyncStrength(hero);
}

bool PersonMissing(WorldState& world, const CareerState& career) {
    const int playerId = career.rival.playerId;
    return Active(world) && playerId > 0 && !InClub(world, career.clubId, playerId);
}

std::unordered_set<int> Pinned(const WorldState& world, const CareerState* career) {
    std::unordered_set<int> ids;
    if (!career || !Active(world)) return ids;
    for (const int id : {career->rival.playerId, career->rival.incomingId})
        if (id > 0) ids.insert(id);
    return ids;
}

// ---- His level ----

bool StrengthLive(const WorldState& world, const CareerState& career) {
    return Active(world) && career.rival.playerId > 0;
}

void SyncStrength(const Hero& hero) {
    RivalState& rival = hero.career.rival;
    const ScorerState* player = Active(*hero.ctx.world)
                                    ? InClub(*hero.ctx.world, hero.career.clubId, rival.playerId)
                                    : nullptr;
    if (!player) return;
    const float offset = hero.config.rivalStrengthOffset;
    const int usual = RoundToInt(hero.ctx.Strength(hero.career.clubId) - offset);
    const int level = player->ovr - SquadLayout::OffsetOf(player->share) - RoundToInt(offset);
    const int target = std::clamp(level, usual - StrengthBand, usual + StrengthBand);
    if (rival.strengthSynced) {
        rival.ovr = std::max(1, target + rival.ovrAdjust);
        return;
    }
    rival.ovrAdjust = rival.ovr - target;
    rival.strengthSynced = true;
}

// ---- In a match ----

std::vector<MatchScorer> TeamScorers(WorldState& world, const CareerState& career) {
    std::vector<MatchScorer> scorers = ScorerService::SquadForMatch(world, career.clubId);
    const RivalState& rival = career.rival;
    const int absentId = rival.incomingId > 0 ? rival.incomingId
                         : rival.IsInjured()  ? rival.playerId
                                              : 0;
    const ScorerState* absent = Active(world) ? InClub(world, career.clubId, absentId) : nullptr;
    if (absent)
        std::erase_if(scorers,
                      [&](const MatchScorer& scorer) { return scorer.name == absent->name; });
    return scorers;
}

std::string MatchRival(WorldState& world, const CareerState& career) {
    if (!Active(world) || career.rival.IsInjured()) return {};
    const ScorerState* player = InClub(world, career.clubId, career.rival.playerId);
    return player ? player->name : std::string();
}

// ---- When he goes ----

std::string AfterSummer(const Hero& hero) {
    WorldState& world = *hero.ctx.world;
    RivalState& rival = hero.career.rival;
    const std::string& club = hero.career.clubId;
    if (!Active(world)) return {};
    if (rival.incomingId > 0 && !InClub(world, club, rival.incomingId)) {
        const ScorerState* successor = PlaceHolder(hero);
        rival.incomingId = successor ? successor->id : 0;
    }
    if (rival.playerId < 1 || InClub(world, club, rival.playerId)) return {};
    if (!NextRival(hero, Salt::AfterSummer)) return {};
    // The new one has neither sat on the bench nor been hurt here.
    const RivalState old = std::exchange(rival, {});
    rival.ovrAdjust = old.ovrAdjust;
    Bind(hero);
    return L::F("{0} завершил карьеру. На твою позицию пришёл {1}.", old.name, rival.name);
}

namespace {

using Fit = std::function<bool(const ScorerState&)>;
using Cost = std::function<float(const ScorerState&)>;  // the lowest is chosen

ScorerState* Pick(const Hero& hero, const ScorerState& seat, Salt salt, const Fit& fits,
                  const Cost& cost) {
    constexpr size_t kLookedAt = 200;
    WorldState& world = *hero.ctx.world;
    const auto pinned = Pinned(world, &hero.career);
    const auto pending = WorldWindowService::PendingIds(world);
    std::vector<ScorerState*> candidates;
    for (ScorerState& player : world.scorers)
        if (CanReplace(hero, player, seat, pending) && !pinned.contains(player.id) && fits(player))
            candidates.push_back(&player);
    if (candidates.empty()) return nullptr;
    Rng(hero.career, salt).Shuffle(candidates);
    candidates.resize(std::min(candidates.size(), kLookedAt));
    return *std::min_element(
        candidates.begin(), candidates.end(),
        [&](const ScorerState* a, const ScorerState* b) { return cost(*a) < cost(*b); });
}

Move Exchange(const Hero& hero, ScorerState* partner, ScorerState& seat) {
    if (!partner) return {};
    std::vector<TransferRecord> moves;
    WorldTransfersService::Exchange(*partner, seat, hero.ctx, hero.config, moves);
    if (hero.ctx.DivisionOfClub(partner->clubId) != hero.ctx.DivisionOfClub(seat.clubId))
        for (ScorerState* moved : {partner, &seat})
            moved->LeaveLeague();
    for (TransferRecord& move : moves) {
        move.day = GameCalendar::TodayOf(&hero.career);
        WorldTransfersService::Book(*hero.ctx.world, move);
    }
    return {partner->clubId, &seat};
}

}  // namespace

constexpr float kSameLevel = 4;  // of what two clubs expect of a place

Move Depart(const Hero& hero) {
    WorldState& world = *hero.ctx.world;
    ScorerState* seat =
        Active(world) ? InClub(world, hero.career.clubId, hero.career.rival.playerId) : nullptr;
    if (!seat) return {};
    const int slot = SquadLayout::SlotOfShare(seat->share);
    const Cost distance = [&](const ScorerState& player) {
        return std::fabs(WorldTransfersService::SlotExpected(hero.ctx, player.clubId, slot) -
                         static_cast<float>(seat->ovr));
    };
    ScorerState* partner = Pick(
        hero, *seat, Salt::Depart,
        [&](const ScorerState& player) { return distance(player) <= kSameLevel; }, distance);
    if (!partner)
        partner = Pick(
            hero, *seat, Salt::DepartAnywhere, [](const ScorerState&) { return true; }, distance);
    return Exchange(hero, partner, *seat);
}

Move Upgrade(const Hero& hero, int oldPlayerId) {
    WorldState& world = *hero.ctx.world;
    ScorerState* seat = Active(world) ? InClub(world, hero.career.clubId, oldPlayerId) : nullptr;
    if (!seat) return {};
    const int slot = SquadLayout::SlotOfShare(seat->share);
    const auto expected = [&](const std::string& clubId) {
        return WorldTransfersService::SlotExpected(hero.ctx, clubId, slot);
    };
    const float own = expected(hero.career.clubId);
    ScorerState* partner = Pick(
        hero, *seat, Salt::Upgrade,
        [&](const ScorerState& player) {
            return player.ovr > seat->ovr && std::fabs(expected(player.clubId) - own) <= kSameLevel;
        },
        [](const ScorerState& player) { return -static_cast<float>(player.ovr); });
    return Exchange(hero, partner, *seat);
}

}  // namespace WorldRivalService
