// A new chapter that the player has not been shown yet. They are shown one by one, the oldest
// first, and not saved: the hub tells the same in its report.
#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <vector>

#include "Records/Contracts.h"

struct TransferNotice {
    enum class Kind { Renewal, LoanReturn, Loan, Buyout, Transfer };
    Kind kind = Kind::Transfer;
    std::string fromClubId;
    ContractOffer terms;            // that now bind him; its club is the new one
    std::string until;              // a date; empty when the contract has run out
    std::vector<std::string> news;  // what else the move has brought
    int64_t signingNet = 0, agentCut = 0;
    int64_t previousWage = 0;
    DemandLevel demand = DemandLevel::None;
    int64_t demandPremium = 0;  // for each task that he fulfils
};

using TransferNotices = std::deque<TransferNotice>;  // that the career keeps
