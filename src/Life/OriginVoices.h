// What the hero's father and his coach say, in words that fit where he comes from.
#pragma once

#include <vector>

struct CareerState;
struct OriginDef;
struct PlayerState;
struct Voice;
enum class VoiceCue;

namespace OriginVoices {

// The father's word before a big match, or while the hero is hurt.
void ParentsOnCue(VoiceCue cue, const PlayerState& player, const CareerState& career,
                  const OriginDef* origin, bool bigMatch, std::vector<Voice>& voices);
// He has said it for a week.
void FindOtherWords(CareerState& career, const OriginDef& origin, VoiceCue cue);
void CoachVoices(const PlayerState& player, const CareerState& career, const OriginDef* origin,
                 std::vector<Voice>& voices);

}  // namespace OriginVoices
