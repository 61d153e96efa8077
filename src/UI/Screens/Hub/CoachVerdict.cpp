#include "UI/Screens/Hub/CoachVerdict.h"

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Hero/SquadService.h"

std::string CoachVerdict::Title(SquadRole role) {
    return L::T(role == SquadRole::Bench        ? "Не играешь"
                : role == SquadRole::Substitute ? "На замену"
                                                : "В старте");
}

std::string CoachVerdict::Tired(const Career& career) {
    return L::F("в старт не ставят ниже {0:P0} энергии, у тебя {1:P0}",
                career.content.balance.squadStarterEnergyFloor, career.hero.energy);
}

std::string CoachVerdict::TooTired(const Career& career) {
    const PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    if (career.state.squadRole == SquadRole::Starter ||
        !SquadService::BelowStarterFloor(hero, config))
        return {};
    PlayerState rested = hero;
    rested.energy = 1;
    const SquadRole role =
        SquadService::Decide(rested, career.state, GameFlow::PlayerPosition(career), config,
                             GameFlow::PlayerOrigin(career));
    if (role != SquadRole::Bench && SquadService::BelowSubFloor(hero, config))
        return L::F("выжат: энергия {0:P0} — тренер не выпускает ниже {1:P0}", hero.energy,
                    config.squadSubEnergyFloor);
    return role == SquadRole::Starter ? Tired(career) : "";
}
