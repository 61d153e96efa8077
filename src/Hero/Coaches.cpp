#include "Hero/Coaches.h"

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/NameBankDef.h"
#include "Data/PositionDef.h"
#include "Hero/MatchSummary.h"
#include "Platform/Random.h"
#include "Records/Staff.h"

namespace CoachService {

CoachState Generate(const NameBankDef& names, Random& random, int season, int week) {
    CoachState coach;
    coach.name = names.IsUsable() ? names.RandomName(random) : "Coach";
    coach.bias = static_cast<CoachBias>(random.Next(5));
    coach.sinceSeason = season;
    coach.sinceWeek = week;
    return coach;
}

struct AxisWeights {
    float attack, playmaking, defence;
};
static AxisWeights WeightsOf(CoachBias bias) {
    if (bias == CoachBias::Result) return {0.6f, 0.25f, 0.15f};
    if (bias == CoachBias::Worker) return {0.2f, 0.3f, 0.5f};
    return {1.0f / 3, 1.0f / 3, 1.0f / 3};
}

// Moments won beyond what the hero's position brings by itself count.
float TrustDelta(const CoachState& coach, const MatchSummary& match, const BalanceConfig& config) {
    const auto total = static_cast<float>(match.attackWon + match.playmakingWon + match.defenseWon);
    if (coach.name.empty() || !match.position || total <= 0) return 0;
    const AxisWeights weights = WeightsOf(coach.bias);
    const auto beyond = [total](int won, float share) {
        return static_cast<float>(won) - share * total;
    };
    return config.coachAxisTrustWeight *
           (weights.attack * beyond(match.attackWon, match.position->attackShare) +
            weights.playmaking * beyond(match.playmakingWon, match.position->playmakingShare) +
            weights.defence * beyond(match.defenseWon, match.position->defenseShare));
}

int PatienceBonus(CoachBias bias, int ageYears, const BalanceConfig& config) {
    if (bias != CoachBias::Builder) return 0;
    return ageYears <= config.coachBuilderYoungAge ? 4 : 2;
}
float ExpectationShift(CoachBias bias, const BalanceConfig& config) {
    return bias == CoachBias::Demanding ? config.coachDemandingShift : 0;
}
float TeamResultShare(CoachBias bias) {
    return bias == CoachBias::Easygoing ? 0.5f : 0;
}
float RestPull(CoachBias bias, int trust, const BalanceConfig& config) {
    if (bias != CoachBias::Easygoing) return 0;
    return config.coachEasygoingPull * static_cast<float>(config.coachEasygoingRest - trust);
}
float Paced(CoachBias bias, float change, const BalanceConfig& config) {
    return bias == CoachBias::Builder ? change * config.coachBuilderPace : change;
}

std::string BiasTitle(CoachBias bias) {
    static constexpr const char* kTitles[] = {"требует результата", "ценит объём работы",
                                              "строит вдолгую", "требователен", "свой человек"};
    return L::T(kTitles[static_cast<size_t>(bias)]);
}

std::string Expectation(CoachBias bias, const PositionDef* position) {
    if (!position) return {};
    switch (bias) {
        case CoachBias::Result:
            return L::T(position->attackShare > position->defenseShare
                            ? "От тебя ждут голов — осторожная игра его не убедит."
                            : "С твоего места голов не ждут, но острые ходы он замечает.");
        case CoachBias::Worker:
            return L::T(position->defenseShare >= 0.4f
                            ? "Твоя работа — отбор и объём, и спросит он именно за них."
                            : "Прессинг на твоём месте не обязателен — потому и ценится вдвойне.");
        case CoachBias::Builder:
            return L::T(
                "Он терпит дольше других и мнение меняет медленно — в обе стороны. В молодого "
                "вкладывается охотнее.");
        case CoachBias::Demanding:
            return L::T(
                "«Хорошо» у него начинается выше обычного: заслужить трудно, потерять легко.");
        case CoachBias::Easygoing:
            break;
    }
    return L::T("Он судит по результату команды: выигрываем — все хороши.");
}

}  // namespace CoachService
