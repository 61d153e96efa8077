// Answers neutrally: its rules are still to come.
#include "Flow/Deals/Sponsors.h"

namespace GameFlow {

int64_t BrandWeekly(const Career&) {
    return 0;
}
int64_t BrandMatchMoney(const Career&, int) {
    return 0;
}
void RollSponsorRenewal(Career&) {}
void RollSponsor(Career&) {}
const SponsorDef* PendingSponsor(const Career&) {
    return nullptr;
}
void SignSponsor(Career&, const std::string&) {}
void DeclineSponsor(Career&) {}
void RenewSponsor(Career&) {}
void DeclineRenewal(Career&) {}

}  // namespace GameFlow
