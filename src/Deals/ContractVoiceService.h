// The agent reminds the hero of a contract that runs out.
#pragma once

#include <vector>

struct CareerState;
struct Voice;

namespace ContractVoiceService {

void Weekly(const CareerState& career, std::vector<Voice>& voices);

}  // namespace ContractVoiceService
