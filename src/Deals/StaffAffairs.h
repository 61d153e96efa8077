// The hero's affairs, as his people know them.
#pragma once

#include <optional>
#include <vector>

struct BalanceConfig;
struct CareerState;
struct LifestyleItemDef;
struct OriginDef;
struct PlayerState;
struct PositionDef;
namespace StandingsService {
enum class Result;
}

namespace StaffVoiceService {

struct Opponent {
    float strength = 0, ownStrength = 0;
    std::vector<StandingsService::Result> form;  // its last league matches, the latest last
    bool bigMatch = false;                       // a derby or a final
    bool inEurope = true;
};

struct Affairs {
    const PlayerState& player;
    const CareerState& career;
    const std::vector<LifestyleItemDef>& pool;
    const OriginDef* origin;
    const BalanceConfig& config;
    const Opponent* opponent = nullptr;  // of the next match
    const PositionDef* position = nullptr;
    std::optional<float> afterMatches = {};  // the energy that this week's leave him
};

}  // namespace StaffVoiceService
