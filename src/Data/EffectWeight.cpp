#include "Data/EffectWeight.h"

#include "Data/EventDef.h"

namespace EffectWeight {

namespace {

// How many weeks one point of each weighs.
constexpr float CoachTrustWeeks = 0.25f, TeamTrustWeeks = 0.15f, FanTrustWeeks = 0.1f,
                EnergyWeeks = 1, MoraleWeeks = 1.5f, ClosenessWeeks = 1.5f, ReputationWeeks = 0.05f,
                XpWeeks = 0.002f, WageWeeks = 0.5f, InjuryWeeks = 1, RivalConditionWeeks = 0.5f,
                RivalVacantWeeks = 1,
                CaptainWeeks = 0.6f;  // the armband costs standing with those who wanted it

enum class Which { Gains, Losses };
enum class Terms { All, Lasting };

float Side(const EventEffect& effect, int64_t wagePerWeek, Which which, Terms terms) {
    const bool losses = which == Which::Losses;
    const auto weigh = [losses](float value, float weight) {
        const float wanted = losses ? -value : value;
        return wanted > 0 ? wanted * weight : 0;
    };
    const float money = static_cast<float>(effect.moneyDelta) /
                        static_cast<float>(wagePerWeek >= 1 ? wagePerWeek : kReferenceWage);

    float sum = weigh(effect.coachTrustDelta, CoachTrustWeeks);
    sum += weigh(effect.teamTrustDelta, TeamTrustWeeks);
    sum += weigh(effect.fanTrustDelta, FanTrustWeeks);
    sum += weigh(effect.reputationDelta, ReputationWeeks);
    sum += weigh(effect.xpDelta, XpWeeks);
    sum += weigh(money, WageWeeks);
    if (terms == Terms::All) {
        sum += weigh(effect.energyDelta, EnergyWeeks);
        sum += weigh(effect.moraleDelta, MoraleWeeks);
        sum += weigh(effect.relationsParents, ClosenessWeeks);
        sum += weigh(effect.relationsHome, ClosenessWeeks);
    }
    if (losses && effect.injuryWeeks > 0) sum += effect.injuryWeeks * InjuryWeeks;
    sum += weigh(-effect.rivalConditionDelta, RivalConditionWeeks);  // his loss is the hero's gain
    if (!losses && effect.rivalVacantWeeks > 0) sum += effect.rivalVacantWeeks * RivalVacantWeeks;
    if (losses && effect.grantsCaptain) sum += CaptainWeeks;
    return sum;
}

}  // namespace

float Gain(const EventEffect& effect, int64_t wagePerWeek) {
    return Side(effect, wagePerWeek, Which::Gains, Terms::All);
}
float Loss(const EventEffect& effect, int64_t wagePerWeek) {
    return Side(effect, wagePerWeek, Which::Losses, Terms::All);
}
float MoneyLoss(const EventEffect& effect, int64_t wagePerWeek) {
    const EventEffect money{.moneyDelta = effect.moneyDelta};
    return Loss(money, wagePerWeek);
}
float LastingLoss(const EventEffect& effect, int64_t wagePerWeek) {
    return Side(effect, wagePerWeek, Which::Losses, Terms::Lasting) -
           MoneyLoss(effect, wagePerWeek);
}

}  // namespace EffectWeight
