// The man who competes with the hero for his place in the club.
#pragma once

#include <string>

struct Career;
namespace WorldRivalService {
struct Hero;
}

namespace GameFlow {

// Somebody new for his place, so much better than the club's usual man: the player of its squad who
// fills it, or a stranger.
void MeetRival(Career& career, int offset = 0);
void MeetStranger(Career& career, int offset = 0);
void BindWorldRival(Career& career);
WorldRivalService::Hero RivalHero(Career& career);  // the hero as his rival's rules see him
std::string RivalWeek(Career& career, bool playerAvailable);
void RestRival(Career& career);  // at the end of a week, when no round was his

}  // namespace GameFlow
