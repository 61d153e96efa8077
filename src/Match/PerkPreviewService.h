// What the perk page tells of a perk: a sentence for its tile, and a card with a figure.
#pragma once

#include <string>
#include <vector>

#include "Match/PerkEstimates.h"

namespace PerkPreviewService {

struct Preview {
    std::string number, what, when;  // "≈ +2 пункта", "ШАНС В АТАКЕ", when it works
    std::vector<std::string> details;
    bool capped = false;     // it would add nothing to the hero's perks
    std::string comparison;  // what the figure is compared with
};

std::string Summary(const PerkDef& perk);
// The perk alone, in a typical match.
Preview Describe(const Reference& hero, const PerkDef& perk);
// What it adds to the perks that the hero has.
Preview DescribeCurrent(const PlayerState& player, const Reference& hero, const PerkDef& perk,
                        std::span<const PerkDef> perkPool);

std::string EpisodeSplitText(const PositionDef* position, const BalanceConfig& config);

// Parts of both cards.
std::string Conditions(const BalanceConfig& config);
void FillTrigger(Preview& card, const PerkEffect& effect, const BalanceConfig& config);
void FillGuard(Preview& card, const PerkEffect& effect, const BalanceConfig& config);

}  // namespace PerkPreviewService
