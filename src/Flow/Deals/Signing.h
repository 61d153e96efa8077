// What clubs offer the hero, and signing it: a new contract, a promised one, a loan and the way
// back.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "Platform/StableList.h"
#include "Records/Contracts.h"

struct Career;
struct TransferNotice;
struct Voice;

// An offer in words, as its card and the sheet that signs it tell it. What it lacks is empty.
struct OfferSummary {
    std::string note;   // why the club wants him
    std::string term;   // how long he would stay
    std::string price;  // how its fans would judge him by his fee
    struct Row {
        std::string title, text;
        bool warns = false;
    };
    std::vector<Row> terms;    // agreed beyond wage and length
    std::vector<Row> bonuses;  // what else he would be paid, and under which condition
    std::string bonusNote;     // when matches count for them
    std::string seasonNote;    // which of them this season won't bring any more
    std::string homeClub;      // what his own club says to it
    bool scandal = false;      // he would leave against its will
    bool blocked = false;      // it can hold him: there is nothing to sign
};

namespace GameFlow {

// ---- What waits for his answer ----

const StableList<ContractOffer>& PendingOffers(const Career& career);
bool MustChoose(const Career& career);  // his contract is over: he can't stay as he is
OfferSummary SummaryOf(const Career& career, const ContractOffer& offer);
// Of bonuses that a season's end pays, for who has come in its second half.
std::string SeasonBonusNote(const Career& career, const std::vector<BonusClause>& clauses);
bool WouldStart(const Career& career, const ContractOffer& offer);  // by his strength
// Why a new contract with his own club pays a lower wage; none when it doesn't, or when all that
// there is to say is that he can bargain, and he `talks`.
std::optional<OfferSummary::Row> LowerWage(const Career& career, const ContractOffer& offer,
                                           bool talks = false);
int LoanRefusalCost(const Career& career);  // of the coach's trust, when he declines them
// What his agent takes on the day he signs, if his account has it.
int64_t AgentCut(const Career& career, const ContractOffer& offer);

void AcceptOffer(Career& career, int index);  // nothing for one that isn't there or is blocked
void DeclineOffers(Career& career);           // all of them; nothing while he must choose
void LoseOffer(Career& career, int index);    // its club has withdrawn it
void LeaveOffers(Career& career);             // their clubs have heard that he won't come

// ---- Contracts ----

// Both answer with what there is to tell, line by line: first what has happened, then what else
// that brings.
std::vector<std::string> SignContract(Career& career, const ContractOffer& offer);
std::vector<std::string> ReturnFromLoan(Career& career);  // none when he was on none
void PayDeferredWage(Career& career);                     // before he leaves

// ---- New chapters ----

void QueueNotice(Career& career, TransferNotice notice);
void CloseTransferNotice(Career& career);  // seen; the career goes on

// ---- Abroad ----

bool IsAbroadMove(const Career& career, const std::string& clubId);  // it leaves his club's country
// What those who would have to move with him say of it.
std::optional<Voice> FamilyOnMove(const Career& career, const std::string& clubId);
// What a move costs him: those close to him are far away, or he leaves the club of his childhood.
std::string DistanceOfMove(const Career& career, const std::string& clubId);

}  // namespace GameFlow
