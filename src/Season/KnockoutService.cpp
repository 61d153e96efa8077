#include "Season/KnockoutService.h"

#include <algorithm>

#include "Data/PositionDef.h"
#include "Platform/Random.h"
#include "Season/LeagueService.h"

namespace KnockoutService {

constexpr int KicksEach = 5;
constexpr int MostRounds = 60;  // after so many level rounds the first side wins

Goals ExtraTime(float home, float away, const BalanceConfig& config, Random& random) {
    constexpr float kShare = 1.0f / 3.0f;
    return LeagueService::SampleMatch(home, away, config, random, kShare);
}

bool Decided(int homeGoals, int awayGoals, int homeTaken, int awayTaken) {
    return homeGoals + (KicksEach - homeTaken) < awayGoals ||
           awayGoals + (KicksEach - awayTaken) < homeGoals;
}

bool ShootoutRun::PlayerTurn() const {
    return !finished && takers.playerKick >= 0 && takers.playerHome == homeNext &&
           NextIndex() == takers.playerKick;
}

Kick ShootoutRun::Step(Random& random, double playerConversion) {
    const double conversion =
        PlayerTurn() ? std::clamp(playerConversion, 0.35, 0.95) : OrdinaryConversion;
    return Record(random.NextDouble() < conversion);
}

Kick ShootoutRun::ApplyPlayer(bool scored) {
    return Record(scored);
}

Kick ShootoutRun::Record(bool scored) {
    Kick kick{homeNext, "", scored, PlayerTurn()};
    const std::vector<std::string>& names = homeNext ? takers.home : takers.away;
    const auto place = static_cast<size_t>(NextIndex());
    if (kick.byPlayer)
        kick.taker = takers.playerName;
    else if (place < names.size())
        kick.taker = names[place];
    result.kicks.push_back(kick);
    ++(homeNext ? homeTaken : awayTaken);
    if (scored) ++(homeNext ? result.home : result.away);

    const bool roundEnds = !homeNext;
    homeNext = roundEnds;
    if (round < KicksEach) {
        finished = Decided(result.home, result.away, homeTaken, awayTaken);
        if (roundEnds) ++round;
    } else if (roundEnds) {
        finished = result.home != result.away;
        if (!finished && ++round == MostRounds) {
            ++result.home;
            finished = true;
        }
    }
    return kick;
}

Shootout Penalties(Random& random, Takers takers, double playerConversion) {
    ShootoutRun run(std::move(takers));
    while (!run.Finished())
        run.Step(random, playerConversion);
    return run.Result();
}

int PlayerKickIndex(const PositionDef* position) {
    if (!position || position->group == PositionGroup::Midfield) return 2;
    return position->group == PositionGroup::Attack ? 0 : 4;
}

double PlayerConversion(const std::vector<int>& attributes, float energy) {
    if (attributes.empty()) return OrdinaryConversion;
    const auto value = [&](size_t index) {
        return index < attributes.size() ? static_cast<double>(attributes[index]) : 50.0;
    };
    constexpr size_t kFinishing = 0, kShootingPower = 1, kBallControl = 8;
    const double skill =
        0.5 * value(kFinishing) + 0.25 * value(kShootingPower) + 0.25 * value(kBallControl);
    const double tired = std::clamp(0.3 - static_cast<double>(energy), 0.0, 1.0);
    return std::clamp((skill - 40) / 200 + 0.55 - 0.3 * tired, 0.4, 0.92);
}

}  // namespace KnockoutService
