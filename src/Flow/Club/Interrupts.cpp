#include "Flow/Club/Interrupts.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/MatchInPlay.h"
#include "Hero/EventHistory.h"
#include "Hero/InterviewService.h"
#include "Hero/TrustService.h"
#include "Match/MatchResult.h"

namespace GameFlow {

void MarkInterrupt(Career& career) {
    career.state.thisWeek.interruptMarked = true;
    career.state.interruptCooldown = std::max(0, career.content.balance.weeksBetweenInterrupts);
}
bool MayInterrupt(const Career& career) {
    return career.state.interruptCooldown < 1 && !HasPendingInterrupt(career);
}

// ---- Interviews ----

void RollInterview(Career& career, const MatchInPlay& match, const MatchResult& result) {
    const BalanceConfig& config = career.content.balance;
    if (result.injuryWeeks > 0) return;  // the doctors have him
    if (!MayInterrupt(career) || career.random.NextDouble() > config.interviewChancePerMatch)
        return;
    const InterviewDef* interview = InterviewService::Pick(
        career.content.interviews,
        {career.hero, career.state, result, TrustService::RatingShift(PlayerPosition(career)),
         match.League(), std::abs(career.data.world.heroPress.lastMatch.outcome) > 1},
        career.random);
    if (!interview) return;
    career.state.pendingInterviewId = interview->id;
    EventHistory::Remember(career.state, interview->id);
    MarkInterrupt(career);
}

void ChooseInterviewOption(Career& career, int index) {
    const InterviewDef* interview = PendingInterview(career);
    if (!interview) return;
    const auto cameOfIt = InterviewService::ApplyAnswer(*interview, index, career.hero,
                                                        career.state, career.content.balance);
    if (!cameOfIt) return;
    const std::string answer(L::T(interview->options[static_cast<size_t>(index)].text));
    career.AddToReport(LineKind::Event,
                       L::F("Интервью после матча: {0}", answer) + "\n" + *cameOfIt);
    career.SaveSoon();
    ShowCareer(career);
}

}  // namespace GameFlow
