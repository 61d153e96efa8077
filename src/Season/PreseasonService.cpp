#include "Season/PreseasonService.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "Context/WorldContext.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Platform/Hash.h"
#include "Records/Career.h"
#include "Records/League.h"

namespace PreseasonService {

constexpr int kCampClosed = 4;  // the bits below it are the friendlies that he has played
constexpr int kRivalRoll = 2;   // whose random numbers are those of no friendly

// ---- Friendlies ----

int FriendlyIndex(int offseasonWeeksLeft) {
    return offseasonWeeksLeft == 3 ? 0 : offseasonWeeksLeft == 2 ? 1 : -1;
}

static bool Played(const CareerState& career, int index) {
    return career.preseasonSeason == career.season && (career.preseasonFriendlies >> index & 1);
}

bool FriendlyDue(const CareerState& career, bool injured, bool nationalWeek) {
    const int index = FriendlyIndex(career.offseasonWeeksLeft);
    return index >= 0 && !injured && !nationalWeek && !Played(career, index);
}

Random Rng(const CareerState& career, int index) {
    const uint32_t uid = Hash::Polynomial(career.careerUid, 17, 31);
    return Random(static_cast<int32_t>(static_cast<uint32_t>(index) +
                                       31u * static_cast<uint32_t>(career.season) + 961u * uid));
}

namespace {

// First a club from around the corner, then a better one from abroad.
struct Search {
    const WorldContext& ctx;
    const std::string& clubId;
    bool abroad;
    const CountryDef* home = ctx.CountryOfClub(clubId);
    const LeagueState* division = ctx.DivisionOfClub(clubId);
    float strength = ctx.Strength(clubId);
    std::vector<std::string> all, groups[3] = {};

    bool Takes(const CountryDef& country) const {
        return abroad ? &country != home && country.confederation == home->confederation
                      : &country == home;
    }

    void Add(const std::string& id) {
        all.push_back(id);
        const float gap = ctx.Strength(id) - strength;
        if (abroad) {
            if (gap >= 3 && gap <= 8) groups[0].push_back(id);
            return;
        }
        const bool elsewhere = ctx.DivisionOfClub(id) != division;
        if (std::fabs(gap) <= 5 && elsewhere)
            groups[0].push_back(id);
        else if (std::fabs(gap) <= 10 && elsewhere)
            groups[1].push_back(id);
        else if (std::fabs(gap) <= 5)
            groups[2].push_back(id);
    }

    std::string Nearest() const {
        const float wished = strength + (abroad ? 5.0f : 0.0f);
        const auto nearest = std::min_element(
            all.begin(), all.end(), [&](const std::string& one, const std::string& other) {
                return std::fabs(ctx.Strength(one) - wished) <
                       std::fabs(ctx.Strength(other) - wished);
            });
        return nearest == all.end() ? std::string() : *nearest;
    }
};

}  // namespace

std::string PickOpponent(const WorldContext& ctx, const std::string& clubId, int index,
                         Random random) {
    Search search{ctx, clubId, index == 1};
    if (!search.home) return {};
    for (const CountryDef& country : ctx.def->countries) {
        if (!search.Takes(country)) continue;
        for (const LeagueDef& league : country.divisions)
            for (const ClubEntry& club : league.clubs)
                if (club.id != clubId) search.Add(club.id);
    }
    for (const auto& group : search.groups)
        if (!group.empty()) return random.OneOf(group);
    return search.Nearest();
}

// ---- The coach's impression ----

float MatchImpression(const FriendlyMatch& match, const BalanceConfig& config) {
    float impression = (match.rating - match.pivot) * config.friendlyRatingWeight;
    if (match.tasksIssued > 0)
        impression += config.friendlyTaskWeight * static_cast<float>(match.tasksDone - 1);
    return std::clamp(impression, config.friendlyMatchMin, config.friendlyMatchMax);
}

static bool OfThisCoach(const CareerState& career) {
    return career.preseasonClubId == career.clubId && career.preseasonCoach == career.coach.name;
}

static void BeginSeason(CareerState& career) {
    if (career.preseasonSeason == career.season) return;
    career.preseasonSeason = career.season;
    career.preseasonImpression = 0;
    career.preseasonFriendlies = 0;
    career.preseasonVerdictShown = false;
}

static void BelongToThisCoach(CareerState& career) {
    career.preseasonClubId = career.clubId;
    career.preseasonCoach = career.coach.name;
}

Impression Preview(const CareerState& career, float matchImpression, const BalanceConfig& config) {
    const bool counts = career.preseasonSeason == career.season && OfThisCoach(career);
    const float before = counts ? career.preseasonImpression : 0;
    const float total = std::clamp(before + matchImpression, config.friendlyImpressionMin,
                                   config.friendlyImpressionMax);
    return {total - before, total};
}

void Record(CareerState& career, int index, float matchImpression, const BalanceConfig& config) {
    if (index < 0) return;
    BeginSeason(career);
    career.preseasonImpression = Preview(career, matchImpression, config).total;
    BelongToThisCoach(career);
    career.preseasonFriendlies |= 1 << index;
    career.preseasonFadeRoundsLeft = config.friendlyFadeRounds;
}

float Bonus(const CareerState& career) {
    return career.preseasonFadeRoundsLeft > 0 && OfThisCoach(career) ? career.preseasonImpression
                                                                     : 0;
}

void FadeRound(CareerState& career) {
    const int left = career.preseasonFadeRoundsLeft;
    if (left < 1) return;
    for (float* value : {&career.preseasonImpression, &career.rival.preseason})
        *value = left == 1 ? 0 : *value - *value / static_cast<float>(left);
    --career.preseasonFadeRoundsLeft;
}

void CloseCamp(CareerState& career, const BalanceConfig& config) {
    if (career.preseasonSeason != career.season) {
        BeginSeason(career);
        BelongToThisCoach(career);
    }
    if (career.preseasonFriendlies & kCampClosed) return;
    career.preseasonFriendlies |= kCampClosed;
    career.preseasonFadeRoundsLeft = config.friendlyFadeRounds;
    if (!career.rival.Exists()) return;
    Random random = Rng(career, kRivalRoll);
    const auto middle = static_cast<float>((random.NextDouble() + random.NextDouble()) / 2);
    career.rival.preseason =
        config.rivalPreseasonMin + (config.rivalPreseasonMax - config.rivalPreseasonMin) * middle;
}

bool VerdictDue(const CareerState& career) {
    return career.offseasonWeeksLeft == 1 && !career.preseasonVerdictShown &&
           (Played(career, 0) || Played(career, 1));
}

}  // namespace PreseasonService
