// Level knockout matches: extra time and the penalty shoot-out, kick by kick.
#pragma once

#include <string>
#include <vector>

#include "Season/Goals.h"

struct BalanceConfig;
struct PositionDef;
class Random;

namespace KnockoutService {

Goals ExtraTime(float home, float away, const BalanceConfig& config, Random& random);

struct Kick {
    bool home = false;  // the side that kicks first
    std::string taker;
    bool scored = false;
    bool byPlayer = false;
};

struct Shootout {
    int home = 0, away = 0;
    std::vector<Kick> kicks;

    bool HomeWon() const { return home > away; }
};

// Who kicks, in which order. Sides without names kick just as well.
struct Takers {
    std::vector<std::string> home, away;
    int playerKick = -1;  // the hero's place in his side's order
    bool playerHome = true;
    std::string playerName;
};

constexpr double OrdinaryConversion = 0.75;

class ShootoutRun {
public:
    explicit ShootoutRun(Takers takers = {}) : takers(std::move(takers)) {}

    bool Finished() const { return finished; }
    bool NextHome() const { return homeNext; }
    int NextIndex() const { return homeNext ? homeTaken : awayTaken; }
    bool PlayerTurn() const;  // the hero kicks next
    const Shootout& Result() const { return result; }

    Kick Step(Random& random, double playerConversion = OrdinaryConversion);
    Kick ApplyPlayer(bool scored);  // the hero's kick as he played it

private:
    Kick Record(bool scored);

    Takers takers;
    Shootout result;
    int round = 0;
    bool homeNext = true;
    int homeTaken = 0, awayTaken = 0;
    bool finished = false;
};

Shootout Penalties(Random& random, Takers takers = {},
                   double playerConversion = OrdinaryConversion);
int PlayerKickIndex(const PositionDef* position);
// Whether one side can no longer be caught within five kicks each.
bool Decided(int homeGoals, int awayGoals, int homeTaken, int awayTaken);
double PlayerConversion(const std::vector<int>& attributes, float energy);

}  // namespace KnockoutService
