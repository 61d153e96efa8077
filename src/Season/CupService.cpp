#include "Season/CupService.h"

#include <algorithm>
#include <bit>

#include "Context/WorldContext.h"
#include "Data/BalanceConfig.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Season/ContinentalCups.h"
#include "Season/KnockoutService.h"
#include "Season/LeagueService.h"
#include "Season/SuperCupFormat.h"

namespace CupService {

// ---- Domestic cups ----

constexpr const char* kLeagueCup = "lcup_";

std::string NationalCupId(const std::string& countryId) {
    return "cup_" + countryId;
}
std::string LeagueCupId(const std::string& countryId) {
    return kLeagueCup + countryId;
}

void Shuffle(Ids& list, Random& random) {
    random.Shuffle(list);
}

Ids Seed(const Ids& pool, size_t from, size_t count) {
    Ids pairs;
    for (size_t i = 0; i < count / 2; ++i) {
        pairs.push_back(pool[from + i]);
        pairs.push_back(pool[from + count - 1 - i]);
    }
    return pairs;
}

static size_t BracketSize(size_t clubs, int maxBracket) {
    if (maxBracket <= 1) return std::bit_floor(clubs);
    const size_t bracket = std::bit_floor(std::min(clubs, static_cast<size_t>(maxBracket)));
    return clubs > 2 * bracket ? 2 * bracket : bracket;
}

void Divide(CupState& cup, const Ids& field, size_t direct, size_t playing) {
    cup.directQualified.assign(field.begin(), field.begin() + static_cast<std::ptrdiff_t>(direct));
    cup.clubIds = Seed(field, direct, playing);
}

// None when they would fill too much of the bracket.
static Ids LateEntrantsOf(const DomesticCup& wanted, size_t places) {
    Ids late;
    for (const std::string& club : wanted.lateEntrants)
        if (Contains(wanted.clubIds, club) && !Contains(late, club)) late.push_back(club);
    if (places < 4 * late.size()) late.clear();
    return late;
}

static void DrawPreliminaryRound(CupState& cup, const Ids& field, size_t playing, bool blind,
                                 Random& random) {
    cup.preliminaryRounds = 1;
    cup.inQualifyingRound = true;
    Divide(cup, field, field.size() - playing, playing);
    if (!blind) return;
    cup.clubIds.assign(field.end() - static_cast<std::ptrdiff_t>(playing), field.end());
    Shuffle(cup.clubIds, random);
}

bool Create(const DomesticCup& wanted, Random& random, CupState& cup) {
    size_t places = BracketSize(wanted.clubIds.size(), wanted.maxBracket);
    if (places < 2) return false;
    const Ids late = LateEntrantsOf(wanted, places);
    places -= 2 * late.size();
    Ids field = wanted.clubIds;
    std::erase_if(field, [&](const std::string& club) { return Contains(late, club); });
    // Clubs beyond the bracket play for its last places.
    const size_t excess = field.size() > places ? std::min(field.size() - places, places) : 0;
    field.resize(std::min(field.size(), places + excess));

    cup = CupState{};
    cup.cupId = wanted.cupId;
    cup.displayName = wanted.displayName;
    cup.countryId = wanted.countryId;
    cup.twoLegSemi = wanted.twoLegSemi;
    cup.started = true;
    if (excess > 0) {
        DrawPreliminaryRound(cup, field, 2 * excess, wanted.blindQualifying, random);
    } else {
        cup.clubIds = field;
        Shuffle(cup.clubIds, random);
    }
    cup.lateEntrants = late;
    if (!late.empty()) cup.lateEntryRound = cup.preliminaryRounds + 1;
    BuildTies(cup);
    return true;
}

void BuildTies(CupState& cup) {
    cup.ties.clear();
    const bool twoLegs =
        cup.twoLegs && static_cast<int>(cup.clubIds.size()) > std::max(2, cup.twoLegsAbove);
    const bool bothLegs = twoLegs || IsTwoLegSemiRound(cup);
    for (size_t i = 0; i + 1 < cup.clubIds.size(); i += 2) {
        CupTie tie;
        tie.round = cup.round;
        tie.homeId = cup.clubIds[i];
        tie.awayId = cup.clubIds[i + 1];
        tie.twoLegs = bothLegs;
        cup.ties.push_back(std::move(tie));
    }
    if (cup.twoLegs && QualificationService::FindCup(cup.cupId)) {
        const int step = StepIndex(&cup);
        for (CupTie& tie : cup.ties)
            tie.step = step;
    }
}

void RebuildTies(CupState& cup) {
    cup.round = 0;
    BuildTies(cup);
}

void JoinLateEntrants(CupState& cup, Random* random) {
    if (cup.lateEntrants.empty() || cup.round != cup.lateEntryRound) return;
    cup.clubIds.insert(cup.clubIds.end(), cup.lateEntrants.begin(), cup.lateEntrants.end());
    cup.lateEntrants.clear();
    if (random) Shuffle(cup.clubIds, *random);
}

// ---- Playing ----

bool InFirstLeg(const CupState& cup) {
    return !cup.finished && std::any_of(cup.ties.begin(), cup.ties.end(), [](const CupTie& tie) {
        return tie.twoLegs && tie.leg == 0;
    });
}

int CurrentLeg(const CupState& cup) {
    return !cup.ties.empty() && cup.ties[0].twoLegs && !InFirstLeg(cup) ? 1 : 0;
}

void RecordFirstLeg(CupTie& tie, int hostGoals, int guestGoals) {
    tie.firstHomeGoals = guestGoals;  // the away club hosts the first leg
    tie.firstAwayGoals = hostGoals;
    tie.leg = 1;
}

Goals SampleLeg(const CupTie& tie, const WorldContext& ctx, const BalanceConfig& config,
                Random& random, bool neutral) {
    const float host = ctx.Strength(tie.LegHomeId()) + (neutral ? 0 : config.homeStrengthBonus);
    const float guest = ctx.Strength(tie.LegAwayId());
    return LeagueService::SampleMatch(host, guest, config, random);
}

bool PlayFirstLeg(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                  Random& random) {
    if (!InFirstLeg(cup)) return false;
    for (CupTie& tie : cup.ties) {
        if (!tie.twoLegs || tie.leg != 0) continue;
        const Goals goals = SampleLeg(tie, ctx, config, random, false);
        RecordFirstLeg(tie, goals.home, goals.away);
    }
    return true;
}

// Settles a level tie: by the shoot-out that was played, by a simulated one, or for the home club.
static void DecideByPenalties(CupTie& tie, Random& random, int homePenalties, int awayPenalties) {
    tie.homeShootoutGoal = tie.awayShootoutGoal = false;
    tie.homePenalties = tie.awayPenalties = 0;
    if (tie.homeGoals != tie.awayGoals) return;
    if (homePenalties < 0 || awayPenalties < 0 || homePenalties == awayPenalties) {
        const KnockoutService::Shootout shootout = KnockoutService::Penalties(random);
        homePenalties = shootout.home;
        awayPenalties = shootout.away;
    }
    tie.homePenalties = homePenalties;
    tie.awayPenalties = awayPenalties;
    tie.homeShootoutGoal = homePenalties > awayPenalties;
    tie.awayShootoutGoal = !tie.homeShootoutGoal;
    ++(tie.homeShootoutGoal ? tie.homeGoals : tie.awayGoals);
}

static void AddExtraTime(CupTie& tie, const WorldContext& ctx, const BalanceConfig& config,
                         Random& random, bool neutral) {
    const float home = ctx.Strength(tie.homeId) + (neutral ? 0 : config.homeStrengthBonus);
    const auto goals = KnockoutService::ExtraTime(home, ctx.Strength(tie.awayId), config, random);
    tie.homeGoals += goals.home;
    tie.awayGoals += goals.away;
    tie.extraTime = true;
}

// The only or the second leg, hosted by the tie's home club: goals away from home count like any
// other.
static void AddLastLeg(CupTie& tie, int hostGoals, int guestGoals, bool extraTime) {
    tie.extraTime = extraTime;
    tie.homeGoals = hostGoals + tie.firstHomeGoals;
    tie.awayGoals = guestGoals + tie.firstAwayGoals;
}

void SimulateTie(CupTie& tie, const WorldContext& ctx, const BalanceConfig& config, Random& random,
                 bool neutral, bool extraTimeAllowed) {
    if (tie.twoLegs) neutral = false;
    if (tie.twoLegs && tie.leg == 0) {
        const Goals first = SampleLeg(tie, ctx, config, random, neutral);
        RecordFirstLeg(tie, first.home, first.away);
    }
    const Goals last = SampleLeg(tie, ctx, config, random, neutral);
    AddLastLeg(tie, last.home, last.away, false);
    if (tie.homeGoals == tie.awayGoals && extraTimeAllowed)
        AddExtraTime(tie, ctx, config, random, neutral);
    DecideByPenalties(tie, random, -1, -1);
    tie.played = true;
}

void ApplyPlayerLeg(CupTie* tie, const std::string& clubId, PlayedMatch match, Random& random) {
    if (!tie || tie->played) return;
    if (tie->LegHomeId() != clubId) {  // tell it from the host's side
        std::swap(match.clubGoals, match.opponentGoals);
        std::swap(match.clubPenalties, match.opponentPenalties);
    }
    if (tie->twoLegs && tie->leg == 0)
        return RecordFirstLeg(*tie, match.clubGoals, match.opponentGoals);
    AddLastLeg(*tie, match.clubGoals, match.opponentGoals, match.extraTime);
    DecideByPenalties(*tie, random, match.clubPenalties, match.opponentPenalties);
    tie->played = true;
}

// Plays what is left of the current ties, moves them to the cup's history and gives the winners.
static Ids FinishTies(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                      Random& random, bool neutral, Ids* losers = nullptr) {
    Ids winners;
    const bool extraTime = PlaysExtraTime(ctx, cup);
    for (CupTie& tie : cup.ties) {
        if (!tie.played) SimulateTie(tie, ctx, config, random, neutral, extraTime);
        winners.push_back(tie.WinnerId());
        if (losers) losers->push_back(tie.LoserId());
        cup.history.push_back(tie);
    }
    cup.ties.clear();
    return winners;
}

Ids ResolveQualifying(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                      Random& random) {
    Ids losers;
    if (!cup.inQualifyingRound || PlayFirstLeg(cup, ctx, config, random)) return losers;
    const Ids winners = FinishTies(cup, ctx, config, random, false, &losers);
    cup.clubIds = std::move(cup.directQualified);
    cup.clubIds.insert(cup.clubIds.end(), winners.begin(), winners.end());
    cup.directQualified.clear();
    cup.inQualifyingRound = false;
    cup.round = cup.preliminaryRounds;
    JoinLateEntrants(cup, nullptr);
    if (cup.groupSize > 1) cup.clubIds = ctx.StrongestFirst(std::move(cup.clubIds));
    StartMainStage(cup, random);
    return losers;
}

// The clubs that waited meet the winners of the play-off round, the best the winner of the last
// tie.
static Ids Interleave(const Ids& waiting, const Ids& winners) {
    Ids field;
    for (size_t i = 0; i < std::max(waiting.size(), winners.size()); ++i) {
        if (i < waiting.size()) field.push_back(waiting[i]);
        if (i < winners.size()) field.push_back(winners[winners.size() - 1 - i]);
    }
    return field;
}

bool ResolveRound(CupState* cup, const WorldContext& ctx, const BalanceConfig& config,
                  Random& random) {
    if (!cup || cup->finished || PlayFirstLeg(*cup, ctx, config, random)) return false;
    const bool lastTwo = cup->clubIds.size() == 2 && (cup->twoLegs || !cup->countryId.empty());
    const bool neutral = SuperCupService::IsSuperCup(cup) || lastTwo;
    const Ids winners = FinishTies(*cup, ctx, config, random, neutral);
    if (cup->inPlayoffRound) {
        cup->inPlayoffRound = false;
        cup->clubIds = Interleave(cup->directQualified, winners);
        cup->directQualified.clear();
        ++cup->round;
    } else if (winners.size() < 2) {
        cup->winnerId = winners.empty() ? "" : winners[0];
        cup->clubIds = winners;
        cup->finished = true;
        return true;
    } else {
        cup->clubIds = winners;
        ++cup->round;
        JoinLateEntrants(*cup, &random);
    }
    BuildTies(*cup);
    return true;
}

// ---- Questions ----

static bool InKnockout(const CupState& cup) {
    return !(cup.inLeaguePhase && cup.leaguePhase) && !(cup.inGroupStage && !cup.groups.empty()) &&
           !cup.inQualifyingRound && !cup.inPlayoffRound;
}

CupKind KindOf(const CupState& cup) {
    if (SuperCupService::IsContinental(&cup)) return CupKind::ContinentalSuper;
    if (SuperCupService::IsSuperCup(&cup)) return CupKind::Super;
    if (cup.countryId.empty()) return CupKind::Continental;
    return IsLeagueCup(&cup) ? CupKind::League : CupKind::National;
}

bool PlaysExtraTime(const WorldContext& ctx, const CupState& cup) {
    if (SuperCupService::IsSuperCup(&cup)) return SuperCupService::PlaysExtraTime(ctx, cup);
    return !IsLeagueCup(&cup) || (!cup.inQualifyingRound && cup.clubIds.size() == 2);
}

bool IsFinal(const CupState* cup) {
    return cup && InKnockout(*cup) && cup->clubIds.size() == 2;
}
bool IsSemiFinal(const CupState* cup) {
    return cup && InKnockout(*cup) && cup->clubIds.size() == 4;
}

bool IsTwoLegSemiRound(const CupState& cup) {
    return cup.twoLegSemi && !cup.inQualifyingRound && !cup.inPlayoffRound &&
           cup.clubIds.size() == 4 && cup.lateEntrants.empty();
}

bool HasTwoLegSemi(const CupState& cup) {
    return cup.twoLegSemi && cup.TotalRounds() > 1;
}

int CalendarSteps(const CupState& cup) {
    return cup.TotalRounds() + (HasTwoLegSemi(cup) ? 1 : 0);
}

int CalendarStep(const CupState& cup, int round, int leg) {
    if (!HasTwoLegSemi(cup)) return round;
    const int rounds = cup.TotalRounds();
    const bool afterFirstSemi = round == rounds - 1 || (round == rounds - 2 && leg > 0);
    return round + (afterFirstSemi ? 1 : 0);
}

bool IsLeagueCup(const CupState* cup) {
    return cup && cup->cupId.starts_with(kLeagueCup);
}

bool WaitsLateEntry(const CupState& cup, std::string_view clubId) {
    return !cup.finished && Contains(cup.lateEntrants, clubId);
}

bool IsInCup(const CupState* cup, std::string_view clubId) {
    if (!cup || cup->finished) return false;
    if (!cup->started) return Contains(cup->pendingEntrants, clubId);
    if (cup->inLeaguePhase && cup->leaguePhase) return Contains(cup->leaguePhase->clubIds, clubId);
    if (cup->inGroupStage)
        return std::any_of(cup->groups.begin(), cup->groups.end(), [&](const LeagueState& group) {
            return Contains(group.clubIds, clubId);
        });
    return Contains(cup->clubIds, clubId) || Contains(cup->directQualified, clubId) ||
           Contains(cup->lateEntrants, clubId);
}

CupTie* FindTie(CupState* cup, std::string_view clubId) {
    if (!cup || cup->finished || cup->inLeaguePhase) return nullptr;
    for (CupTie& tie : cup->ties)
        if (tie.Involves(clubId)) return &tie;
    return nullptr;
}

Match MatchOf(CupState& cup, std::string_view sideId) {
    if (CupTie* tie = FindTie(&cup, sideId)) return {.tie = tie};
    if (Fixture* fixture = FindLeaguePhaseFixture(cup, sideId)) return {&*cup.leaguePhase, fixture};
    if (Fixture* fixture = FindGroupFixture(cup, sideId))
        return {FindGroupOf(cup, sideId), fixture};
    return {};
}

bool DecidesToday(const CupTie& tie) {
    return !tie.played && (!tie.twoLegs || tie.leg == 1);
}

Goals FirstLegFor(const CupTie& tie, std::string_view clubId) {
    if (!tie.twoLegs || tie.leg != 1) return {};
    if (tie.homeId == clubId) return {tie.firstHomeGoals, tie.firstAwayGoals};
    return {tie.firstAwayGoals, tie.firstHomeGoals};
}

Goals Aggregate(const CupTie& tie) {
    return {tie.homeGoals - (tie.homeShootoutGoal ? 1 : 0),
            tie.awayGoals - (tie.awayShootoutGoal ? 1 : 0)};
}

}  // namespace CupService
