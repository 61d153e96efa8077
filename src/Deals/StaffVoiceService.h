// What the people who work for the hero tell him: the better they are, the exacter their figures.
#pragma once

#include <optional>
#include <vector>

#include "Hero/VoiceService.h"

struct BalanceConfig;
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

// The hero's affairs, as his people know them.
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

// All who would say something.
void For(VoiceCue cue, const Affairs& affairs, std::vector<Voice>& voices);
// The one who does.
std::optional<Voice> Speak(VoiceCue cue, const Affairs& affairs, Random& random);

}  // namespace StaffVoiceService
