#include "World/ClubFinanceService.h"

#include "Core/L.h"
#include "Platform/Hash.h"
#include "Records/World.h"

namespace ClubFinanceService {

double Roll(std::string_view clubId, int season, int salt) {
    uint32_t bits =
        (Hash::Fnv1a(clubId) ^ (static_cast<uint32_t>(season) * 0x9E3779B1u)) * 16777619u;
    bits ^= static_cast<uint32_t>(salt) * 0x9E3779B9u;
    bits = (bits ^ (bits >> 15)) * 0x2C1B3C6Du;
    bits = (bits ^ (bits >> 12)) * 0x297A2D39u;
    return static_cast<double>((bits & 0xFFFFFFu) ^ (bits >> 15)) / 16777216.0;
}

ClubFinanceLevel Level(WorldState& world, const std::string& clubId) {
    const ClubFinance* finance = world.cache->clubFinanceIndex.Find(world.clubFinances, clubId);
    return finance ? finance->level : ClubFinanceLevel::Normal;
}

double UpChanceMul(ClubFinanceLevel level) {
    if (level == ClubFinanceLevel::Crisis) return 1.5;
    return level == ClubFinanceLevel::Modest ? 1.2 : 1;
}
bool BuysFirst(ClubFinanceLevel level) {
    return level == ClubFinanceLevel::Rich || level == ClubFinanceLevel::NewOwner;
}
bool CanBuy(ClubFinanceLevel level) {
    return level != ClubFinanceLevel::Crisis;
}
int PurchaseBarShift(ClubFinanceLevel level) {
    return level == ClubFinanceLevel::NewOwner ? 2 : 0;
}

// ---- With the hero ----

bool RenewalFrozen(ClubFinanceLevel level) {
    return level == ClubFinanceLevel::Crisis;
}

struct Means {
    float fee, offer, renewal;
};
static const Means& MeansOf(ClubFinanceLevel level) {
    // Normal, Crisis, Modest, Rich, NewOwner
    static constexpr Means kMeans[] = {
        {1, 1, 1}, {0.7f, 0.85f, 1}, {0.85f, 0.93f, 0.93f}, {1.15f, 1.1f, 1.05f}, {1.25f, 1.2f, 1}};
    return kMeans[static_cast<size_t>(level)];
}
float FeeCapMul(ClubFinanceLevel level) {
    return MeansOf(level).fee;
}
float OfferMul(ClubFinanceLevel level) {
    return MeansOf(level).offer;
}
float RenewalMul(ClubFinanceLevel level) {
    return MeansOf(level).renewal;
}

static std::string ReasonName(ClubFinanceReason reason) {
    switch (reason) {
        case ClubFinanceReason::Relegated:
            return L::T("после вылета");
        case ClubFinanceReason::Promoted:
            return L::T("после повышения");
        case ClubFinanceReason::EuroCup:
            return L::T("деньги еврокубков");
        case ClubFinanceReason::Champion:
            return L::T("деньги за титул");
        case ClubFinanceReason::OwnerLeft:
            return L::T("владелец ушёл");
        case ClubFinanceReason::HeroSale:
            return L::T("заработал на продаже игрока");
        default:
            return {};
    }
}

std::string OfferNote(WorldState& world, const std::string& clubId) {
    const ClubFinance* finance = world.cache->clubFinanceIndex.Find(world.clubFinances, clubId);
    if (!finance || finance->level == ClubFinanceLevel::Normal) return {};
    if (finance->level == ClubFinanceLevel::NewOwner)
        return " · " + L::T("новые хозяева при деньгах");
    const std::string reason = ReasonName(finance->reason);
    return " · " +
           L::T(finance->level == ClubFinanceLevel::Crisis   ? "клуб в кризисе"
                : finance->level == ClubFinanceLevel::Modest ? "скромный бюджет"
                                                             : "богатый клуб") +
           (reason.empty() ? "" : " — " + reason);
}

std::string CrisisRenewalNote(const std::string& clubName, bool belowCurrent) {
    return L::F(belowCurrent
                    ? "«{0}» в кризисе — платить как сейчас не может, но держать тебя не станут"
                    : "«{0}» в кризисе — прибавки не будет, но держать тебя не станут",
                clubName);
}

}  // namespace ClubFinanceService
