#include "Season/NationsLeagueService.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <set>

#include "Context/GameCalendar.h"
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/NamePackService.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/World.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/NationalCampaigns.h"

namespace NationsLeagueService {

constexpr std::string_view kTiers = "ABCD";
constexpr const char* kDisplayName = "Лига наций";
constexpr Confederation kConfederations[] = {Confederation::Uefa, Confederation::Concacaf};

using Ids = NationsService::Ids;

// ---- Names ----

std::string IdOf(Confederation confederation) {
    return confederation == Confederation::Uefa ? "nl_uefa" : "nl_concacaf";
}
std::string NameOf(std::string_view tournamentId) {
    return NamePackService::Resolve(tournamentId, kDisplayName);
}
std::string Name(Confederation confederation) {
    return NameOf(IdOf(confederation));
}
std::string TierName(int tier) {
    const auto letter = static_cast<size_t>(std::clamp(tier, 0, 3));
    return L::F("лига {0}", kTiers.substr(letter, 1));
}

static std::string CupId(Confederation confederation, int edition) {
    return IdOf(confederation) + "_" + std::to_string(edition);
}
static std::string GroupId(Confederation confederation, int edition, size_t tier, size_t group) {
    return CupId(confederation, edition) + "_" + kTiers[tier] + "_" + std::to_string(group + 1);
}

static bool ReadNumber(std::string_view text, int& number) {
    const char* end = text.data() + text.size();
    const auto [read, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && read == end;
}

std::optional<GroupKey> ParseGroup(std::string_view leagueId) {
    const std::vector<std::string> parts = Text::Split(leagueId, '_');
    if (parts.size() != 5 || parts[0] != "nl" || parts[3].size() != 1) return {};
    const size_t tier = kTiers.find(parts[3]);
    GroupKey key;
    if (tier == kTiers.npos || !ReadNumber(parts[2], key.edition) ||
        !ReadNumber(parts[4], key.group))
        return {};
    if (parts[1] != "uefa") key.confederation = Confederation::Concacaf;
    key.tier = static_cast<int>(tier);
    --key.group;
    return key;
}

static int EditionOfCup(std::string_view cupId) {
    int edition = 0;
    return ReadNumber(cupId.substr(cupId.rfind('_') + 1), edition) ? edition : 0;
}

// ---- When it is played ----

// The season before a summer without a tournament that takes a year to qualify for.
bool IsEditionSeason(int season) {
    return season > 0 && std::any_of(NationsService::All().begin(), NationsService::All().end(),
                                     [&](const NationsService::TournamentDef& def) {
                                         return def.hasQualifying &&
                                                Contains(NationsService::ConfederationsOf(def),
                                                         Confederation::Uefa) &&
                                                NationalCampaigns::FinalsIn(def, season + 1);
                                     });
}

int SlotOfMatchday(int matchday) {
    return matchday < 2 ? NationalCampaigns::JuneFirst + matchday : matchday - 2;
}
int SlotOfStep(int knockoutStep) {
    return 4 + knockoutStep;
}
int EditionOfSlot(int season, int slot) {
    const bool march = slot == 6 || slot == 7;  // qualifying begins
    return IsEditionSeason(season) && !march ? season : -1;
}

static bool IsDue(int edition, int slot, int today) {
    return GameCalendar::ToDay(NationalCampaigns::SlotDate(edition, slot)) <= today;
}

// ---- Groups ----

static Tables GroupsOf(WorldState& world, Confederation confederation, int edition) {
    Tables groups;
    for (LeagueState& group : world.nationsLeagueGroups) {
        const auto key = ParseGroup(group.leagueId);
        if (key && key->confederation == confederation && key->edition == edition)
            groups.push_back(&group);
    }
    return groups;
}

LeagueState* GroupOfCountry(WorldState& world, const std::string& countryId, int edition) {
    return FirstOf(world.nationsLeagueGroups, [&](const LeagueState& group) {
        if (!Contains(group.clubIds, countryId)) return false;
        const auto key = ParseGroup(group.leagueId);
        return key && key->edition == edition;
    });
}

CupState* CupOf(WorldState& world, Confederation confederation, int edition) {
    return FirstOf(world.nationsLeagueCups, [id = CupId(confederation, edition)](
                                                const CupState& cup) { return cup.cupId == id; });
}

static NationsLeagueSeat* SeatOf(WorldState& world, const std::string& countryId) {
    return FirstOf(world.nationsLeagueSeats,
                   [&](const NationsLeagueSeat& seat) { return seat.countryId == countryId; });
}
static void SetSeat(WorldState& world, const std::string& countryId, size_t tier) {
    NationsLeagueSeat* seat = SeatOf(world, countryId);
    if (!seat) seat = &world.nationsLeagueSeats.emplace_back(NationsLeagueSeat{countryId, 0});
    seat->tier = static_cast<int>(tier);
}

// How many countries a tier takes, the strongest first; the last one takes all others.
static std::vector<size_t> TierSizes(Confederation confederation, size_t countries) {
    if (confederation == Confederation::Uefa) return {16, 16, 16, countries};
    return {8, countries};
}

static std::vector<Ids> TiersOf(const WorldContext& ctx, Confederation confederation) {
    Ids countries;
    for (const CountryDef& country : ctx.def->countries)
        if (country.confederation == confederation) countries.push_back(country.id);
    std::sort(countries.begin(), countries.end());
    countries = ctx.StrongestFirst(std::move(countries));

    constexpr size_t kFewest = 4;
    if (countries.size() < kFewest) return {};
    const std::vector<size_t> sizes = TierSizes(confederation, countries.size());
    std::vector<Ids> tiers(sizes.size());
    const bool first = std::none_of(countries.begin(), countries.end(), [&](const auto& country) {
        return SeatOf(*ctx.world, country);
    });
    size_t filling = 0;
    for (const std::string& country : countries) {
        if (first && tiers[filling].size() == sizes[filling]) ++filling;
        const NationsLeagueSeat* seat = SeatOf(*ctx.world, country);
        const size_t last = sizes.size() - 1;
        const size_t tier = first  ? filling
                            : seat ? std::min(static_cast<size_t>(std::max(0, seat->tier)), last)
                                   : last;
        tiers[tier].push_back(country);
        if (first) SetSeat(*ctx.world, country, tier);
    }
    std::erase_if(tiers, [](const Ids& tier) { return tier.empty(); });
    return tiers;
}

// Groups of four, each with one country of every quarter: dealt there and back again. Countries are
// as strong as ever, so each time the quarters are turned against each other.
static std::vector<Ids> Draw(const Ids& tier, int edition) {
    const size_t count = std::max<size_t>(1, (tier.size() + 3) / 4);
    const auto turn = static_cast<size_t>(edition / 2);
    std::vector<Ids> groups(count);
    for (size_t i = 0; i < tier.size(); ++i) {
        const size_t quarter = i / count, place = i % count;
        const size_t dealt = quarter % 2 == 0 ? place : count - 1 - place;
        const size_t turned = quarter % 2 * turn + quarter / 2 * (turn / 2);
        groups[(dealt + turned) % count].push_back(tier[i]);
    }
    return groups;
}

void Ensure(const WorldContext& ctx, int season) {
    if (!IsEditionSeason(season)) return;
    WorldState& world = *ctx.world;
    const int oldest = season - 2;
    world.nationsLeagueGroups.RemoveIf([&](const LeagueState& group) {
        const auto key = ParseGroup(group.leagueId);
        return key && key->edition < oldest;
    });
    world.nationsLeagueCups.RemoveIf(
        [&](const CupState& cup) { return EditionOfCup(cup.cupId) < oldest; });
    for (const Confederation confederation : kConfederations) {
        if (!GroupsOf(world, confederation, season).empty()) continue;
        const std::vector<Ids> tiers = TiersOf(ctx, confederation);
        for (size_t tier = 0; tier < tiers.size(); ++tier) {
            const std::vector<Ids> groups = Draw(tiers[tier], season);
            for (size_t group = 0; group < groups.size(); ++group)
                world.nationsLeagueGroups.push_back(NationalCampaigns::BuildGroup(
                    GroupId(confederation, season, tier, group), groups[group]));
        }
    }
}

// ---- After the groups ----

// Groups may differ by a country: points per match first, then goals.
static double Score(const ClubStanding& row) {
    const double matches = std::max(1, row.played);
    return row.points / matches * 10000 + row.GoalDifference() / matches * 100 +
           row.goalsFor / matches;
}

// Rows at a place of each group, the best first.
static LeagueService::Table Ranked(LeagueService::Table rows) {
    std::stable_sort(rows.begin(), rows.end(), [](const ClubStanding& a, const ClubStanding& b) {
        return Score(a) > Score(b);
    });
    return rows;
}

static Ids Semifinalists(const std::vector<LeagueService::Table>& top) {
    constexpr size_t kTeams = 4;
    if (top.size() == 1) return {top[0][0].clubId, top[0][1].clubId};
    if (top.size() == 2)
        return {top[0][0].clubId, top[1][1].clubId, top[1][0].clubId, top[0][1].clubId};
    LeagueService::Table winners, seconds;
    for (const LeagueService::Table& table : top) {
        winners.push_back(table[0]);
        seconds.push_back(table[1]);
    }
    // Three groups send their winners and the best second.
    LeagueService::Table best = Ranked(winners);
    for (const ClubStanding& second : Ranked(seconds))
        if (best.size() < kTeams) best.push_back(second);
    return {best[0].clubId, best[3].clubId, best[1].clubId, best[2].clubId};
}

static CupState& AddKnockout(const WorldContext& ctx, Confederation confederation, int edition,
                             const Tables& groups) {
    std::vector<LeagueService::Table> top;
    for (const LeagueState* group : groups)
        if (ParseGroup(group->leagueId)->tier == 0)
            top.push_back(LeagueService::SortedTable(ctx, *group));
    CupState cup;
    cup.cupId = CupId(confederation, edition);
    cup.displayName = kDisplayName;
    cup.season = edition;
    cup.started = cup.twoLegs = true;  // its final is on neutral ground
    cup.twoLegsAbove = 4;
    cup.clubIds = Semifinalists(top);
    CupService::RebuildTies(cup);
    return ctx.world->nationsLeagueCups.push_back(std::move(cup));
}

// The winners of the groups below change places with the worst of the tier above.
static void MoveBetweenTiers(const WorldContext& ctx, const Tables& groups) {
    struct Tier {
        LeagueService::Table first, last;
    };
    std::map<int, Tier> tiers;
    for (const LeagueState* group : groups) {
        const int tier = ParseGroup(group->leagueId)->tier;
        const LeagueService::Table table = LeagueService::SortedTable(ctx, *group);
        tiers[tier].first.push_back(table.front());
        tiers[tier].last.push_back(table.back());
        for (const ClubStanding& row : table)
            SetSeat(*ctx.world, row.clubId, static_cast<size_t>(tier));
    }
    for (auto& [tier, above] : tiers) {
        const auto below = tiers.find(tier + 1);
        if (below == tiers.end()) break;
        const LeagueService::Table down = Ranked(above.last);
        const LeagueService::Table& up = below->second.first;
        for (size_t i = 0; i < std::min(up.size(), down.size()); ++i) {
            SetSeat(*ctx.world, up[i].clubId, static_cast<size_t>(tier));
            SetSeat(*ctx.world, down[down.size() - 1 - i].clubId, static_cast<size_t>(tier + 1));
        }
    }
}

// ---- Playing ----

namespace {

struct Edition {
    const WorldContext& ctx;
    const BalanceConfig& config;
    Random& random;
    int today;
    Confederation confederation;
    int number;

    // The knockout when it was decided by this call.
    CupState* Play() const {
        const Tables groups = GroupsOf(*ctx.world, confederation, number);
        if (groups.empty() || !PlayGroups(groups)) return nullptr;
        CupState* cup = CupOf(*ctx.world, confederation, number);
        if (!cup) {
            cup = &AddKnockout(ctx, confederation, number, groups);
            MoveBetweenTiers(ctx, groups);
        }
        if (cup->finished) return nullptr;
        while (!cup->finished && cup->stepsPlayed < KnockoutSteps &&
               IsDue(number, SlotOfStep(cup->stepsPlayed), today)) {
            CupService::ResolveRound(cup, ctx, config, random);
            ++cup->stepsPlayed;
        }
        return cup->finished ? cup : nullptr;
    }

private:
    // True when all matchdays are played.
    bool PlayGroups(const Tables& groups) const {
        int due = 0;
        while (due < GroupMatchdays && IsDue(number, SlotOfMatchday(due), today))
            ++due;
        for (LeagueState* group : groups)
            for (; group->round < due; ++group->round)
                LeagueService::SimulateRound(*group, ctx, random, config);
        return due == GroupMatchdays;
    }
};

}  // namespace

std::vector<CupState*> CatchUp(const WorldContext& ctx, int today, const BalanceConfig& config,
                               Random& random) {
    std::set<int> editions;
    for (const LeagueState& group : ctx.world->nationsLeagueGroups)
        if (const auto key = ParseGroup(group.leagueId)) editions.insert(key->edition);
    std::vector<CupState*> decided;
    for (const int edition : editions)
        for (const Confederation confederation : kConfederations)
            if (CupState* cup = Edition{ctx, config, random, today, confederation, edition}.Play())
                decided.push_back(cup);
    return decided;
}

}  // namespace NationsLeagueService
