// The end of a loan season: whether the loan club wants to keep the hero, and his own to let him
// go.
#pragma once

#include <string>

struct BalanceConfig;
struct CareerState;
struct PlayerState;
struct PositionDef;

namespace LoanBuyoutService {

struct Play {
    bool onLoan = false;
    std::string loanClubId;
    int matches = 0;
    float ratingSum = 0;

    float AverageRating() const { return matches ? ratingSum / static_cast<float>(matches) : 0; }
};
Play TakePlay(const CareerState& career);  // before the season's tasks are judged and forgotten

enum class Want { No, ByPlay, ByTasks };
Want WantsToBuy(const Play& play, const CareerState& career, const BalanceConfig& config,
                const PositionDef* position);  // after they were judged

// Once he is back: how far he is ahead of his rival there.
float HomeMargin(const PlayerState& player, const CareerState& career, const PositionDef* position,
                 const BalanceConfig& config);
bool HomeClubKeeps(const PlayerState& player, const CareerState& career,
                   const PositionDef* position, const BalanceConfig& config);

}  // namespace LoanBuyoutService
