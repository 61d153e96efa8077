#include "Hero/ClubIntroService.h"

#include "Context/ClubRating.h"
#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Hero/MatchMarkService.h"
#include "Hero/OriginService.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace ClubIntroService {

constexpr int kVeteranAge = 33, kLifetimeDays = 28;
constexpr int64_t kBigFee = 20'000'000;

// Coming home is no journey abroad.
static bool GoesAbroad(const CareerState& career, const WorldContext& world,
                       const std::string& toClubId) {
    const CountryDef* to = world.CountryOfClub(toClubId);
    return to && to != world.CountryOfClub(career.clubId) && to->id != career.countryId;
}

ClubIntroKind KindOf(const PlayerState& player, const CareerState& career,
                     const WorldContext& world, const std::string& toClubId, int64_t fee) {
    const std::string& fromClubId = career.clubId;
    if (ClubRivalry::DerbyRivalOf(*world.def, fromClubId) == toClubId) return ClubIntroKind::Rival;
    if (OriginService::IsHomeClub(player, toClubId)) return ClubIntroKind::HomeReturn;
    if (MatchMarkService::WasHisClub(career, toClubId)) return ClubIntroKind::Return;
    if (GoesAbroad(career, world, toClubId)) return ClubIntroKind::Abroad;
    const float step = world.Strength(toClubId) - world.Strength(fromClubId);
    if (step <= -ClubRating::LevelGap) return ClubIntroKind::StepDown;
    if (player.ageYears >= kVeteranAge) return ClubIntroKind::Veteran;
    if (fee >= kBigFee || step >= ClubRating::LevelGap) return ClubIntroKind::Big;
    return fee < 1 ? ClubIntroKind::Free : ClubIntroKind::Normal;
}

std::string_view EventId(ClubIntroKind kind) {
    static constexpr std::string_view kIds[] = {
        "",
        "club_intro_big",
        "club_intro_normal",
        "club_intro_free",
        "club_intro_rival",
        "club_intro_home",
        "club_intro_return",
        "club_intro_abroad",
        "club_intro_stepdown",
        "club_intro_veteran",
    };
    return kIds[static_cast<size_t>(kind)];
}

bool Expired(int today, int arrivalDay) {
    return today - arrivalDay > kLifetimeDays;
}

}  // namespace ClubIntroService
