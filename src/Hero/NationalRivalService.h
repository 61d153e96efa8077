// The man who competes with the hero for his place in the national team.
#pragma once

#include <string>

struct BalanceConfig;
struct NationalState;
struct ScorerState;

namespace NationalRivalService {

// How much higher the bar is with a better man beside him, or lower.
int Shift(int heroOvr, const ScorerState* rival, const BalanceConfig& config);
// Remembers whether he started; the news when he has won or lost the place.
std::string StartChangeLine(NationalState& national, bool started, const std::string& rivalName);

}  // namespace NationalRivalService
