// What the hero's family says to him, and when it feels neglected.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Hero/VoiceService.h"

struct CareerState;
struct OriginDef;
struct PlayerState;
struct RelationsState;
enum class RelationsLine;

namespace RelationsService {

std::string SpeakerOf(const RelationsState& relations, RelationsLine line);
void WeeklyVoices(const PlayerState& player, const CareerState& career, const OriginDef* origin,
                  std::vector<Voice>& voices);
// After the week's voice, if there was one: whether the next reproach is the first after a fall.
void NoteReproach(const PlayerState& player, CareerState& career, const Voice* heard);
bool IsNeglected(const PlayerState& player, const CareerState& career, RelationsLine line);
// They talk, and he doesn't neglect them.
bool IsClose(const PlayerState& player, const CareerState& career, RelationsLine line);
// What those whom he neglects said last, and who it was; empty once he comes or calls.
std::string LastReproach(const PlayerState& player, const CareerState& career,
                         const OriginDef* origin, RelationsLine line);
// Nobody warns him of his own country.
std::optional<Voice> VoiceOnMove(const PlayerState& player, const CareerState& career, bool abroad,
                                 bool homeward, const OriginDef* origin);

}  // namespace RelationsService
