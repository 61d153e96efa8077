#include "Honours/NationalAwardService.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <tuple>
#include <unordered_map>
#include <unordered_set>

#include "Context/WorldContext.h"
#include "Data/PositionDef.h"
#include "Data/WorldDef.h"
#include "Honours/SeasonScoreService.h"
#include "Match/MatchResult.h"
#include "Match/MatchScorer.h"
#include "Platform/Hash.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/Cup.h"
#include "Records/Hero.h"
#include "Records/Players.h"
#include "Season/CupService.h"
#include "Season/NationalFinals.h"
#include "World/NationalSquadService.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"

namespace NationalAwardService {

namespace {

using Record = TournamentPlayerRecord;

// The same for the same words, in every build and after every reload.
Random SeededBy(const CupState& cup, const std::string& what) {
    const uint32_t hash =
        Hash::Polynomial(cup.cupId + "|" + std::to_string(cup.season) + "|" + what, 17, 31);
    return Random(static_cast<int32_t>(hash & 0x7FFFFFFF));
}

// ---- Squads ----

// For countries that have no names of their own.
constexpr const char* kNames[] = {"Jack Harmon", "Owen Bright", "Luke Farrow", "Ben Calder",
                                  "Sam Whitlow", "Noah Reddin", "Adam Thorpe", "Max Ellery",
                                  "Tom Haskell", "Leo Marsden"};

// A name that nobody else in the squad bears.
std::string NewName(const NameBankDef* bank, NameDealer& dealer, size_t slot,
                    const std::unordered_set<std::string>& used) {
    constexpr int kTries = 20;
    const bool deals = bank && bank->IsUsable();
    std::string name = deals ? dealer.Next() : kNames[slot % std::size(kNames)];
    for (int tries = 0; deals && used.contains(name) && tries < kTries; ++tries)
        name = dealer.Next();
    return used.contains(name) ? name + " " + std::to_string(slot + 1) : name;
}

void AddSquad(CupState& cup, const WorldContext& ctx, const std::string& countryId,
              const NationalSquadService::Squad& squad) {
    const CountryDef* country = ctx.def->FindCountry(countryId);
    const NameBankDef* bank = country ? &country->nameBank : nullptr;
    Random random = SeededBy(cup, countryId);
    NameDealer dealer(bank, random);
    const SquadLayout& layout = SquadLayout::Of(ctx.world);
    std::unordered_set<std::string> used;
    for (size_t slot = 0; slot < static_cast<size_t>(layout.Count()); ++slot) {
        const ScorerState* player = slot < squad.size() ? squad[slot] : nullptr;
        Record record;
        record.countryId = countryId;
        record.slot = static_cast<int>(slot);
        record.share = layout.Share(record.slot);
        record.name = player ? player->name : NewName(bank, dealer, slot, used);
        record.playerId = player ? player->id : 0;
        used.insert(record.name);
        cup.nationalAwards->players.push_back(std::move(record));
    }
}

std::vector<std::string> CountriesOf(const CupState& cup) {
    std::vector<std::string> countries = cup.clubIds;
    for (const LeagueState& group : cup.groups)
        for (const std::string& country : group.clubIds)
            if (!Contains(countries, country)) countries.push_back(country);
    return countries;
}

int ShareOf(const Record& record) {
    return record.share > 0 ? record.share : SquadLayout::Classic.Share(record.slot);
}

template <class Awards>
auto SquadRecords(Awards& awards, const std::string& countryId) {
    std::vector<decltype(&*awards.players.begin())> squad;
    for (auto& record : awards.players)
        if (!record.isPlayer && record.countryId == countryId) squad.push_back(&record);
    return squad;
}

// ---- Matches ----

struct Played {
    std::string key, homeId, awayId;
    Goals goals;
};

Played From(const LeagueState& group, const Fixture& fixture) {
    return {"g|" + group.leagueId + "|" + std::to_string(fixture.round) + "|" + fixture.homeId +
                "|" + fixture.awayId,
            fixture.homeId,
            fixture.awayId,
            {fixture.homeGoals, fixture.awayGoals}};
}
Played From(const CupTie& tie) {
    return {"k|" + std::to_string(tie.round) + "|" + tie.homeId + "|" + tie.awayId, tie.homeId,
            tie.awayId, CupService::Aggregate(tie)};
}

// The matches that nobody has counted yet.
std::vector<Played> Uncounted(const CupState& cup) {
    const auto& counted = cup.nationalAwards->fixtures;
    const std::unordered_set<std::string_view> known(counted.begin(), counted.end());
    std::vector<Played> matches;
    const auto add = [&](Played match) {
        if (!known.contains(match.key)) matches.push_back(std::move(match));
    };
    for (const LeagueState& group : cup.groups)
        for (const Fixture& fixture : group.fixtures)
            if (fixture.played) add(From(group, fixture));
    for (const auto* ties : {&cup.history, &cup.ties})
        for (const CupTie& tie : *ties)
            if (tie.played) add(From(tie));
    return matches;
}

void CreditNamed(const std::vector<Record*>& squad, const std::vector<GoalCredit>& goals) {
    for (const GoalCredit& goal : goals)
        for (Record* record : squad) {
            record->goals += record->name == goal.scorer;
            record->assists += record->name == goal.assist;
        }
}

void CreditByChance(const std::vector<Record*>& squad, int goals, Random random) {
    std::vector<ScorerState> players(squad.size());
    ScorerService::Squad places;
    bool full = false;
    for (size_t i = 0; i < squad.size(); ++i) {
        players[i].share = ShareOf(*squad[i]);
        full |= SquadLayout::Full.Has(players[i].share);
        places.push_back(&players[i]);
    }
    ScorerService::Distribute(
        places, full ? SquadLayout::Full : SquadLayout::Classic, goals, random,
        [&](size_t scorer) { ++squad[scorer]->goals; },
        [&](size_t provider) { ++squad[provider]->assists; });
}

// Without names of the scorers, chance deals the goals out.
void Credit(CupState& cup, const Played& match, const std::string& countryId,
            const std::vector<GoalCredit>* named) {
    const std::vector<Record*> squad = SquadRecords(*cup.nationalAwards, countryId);
    const int goals = countryId == match.homeId ? match.goals.home : match.goals.away;
    for (Record* record : squad)
        ++record->matches;
    if (named)
        CreditNamed(squad, *named);
    else
        CreditByChance(squad, goals, SeededBy(cup, match.key + "|" + countryId));
}

Record& HeroRecord(NationalAwardsState& awards, const std::string& countryId,
                   const PlayerState& hero) {
    if (Record* known =
            FirstOf(awards.players, [](const Record& record) { return record.isPlayer; }))
        return *known;
    Record record;
    record.countryId = countryId;
    record.isPlayer = true;
    record.name = hero.FullName();
    record.positionId = hero.positionId;
    return awards.players.push_back(std::move(record));
}

}  // namespace

void Ensure(CupState& cup, const WorldContext& ctx) {
    if (cup.nationalAwards) return;
    cup.nationalAwards.emplace();
    const bool begins = !cup.finished && (cup.groupSize < 1 || cup.inGroupStage);
    for (Played& match : Uncounted(cup))
        cup.nationalAwards->fixtures.push_back(std::move(match.key));
    cup.nationalAwards->completeCoverage = begins && cup.nationalAwards->fixtures.empty();
    auto squads = NationalSquadService::AllSquads(*ctx.world);
    for (const std::string& country : CountriesOf(cup))
        AddSquad(cup, ctx, country, squads[country]);
}

std::vector<MatchScorer> Squad(const CupState& cup, const std::string& countryId) {
    std::vector<MatchScorer> scorers;
    if (!cup.nationalAwards) return scorers;
    for (const Record* record : SquadRecords(*cup.nationalAwards, countryId)) {
        const int share = ShareOf(*record);
        scorers.push_back(
            {record->name, ScorerService::GoalShareOf(share), ScorerService::AssistShareOf(share)});
    }
    return scorers;
}

void PlayDay(CupState& cup, const WorldContext& ctx, const BalanceConfig& config, Random& random) {
    if (cup.finished) return;
    Ensure(cup, ctx);
    NationalFinals::AdvanceDay(cup, ctx, config, random);
    for (Played& match : Uncounted(cup)) {
        Credit(cup, match, match.homeId, nullptr);
        Credit(cup, match, match.awayId, nullptr);
        cup.nationalAwards->fixtures.push_back(std::move(match.key));
    }
}

void RecordPlayer(CupState& cup, const std::string& countryId, const PlayerState& hero,
                  const MatchResult& result) {
    if (!cup.nationalAwards) return;
    for (Played& match : Uncounted(cup)) {
        const bool home = match.homeId == countryId;
        if (!home && match.awayId != countryId) continue;
        Credit(cup, match, countryId, &result.teamGoals);
        Credit(cup, match, home ? match.awayId : match.homeId, &result.opponentGoals);
        cup.nationalAwards->fixtures.push_back(std::move(match.key));
        Record& own = HeroRecord(*cup.nationalAwards, countryId, hero);
        ++own.matches;
        own.goals += result.playerGoals;
        own.assists += result.playerAssists;
        own.ratingSum += result.rating;
        return;
    }
}

// ---- The awards ----

namespace {

class Vote {
public:
    Vote(const CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
         const std::vector<PositionDef>& positions)
        : cup(cup), ctx(ctx), config(config), profiles(positions) {
        for (const Record& record : cup.nationalAwards->players)
            if (record.matches > 0) candidates.push_back(Candidate(record));
    }

    bool Empty() const { return candidates.empty(); }

    // Whoever came as far as the last four, if anybody.
    AwardCandidate Best() {
        Sort([](const AwardCandidate& one) { return one.score; });
        const std::unordered_set<std::string> last = Semifinalists();
        const AwardCandidate* best = FirstOf(
            candidates, [&](const AwardCandidate& one) { return last.contains(one.clubId); });
        return best ? *best : candidates.front();
    }

    std::optional<AwardCandidate> TopScorer() {
        Sort([](const AwardCandidate& one) { return one.goals; });
        if (candidates.front().goals < 1) return {};
        return candidates.front();
    }

private:
    // All players of a country share what their matches are rated, likely.
    float CountryPart(const std::string& countryId) {
        const auto [part, isNew] = countryParts.try_emplace(countryId, 0.0f);
        if (isNew) part->second = SeasonScoreService::WorldRatingClubPart(ctx, countryId, config);
        return part->second;
    }

    AwardCandidate Candidate(const Record& record) {
        SeasonScoreService::Season season;
        season.clubId = record.countryId;
        season.goals = record.goals;
        season.assists = record.assists;
        season.position = record.isPlayer ? profiles.OfRole(record.positionId)
                                          : profiles.OfRole(SquadLayout::RoleOf(ShareOf(record)));
        const float expected =
            SeasonScoreService::WorldRating(CountryPart(record.countryId), season.position, config);
        season.averageRating =
            record.isPlayer ? record.ratingSum / static_cast<float>(record.matches) : expected;
        AwardCandidate candidate;
        candidate.name = record.name;
        candidate.clubId = record.countryId;
        candidate.goals = record.goals;
        candidate.assists = record.assists;
        candidate.score =
            SeasonScoreService::ShortRaceScore(season, record.matches, expected, ctx, config);
        candidate.isPlayer = record.isPlayer;
        candidate.positionShort = season.position.shortName;
        candidate.rating = season.averageRating;
        candidate.playerId = record.playerId;
        return candidate;
    }

    template <class Merit>
    void Sort(Merit merit) {
        std::stable_sort(candidates.begin(), candidates.end(),
                         [&](const AwardCandidate& a, const AwardCandidate& b) {
                             return std::tuple(-merit(a), -a.assists, a.name, a.clubId) <
                                    std::tuple(-merit(b), -b.assists, b.name, b.clubId);
                         });
    }

    std::unordered_set<std::string> Semifinalists() const {
        std::unordered_set<std::string> countries;
        int last = 0;
        for (const CupTie& tie : cup.history)
            last = std::max(last, tie.round);
        for (const CupTie& tie : cup.history)
            if (tie.round >= last - 1) countries.insert({tie.homeId, tie.awayId});
        return countries;
    }

    const CupState& cup;
    const WorldContext& ctx;
    const BalanceConfig& config;
    const SeasonScoreService::RoleProfiles profiles;
    std::unordered_map<std::string, float> countryParts;
    std::vector<AwardCandidate> candidates;
};

}  // namespace

bool Resolve(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
             const std::vector<PositionDef>& positions) {
    auto& awards = cup.nationalAwards;
    if (!awards || !cup.finished || !awards->completeCoverage || awards->resolved) return false;
    Vote vote(cup, ctx, config, positions);
    if (vote.Empty()) return false;
    awards->bestPlayer = vote.Best();
    awards->topScorer = vote.TopScorer();
    awards->resolved = true;
    return true;
}

}  // namespace NationalAwardService
