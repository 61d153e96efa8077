#include "Season/SuperCupFormat.h"

#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Records/Cup.h"

namespace SuperCupService {

Format FormatOf(const WorldContext& ctx, const std::string& countryId) {
    const CountryDef* country = ctx.def->FindCountry(countryId);
    return country ? country->superCup : Format{};
}

std::string CupId(const std::string& countryId) {
    return std::string(Prefix) + countryId;
}
bool IsSuperCup(const CupState* cup) {
    return cup && cup->cupId.starts_with(Prefix);
}
bool IsContinental(const CupState* cup) {
    return cup && cup->cupId == ContinentalId;
}
bool PlaysExtraTime(const WorldContext& ctx, const CupState& cup) {
    return FormatOf(ctx, cup.countryId).extraTime;
}

}  // namespace SuperCupService
