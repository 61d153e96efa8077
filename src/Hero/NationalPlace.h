// The hero's place in the national team: his rival for it, the armband, and how it ends.
#pragma once

#include <string>

struct BalanceConfig;
struct NationalState;
struct PlayerState;
struct ScorerState;

namespace NationalRivalService {

// How much higher the bar is with a better man beside him, or lower.
int Shift(int heroOvr, const ScorerState* rival, const BalanceConfig& config);
// Remembers whether he started; the news when he has won or lost the place.
std::string StartChangeLine(NationalState& national, bool started, const std::string& rivalName);

}  // namespace NationalRivalService

enum class NationalCaptainChange { None, Given, Lost };

namespace NationalCaptainService {

NationalCaptainChange AfterMatch(NationalState& national, const PlayerState& player, bool started,
                                 int startBar, int season, const BalanceConfig& config);
bool OnDropped(NationalState& national);  // true when he was captain

}  // namespace NationalCaptainService

namespace NationalFarewellService {

bool CanAnnounce(const NationalState& national, const PlayerState& player);
void Announce(NationalState& national, int season);
// The match that he has announced is still to come.
bool IsFarewellMatch(const NationalState& national);
bool IsFarewellFixture(bool knockout);
bool BlocksDrop(const NationalState& national);
bool BlocksCallUp(const NationalState& national);
bool CountsForFame(const NationalState& national);
std::string Close(NationalState& national);  // after that match

}  // namespace NationalFarewellService
