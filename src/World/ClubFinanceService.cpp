#include "World/ClubFinanceService.h"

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

}  // namespace ClubFinanceService
