#include "Deals/DemandSet.h"

#include <algorithm>
#include <cmath>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Deals/DemandCatalogue.h"
#include "Deals/DemandService.h"
#include "Hero/TrustService.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Demands.h"

namespace DemandSet {

using enum DemandTaskKind;

// ---- How much is asked ----

namespace {

class Bars {
public:
    Bars(DemandLevel level, const Player& player, const DemandContext& season,
         const BalanceConfig& config)
        : player(player), season(season), config(config) {
        constexpr float kMiddle = 2.5f;
        steps = level == DemandLevel::None ? 0 : static_cast<float>(level) - kMiddle;
        matches = static_cast<float>(std::max(1, season.seasonMatches));
        const float byLevel = std::max(0.2f, 1 + steps * config.demandLevelOutputStep);
        output = matches * byLevel *
                 DemandService::PersonalFactor(player.ovr, player.clubStrength, config);
    }

    // Of a task of medium difficulty.
    float Of(DemandTaskKind kind) const {
        switch (kind) {
            case Goals:
                return GoalsBar();
            case GoalsAndAssists:
                return std::max(GoalsBar() + 1,
                                std::floor(AwardGoals() * config.demandAssistsFactor));
            case Tackles:
                return AtLeastOne((player.position ? player.position->defenseShare : 0.45f) *
                                  config.demandTacklesPerMatch * output);
            case ScoringMatches:
                return AtLeastOne(AwardGoals() * config.demandScoringFactor);
            case Rating:
                return RatingBar(config.demandRatingGap, 5.5f, 8.5f);
            case NoBadMatch:
                return RatingBar(config.demandBadRatingGap, 4.5f, 7.5f);
            case Matches:
                return std::max(static_cast<float>(config.demandSeasonMinMatches + 4),
                                std::floor(config.demandPresenceShare * matches));
            case Minutes:
                return kMinutesStep *
                       std::max(1.0f,
                                static_cast<float>(RoundToInt(
                                    matches * 90 * config.demandMinutesShare / kMinutesStep)));
            default:
                return OfTheYear(kind);
        }
    }

private:
    float OfTheYear(DemandTaskKind kind) const {
        const auto whole = [](int bar, int least = 1) {
            return static_cast<float>(std::max(least, bar));
        };
        const int extra = RoundToInt(steps * 0.5f);
        switch (kind) {
            case LeaguePlace:
                return whole(season.expectedPlace - 1);
            case CupRound:
                return whole(season.cupRoundsBehind + std::max(2, season.cupRoundsAhead / 2));
            case Survival:
                return whole(season.safePlace);
            case NationalCaps:
                return whole(config.demandNationalCaps + extra);
            case SeasonRanking:
                return whole(config.demandRankingTop);
            case OvrGrowth:
                return whole(config.demandOvrGrowth);
            default:
                return whole(RoundToInt(config.demandYellowPerMatch * matches) - extra, 2);
        }
    }

    static float AtLeastOne(float bar) { return std::max(1.0f, std::floor(bar)); }
    float GoalsBar() const {
        return AtLeastOne((player.position ? player.position->goalsOutput : 1) *
                          config.demandOutputPerMatch * output);
    }
    // Goals, weighed as awards weigh his position.
    float AwardGoals() const {
        return (player.position ? player.position->awardOutput : 1) * config.demandOutputPerMatch *
               output;
    }
    // In tenths, as he is told it and as matches are rated.
    float RatingBar(float gap, float least, float most) const {
        const float expected = TrustService::ExpectedRating(player.ovr, config, player.position) +
                               steps * config.demandLevelRatingStep;
        return RoundToTenth(std::clamp(expected - gap, least, most));
    }

    static constexpr float kMinutesStep = 50;

    const Player& player;
    const DemandContext& season;
    const BalanceConfig& config;
    float steps = 0, matches = 1, output = 1;
};

float HardFactor(DemandTaskKind kind, const BalanceConfig& config) {
    switch (kind) {
        case Goals:
            return config.demandHardFactorGoals;
        case GoalsAndAssists:
            return config.demandHardFactorAssists;
        case Matches:
            return config.demandHardFactorMatches;
        case Minutes:
            return config.demandHardFactorMinutes;
        default:
            return config.demandHardFactor;
    }
}

// ---- What is asked ----

int Count(DemandLevel level, const BalanceConfig& config) {
    return level == DemandLevel::Leader    ? config.demandTasksLeader
           : level == DemandLevel::Starter ? config.demandTasksStarter
           : level == DemandLevel::Squad   ? config.demandTasksSquad
                                           : config.demandTasksRotation;
}

std::vector<DemandTaskKind> FittingKinds(DemandFamily family, const Player& player,
                                         const DemandContext& season) {
    std::vector<DemandTaskKind> kinds = DemandCatalogue::KindsOf(family);
    std::erase_if(kinds, [&](DemandTaskKind kind) {
        return !DemandCatalogue::Fits(kind, player.position, season) ||
               (kind == SeasonRanking && !player.canBeAmongBest);
    });
    return kinds;
}

std::vector<DemandFamily> FamilyQueue(const Player& player, const DemandContext& season,
                                      const std::vector<DemandFamily>& lastFamilies,
                                      Random& random) {
    std::vector<DemandFamily> fresh, repeated;
    for (DemandFamily family : DemandCatalogue::kFamilies)
        if (!FittingKinds(family, player, season).empty())
            (Contains(lastFamilies, family) ? repeated : fresh).push_back(family);
    random.Shuffle(fresh);
    random.Shuffle(repeated);
    fresh.insert(fresh.end(), repeated.begin(), repeated.end());
    return fresh;
}

bool CanCarryDifficulty(DemandTaskKind kind) {
    return DemandCatalogue::IsCounted(kind) && DemandCatalogue::Punishes(kind) && kind != OvrGrowth;
}

// One is easy, and one hard where more is expected of him.
void SetDifficulty(std::vector<DemandTask>& tasks, DemandLevel level) {
    DemandTask *first = nullptr, *last = nullptr;
    for (DemandTask& task : tasks) {
        if (!CanCarryDifficulty(task.kind)) continue;
        if (!first) first = &task;
        last = &task;
    }
    if (!first) return;
    first->difficulty = DemandDifficulty::Easy;
    if (last != first && level != DemandLevel::Rotation) last->difficulty = DemandDifficulty::Hard;
}

}  // namespace

std::vector<DemandTask> Build(DemandLevel level, const Player& player, const DemandContext& season,
                              const std::vector<DemandFamily>& lastFamilies, Random& random,
                              const BalanceConfig& config) {
    std::vector<DemandFamily> families = FamilyQueue(player, season, lastFamilies, random);
    families.resize(std::min(families.size(), static_cast<size_t>(Count(level, config))));
    std::vector<DemandTask> tasks;
    for (DemandFamily family : families) {
        DemandTask& task = tasks.emplace_back();
        task.kind = random.OneOf(FittingKinds(family, player, season));
        task.difficulty = DemandDifficulty::Medium;
    }
    SetDifficulty(tasks, level);

    constexpr float kScoresAtMost = 0.85f;  // nobody does in each match
    constexpr float kEasilyThere = 0.75f;   // and to miss none isn't easy
    const Bars bars(level, player, season, config);
    const auto most = static_cast<float>(season.PresenceCap());
    for (DemandTask& task : tasks) {
        task.bar = bars.Of(task.kind);
        if (task.difficulty != DemandDifficulty::Medium) {
            const float factor = task.difficulty == DemandDifficulty::Easy
                                     ? config.demandEasyFactor
                                     : HardFactor(task.kind, config);
            task.bar = std::max(1.0f, std::floor(task.bar * factor));
        }
        if (task.kind == CupRound) task.cupRounds = season.cupRounds;
        const float present =
            task.difficulty == DemandDifficulty::Easy ? std::ceil(kEasilyThere * most) : most;
        if (task.kind == Matches) task.bar = std::min(task.bar, present);
        if (task.kind == Minutes) task.bar = std::min(task.bar, present * 90);
        if (task.kind == ScoringMatches)
            task.bar = std::min(task.bar, std::max(1.0f, std::floor(kScoresAtMost * most)));
        if (task.kind == NoBadMatch)
            task.allowance = std::max(
                1, static_cast<int>(config.demandBadMatchShare *
                                    static_cast<float>(std::max(1, season.seasonMatches))));
    }
    return tasks;
}

}  // namespace DemandSet
