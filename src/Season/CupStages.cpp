// The stages before the knockout: opening a continental cup, its qualifying field, groups and the
// league phase. And all of its steps, counted as its calendar does.
#include <algorithm>
#include <bit>

#include "Data/BalanceConfig.h"
#include "Platform/Lists.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"

namespace CupService {

static void CutTo(Ids& pool, size_t size, Ids& cut) {
    if (pool.size() <= size) return;
    cut.insert(cut.end(), pool.begin() + static_cast<std::ptrdiff_t>(size), pool.end());
    pool.resize(size);
}

CupState CreateContinental(const ContinentalCup& wanted) {
    CupState cup;
    cup.cupId = wanted.cupId;
    cup.displayName = wanted.displayName;
    cup.twoLegs = true;
    cup.pendingEntrants = wanted.entrants;
    cup.leaguePhaseMatchdays = wanted.leaguePhaseMatchdays;
    cup.dropsToCupId = wanted.dropsToCupId;
    cup.groupSize = wanted.groupSize;
    cup.advancePerGroup = wanted.advancePerGroup;
    cup.directRule = wanted.directRule;
    cup.directEntrants = wanted.directEntrants;
    cup.priorityEntrants = wanted.priorityEntrants;
    return cup;
}

// Those with a place in the main stage come first, then those whom qualifying must not pass over.
static Ids DirectFirst(const Ids& pool, const CupState& cup, size_t size, Ids& cut) {
    // Nobody who has earned a place in the last cup stays at home: rather some more play for it.
    const bool last = cup.dropsToCupId.empty() && pool.size() <= 2 * size;
    const size_t through = last ? std::min(size, 2 * size - pool.size()) : size;
    Ids direct, priority, rest;
    for (const std::string& club : pool) {
        Ids& group = Contains(cup.directEntrants, club)     ? direct
                     : Contains(cup.priorityEntrants, club) ? priority
                                                            : rest;
        group.push_back(club);
    }
    Ids others;
    CutTo(direct, through, others);
    others.insert(others.end(), priority.begin(), priority.end());
    others.insert(others.end(), rest.begin(), rest.end());
    CutTo(others, 2 * (size - direct.size()), cut);
    direct.insert(direct.end(), others.begin(), others.end());
    return direct;
}

Opening Open(CupState* cup, int mainStageSize, Random& random) {
    Opening opening;
    if (!cup || cup->started) return opening;
    const auto size = static_cast<size_t>(std::max(0, mainStageSize));
    Ids pool = std::move(cup->pendingEntrants);
    cup->pendingEntrants.clear();
    if (cup->directRule) pool = DirectFirst(pool, *cup, size, opening.cut);
    CutTo(pool, 2 * size, opening.cut);
    if (cup->groupSize > 1 && pool.size() <= size)
        CutTo(pool, pool.size() - pool.size() % static_cast<size_t>(cup->groupSize), opening.cut);
    constexpr size_t kFewest = 8;
    if (pool.size() < kFewest) {
        CutTo(pool, 0, opening.cut);
        return opening;
    }

    opening.started = cup->started = true;
    cup->round = 0;
    if (pool.size() <= size) {
        cup->clubIds = std::move(pool);
        StartMainStage(*cup, random);
        return opening;
    }
    const size_t through = 2 * size - pool.size();
    cup->inQualifyingRound = true;
    Divide(*cup, pool, through, pool.size() - through);
    BuildTies(*cup);
    return opening;
}

// A knockout of 2, 4, 8 … clubs, so that each round leaves a whole one: the best first, and the
// last ones stay out.
static void StartKnockout(CupState& cup, const Ids& field) {
    cup.clubIds = Seed(field, 0, std::bit_floor(field.size()));
    RebuildTies(cup);
}

void StartMainStage(CupState& cup, Random& random) {
    const bool continental = cup.countryId.empty();
    if (continental && cup.groupSize > 1) return BuildGroups(cup, 2);
    if (continental && cup.groupSize == 1) return StartKnockout(cup, cup.clubIds);
    Shuffle(cup.clubIds, random);
    if (continental) return BuildLeaguePhase(cup, cup.leaguePhaseMatchdays);
    BuildTies(cup);
}

// ---- Groups ----

void BuildGroups(CupState& cup, int circles) {
    cup.groups.clear();
    const size_t count = cup.clubIds.size() / static_cast<size_t>(std::max(1, cup.groupSize));
    if (count < 2) return StartKnockout(cup, cup.clubIds);  // too few clubs for groups
    cup.inGroupStage = true;
    // Pots go round like a snake: the best of the first meets the worst of the second.
    std::vector<Ids> groups(count);
    for (size_t i = 0; i < cup.clubIds.size(); ++i) {
        const size_t pot = i / count, place = i % count;
        groups[pot % 2 == 0 ? place : count - 1 - place].push_back(cup.clubIds[i]);
    }
    for (size_t i = 0; i < count; ++i)
        cup.groups.push_back(
            LeagueService::CreateSeason(cup.cupId + "_g" + std::to_string(i), groups[i], circles));
}

void StartGroupStage(CupState& cup, int circles) {
    if (cup.groupSize > 1) BuildGroups(cup, circles);
}

int GroupMatchdays(const CupState* cup) {
    if (!cup || cup->groupSize <= 1) return 0;
    const int circles = cup->groups.empty() ? 2 : std::max(1, cup->groups[0].circles);
    return circles * (cup->groupSize - 1);
}

bool GroupStageFinished(const CupState& cup) {
    const int matchdays = GroupMatchdays(&cup);
    return cup.inGroupStage && !cup.groups.empty() &&
           std::all_of(cup.groups.begin(), cup.groups.end(),
                       [&](const LeagueState& group) { return group.round >= matchdays; });
}

LeagueState* FindGroupOf(CupState& cup, std::string_view clubId) {
    if (cup.inGroupStage)
        for (LeagueState& group : cup.groups)
            if (Contains(group.clubIds, clubId)) return &group;
    return nullptr;
}

Fixture* FindGroupFixture(CupState& cup, std::string_view clubId) {
    LeagueState* group = cup.finished ? nullptr : FindGroupOf(cup, clubId);
    if (!group || group->round >= GroupMatchdays(&cup)) return nullptr;
    return LeagueService::PlayerFixture(*group, clubId);
}

void AdvanceGroupRound(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                       Random& random) {
    const int matchdays = GroupMatchdays(&cup);
    for (LeagueState& group : cup.groups) {
        if (group.round >= matchdays) continue;
        LeagueService::SimulateRound(group, ctx, random, config);
        ++group.round;
    }
}

std::vector<ThirdPlace> RankThirds(const WorldContext& ctx, const CupState* cup) {
    std::vector<ThirdPlace> thirds;
    if (!cup) return thirds;
    for (const LeagueState& group : cup->groups) {
        const LeagueService::Table table = LeagueService::SortedTable(ctx, group);
        const auto place = static_cast<size_t>(std::max(0, cup->advancePerGroup));
        if (place < table.size()) thirds.push_back({&group, table[place]});
    }
    std::stable_sort(thirds.begin(), thirds.end(), [](const ThirdPlace& a, const ThirdPlace& b) {
        const auto merits = [](const ClubStanding& row) {
            return std::tuple(row.points, row.GoalDifference(), row.goalsFor);
        };
        return merits(a.row) > merits(b.row);
    });
    return thirds;
}

// Nobody begins the knockout against a side of his own group: his neighbour's opponent comes.
static void PartGroups(const CupState& cup, Ids& field) {
    const size_t ties = std::bit_floor(field.size()) / 2;
    for (size_t i = 0; i + 1 < ties; ++i) {
        std::string& opponent = field[2 * ties - 1 - i];
        const auto heldBoth = [&](const LeagueState& group) {
            return Contains(group.clubIds, field[i]) && Contains(group.clubIds, opponent);
        };
        if (FirstOf(cup.groups, heldBoth)) std::swap(opponent, field[2 * ties - 2 - i]);
    }
}

void PromoteFromGroups(const WorldContext& ctx, CupState& cup) {
    if (!cup.inGroupStage) return;
    Ids field, runnersUp;
    for (const LeagueState& group : cup.groups) {
        const LeagueService::Table table = LeagueService::SortedTable(ctx, group);
        const size_t through = std::min(table.size(), static_cast<size_t>(cup.advancePerGroup));
        for (size_t place = 0; place < through; ++place)
            (place == 0 ? field : runnersUp).push_back(table[place].clubId);
    }
    field.insert(field.end(), runnersUp.begin(), runnersUp.end());
    // The best thirds also fill a bracket that the groups leave open: 7 groups send 14 clubs and 2.
    const size_t open = std::bit_ceil(field.size()) - field.size();
    const size_t wanted = std::max(open, static_cast<size_t>(cup.advanceBestThirds));
    const std::vector<ThirdPlace> thirds = RankThirds(ctx, &cup);
    for (size_t i = 0; i < std::min(wanted, thirds.size()); ++i)
        field.push_back(thirds[i].row.clubId);
    PartGroups(cup, field);
    cup.inGroupStage = false;  // the tables stay: calendars and statistics still show their matches
    StartKnockout(cup, field);
}

// ---- The league phase ----

void BuildLeaguePhase(CupState& cup, int matchdays) {
    cup.inLeaguePhase = true;
    cup.leaguePhaseMatchdays = matchdays;
    LeagueState phase;
    phase.leagueId = cup.cupId + "_phase";
    phase.clubIds = cup.clubIds;
    for (const std::string& club : cup.clubIds)
        LeagueService::FindStanding(phase, club);
    LeagueService::AddPairings(phase, cup.clubIds, matchdays, 1);
    cup.leaguePhase = std::move(phase);
}

bool LeaguePhaseFinished(const CupState& cup) {
    return cup.inLeaguePhase && cup.leaguePhase &&
           cup.leaguePhase->round >= cup.leaguePhaseMatchdays;
}

Fixture* FindLeaguePhaseFixture(CupState& cup, std::string_view clubId) {
    if (cup.finished || !cup.inLeaguePhase || !cup.leaguePhase || LeaguePhaseFinished(cup))
        return nullptr;
    return LeagueService::PlayerFixture(*cup.leaguePhase, clubId);
}

void AdvanceLeaguePhaseRound(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                             Random& random) {
    if (!cup.inLeaguePhase || !cup.leaguePhase || LeaguePhaseFinished(cup)) return;
    LeagueService::SimulateRound(*cup.leaguePhase, ctx, random, config);
    ++cup.leaguePhase->round;
}

static bool IsPowerOfTwo(int value) {
    return value >= 2 && std::has_single_bit(static_cast<unsigned>(value));
}

PhaseCut LeaguePhaseCut(int clubs, int wishedDirect, int wishedPlayoff) {
    const int direct = std::min(wishedDirect, clubs);
    const int playoff = std::min(wishedPlayoff, std::max(0, clubs - direct));
    const bool even = playoff >= 2 && playoff % 2 == 0;
    if (even && direct >= 2 && IsPowerOfTwo(direct + playoff / 2)) return {direct, playoff};
    const auto half = static_cast<unsigned>(std::max(0, clubs / 2));
    return {std::min(std::max(2, static_cast<int>(std::bit_floor(half))), std::max(clubs, 2)), 0};
}

void PromoteFromLeaguePhase(const WorldContext& ctx, CupState& cup, int wishedDirect,
                            int wishedPlayoff) {
    if (!cup.inLeaguePhase || !cup.leaguePhase) return;
    Ids table;
    for (const ClubStanding& row : LeagueService::SortedTable(ctx, *cup.leaguePhase))
        table.push_back(row.clubId);
    cup.inLeaguePhase = false;  // its table stays, as those of groups do
    cup.directQualified.clear();
    const PhaseCut cut =
        LeaguePhaseCut(static_cast<int>(table.size()), wishedDirect, wishedPlayoff);
    const size_t direct = std::min(static_cast<size_t>(cut.direct), table.size());
    if (cut.playoff > 0) {
        Divide(cup, table, direct, static_cast<size_t>(cut.playoff));
        cup.inPlayoffRound = true;
    } else {
        cup.clubIds = Seed(table, 0, direct);
    }
    RebuildTies(cup);
}

// ---- Steps ----

int Matchdays(const CupState& cup) {
    return cup.groupSize > 1 || cup.leaguePhaseMatchdays < 8 ? 6 : 8;
}

// The steps before the knockout: two qualifying legs and the matchdays.
static int KnockoutStep(const CupState& cup) {
    return Matchdays(cup) < 8 ? 8 : 10;
}

int PhaseStep(int round) {
    return round + KnockoutStart;
}

static int CurrentGroupStep(const CupState& cup) {
    const int round = cup.groups.empty() ? 0 : cup.groups[0].round;
    return PhaseStep(std::min(round, GroupMatchdays(&cup) - 1));
}

int StepIndex(const CupState* cup) {
    if (!cup || cup->finished || !cup->started || !cup->countryId.empty()) return -1;
    const int leg = CurrentLeg(*cup);
    if (cup->inQualifyingRound) return leg;
    if (cup->inLeaguePhase && cup->leaguePhase)
        return PhaseStep(std::min(cup->leaguePhase->round, cup->leaguePhaseMatchdays - 1));
    if (cup->inGroupStage) return CurrentGroupStep(*cup);
    const int knockout = KnockoutStep(*cup);
    if (cup->inPlayoffRound) return knockout + leg;
    const size_t clubs = cup->clubIds.size();
    switch (clubs) {
        case 2:
            return knockout + 8;
        case 4:
            return knockout + 6 + leg;
        case 8:
            return knockout + 4 + leg;
        case 16:
            return knockout + 2 + leg;
        default:
            return clubs > 16 ? knockout + leg : -1;
    }
}

int KnockoutOffset(const CupState& cup, int step) {
    return step - KnockoutStep(cup);
}

}  // namespace CupService
