// The talks on an offer. The hero asks for what he likes, and the club answers all of it at once:
// what breaks a rule is refused for good, and the rest is cut down to what it can spend. Each
// answer costs patience, and the last one is its final word.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct BalanceConfig;
struct CareerState;
struct ContractOffer;
struct PlayerState;
enum class BonusKind;
enum class TalkItem;

// What is talked about, and who asks.
struct ContractTalk {
    ContractOffer& offer;
    const PlayerState& player;
    const CareerState& career;
    const BalanceConfig& config;
};

namespace ContractTalkService {

enum class TalkOutcome { Answered, AllAgreed, FinalWord, Withdrawn };
enum class TalkHint { Fits, Edge, Over, Closed };

// ---- How far an ask may go ----

int64_t Min(TalkItem item, const ContractOffer& offer, const BalanceConfig& config);
int64_t Max(TalkItem item, const ContractOffer& offer, const BalanceConfig& config);
int64_t ReleaseFloor(const ContractOffer& offer, const BalanceConfig& config);
// The sums that may be asked, and the least difference that is worth talking about.
struct Range {
    int64_t least = 0, most = 0, step = 1;
    int64_t RoundUnit() const;  // of sums in it: a fraction of a step
};
Range RangeOf(TalkItem item, const ContractOffer& offer, const BalanceConfig& config);
// The rule that an ask breaks, in words; empty when it may be asked.
std::string Refusal(TalkItem item, int64_t asked, const ContractTalk& talk);

// ---- The talks ----

void Begin(const ContractTalk& talk, int seed);  // once
void SetAsked(const ContractTalk& talk, TalkItem item, int64_t value);
TalkOutcome Respond(const ContractTalk& talk, bool canWithdraw);
bool Accept(const ContractTalk& talk, TalkItem item);  // what the club said to one of his asks
// A bonus for another one of the same worth, or for a higher wage.
std::vector<BonusKind> SwapsFor(const ContractOffer& offer, TalkItem item,
                                std::string_view positionId);
bool SwapClause(const ContractTalk& talk, TalkItem item, BonusKind to);
bool CanCashOut(const ContractOffer& offer, TalkItem item);
bool CashOutClause(ContractOffer& offer, TalkItem item, const BalanceConfig& config);
bool CashedOut(const ContractOffer& offer, TalkItem item);
int64_t CashOutWage(const ContractOffer& offer, TalkItem item, const BalanceConfig& config);
void ApplyAgreed(const ContractTalk& talk);  // the offer becomes what was agreed

// ---- What he knows meanwhile ----

double Limit(const ContractOffer& offer, const BalanceConfig& config);  // what the club can spend
TalkHint Hint(const ContractTalk& talk, TalkItem item);                 // his agent's guess
// Of what he wins, the coach will expect more: so many points of it, with what is still open.
int ExtrasPoints(const ContractOffer& offer, const BalanceConfig& config);
std::string PatienceLabel(int patience);
std::string HintLabel(TalkHint hint);

}  // namespace ContractTalkService
