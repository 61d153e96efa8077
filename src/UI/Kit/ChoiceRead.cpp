#include "UI/Kit/ChoiceRead.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "Core/L.h"
#include "Data/EventDef.h"
#include "Hero/TrustService.h"

namespace {

// How many weeks one point of each weighs.
constexpr float CoachTrustWeeks = 0.25f, TeamTrustWeeks = 0.15f, FanTrustWeeks = 0.1f,
                EnergyWeeks = 1, MoraleWeeks = 1.5f, ReputationWeeks = 0.05f, XpWeeks = 0.002f,
                WageWeeks = 0.5f, InjuryWeeks = 1, RivalConditionWeeks = 0.5f, RivalVacantWeeks = 1,
                CaptainWeeks = 0.6f;     // the armband costs standing with those who wanted it
constexpr int64_t ReferenceWage = 2000;  // of a hero without one

constexpr float PipsMidThreshold = 1.05f, PipsHighThreshold = 2.75f;
constexpr float ToneLossFloor = 0.05f, ToneLastingLoss = 0.12f, ToneBoldLoss = 0.35f,
                ToneBoldGain = 0.35f;

enum class Which { Gains, Losses };
enum class Terms { All, Lasting };

float Side(const EventEffect& effect, int64_t wagePerWeek, Which which, Terms terms) {
    const bool losses = which == Which::Losses;
    const auto weigh = [losses](float value, float weight) {
        const float wanted = losses ? -value : value;
        return wanted > 0 ? wanted * weight : 0;
    };
    const float money = static_cast<float>(effect.moneyDelta) /
                        static_cast<float>(wagePerWeek >= 1 ? wagePerWeek : ReferenceWage);

    float sum = weigh(effect.coachTrustDelta, CoachTrustWeeks);
    sum += weigh(effect.teamTrustDelta, TeamTrustWeeks);
    sum += weigh(effect.fanTrustDelta, FanTrustWeeks);
    sum += weigh(effect.reputationDelta, ReputationWeeks);
    sum += weigh(effect.xpDelta, XpWeeks);
    sum += weigh(money, WageWeeks);
    if (terms == Terms::All) {
        sum += weigh(effect.energyDelta, EnergyWeeks);
        sum += weigh(effect.moraleDelta, MoraleWeeks);
    }
    if (losses && effect.injuryWeeks > 0) sum += effect.injuryWeeks * InjuryWeeks;
    sum += weigh(-effect.rivalConditionDelta, RivalConditionWeeks);  // his loss is the hero's gain
    if (!losses && effect.rivalVacantWeeks > 0) sum += effect.rivalVacantWeeks * RivalVacantWeeks;
    if (losses && effect.grantsCaptain) sum += CaptainWeeks;
    return sum;
}

struct ToneText {
    const char *word, *suffix;
};
const ToneText& TextOf(ChoiceTone tone) {
    static constexpr ToneText kTexts[] = {
        {"БЕЗОПАСНО", "safe"},   {"НЕБОЛЬШАЯ ЦЕНА", "diplomatic"},
        {"РИСКОВАННО", "risky"}, {"ДЕРЗКО", "bold"},
        {"ВЫГОДНО", "deal"},
    };
    return kTexts[static_cast<int>(tone)];
}

}  // namespace

float ChoiceRead::Gain(const EventEffect& effect, int64_t wagePerWeek) {
    return Side(effect, wagePerWeek, Which::Gains, Terms::All);
}

float ChoiceRead::Loss(const EventEffect& effect, int64_t wagePerWeek) {
    return Side(effect, wagePerWeek, Which::Losses, Terms::All);
}

float ChoiceRead::MoneyLoss(const EventEffect& effect, int64_t wagePerWeek) {
    const EventEffect money{.moneyDelta = effect.moneyDelta};
    return Loss(money, wagePerWeek);
}

float ChoiceRead::LastingLoss(const EventEffect& effect, int64_t wagePerWeek) {
    return Side(effect, wagePerWeek, Which::Losses, Terms::Lasting) -
           MoneyLoss(effect, wagePerWeek);
}

float ChoiceRead::SocialLoss(const EventEffect& effect) {
    const EventEffect standing{.reputationDelta = effect.reputationDelta,
                               .coachTrustDelta = effect.coachTrustDelta,
                               .teamTrustDelta = effect.teamTrustDelta,
                               .fanTrustDelta = effect.fanTrustDelta,
                               .grantsCaptain = effect.grantsCaptain};
    return Loss(standing, ReferenceWage);
}

std::string ChoiceRead::Price(const EventEffect& effect) {
    const std::pair<std::string, EventEffect> parts[] = {
        {std::string(L::T("Энергия")), {.energyDelta = effect.energyDelta}},
        {std::string(L::T("Настрой")), {.moraleDelta = effect.moraleDelta}},
        {std::string(L::T("Репутация")), {.reputationDelta = effect.reputationDelta}},
        {TrustNames::Coach(), {.coachTrustDelta = effect.coachTrustDelta}},
        {TrustNames::Team(), {.teamTrustDelta = effect.teamTrustDelta}},
        {TrustNames::Fans(), {.fanTrustDelta = effect.fanTrustDelta}},
        {"XP", {.xpDelta = effect.xpDelta}},
    };
    const auto& most = *std::max_element(
        std::begin(parts), std::end(parts), [](const auto& one, const auto& other) {
            return Loss(one.second, ReferenceWage) < Loss(other.second, ReferenceWage);
        });
    return Loss(most.second, ReferenceWage) > 0 ? most.first : "";
}

int ChoiceRead::Pips(const EventEffect& effect, int64_t wagePerWeek) {
    const float stake = Gain(effect, wagePerWeek) + Loss(effect, wagePerWeek);
    return stake >= PipsHighThreshold ? 3 : stake >= PipsMidThreshold ? 2 : 1;
}

ChoiceTone ChoiceRead::Classify(const EventEffect& effect, int64_t wagePerWeek) {
    if (Loss(effect, wagePerWeek) - MoneyLoss(effect, wagePerWeek) < ToneLossFloor)
        return ChoiceTone::Safe;  // money alone frightens nobody
    const float gain = Gain(effect, wagePerWeek), lasting = LastingLoss(effect, wagePerWeek);
    if (SocialLoss(effect) >= ToneBoldLoss && gain >= ToneBoldGain) return ChoiceTone::Bold;
    if (lasting >= gain && lasting >= ToneLastingLoss) return ChoiceTone::Risky;
    return ChoiceTone::Diplomatic;
}

std::string ChoiceRead::ToneWord(ChoiceTone tone) {
    return L::T(TextOf(tone).word);
}
std::string ChoiceRead::ToneClass(ChoiceTone tone) {
    return std::string("choice--") + TextOf(tone).suffix;
}
std::string ChoiceRead::PipsClass(ChoiceTone tone) {
    return std::string("tone-pips--") + TextOf(tone).suffix;
}
