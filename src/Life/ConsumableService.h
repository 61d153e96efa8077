// Services that are used up at once: a holiday or a camp in the summer, treatment for an injury.
// Each says why it can't be bought; nothing when it can.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct ConsumableDef;
struct PlayerState;
enum class ConsumableKind;

namespace ConsumableService {

std::string KindName(ConsumableKind kind);
int64_t PriceOf(const ConsumableDef& service, const CareerState& career);
std::string BlockReason(const ConsumableDef& service, const PlayerState& player,
                        const CareerState& career);
// What it brought; empty when he couldn't have it.
std::string Buy(const ConsumableDef& service, PlayerState& player, CareerState& career,
                const BalanceConfig& config);

}  // namespace ConsumableService
