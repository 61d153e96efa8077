// Answers neutrally: its rules are still to come.
#include "Deals/TransferService.h"

#include "Records/Contracts.h"

namespace TransferService {

float Appeal(const PlayerState&, const PositionDef*, const BalanceConfig&) {
    return 0;
}
float StretchCeiling(const HeroMarket&) {
    return 0;
}
float StretchCeiling(const HeroMarket&, float) {
    return 0;
}
bool FitsPlayer(float, int, const BalanceConfig&) {
    return false;
}
bool ClubOpenToPlayer(const HeroMarket&, const std::string&) {
    return false;
}
int ForeignReputationGate(const CountryDef*, const CareerState&, const BalanceConfig&) {
    return 0;
}
std::vector<ContractOffer> GenerateOffers(const HeroMarket&) {
    return {};
}
bool KeyPlayer(const HeroMarket&) {
    return false;
}
bool ClubWillRenew(const HeroMarket&) {
    return false;
}
std::vector<ContractOffer> GenerateWindowOffers(const HeroMarket&, Random&) {
    return {};
}
bool LoanWindowFor(const HeroMarket&) {
    return false;
}
void DropNewSigningLoans(std::vector<ContractOffer>&, const CareerState&) {}
bool ClubListsUnwanted(const HeroMarket&) {
    return false;
}
std::vector<std::string> CoachCallCandidates(const HeroMarket&) {
    return {};
}
bool PreContractOpen(const CareerState&, Date, bool) {
    return false;
}
bool IsDirectRival(const WorldContext&, const std::string&, const std::string&) {
    return false;
}
ContractOffer RenewalOffer(const HeroMarket&) {
    return {};
}
ContractOffer BuildClubOffer(const HeroMarket&, const std::string&) {
    return {};
}
ContractOffer BuildLoanOffer(const HeroMarket&, const std::string&) {
    return {};
}
ContractOffer LoanBuyoutOffer(const HeroMarket&, const std::string&, LoanBuyoutService::Want) {
    return {};
}
int SeasonsOnSigning(int offered, bool) {
    return offered;
}
std::string NoteText(const ContractOffer& offer, const WorldContext&, const CareerState&) {
    return offer.note;
}
int64_t WageEstimate(const HeroMarket&, const std::string&) {
    return 0;
}
int64_t OfferWage(const HeroMarket&, const std::string&, float, float) {
    return 0;
}
float RoleWageShare(SquadService::Outlook, const BalanceConfig&) {
    return 1;
}

}  // namespace TransferService
