#include "Hero/OutcomeService.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/EventDef.h"
#include "Hero/Closeness.h"
#include "Hero/EnergyService.h"
#include "Hero/MoraleService.h"
#include "Hero/ReputationService.h"
#include "Hero/TrustService.h"
#include "Hero/XpLedger.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace OutcomeService {

void Apply(PlayerState& player, const EventEffect& effect, std::string_view source,
           const BalanceConfig& config) {
    EnergyService::Add(player, effect.energyDelta);
    MoraleService::Apply(player, effect.moraleDelta, config);
    ReputationService::Add(player, effect.reputationDelta);
    player.xp = std::max(0, player.xp + effect.xpDelta);
    XpLedger::Note(source, effect.xpDelta);
    player.money = std::max<int64_t>(0, player.money + effect.moneyDelta);
}

// After a break nobody counts how close they are.
static float Closeness(const PlayerState& player, const CareerState& career, RelationsLine line) {
    return RelationsService::Speaks(player, career, line)
               ? RelationsService::LineValue(player.relations, line)
               : RelationsService::Absent;
}

OutcomeSnapshot Take(const PlayerState& player, const CareerState& career) {
    return {player.money,
            player.energy,
            player.morale,
            player.reputation,
            player.xp,
            player.injuryWeeksLeft,
            career.coachTrust,
            career.teamTrust,
            career.fanTrust,
            Closeness(player, career, RelationsLine::Parents),
            Closeness(player, career, RelationsLine::Home)};
}

std::vector<OutcomeLine> Between(const OutcomeSnapshot& before, const OutcomeSnapshot& after) {
    std::vector<OutcomeLine> lines;
    const auto add = [&](std::string_view label, std::string value, bool good) {
        lines.push_back(
            {std::string(label), std::move(value), good ? OutcomeTone::Good : OutcomeTone::Bad});
    };
    const auto count = [&](std::string_view label, int delta) {
        if (delta != 0) add(label, Text::Signed(delta), delta > 0);
    };
    const auto fraction = [&](std::string_view label, float delta) {
        constexpr float kSeen = 0.005f;
        const int points = std::abs(delta) < kSeen ? 0 : RoundToInt(delta * 100);
        if (points != 0) add(label, L::Num(points / 100.0, "+0%;−0%"), points > 0);
    };

    const int injury = after.injuryWeeksLeft - before.injuryWeeksLeft;
    if (injury > 0) add(L::T("Травма"), Plural::WeeksAlone(injury), false);
    const int64_t money = after.money - before.money;
    if (money != 0) add(L::T("Деньги"), Money::Signed(money), money > 0);
    fraction(L::T("Энергия"), after.energy - before.energy);
    fraction(L::T("Настрой"), after.morale - before.morale);
    count(L::T("Репутация"), after.reputation - before.reputation);
    count("XP", after.xp - before.xp);
    count(TrustNames::Coach(), after.coachTrust - before.coachTrust);
    count(TrustNames::Team(), after.teamTrust - before.teamTrust);
    count(TrustNames::Fans(), after.fanTrust - before.fanTrust);
    // Whoever comes into his life or leaves it is told in words.
    const auto closeness = [&](std::string_view label, float was, float is) {
        if (RelationsService::Has(was) && RelationsService::Has(is))
            count(label, RoundToInt((is - was) * 100));
    };
    closeness(L::T("Близость с родными"), before.parents, after.parents);
    closeness(L::T("Близость дома"), before.home, after.home);
    return lines;
}

}  // namespace OutcomeService
