// Answers neutrally: its rules are still to come.
#include "Flow/Deals/Signing.h"

namespace GameFlow {

std::string SignContract(Career&, const ContractOffer&) {
    return {};
}
void AcceptOffer(Career&, int) {}
void DeclineOffers(Career&) {}
bool IsAbroad(const Career&) {
    return false;
}
void PayDeferredWage(Career&) {}
std::string ReturnFromLoan(Career&) {
    return {};
}

}  // namespace GameFlow
