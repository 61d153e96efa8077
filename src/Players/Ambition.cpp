#include "Players/Ambition.h"

#include "Data/BalanceConfig.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Hero.h"
#include "Flow/Week/AdRewards.h"
#include "Hero/EnergyTrackService.h"
#include "Hero/TrainingService.h"
#include "Match/MatchFormula.h"
#include "Match/PerkService.h"
#include "Platform/Lists.h"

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

// What helps most in a match, best first, wherever he plays.
constexpr std::string_view kBestSkills[] = {
    "conductor",  "last_man", "killer_instinct", "first_ball", "focus",
    "long_range", "setpiece", "cool_finish",     "clutch",     "ice_head",
    "sharp_eye",  "reader",   "second_lungs",    "first_touch"};

// None when he has learnt all that he knows of.
const PerkDef* NextSkill(const Career& career, bool knowsBest) {
    const auto fits = [&](const PerkDef& skill) {
        return skill.FitsPosition(career.hero.positionId) &&
               !PerkService::IsUnlocked(career.hero, skill);
    };
    const std::vector<PerkDef>& skills = career.content.perks;
    if (knowsBest) {
        for (const std::string_view id : kBestSkills) {
            const PerkDef* skill =
                FirstOf(skills, [id](const PerkDef& one) { return one.id == id; });
            if (skill && fits(*skill)) return skill;
        }
        return nullptr;
    }
    const PerkDef* cheapest = nullptr;
    for (const PerkDef& skill : skills)
        if (fits(skill) && (!cheapest || skill.xpCost < cheapest->xpCost)) cheapest = &skill;
    return cheapest;
}

// False while he can't pay for the one that he wants next.
bool LearnSkill(Career& career, bool knowsBest) {
    constexpr int kGrown = 62;  // until then attributes bring him more
    const BalanceConfig& config = career.content.balance;
    const int ovr = GameFlow::HeroOvr(career);
    if (ovr < kGrown || PerkService::ActiveCount(career.hero) >= PerkService::Slots(ovr, config))
        return true;
    const PerkDef* skill = NextSkill(career, knowsBest);
    return !skill || PerkService::TryUnlock(career.hero, *skill, config);
}

}  // namespace

bool Ambition::LiveWeek(Career& career, bool knowsBestSkills) {
    const BalanceConfig& config = career.content.balance;
    HireTrainer(career);
    if (career.state.agent) GameFlow::SetAgentBrief(career, AgentBriefPriority::Stronger);
    GameFlow::AdCutInjury(career);
    if (GameFlow::OffersAdEnergy(career)) GameFlow::AdRestoreEnergy(career);
    // Only who is low is offered to cheer up.
    if (MatchFormula::LowMorale(career.hero.morale, config)) GameFlow::AdRestoreMorale(career);
    EnergyTrackService::TryUpgrade(career.hero, config);
    TrainingService::TryUpgradeWeakFoot(career.hero, config);
    return LearnSkill(career, knowsBestSkills);
}
