#include "Hero/HeroLevel.h"

#include <numeric>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Records/Hero.h"

namespace SquadService {

int Ovr(const PlayerState& player, const PositionDef* position) {
    return position ? position->ComputeOvr(player.attributes) : 0;
}

float RecentForm(const PlayerState& player) {
    const auto& ratings = player.recentRatings;
    if (ratings.empty()) return 0;
    return std::accumulate(ratings.begin(), ratings.end(), 0.0f) /
           static_cast<float>(ratings.size());
}
float Form(const PlayerState& player, const BalanceConfig& config) {
    return player.recentRatings.empty() ? config.ratingStart : RecentForm(player);
}

void RecordRating(PlayerState& player, float rating, const BalanceConfig& config) {
    auto& ratings = player.recentRatings;
    ratings.push_back(rating);
    if (const int extra = static_cast<int>(ratings.size()) - config.formMatches; extra > 0)
        ratings.erase(ratings.begin(), ratings.begin() + extra);
}

float RatingPivot(float base, const PositionDef* position) {
    return position ? base + position->trustRatingOffset - position->outputRatingShift : base;
}

}  // namespace SquadService
