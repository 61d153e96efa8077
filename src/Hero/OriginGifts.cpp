#include "Hero/OriginGifts.h"

#include <algorithm>

#include "Data/OriginDef.h"
#include "Hero/OriginService.h"
#include "Hero/ReputationService.h"
#include "Hero/TrustService.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace OriginService {

void Apply(PlayerState& player, const OriginDef* origin) {
    if (!origin) return;
    const auto add = [](int& attribute, int points) {
        attribute = std::max(1, std::min(99, attribute + points));
    };
    player.originId = origin->id;
    player.ageYears += origin->ageOffset;
    ReputationService::Add(player, origin->reputation);
    if (origin->allAttributes != 0)
        for (int& attribute : player.attributes)
            add(attribute, origin->allAttributes);
    for (const AttributeWeight& extra : origin->attributes)
        add(player.attributes[static_cast<size_t>(extra.attribute)], RoundToInt(extra.weight));
}

void OnSigned(const OriginDef* origin, const PlayerState& player, CareerState& career, bool moved) {
    if (!origin || !moved) return;
    const int home = IsHomeClub(player, career.clubId) ? origin->homeClubContractTrust : 0;
    TrustService::Shift(career, {.coach = origin->coachTrustEveryContract + home,
                                 .team = origin->teamTrustEveryContract});
}

}  // namespace OriginService
