#include "Match/MatchTaskService.h"

#include <algorithm>
#include <array>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Match/MatchEngine.h"
#include "Match/MatchTaskCalibrator.h"
#include "Match/Timeline.h"
#include "Records/Staff.h"

namespace MatchTaskService {

using Weights = std::array<float, MatchTaskKinds>;

// How much a coach likes each kind of task, in the order of the kinds. Energy is only ever asked
// for at half-time.
static Weights WeightsOf(std::optional<CoachBias> bias) {
    if (bias) switch (*bias) {
            case CoachBias::Result:
                return {3, 1, 0.3f, 1, 3, 1, 3, 1, 1, 1, 1, 0};
            case CoachBias::Worker:
                return {1, 3, 3, 3, 0.3f, 1, 1, 1, 1, 1, 1, 0};
            case CoachBias::Builder:
                return {1, 3, 1, 3, 1, 1, 1, 3, 1, 1, 1, 0};
            case CoachBias::Demanding:
                return {1, 1, 1, 3, 1, 1, 1, 3, 1, 1, 0.3f, 0};
            case CoachBias::Easygoing:
                return {1, 1, 1, 1, 1, 1, 3, 0.3f, 3, 3, 1, 0};
        }
    return {1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 0};
}

// A task that would suit, and how much the coach likes it.
struct Candidate {
    MatchTask task;
    float weight;
};

MatchTaskSet Build(const MatchSetup& setup, std::optional<CoachBias> bias) {
    const BalanceConfig& config = *setup.config;
    const auto samples = MatchTaskCalibrator::Sample(setup, config.matchTaskRuns);
    const Weights weights = WeightsOf(bias);
    Random random(setup.seed ^ 0x3A5C);
    MatchTaskSet set;
    for (const auto tier : {MatchTaskTier::Easy, MatchTaskTier::Medium, MatchTaskTier::Hard}) {
        const float target = MatchTaskCalibrator::Target(tier, config);
        std::vector<Candidate> candidates;
        for (int i = 0; i < MatchTaskKinds; ++i) {
            const auto kind = static_cast<MatchTaskKind>(i);
            const float weight = weights[static_cast<size_t>(i)];
            if (weight <= 0 || !MatchTaskRules::Fits(kind, setup.position)) continue;
            if (kind == MatchTaskKind::NoCards && tier != MatchTaskTier::Easy) continue;
            if (MatchTaskRules::ClashesWithSet(kind, set)) continue;
            const auto found = MatchTaskCalibrator::Bar(kind, target, samples, nullptr, config);
            if (found.fitting) candidates.push_back({{kind, tier, found.bar}, weight});
        }
        const auto weight = [](const Candidate& one) { return one.weight; };
        if (const Candidate* drawn = random.ByWeight(candidates, weight))
            set.Add(drawn->task, set.tasks.size());
    }
    return set;
}

MatchTaskCoach Coach(std::optional<CoachBias> bias) {
    if (bias == CoachBias::Result) return {MatchTaskCoachStyle::Result};
    if (bias == CoachBias::Worker) return {MatchTaskCoachStyle::Worker};
    return {};
}

static void Replace(MatchEngine& match, MatchTaskSet& set, MatchTask& weakest, MatchTask task) {
    const auto place = static_cast<size_t>(&weakest - set.tasks.data()) + 1;
    weakest.replacedBy = static_cast<int>(place);
    set.halfTimeLine = MatchTaskRules::HalfTimeLine(match.TieDiff(), task.kind);
    set.Add(task, place);
    match.Say(MatchEventType::Info, match.Minute, "Тренер в перерыве: {0}",
              match.Line(set.halfTimeLine));
}

void ReplaceTaskAtHalfTime(MatchEngine& match) {
    const MatchSetup& setup = match.setup;
    if (!match.tasks || !setup.taskCoach) return;
    MatchTaskSet& set = *match.tasks;
    const MatchTaskSnapshot now = match.TaskSnapshot();
    MatchTask* weakest = MatchTaskRules::Weakest(set, now);
    if (!weakest) return;
    if (match.LevelOnAggregate() && !match.IsLevel()) return;  // he would call today's match a draw

    const float target = MatchTaskCalibrator::Target(weakest->tier, match.config);
    std::vector<MatchTaskSample> samples;  // played for the first wish that could be
    for (const MatchTaskKind kind :
         MatchTaskRules::HalfTimeWish(match.TieDiff(), setup.taskCoach->style)) {
        if (kind == weakest->kind || !MatchTaskRules::Fits(kind, setup.position)) continue;
        if (kind == MatchTaskKind::Win && match.ScoreDiff() < 1) continue;  // no win to hold yet
        if (MatchTaskRules::ClashesWithSet(kind, set, weakest)) continue;
        if (samples.empty())
            samples = MatchTaskCalibrator::SampleSecondHalf(
                setup, std::max(1, MatchPlay::DecisionCount(match) - match.Decisions),
                match.CurrentEnergy(), match.config.matchTaskRuns);
        const auto found = MatchTaskCalibrator::Bar(kind, target, samples, &now, match.config);
        if (found.fitting)
            return Replace(match, set, *weakest,
                           {kind, weakest->tier, found.bar, MatchTaskSet::Value(kind, now)});
    }
}

int NonePenalty(const BalanceConfig& config, bool lateSub) {
    return lateSub && config.matchTaskTrustNone < 0 ? -1 : config.matchTaskTrustNone;
}

int TrustFor(int issued, int done, bool lateSub, const BalanceConfig& config) {
    if (done == issued) return issued >= 3 ? config.matchTaskTrustAll : issued;
    if (done > 0) return issued >= 3 && done == issued - 1 ? config.matchTaskTrustMost : 0;
    return issued == 1 ? 0 : NonePenalty(config, lateSub);
}

int TrustDelta(const MatchResult& result, const BalanceConfig& config) {
    const int issued = result.tasks ? result.tasks->Issued() : 0;
    if (issued == 0) return 0;
    // Extra time takes back nothing of what he was told as he came on.
    constexpr int kExtraTime = 30;
    const int minutes = result.minutes - (result.extraTime ? kExtraTime : 0);
    const bool lateSub =
        result.exit == MatchExit::Full && minutes >= 1 && minutes <= LateSubMinutes;
    const int delta = TrustFor(issued, result.tasks->DoneCount(), lateSub, config);
    switch (result.exit) {
        case MatchExit::Injured:
            return 0;
        case MatchExit::AskedOff:
        case MatchExit::SentOff:
            return std::min(delta, 0);
        default:
            return delta;
    }
}

std::string TrustLine(int delta, bool national) {
    if (delta == 0) return {};
    const std::string_view whose = national ? L::T("тренера сборной") : L::T("тренера");
    return delta > 0 ? L::F("Задания на матч выполнены: доверие {0} +{1}.", whose, delta)
                     : L::F("Задания на матч провалены: доверие {0} −{1}.", whose, -delta);
}

}  // namespace MatchTaskService
