#include "Deals/SponsorEffects.h"

#include <algorithm>
#include <cstdlib>

#include "Core/L.h"
#include "Data/LifeDefs.h"
#include "Hero/EnergyService.h"
#include "Hero/TrustService.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace SponsorEffects {

// What the fans think of a brand reaches the dressing room only when it is strong.
static int InnerSwing(const SponsorDef& brand) {
    return brand.fanTrustOnSign / 8;
}

void OnSign(const SponsorDef& brand, CareerState& career, const BalanceConfig& config) {
    const int inner = InnerSwing(brand);
    if (brand.fanTrustOnSign != 0)
        TrustService::Add(career, {inner, inner, brand.fanTrustOnSign}, config);
    if (brand.scandalous) career.dirtyDoorWeek = career.weeksLived + DoorWeeks;
}

// The stronger the swing, the more often.
static int PeriodOf(int swing) {
    return std::clamp(96 / std::max(1, std::abs(swing)), 4, 48);
}
int WeeksPerPoint(const SponsorDef& brand) {
    return PeriodOf(brand.fanTrustOnSign);
}
// One point this week, or none.
static int Drip(int swing, int week) {
    if (swing == 0 || week < 1) return 0;
    return week % PeriodOf(swing) != 0 ? 0 : swing > 0 ? 1 : -1;
}

void WeeklyTrust(const PlayerState& player, const std::vector<SponsorDef>& pool,
                 CareerState& career, const BalanceConfig& config) {
    int fans = 0, inner = 0;
    for (const SponsorContract& deal : player.sponsors) {
        const SponsorDef* brand = FindById(pool, deal.sponsorId);
        if (!brand) continue;
        fans += Drip(brand->fanTrustOnSign, career.weeksLived);
        inner += Drip(InnerSwing(*brand), career.weeksLived);
    }
    if (fans != 0 || inner != 0) TrustService::Add(career, {inner, inner, fans}, config);
}

float WeeklyMorale(const PlayerState& player, const std::vector<SponsorDef>& pool) {
    float morale = 0;
    for (const SponsorContract& deal : player.sponsors)
        if (const SponsorDef* brand = FindById(pool, deal.sponsorId)) morale += brand->weeklyMorale;
    return morale;
}

std::string RollShoot(PlayerState& player, const std::vector<SponsorDef>& pool, Random& random) {
    for (const SponsorContract& deal : player.sponsors) {
        const SponsorDef* brand = FindById(pool, deal.sponsorId);
        if (!brand || brand->shootChancePerWeek <= 0 ||
            !random.Happens(static_cast<double>(brand->shootChancePerWeek)))
            continue;
        EnergyService::Add(player, -brand->shootEnergyCost);
        return L::F("Съёмка для «{0}»: день ушёл на площадку, −{1}% энергии.", brand->brandName,
                    RoundToInt(brand->shootEnergyCost * 100));
    }
    return {};
}

}  // namespace SponsorEffects
