// What a choice changes in the hero, and short lines of it to show beside its story.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct BalanceConfig;
struct CareerState;
struct EventEffect;
struct PlayerState;

enum class OutcomeTone { Plain, Good, Bad };

struct OutcomeLine {
    std::string label, value;  // "Энергия", "−10%"
    OutcomeTone tone = OutcomeTone::Plain;
};

struct OutcomeSnapshot {
    int64_t money = 0;
    float energy = 0, morale = 0;
    int reputation = 0, xp = 0, injuryWeeksLeft = 0;
    int coachTrust = 0, teamTrust = 0, fanTrust = 0;
    float parents = -1, home = -1;  // as close as they are; -1 without them
};

namespace OutcomeService {

// His energy, morale, name, experience and money; the source tells where the experience came from.
void Apply(PlayerState& player, const EventEffect& effect, std::string_view source,
           const BalanceConfig& config);

OutcomeSnapshot Take(const PlayerState& player, const CareerState& career);
std::vector<OutcomeLine> Between(const OutcomeSnapshot& before, const OutcomeSnapshot& after);

}  // namespace OutcomeService
