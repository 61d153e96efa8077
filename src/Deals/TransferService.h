// Which clubs want the hero, when they bid, and on what terms.
#pragma once

#include <string>
#include <vector>

#include "Deals/HeroMarket.h"
#include "Platform/Date.h"

struct ContractOffer;
class Random;
namespace LoanBuyoutService {
enum class Want;
}
namespace SquadService {
enum class Outlook;
}

namespace TransferService {

// ---- The turn of a season: his contract is over ----

std::vector<ContractOffer> GenerateOffers(const HeroMarket& hero);  // never none
bool KeyPlayer(const HeroMarket& hero);                             // to his own club
bool ClubWillRenew(const HeroMarket& hero);

// ---- A transfer window ----

// Of clubs that follow him; loans while he is young and out of the side, unless he wants to be
// sold.
std::vector<ContractOffer> GenerateWindowOffers(const HeroMarket& hero, Random& random);
// Of clubs that his own has found for him, because it has put him on the transfer list.
std::vector<ContractOffer> OffersToListed(const HeroMarket& hero);
bool FindsBuyerFor(const PlayerState& player);  // an older man needs somebody who follows him
// Of clubs that haven't made him another offer.
std::vector<ContractOffer> LoanOffers(const HeroMarket& hero,
                                      const std::vector<ContractOffer>& others);
bool LoanWindowFor(const HeroMarket& hero);
// Whoever has just come stays, unless he has asked to go.
void DropNewSigningLoans(std::vector<ContractOffer>& offers, const CareerState& career,
                         bool firstSummer);
bool ClubListsUnwanted(const HeroMarket& hero);  // it puts him on the transfer list
// The clubs to which a former coach could call him.
std::vector<std::string> CoachCallCandidates(const HeroMarket& hero);
// His contract ends in summer: other clubs may agree a free move already.
bool PreContractOpen(const CareerState& career, Date today, bool offseason);
// Clubs that fight for the same title; none unless both are among the three strongest.
bool IsDirectRival(const WorldContext& world, const std::string& clubId,
                   const std::string& otherId);

// ---- One club's offer ----

ContractOffer RenewalOffer(const HeroMarket& hero);  // spends a promise that lowers it
ContractOffer BuildClubOffer(const HeroMarket& hero, const std::string& clubId);
ContractOffer BuildLoanOffer(const HeroMarket& hero, const std::string& clubId);
ContractOffer LoanBuyoutOffer(const HeroMarket& hero, const std::string& loanClubId,
                              LoanBuyoutService::Want why);
// A new contract with his own club pays him no less than the present one: only bonuses that are new
// to him come out of his wage.
void KeepPresentPay(ContractOffer& offer, const CareerState& career, const BalanceConfig& config);
int SeasonsOnSigning(int offered, bool secondHalf);
// What its card says today: a renewal follows the club's money, and the outlook is his there.
std::string NoteText(const ContractOffer& offer, const WorldContext& world,
                     const CareerState& career, int age, SquadService::Outlook outlook);

}  // namespace TransferService
