// What no rating counts but every match feels: energy, penalties and the weak foot.
#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/MomentDef.h"
#include "Hero/EnergyService.h"
#include "Hero/EnergyTrackService.h"
#include "Hero/FootService.h"
#include "Hero/TrainingService.h"
#include "Match/PenaltyService.h"
#include "Match/PerkService.h"
#include "Platform/Rounding.h"
#include "UI/Screens/Training/Gym.h"

using namespace Parts;
using EnergyTrackService::MaxLevel;
using EnergyTrackService::Step;

namespace {

using TrainingService::BestPenaltySkill, TrainingService::MostStars;

// Until a match or a season has set them, both stand where they will begin.
int Stars(const PlayerState& hero) {
    return hero.weakFoot < 1 ? FootService::DefaultWeakFoot : std::min(hero.weakFoot, MostStars);
}
int PenaltySkill(const PlayerState& hero) {
    return hero.penaltySkill < 1 ? PenaltyService::InitialSkill(hero.attributes)
                                 : std::min(hero.penaltySkill, BestPenaltySkill);
}

// ---- Energy, as a rested hero of a level has it ----

PlayerState Rested(int level) {
    PlayerState player;
    player.energyLevel = level;
    return player;
}
float MatchDrain(const PlayerState& player, const BalanceConfig& config,
                 const OriginDef* origin = nullptr) {
    return config.matchBaseEnergyDrain * EnergyService::DrainMultiplier(player, config, origin);
}
float WeeklyRecovery(const PlayerState& player, const BalanceConfig& config,
                     const OriginDef* origin = nullptr) {
    return EnergyService::WeeklyRecovery(player, config, 0, origin);
}

std::string NextStep(int level, const BalanceConfig& config) {
    const PlayerState now = Rested(level), then = Rested(level + 1);
    switch (EnergyTrackService::StepAt(level + 1)) {
        case Step::Recovery:
            return L::F("возвращает за неделю {0:P1} → {1:P1}", WeeklyRecovery(now, config),
                        WeeklyRecovery(then, config));
        case Step::SecondWind:
            return L::F("второе дыхание: выжатым {0:P0} → {1:P0}",
                        EnergyService::SecondWindFloor(now, config),
                        EnergyService::SecondWindFloor(then, config));
        case Step::Drain:
            break;
    }
    return L::F("базовый расход за матч {0:P1} → {1:P1}", MatchDrain(now, config),
                MatchDrain(then, config));
}

// A beginner gets far more for his experience elsewhere.
std::string NextStar(int stars, const BalanceConfig& config) {
    const auto lost = [&](int with) {
        return 1 - config.WeakFootMultiplier(with) / config.StrongFootMultiplier();
    };
    return L::F("С ней шансы ниже на {0:P0}, уровнем выше — на {1:P0}. OVR не растёт.", lost(stars),
                lost(stars + 1));
}

// Running is half of it: what he does with the ball, and to get it, costs him as much again.
std::string MomentDrain(const PlayerState& hero, const Gym& gym, const MatchPerkEffects& skills) {
    std::vector<float> costs;
    for (const MomentTypeDef& moment : gym.career.content.moments)
        costs.push_back(skills.MomentEnergyCost(moment));
    const auto [least, most] = std::minmax_element(costs.begin(), costs.end());
    const float drain = 100 * EnergyService::DrainMultiplier(hero, gym.Balance(), gym.Origin());
    return L::F("Каждый твой момент забирает ещё {0}–{1}%.", RoundToInt(*least * drain),
                RoundToInt(*most * drain));
}

void ExplainEnergy(Element& parent, const Gym& gym, bool& open) {
    const BalanceConfig& config = gym.Balance();
    PlayerState hero = Rested(gym.career.hero.energyLevel);
    hero.ageYears = gym.career.hero.ageYears;
    Foldout& details = Fold(parent, L::T("Подробнее"));
    details.KeepIn(open);
    Element& text = Inset(details.Content());
    const MatchPerkEffects skills =
        PerkService::Collect(gym.career.hero, gym.career.content.perks, config);
    const float run = MatchDrain(hero, config, gym.Origin()) * (1 - skills.energyGuard);
    Label(text, Type::Body,
          L::F("Расход сил за матч: {0:P1}.", run) + " " + MomentDrain(hero, gym, skills));
    Label(text, Type::Body,
          L::F("Восстановление за неделю: от {0:P1} (чем сильнее усталость, тем быстрее отдых).",
               WeeklyRecovery(hero, config, gym.Origin())));
    Label(text, Type::Body,
          L::F("При полном истощении сохраняется {0:P0} силы.",
               EnergyService::SecondWindFloor(hero, config)));
    Label(text, Type::Body,
          L::T("На уровнях 5 и 10 — второе дыхание: усталость меньше снижает силу."));
    Label(text, Type::Body,
          L::F("Не повышает OVR. С {0} лет теряется один уровень в год, но не ниже {1}-го.",
               config.energyDeclineAge, config.energyDeclineFloor));
}

}  // namespace

void AddEnergy(Element& parent, const Gym& gym, bool& open) {
    PlayerState& hero = gym.career.hero;
    const int level = EnergyTrackService::Level(hero);
    const bool done = level >= MaxLevel;
    const Drill drill = {
        .id = "physical",
        .name = L::T("Физическая подготовка"),
        .value = std::to_string(level) + " / " + std::to_string(MaxLevel),
        .effect = done ? L::T("Все уровни открыты")
                       : L::F("Следующий уровень: {0}", NextStep(level, gym.Balance())),
        .share = static_cast<float>(level) / MaxLevel,
        .ticks = true,
        .told = true,
    };
    const int price = EnergyTrackService::Cost(level, gym.Balance());
    const Offer offer = {.price = price,
                         .done = done,
                         .verb = L::T("УРОВЕНЬ +1"),
                         .note = L::Num(price, "N0") + " XP"};
    DrillRow(parent, gym, drill, offer, [gym, told = ToldOf(drill.name, price)] {
        if (EnergyTrackService::TryUpgrade(gym.career.hero, gym.Balance())) gym.Done(told);
    });
    ExplainEnergy(parent, gym, open);
}

void AddPenalties(Element& parent, const Gym& gym) {
    const int skill = PenaltySkill(gym.career.hero);
    const Drill drill = {
        .id = "penalties",
        .name = L::T("Пенальти"),
        .value = std::to_string(skill),
        .effect = L::T("Точность у точки · не повышает OVR"),
        .rating = skill,
        .share = static_cast<float>(skill) / BestPenaltySkill,
        .told = true,
    };
    const int price = TrainingService::PenaltyCost(skill, gym.Balance());
    const Offer offer = {.price = price,
                         .done = skill >= BestPenaltySkill,
                         .verb = L::F("+1 за {0} XP", L::Num(price, "N0"))};
    DrillRow(parent, gym, drill, offer, [gym, told = ToldOf(drill.name, price)] {
        if (TrainingService::TryUpgradePenalty(gym.career.hero, gym.Balance())) gym.Done(told);
    });
}

void AddWeakFoot(Element& parent, const Gym& gym) {
    const PlayerState& hero = gym.career.hero;
    const int stars = Stars(hero), price = TrainingService::WeakFootCost(stars, gym.Balance());
    std::string shown;
    for (int i = 0; i < MostStars; ++i)
        shown += i < stars ? "★" : "☆";
    const Drill drill = {
        .id = "weak-foot",
        .name = L::T("Слабая нога"),
        .value = shown,
        .effect =
            L::F("Рабочая — {0}. На слабую приходится примерно каждый четвёртый удар или пас.",
                 hero.preferredFoot == Foot::Left ? L::T("левая") : L::T("правая")) +
            (price < 0 ? "" : " " + NextStar(stars, gym.Balance())),
        .share = static_cast<float>(stars) / MostStars,
        .told = true,
    };
    const Offer offer = {.price = price,
                         .done = price < 0,
                         .verb = L::T("УРОВЕНЬ +1"),
                         .note = L::Num(price, "N0") + " XP"};
    Element& row = DrillRow(parent, gym, drill, offer, [gym, told = ToldOf(drill.name, price)] {
        if (TrainingService::TryUpgradeWeakFoot(gym.career.hero, gym.Balance())) gym.Done(told);
    });
    row.FindClass("drill__value")->AddClass("t-strong");
}

int ExtrasWithinReach(const Career& career) {
    const PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const int penalties = PenaltySkill(hero),
              foot = TrainingService::WeakFootCost(Stars(hero), config);
    return EnergyTrackService::CanUpgrade(hero, config) +
           (penalties < BestPenaltySkill &&
            hero.xp >= TrainingService::PenaltyCost(penalties, config)) +
           (foot > 0 && hero.xp >= foot);
}
