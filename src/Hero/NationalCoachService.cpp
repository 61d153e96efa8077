#include "Hero/NationalCoachService.h"

#include "Core/L.h"
#include "Data/NameBankDef.h"
#include "Data/PositionDef.h"
#include "Hero/Coaches.h"
#include "Platform/Hash.h"
#include "Platform/Random.h"
#include "Records/National.h"

namespace NationalCoachService {

constexpr int kTenureSeasons = 4;

// ---- Who he is ----

bool Has(const NationalState& national) {
    return !national.coachName.empty();
}

static uint32_t HashOf(const std::string& text) {
    return Hash::Polynomial(text, 23, 31);
}

// The same country, season and predecessor always bring the same man.
static void Assign(NationalState& national, const std::string& countryId, int season,
                   const NameBankDef& names, const std::string& predecessor) {
    constexpr int kTries = 8;
    uint32_t seed = HashOf(countryId) ^ (static_cast<uint32_t>(season) * 733);
    if (!predecessor.empty()) seed ^= HashOf(predecessor) * 31;
    Random random(static_cast<int32_t>(seed));
    CoachState coach = CoachService::Generate(names, random, season, 0);
    for (int tries = 0; coach.name == predecessor && names.IsUsable() && tries < kTries; ++tries)
        coach.name = names.RandomName(random);
    national.coachName = coach.name;
    national.coachBias = coach.bias;
    national.coachSince = season;
    national.coachChangeDue = false;
}

void EnsureCoach(NationalState& national, const std::string& countryId, int season,
                 const NameBankDef& names) {
    if (!Has(national)) Assign(national, countryId, season, names, "");
}

bool ShouldChange(const NationalState& national, int season) {
    return Has(national) &&
           (national.coachChangeDue || season - national.coachSince >= kTenureSeasons);
}

std::string Change(NationalState& national, const std::string& countryId, int season,
                   const NameBankDef& names) {
    Assign(national, countryId, season, names, std::string(national.coachName));
    return L::F("Новый тренер сборной — {0}: {1}.", national.coachName,
                CoachService::BiasTitle(national.coachBias));
}

std::string Line(const NationalState& national) {
    return Has(national) ? L::F("Тренер сборной: {0} — {1}", national.coachName,
                                CoachService::BiasTitle(national.coachBias))
                         : "";
}

// ---- What he values ----

static bool Is(const NationalState& national, CoachBias bias) {
    return Has(national) && national.coachBias == bias;
}

float GoalFactor(const NationalState& national) {
    return Is(national, CoachBias::Result) ? 1.25f : Is(national, CoachBias::Builder) ? 0.75f : 1;
}

float RatingFactor(const NationalState& national, const PositionDef* position) {
    if (Is(national, CoachBias::Result)) return 0.8f;
    if (!Is(national, CoachBias::Worker)) return 1;
    return 0.85f + (position ? 0.6f * position->defenseShare : 0);
}

float IdleFactor(const NationalState& national) {
    return Is(national, CoachBias::Builder) ? 0.5f : 1;
}

int StartBarShift(const NationalState& national) {
    return Is(national, CoachBias::Demanding) ? 5 : 0;
}

int TeamResult(const NationalState& national, bool won, bool lost) {
    if (!Is(national, CoachBias::Easygoing)) return 0;
    return won ? 1 : lost ? -2 : 0;
}

}  // namespace NationalCoachService
