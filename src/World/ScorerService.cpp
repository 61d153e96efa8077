#include "World/ScorerService.h"

#include <algorithm>
#include <cstdlib>
#include <map>
#include <unordered_map>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Hero/CareerCreationRules.h"
#include "Match/MatchScorer.h"
#include "Platform/Random.h"
#include "Records/World.h"
#include "World/NewPlayers.h"
#include "World/SquadLayout.h"
#include "World/WindowDeals.h"

namespace ScorerService {

// ---- Finding a squad: asked for every fixture of the world ----

namespace {

struct Index {
    uint64_t world = 0;
    size_t players = 0;
    std::unordered_map<std::string, Squad> squads;
};

Index& Known() {
    static Index index;
    return index;
}

const Index& IndexOf(WorldState& world) {
    Index& index = Known();
    if (index.world == world.Serial() && index.players == world.scorers.size()) return index;
    index.squads.clear();
    for (ScorerState& player : world.scorers)
        index.squads[player.clubId].push_back(&player);
    index.world = world.Serial();
    index.players = world.scorers.size();
    return index;
}

}  // namespace

void InvalidateIndex() {
    Known().world = 0;
}

const Squad& SquadOf(WorldState& world, const std::string& clubId) {
    static const Squad none;
    const auto& squads = IndexOf(world).squads;
    const auto found = squads.find(clubId);
    return found == squads.end() ? none : found->second;
}

int SquadSize(WorldState& world, const std::string& clubId) {
    return static_cast<int>(SquadOf(world, clubId).size());
}

ScorerState* PlayerAt(WorldState& world, const std::string& clubId, int share) {
    for (ScorerState* player : SquadOf(world, clubId))
        if (player->share == share) return player;
    return nullptr;
}

int GoalShareOf(int share) {
    const SquadLayout& layout = SquadLayout::ForShare(share);
    return layout.Has(share) ? layout.GoalShare(layout.SlotOf(share)) : share;
}
int AssistShareOf(int share) {
    const SquadLayout& layout = SquadLayout::ForShare(share);
    return layout.Has(share) ? layout.AssistShare(layout.SlotOf(share)) : share;
}

// ---- Squads ----

const NameBankDef& BankFor(const WorldContext& ctx, const std::string& clubId,
                           const NameBankDef& fallback) {
    const CountryDef* country = ctx.CountryOfClub(clubId);
    return country && country->nameBank.IsUsable() ? country->nameBank : fallback;
}

std::string UniqueName(const NameBankDef& bank, Random& random, Names& used, NameDealer* dealer) {
    constexpr int kTries = 40;
    if (!bank.IsUsable()) return *used.insert(L::F("Игрок {0}", used.size() + 1)).first;
    for (int tries = 0; tries < kTries; ++tries) {
        const auto [name, isNew] = used.insert(dealer ? dealer->Next() : bank.RandomName(random));
        if (isNew) return *name;
    }
    return *used.insert(bank.RandomName(random) + " " + std::to_string(used.size() + 1)).first;
}

namespace {

// Deals out the players of a world, each with a name of his own.
struct SquadMaker {
    const WorldContext& ctx;
    const NameBankDef& fallback;
    Random& random;
    Names used;
    std::map<const NameBankDef*, NameDealer> dealers;

    void AddSquad(const std::string& clubId, int firstSlot) {
        WorldState& world = *ctx.world;
        const SquadLayout& layout = SquadLayout::Of(&world);
        const NameBankDef& clubBank = BankFor(ctx, clubId, fallback);
        for (int slot = firstSlot; slot < layout.Count(); ++slot) {
            ScorerState player;
            player.clubId = clubId;
            player.share = layout.Share(slot);
            const NameBankDef* bank = &clubBank;
            if (world.livingPlayers) {
                player.nat = WorldPlayersService::PickNationality(ctx.CountryOfClub(clubId),
                                                                  *ctx.def, random);
                const CountryDef* country = ctx.def->FindCountry(player.nat);
                if (country && country->nameBank.IsUsable()) bank = &country->nameBank;
            }
            player.name = UniqueName(*bank, random, used,
                                     &dealers.try_emplace(bank, bank, random).first->second);
            if (world.livingPlayers) {
                const int age = WorldPlayersService::StartAge(slot, random, layout);
                WorldPlayersService::Endow(player, ctx, slot, age, random);
            }
            world.scorers.push_back(std::move(player));
        }
    }
};

}  // namespace

void CreateSquads(const WorldContext& ctx, const NameBankDef& fallback, Random& random) {
    ctx.world->scorers.clear();
    SquadMaker maker{ctx, fallback, random, {}, {}};
    for (const LeagueState& division : ctx.world->divisions)
        for (const std::string& club : division.clubIds)
            maker.AddSquad(club, 0);
    InvalidateIndex();
}

void EnsureSquads(const WorldContext& ctx, const NameBankDef& fallback, Random& random) {
    WorldState& world = *ctx.world;
    if (world.scorers.empty()) return CreateSquads(ctx, fallback, random);
    SquadMaker maker{ctx, fallback, random, {}, {}};
    std::unordered_map<std::string, int> sizes;
    for (const ScorerState& player : world.scorers) {
        maker.used.insert(player.name);
        ++sizes[player.clubId];
    }
    for (const LeagueState& division : world.divisions)
        for (const std::string& club : division.clubIds)
            maker.AddSquad(club, sizes[club]);
    InvalidateIndex();
}

void ClearNamesakes(WorldState& world, const std::string& clubId, const std::string& lastName) {
    if (clubId.empty() || lastName.empty()) return;
    const std::unordered_set<int> pending = WorldWindowService::PendingIds(world);
    const auto isNamesake = [&](const ScorerState& player) {
        return CareerCreationRules::SameLastName(player.name, lastName);
    };
    for (ScorerState& player : world.scorers) {
        if (player.clubId != clubId || !isNamesake(player) || pending.contains(player.id)) continue;
        ScorerState* other = nullptr;  // of about his level
        for (ScorerState& candidate : world.scorers) {
            const auto distance = [&](const ScorerState& one) {
                return std::abs(one.ovr - player.ovr);
            };
            if (candidate.share == player.share && candidate.clubId != clubId &&
                (!other || distance(candidate) < distance(*other)) &&
                !pending.contains(candidate.id) && !isNamesake(candidate))
                other = &candidate;
        }
        if (!other) continue;
        std::swap(player.clubId, other->clubId);
        InvalidateIndex();
    }
}

// ---- Goals ----

void Distribute(const Squad& squad, const SquadLayout& layout, int goals, Random& random,
                const std::function<void(size_t)>& onGoal,
                const std::function<void(size_t)>& onAssist) {
    int goalShares = layout.UnnamedShare, assistShares = layout.UnnamedAssistShare;
    for (const ScorerState* player : squad) {
        goalShares += GoalShareOf(player->share);
        assistShares += AssistShareOf(player->share);
    }
    if (goalShares < 1 || assistShares < 1) return;
    // Behind the last for somebody without a name.
    const auto draw = [&](auto shareOf, int total) {
        const auto* drawn = random.ByWeight(
            squad, [&](const ScorerState* player) { return shareOf(player->share); }, total);
        return drawn ? static_cast<size_t>(drawn - squad.data()) : squad.size();
    };
    for (int goal = 0; goal < goals; ++goal) {
        const size_t scorer = draw(GoalShareOf, goalShares);
        if (scorer < squad.size()) onGoal(scorer);
        if (random.Next(100) < UnassistedPercent) continue;
        const size_t provider = draw(AssistShareOf, assistShares);
        if (provider < squad.size() && provider != scorer) onAssist(provider);
    }
}

void CreditGoals(WorldState& world, const std::string& clubId, int goals, Random& random) {
    const Squad& squad = SquadOf(world, clubId);
    if (goals <= 0 || squad.empty()) return;
    Distribute(
        squad, SquadLayout::Of(&world), goals, random,
        [&](size_t scorer) { ++squad[scorer]->goals; },
        [&](size_t provider) { ++squad[provider]->assists; });
}

void CreditNamedGoal(WorldState& world, const std::string& clubId, const std::string& scorer,
                     const std::string& assistant) {
    for (ScorerState* player : SquadOf(world, clubId)) {
        if (!scorer.empty() && player->name == scorer) ++player->goals;
        if (!assistant.empty() && player->name == assistant) ++player->assists;
    }
}

std::vector<MatchScorer> SquadForMatch(WorldState& world, const std::string& clubId) {
    std::vector<MatchScorer> scorers;
    for (const ScorerState* player : SquadOf(world, clubId))
        scorers.push_back({player->name, GoalShareOf(player->share), AssistShareOf(player->share)});
    return scorers;
}

template <class Merits>
static Squad Top(WorldState& world, const LeagueState& division, int limit, Merits merits) {
    Squad players;
    for (const std::string& club : division.clubIds) {
        const Squad& squad = SquadOf(world, club);
        players.insert(players.end(), squad.begin(), squad.end());
    }
    const size_t asked =
        limit > 0 ? std::min(players.size(), static_cast<size_t>(limit)) : players.size();
    std::partial_sort(players.begin(), players.begin() + static_cast<std::ptrdiff_t>(asked),
                      players.end(), [&](const ScorerState* a, const ScorerState* b) {
                          const auto first = merits(*a), second = merits(*b);
                          return first != second ? first > second : a->name < b->name;
                      });
    players.resize(asked);
    return players;
}

Squad TopScorers(WorldState& world, const LeagueState& division, int limit) {
    return Top(world, division, limit,
               [](const ScorerState& player) { return std::pair(player.goals, player.assists); });
}
Squad TopAssists(WorldState& world, const LeagueState& division, int limit) {
    return Top(world, division, limit,
               [](const ScorerState& player) { return std::pair(player.assists, player.goals); });
}

void ResetSeason(WorldState& world) {
    for (ScorerState& player : world.scorers)
        player.goals = player.assists = player.leftGoals = player.leftAssists = 0;
}

}  // namespace ScorerService
