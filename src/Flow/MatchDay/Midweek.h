// The midweek: at most two games of the hero, then the cups and doubled league rounds of the world.
#pragma once

#include <cstdint>
#include <string>

struct Career;
struct MatchInPlay;

namespace GameFlow {

struct MidweekGame {
    std::string id;                          // of the cup; the league has one of its own
    int64_t matchBonus = 0, brandBonus = 0;  // before tax
    bool continental = false;                // he rests on the way home
};
std::string MidweekId(const MatchInPlay& match);
void EndMidweek(Career& career, const MidweekGame& game);
void CloseMidweek(Career& career);  // once a week; later calls do nothing

}  // namespace GameFlow
