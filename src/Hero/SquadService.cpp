#include "Hero/SquadService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/NameBankDef.h"
#include "Data/OriginDef.h"
#include "Data/PositionDef.h"
#include "Hero/CareerCreationRules.h"
#include "Hero/Coaches.h"
#include "Hero/HeroLevel.h"
#include "Hero/InjuryFormService.h"
#include "Hero/RivalService.h"
#include "Hero/TrustService.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Season/PreseasonService.h"

namespace SquadService {

// ---- What speaks for him ----

static float FormTerm(const PlayerState& player, const PositionDef* position,
                      const BalanceConfig& config) {
    return (Form(player, config) - RatingPivot(config.ratingStart, position)) *
           config.squadFormWeight;
}
static float PerkTerm(const PlayerState& player, const BalanceConfig& config) {
    return std::min(config.squadPerkWeight * static_cast<float>(player.unlockedPerkIds.size()),
                    config.squadPerkCap);
}

// A tired man is left out long before he can't stand.
constexpr float kFresh = 0.6f;

bool TiredForCoach(const PlayerState& player) {
    return player.energy < kFresh;
}
static float EnergyTerm(float energy, const BalanceConfig& config) {
    const float tired = std::clamp((kFresh - energy) / kFresh, 0.0f, 1.0f);
    return (energy - kFresh) * config.squadEnergyWeight -
           config.squadEnergyPenaltyWeight * tired * tired;
}

// Without a rival.
static Gap Merits(const PlayerState& player, const CareerState* career, const PositionDef* position,
                  const BalanceConfig& config) {
    Gap gap;
    gap.level = static_cast<float>(Ovr(player, position));
    gap.form = FormTerm(player, position, config);
    gap.energy = EnergyTerm(player.energy, config);
    gap.morale = (player.morale - 0.5f) * config.squadMoraleWeight;
    gap.perks = PerkTerm(player, config);
    gap.injuryForm = -InjuryFormService::SquadPenalty(player, config);
    if (!career) return gap;
    gap.trust = TrustService::CoachSquadBonus(*career, config);
    gap.preseason = PreseasonService::Bonus(*career);
    return gap;
}

float PlayerScore(const PlayerState& player, const CareerState* career, const PositionDef* position,
                  const BalanceConfig& config) {
    return Merits(player, career, position, config).Total();
}

Gap Explain(const PlayerState& player, const CareerState& career, const PositionDef* position,
            const BalanceConfig& config) {
    Gap gap = Merits(player, &career, position, config);
    const RivalState& rival = career.rival;
    if (!rival.Exists() || rival.IsInjured()) return gap;
    gap.level -= static_cast<float>(rival.ovr);
    gap.rivalCondition = -rival.condition;
    gap.rivalPractice = -rival.practice;
    gap.rivalPreseason = -rival.preseason;
    return gap;
}

// ---- The week's role ----

int PatienceWeeks(const BalanceConfig& config, const OriginDef* origin, const CoachState& coach,
                  int age) {
    const int bonus = coach.name.empty() ? 0 : CoachService::PatienceBonus(coach.bias, age, config);
    return std::max(1,
                    config.benchPatienceWeeks + (origin ? origin->benchPatienceOffset : 0) + bonus);
}

static bool PatienceOver(const PlayerState& player, const CareerState& career,
                         const BalanceConfig& config, const OriginDef* origin) {
    return career.benchWeeksInRow >= PatienceWeeks(config, origin, career.coach, player.ageYears);
}

bool IsPatienceChance(const PlayerState& player, const CareerState& career,
                      const PositionDef* position, const BalanceConfig& config,
                      const OriginDef* origin) {
    return PatienceOver(player, career, config, origin) &&
           Explain(player, career, position, config).Total() < config.squadSubMargin;
}

// It is easier to keep a place than to win it.
static float StartMargin(const CareerState& career, const BalanceConfig& config) {
    return career.squadRole == SquadRole::Starter ? config.squadKeepStartMargin
                                                  : config.squadStartMargin;
}

SquadRole RoleByCompetition(const PlayerState& player, const CareerState& career,
                            const PositionDef* position, const BalanceConfig& config,
                            const OriginDef* origin) {
    if (career.starterGuaranteeWeeksLeft >= 1) return SquadRole::Starter;
    const float lead = Explain(player, career, position, config).Total();
    if (lead >= StartMargin(career, config)) return SquadRole::Starter;
    if (lead >= config.squadSubMargin || PatienceOver(player, career, config, origin))
        return SquadRole::Substitute;
    return SquadRole::Bench;
}

// In whole percent: nobody reads "nobody starts below 35%, you have 35%".
static bool IsBelow(float floor, const PlayerState& player) {
    return RoundToInt(player.energy * 100) < RoundToInt(floor * 100);
}
bool BelowStarterFloor(const PlayerState& player, const BalanceConfig& config) {
    return IsBelow(config.squadStarterEnergyFloor, player);
}
bool BelowSubFloor(const PlayerState& player, const BalanceConfig& config) {
    return IsBelow(config.squadSubEnergyFloor, player);
}

SquadRole Decide(const PlayerState& player, const CareerState& career, const PositionDef* position,
                 const BalanceConfig& config, const OriginDef* origin) {
    if (BelowSubFloor(player, config)) return SquadRole::Bench;
    const SquadRole role = RoleByCompetition(player, career, position, config, origin);
    return role == SquadRole::Starter && BelowStarterFloor(player, config) ? SquadRole::Substitute
                                                                           : role;
}

int SubEnterMinute(int trust, int neutralTrust, const BalanceConfig& config, Random& random) {
    constexpr int kEarliest = 46, kLatest = 86;
    const auto low = static_cast<float>(neutralTrust + config.subEnterLowOffset);
    const auto high = static_cast<float>(neutralTrust + config.subEnterHighOffset);
    const float trusted =
        high > low ? std::clamp((static_cast<float>(trust) - low) / (high - low), 0.0f, 1.0f) : 0;
    const auto late = static_cast<float>(config.subEnterMinuteLow),
               early = static_cast<float>(config.subEnterMinuteHigh);
    int minute = RoundToInt(late + trusted * (early - late));
    if (config.subEnterSpread >= 1)
        minute += random.Next(-config.subEnterSpread, config.subEnterSpread + 1);
    return std::clamp(minute, kEarliest, kLatest);
}

std::string RoleName(SquadRole role) {
    return L::T(role == SquadRole::Starter      ? "в стартовом составе"
                : role == SquadRole::Substitute ? "выйдешь на замену"
                                                : "в запасе");
}

// ---- At another club ----

float MarketScore(const PlayerState& player, const PositionDef* position,
                  const BalanceConfig& config) {
    return static_cast<float>(Ovr(player, position)) + FormTerm(player, position, config) +
           PerkTerm(player, config);
}

static bool IsOwnClub(const CareerState& career, std::string_view clubId) {
    return clubId == career.clubId && career.rival.Exists();
}

Outlook OfferOutlookTier(const PlayerState& player, const CareerState& career,
                         std::string_view clubId, float clubStrength, const PositionDef* position,
                         const BalanceConfig& config) {
    float lead = MarketScore(player, position, config);
    float margin = config.squadStartMargin;
    if (IsOwnClub(career, clubId)) {
        lead += TrustService::CoachSquadBonus(career, config) - RivalService::Score(career.rival);
        margin = StartMargin(career, config);
    } else {
        lead -= clubStrength - config.rivalStrengthOffset;
    }
    if (lead >= margin) return Outlook::Starter;
    return lead >= config.squadSubMargin ? Outlook::Contested : Outlook::Bench;
}

std::string OfferOutlook(const PlayerState& player, const CareerState& career,
                         std::string_view clubId, float clubStrength, const PositionDef* position,
                         const BalanceConfig& config) {
    const bool own = IsOwnClub(career, clubId);
    const auto against = [&](float strength) {
        return OfferOutlookTier(player, career, clubId, strength, position, config);
    };
    Outlook outlook = against(clubStrength);
    // He comes rested, and keeps a place that he has won once. No club pays for that, but he plays.
    const float ease =
        EnergyTerm(1, config) + config.squadStartMargin - config.squadKeepStartMargin;
    if (!own && outlook == Outlook::Bench && against(clubStrength - ease) != Outlook::Bench)
        outlook = Outlook::Contested;
    switch (outlook) {
        case Outlook::Starter:
            if (!own) return L::T("Там ты проходишь в основу.");
            return L::T(career.squadRole == SquadRole::Starter ? "Здесь ты остаёшься в основе."
                                                               : "Здесь ты проходишь в основу.");
        case Outlook::Contested:
            return L::T(own ? "Здесь придётся побороться за место."
                            : "Там придётся побороться за место.");
        case Outlook::Bench:
            break;
    }
    return L::T(own ? "Здесь ты сядешь в запас — играть будешь мало."
                    : "Там ты сядешь в запас — играть будешь мало.");
}

// ---- The rival ----

int RivalCeiling(float clubStrength, const BalanceConfig& config, int originOffset) {
    const int most = RoundToInt(clubStrength - config.rivalStrengthOffset + config.rivalSpread);
    return std::max(1, std::max(1, most) + originOffset);
}

void AssignRival(CareerState& career, float clubStrength, const NameBankDef& names, Random& random,
                 const BalanceConfig& config, std::string_view heroLastName) {
    constexpr int kRedraws = 8;
    career.lastLeagueRole = SquadRole::None;
    const auto spread = static_cast<float>(2 * random.NextDouble() - 1);
    const std::string coach = Text::Surname(career.coach.name);
    const auto clashes = [&](const std::string& name) {
        return CareerCreationRules::SameLastName(name, heroLastName) ||
               CareerCreationRules::SameLastName(name, coach);
    };
    RivalState rival;
    rival.name = names.IsUsable() ? names.RandomName(random) : "Player";
    for (int draw = 0; draw < kRedraws && names.IsUsable() && clashes(rival.name); ++draw)
        rival.name = names.RandomName(random);
    rival.ovr = std::max(
        1, RoundToInt(clubStrength - config.rivalStrengthOffset + config.rivalSpread * spread));
    career.rival = std::move(rival);
}

void GrowRival(RivalState& rival, const BalanceConfig& config, Random& random) {
    if (!rival.Exists()) return;
    if (config.rivalGrowthPerSeason > 0 && rival.startsThisSeason >= config.rivalGrowthMinStarts)
        rival.ovr += random.Next(config.rivalGrowthPerSeason + 1);
    rival.startsThisSeason = 0;
}

}  // namespace SquadService
