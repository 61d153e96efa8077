#include "Hero/InterviewService.h"

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Hero/EventHistory.h"
#include "Hero/OutcomeService.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace InterviewService {

const InterviewDef* Find(const Pool& pool, std::string_view id) {
    return FindById(pool, id);
}

// Whoever has won or lost a shoot-out isn't asked about a draw.
static bool MatchesOutcome(InterviewTrigger trigger, const Asked& asked) {
    const MatchResult& result = asked.result;
    if (asked.tieSaysElse) return trigger == InterviewTrigger::Any;
    switch (trigger) {
        case InterviewTrigger::Win:
            return result.Won();
        case InterviewTrigger::Draw:
            return !result.Won() && !result.Lost();
        case InterviewTrigger::Loss:
            return result.Lost();
        case InterviewTrigger::Any:
            break;
    }
    return true;
}

bool IsEligible(const InterviewDef& def, const Asked& asked) {
    const float rating = asked.result.rating + asked.ratingShift;
    return def.IsUsable() && asked.career.season >= def.minSeason &&
           asked.player.reputation >= def.minReputation &&
           (!def.requiresGoal || asked.result.playerGoals > 0) &&
           (!def.ofPoints || asked.forPoints) && (def.minRating <= 0 || rating >= def.minRating) &&
           (def.maxRating <= 0 || rating <= def.maxRating) && MatchesOutcome(def.trigger, asked);
}

const InterviewDef* Pick(const Pool& pool, const Asked& asked, Random& random) {
    constexpr int kWholeCareer = 1000;  // seasons: first comes whatever nobody has asked yet
    std::vector<const InterviewDef*> eligible;
    for (const InterviewDef& def : pool)
        if (IsEligible(def, asked)) eligible.push_back(&def);
    return EventHistory::Pick(eligible, asked.career, kWholeCareer, random,
                              [](const InterviewDef& def) { return def.weight; });
}

std::optional<std::string> ApplyAnswer(const InterviewDef& def, int index, PlayerState& player,
                                       CareerState& career, const BalanceConfig& config) {
    if (index < 0 || index >= static_cast<int>(def.options.size())) return {};
    const EventEffect& effect = def.options[static_cast<size_t>(index)].effect;
    OutcomeService::Apply(player, effect, "интервью", config);
    career.pendingInterviewId.clear();
    return L::T(effect.resultText);
}

}  // namespace InterviewService
