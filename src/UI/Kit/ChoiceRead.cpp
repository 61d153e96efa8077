#include "UI/Kit/ChoiceRead.h"

#include <algorithm>
#include <span>
#include <utility>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/EffectWeight.h"
#include "Data/EventDef.h"
#include "Hero/TrustService.h"

using EffectWeight::Gain, EffectWeight::Loss;

namespace {

constexpr float PipsMidThreshold = 1.05f, PipsHighThreshold = 2.75f;
constexpr float ToneLastingLoss = 0.12f, ToneBoldLoss = 0.35f, ToneBoldGain = 0.35f;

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

float ChoiceRead::SocialLoss(const EventEffect& effect) {
    const EventEffect standing{.reputationDelta = effect.reputationDelta,
                               .coachTrustDelta = effect.coachTrustDelta,
                               .teamTrustDelta = effect.teamTrustDelta,
                               .fanTrustDelta = effect.fanTrustDelta,
                               .grantsCaptain = effect.grantsCaptain};
    return Loss(standing, EffectWeight::kReferenceWage);
}

std::string ChoiceRead::Price(const EventEffect& effect) {
    using Part = std::pair<std::string, EventEffect>;
    const Part own[] = {
        {std::string(L::T("Энергия")), {.energyDelta = effect.energyDelta}},
        {std::string(L::T("Настрой")), {.moraleDelta = effect.moraleDelta}},
        {std::string(L::T("Репутация")), {.reputationDelta = effect.reputationDelta}},
        {TrustNames::Coach(), {.coachTrustDelta = effect.coachTrustDelta}},
        {TrustNames::Team(), {.teamTrustDelta = effect.teamTrustDelta}},
        {TrustNames::Fans(), {.fanTrustDelta = effect.fanTrustDelta}},
        {"XP", {.xpDelta = effect.xpDelta}},
        {L::F("{0} без игры", Plural::WeeksAlone(effect.injuryWeeks)),
         {.injuryWeeks = effect.injuryWeeks}},
    };
    // What came of it is told in figures of his own: these stand for it only alone.
    const Part others[] = {
        {std::string(L::T("Близость с родными")), {.relationsParents = effect.relationsParents}},
        {std::string(L::T("Близость дома")), {.relationsHome = effect.relationsHome}},
        {std::string(L::T("Форма конкурента")),
         {.rivalConditionDelta = effect.rivalConditionDelta}},
    };
    const auto lost = [](const Part& part) {
        return Loss(part.second, EffectWeight::kReferenceWage);
    };
    const auto most = [&lost](std::span<const Part> parts) {
        const Part& one =
            *std::max_element(parts.begin(), parts.end(),
                              [&lost](const Part& a, const Part& b) { return lost(a) < lost(b); });
        return lost(one) > 0 ? one.first : std::string();
    };
    const std::string his = most(own);
    return his.empty() ? most(others) : his;
}

int ChoiceRead::Pips(const EventEffect& effect, int64_t wagePerWeek) {
    const float stake = Gain(effect, wagePerWeek) + Loss(effect, wagePerWeek);
    return stake >= PipsHighThreshold ? 3 : stake >= PipsMidThreshold ? 2 : 1;
}

ChoiceTone ChoiceRead::Classify(const EventEffect& effect, int64_t wagePerWeek) {
    if (Loss(effect, wagePerWeek) - EffectWeight::MoneyLoss(effect, wagePerWeek) <
        EffectWeight::kLeastFelt)
        return ChoiceTone::Safe;  // money alone frightens nobody
    const float gain = Gain(effect, wagePerWeek),
                lasting = EffectWeight::LastingLoss(effect, wagePerWeek);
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
