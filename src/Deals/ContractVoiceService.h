// The agent reminds the hero of a contract that runs out.
#pragma once

#include <vector>

struct BalanceConfig;
struct CareerState;
struct PlayerState;
struct Voice;

namespace ContractVoiceService {

void Weekly(const PlayerState& player, const CareerState& career, const BalanceConfig& config,
            std::vector<Voice>& voices);

}  // namespace ContractVoiceService
