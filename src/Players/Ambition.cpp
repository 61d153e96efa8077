#include "Players/Ambition.h"

#include "Data/BalanceConfig.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Hero.h"
#include "Flow/Week/AdRewards.h"
#include "Hero/EnergyTrackService.h"
#include "Hero/TrainingService.h"
#include "Match/PerkService.h"

namespace {

// The best whom he can pay, once he is clearly better than his own.
void HireTrainer(Career& career) {
    constexpr float kBetter = 1.15f;
    const CareerState& state = career.state;
    const int age = career.hero.ageYears;
    const TrainerState* best = nullptr;
    float most = kBetter * TrainerService::WeeklyXpBonus(state, career.hero);
    for (const TrainerState& one : state.trainerOffers) {
        const float bonus = TrainerService::EffectiveBonus(one, age);
        if (bonus <= most || one.hireFee * 2 > career.hero.money ||
            one.wagePerWeek * 4 > state.wagePerWeek ||
            !TrainerService::HireBlocker(one, career.hero).empty())
            continue;
        best = &one;
        most = bonus;
    }
    if (best) GameFlow::HireTrainer(career, *best);
}

// Another moment in each match comes before better chances in those that he has.
float WorthOf(const PerkDef& skill, const PositionDef& position) {
    float worth = 0;
    for (const PerkEffect& effect : skill.effects) {
        const float share = TrainingService::CategoryShare(position, effect.category);
        if (effect.kind == PerkEffectKind::ExtraMoment) worth += 2;
        if (effect.kind == PerkEffectKind::ChanceShare)
            worth += share * effect.value * (skill.HasActionScope() ? 4 : 10);
    }
    return worth;
}

// False while he can't pay for the one that he wants next.
bool LearnSkill(Career& career) {
    constexpr int kGrown = 62;  // until then attributes bring him more
    PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const PositionDef& position = *GameFlow::PlayerPosition(career);
    const int ovr = GameFlow::HeroOvr(career), places = PerkService::Slots(ovr, config);
    if (ovr < kGrown || PerkService::ActiveCount(hero) >= places) return true;
    const PerkDef* best = nullptr;
    for (const PerkDef& skill : career.content.perks)
        if (skill.FitsPosition(position.id) && !PerkService::IsUnlocked(hero, skill) &&
            (!best || WorthOf(skill, position) > WorthOf(*best, position)))
            best = &skill;
    return !best || PerkService::TryUnlock(hero, *best, config);
}

}  // namespace

bool Ambition::LiveWeek(Career& career) {
    const BalanceConfig& config = career.content.balance;
    HireTrainer(career);
    if (career.state.agent) GameFlow::SetAgentBrief(career, AgentBriefPriority::Stronger);
    GameFlow::AdCutInjury(career);
    GameFlow::AdRestoreEnergy(career);
    GameFlow::AdRestoreMorale(career);
    EnergyTrackService::TryUpgrade(career.hero, config);
    TrainingService::TryUpgradeWeakFoot(career.hero, config);
    return LearnSkill(career);
}
