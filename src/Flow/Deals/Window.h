// The hero's side of a transfer window.
#pragma once

#include <string>
#include <vector>

#include "Platform/Date.h"
#include "Records/Report.h"

struct Career;
struct ContractOffer;

namespace GameFlow {

// Once in each phase of a window: clubs make up their minds about him, and his own about his rival.
ReportLines RollTransferWindow(Career& career);
// What his club has allowed him, a transfer or a loan, holds until the summer's last offers. He is
// told when he was for sale and nobody came.
ReportLines CloseWindow(Career& career);
// Open to him: the first offers come on the eve of a window.
bool TransferWindowOpen(Career& career);
std::string WindowLine(Career& career);     // until when; empty when it isn't open
bool LastWindowOver(const Career& career);  // he will be too old for the next one
bool LastWindowOver(const Career& career, Date day);
// Nobody can borrow or buy him any more: before the next window his contract ends, or his career.
bool TooLateToLeave(const Career& career);
// What his club has allowed him, while somebody can still come for him.
bool IsForSale(const Career& career);
bool IsForLoan(const Career& career);

// Agrees with his club on the fees of the offers, and asks it whether it would let him go. The
// lines tell of clubs that can't pay: their offers are gone.
ReportLines SettleFees(Career& career, std::vector<ContractOffer>& offers);

}  // namespace GameFlow
