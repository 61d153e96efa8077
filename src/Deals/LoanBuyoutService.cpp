#include "Deals/LoanBuyoutService.h"

#include "Context/HisClub.h"
#include "Data/BalanceConfig.h"
#include "Hero/RivalService.h"
#include "Hero/SquadService.h"
#include "Hero/TrustService.h"
#include "Records/Career.h"

namespace LoanBuyoutService {

Play TakePlay(const CareerState& career) {
    const CareerTotals& tally = career.demand.tally;
    return {LoanContractService::OnLoan(career), career.clubId, tally.matches, tally.ratingSum};
}

Want WantsToBuy(const Play& play, const CareerState& career, const BalanceConfig& config,
                const PositionDef* position) {
    const DemandState& demand = career.demand;
    if (!play.onLoan) return Want::No;
    if (demand.lastVerdict == DemandVerdict::Excellent &&
        career.season == demand.lastVerdictSeason + 1)
        return Want::ByTasks;
    const float enough = config.loanBuyoutRating - TrustService::RatingShift(position);
    return play.matches >= config.loanBuyoutMatches && play.AverageRating() >= enough ? Want::ByPlay
                                                                                      : Want::No;
}

float HomeMargin(const PlayerState& player, const CareerState& career, const PositionDef* position,
                 const BalanceConfig& config) {
    return SquadService::PlayerScore(player, &career, position, config) -
           RivalService::Score(career.rival);
}

bool HomeClubKeeps(const PlayerState& player, const CareerState& career,
                   const PositionDef* position, const BalanceConfig& config) {
    return HomeMargin(player, career, position, config) >= config.loanBuyoutKeepMargin;
}

}  // namespace LoanBuyoutService
