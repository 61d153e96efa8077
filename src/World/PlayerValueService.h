// What a footballer is worth.
#pragma once

#include <cstdint>
#include <string_view>

struct BalanceConfig;
struct OriginDef;
struct PlayerState;
struct PositionDef;

namespace PlayerValueService {

int64_t Base(float ovr, const BalanceConfig& config);
float AgeFactor(int age, const BalanceConfig& config);
float PositionFactor(std::string_view positionId, const BalanceConfig& config);
int64_t ValueOf(int ovr, int age, std::string_view positionId, const BalanceConfig& config);
// The hero.
int64_t Value(const PlayerState& player, const PositionDef* position, const BalanceConfig& config,
              const OriginDef* origin);
int64_t Round2(double amount);  // to two significant digits

}  // namespace PlayerValueService
