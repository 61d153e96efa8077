// The hero's penalties: how often he scores, what the keeper has learned about him, and who kicks.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <string_view>

#include "Data/Attributes.h"
#include "Match/PendingMoment.h"
#include "Records/Kicks.h"

class Random;
struct MatchSetup;
struct PlayerState;

enum class PenStyle { Low, High };
// Missed: past the post. Over: over the bar.
enum class PenOutcome { Goal, Saved, Missed, Post, Over };

struct PenaltyInput {
    int skill = 50, composure = 60;
    float energy01 = 1;
    Foot foot = Foot::Right;
    float perkBonus = 0;
};

namespace PenaltyService {

inline constexpr std::array Corners = {PenCorner::Left, PenCorner::Centre, PenCorner::Right};
inline constexpr std::array Styles = {PenStyle::Low, PenStyle::High};

int InitialSkill(std::span<const int> attributes);
// Keeps what a match has added to the hero's record.
void ApplyResult(PlayerState& player, const std::optional<PenaltyHistory>& afterMatch);

// The share of penalties that he should score on average.
float Target(const PenaltyInput& input);
struct Calibration {
    float miss, save;
};
// The chance to miss and the strength of the keeper that lead to it.
Calibration Calibrate(const PenaltyInput& input);
float MissChance(PenCorner corner, PenStyle style, const PenaltyInput& input);
float SaveChance(PenCorner corner, PenStyle style, PenCorner dive, const PenaltyInput& input);

// By PenCorner. A keeper remembers where the hero likes to kick.
std::array<float, 3> DiveProbabilities(const PenaltyHistory& history);
float ExpectedConversion(PenCorner corner, PenStyle style, const PenaltyInput& input,
                         const PenaltyHistory& history);
float ExpectedConversion(PenCorner corner, const PenaltyInput& input,
                         const PenaltyHistory& history);  // whatever the style

PenCorner KeeperDive(const PenaltyHistory& history, Random& random);
PenOutcome Resolve(PenCorner corner, PenStyle style, PenCorner dive, const PenaltyInput& input,
                   Random& random);

}  // namespace PenaltyService

namespace PenaltyPerk {
constexpr std::string_view Id = "penalty_taker";
constexpr float Bonus = 0.3f;
bool Active(const PlayerState& player);
}  // namespace PenaltyPerk

namespace PenaltyTaker {
// The action with which he takes one that was meant for somebody else.
constexpr std::string_view LateKick = "penalty_late";
int TopScorerSkill(float teamStrength);  // of a team's usual taker
int HeroSkill(const MatchSetup& setup);
// How many more he scores, as a share, for having trained them beyond what his attributes tell.
float Practised(const MatchSetup& setup);
bool HeroTakes(const MatchSetup& setup);
int ShootoutKickIndex(const MatchSetup& setup);
}  // namespace PenaltyTaker

namespace SetPieceTaker {
constexpr std::string_view PerkId = "setpiece";
bool PerkActive(const PlayerState& player);
bool CanTake(std::string_view positionId);
int HeroSkill(const MatchSetup& setup);
bool HeroTakes(const MatchSetup& setup);
}  // namespace SetPieceTaker
