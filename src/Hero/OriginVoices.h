// What the hero's parents, his partner and his coach say, in words that fit where he comes from.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct CareerState;
struct PlayerState;
struct Voice;
enum class VoiceCue;

namespace OriginVoices {

enum class ParentsBand { Bottom, Cold, Warm };
enum class PartnerBand { Bottom, Cold };

// Each is empty for an origin without words of its own.
std::string ParentsLine(std::string_view originId, ParentsBand band, int week);
std::string PartnerLine(std::string_view originId, PartnerBand band, int week);
std::string MoveLine(std::string_view originId, bool abroad);
std::string InjuryLine(std::string_view originId, int week);
std::string BigMatchLine(std::string_view originId, int week);

// The father's word before a big match, or while the hero is hurt.
void ParentsOnCue(VoiceCue cue, const PlayerState& player, const CareerState& career, bool bigMatch,
                  std::vector<Voice>& voices);
void CoachVoices(const PlayerState& player, const CareerState& career, std::vector<Voice>& voices);

}  // namespace OriginVoices
