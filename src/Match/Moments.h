// What the hero can choose from in a decision, and how good his chances are.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "Match/MatchEngine.h"

namespace MatchPlay {

MomentOption MakeOption(const MatchEngine& match, const MomentTypeDef& action, int minute);
void Rate(const MatchEngine& match, MomentOption& option, int minute);  // its chance, and why
void SetChance(const MatchEngine& match, MomentOption& option, float chance);
std::vector<MomentOption> FirstOptions(const MatchEngine& match,
                                       const std::vector<const MomentTypeDef*>& actions,
                                       int minute);  // up to three
// Offers up to three of the actions with these ids; none when that leaves no choice.
std::optional<PendingMoment> MomentAmong(MatchEngine& match, std::span<const std::string> momentIds,
                                         int minute);

MomentModifiers ModsFor(const MatchEngine& match, const MomentTypeDef& action, int minute);
float CeilingOf(const MatchEngine& match, const MomentTypeDef& action, int minute);

// Decides which foot the ball falls to, or keeps the one that it fell to before.
void ApplyFoot(MatchEngine& match, PendingMoment& moment, std::optional<float> inherited);

std::string_view PositionId(const MatchEngine& match);

}  // namespace MatchPlay
