// Signing what a club offers, and what it brings: a new contract, a promised one, a loan and the
// way back.
#pragma once

#include <string>

struct Career;
struct ContractOffer;

namespace GameFlow {

// The line that tells of it; empty when there was nothing to sign.
std::string SignContract(Career& career, const ContractOffer& offer);
void AcceptOffer(Career& career, int index);  // of the offers that wait
void DeclineOffers(Career& career);
void EndContract(Career& career);  // its last season is over
// He plays outside his own country.
bool IsAbroad(const Career& career);
void PayDeferredWage(Career& career);  // before he leaves
std::string ReturnFromLoan(Career& career);
bool TransferNoticePending(const Career& career);  // a move that the player has not been shown

}  // namespace GameFlow
