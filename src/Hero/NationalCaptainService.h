// The armband of the national team.
#pragma once

struct BalanceConfig;
struct NationalState;
struct PlayerState;

enum class NationalCaptainChange { None, Given, Lost };

namespace NationalCaptainService {

NationalCaptainChange AfterMatch(NationalState& national, const PlayerState& player, bool started,
                                 int startBar, int season, const BalanceConfig& config);
bool OnDropped(NationalState& national);  // true when he was captain

}  // namespace NationalCaptainService
