#include "Season/SuperCupFormat.h"

#include "Platform/Lists.h"
#include "Records/Cup.h"

namespace SuperCupService {

Format FormatOf(std::string_view countryId) {
    static constexpr std::string_view NoSuperCup[] = {"aut", "sui", "sco", "bel",
                                                      "usa", "can", "aus", "nzl"};
    if (countryId.empty()) return {true, false, false, 8, 13};
    if (Contains(NoSuperCup, countryId)) return {.exists = false};
    if (countryId == "esp") return {true, true, false, 1, 7};
    if (countryId == "ita") return {true, true, false, 12, 18};
    if (countryId == "tur") return {true, true, false, 1, 5};
    if (countryId == "ksa") return {.four = true};
    if (countryId == "por") return {.extraTime = true};
    return {};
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
bool PlaysExtraTime(const CupState* cup) {
    return cup && FormatOf(cup->countryId).extraTime;
}

}  // namespace SuperCupService
