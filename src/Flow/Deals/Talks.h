// Talks on one of the offers that wait for his answer, by its index. A wrong index does nothing.
#pragma once

#include <cstdint>
#include <string>

#include "Deals/ContractTalkService.h"
#include "Deals/OfferLeverageService.h"

struct Career;

namespace GameFlow {

ContractOffer* OfferAt(Career& career, int index);  // or none
// The place of a club's offer: it may have moved, or be gone (-1).
int PlaceOfOffer(const Career& career, const std::string& clubId);
ContractOffer* BeginTalk(Career& career, int index);
void SetTalk(Career& career, int index, TalkItem item, int64_t value);
ContractTalkService::TalkOutcome SendTalk(Career& career, int index);  // the club may withdraw
bool AcceptTalk(Career& career, int index, TalkItem item);
bool SwapTalkClause(Career& career, int index, TalkItem item, BonusKind to);
bool CashOutTalkClause(Career& career, int index, TalkItem item);
ContractTalkService::TalkHint TalkHint(Career& career, int index, TalkItem item);
// The offer as he would sign it now: with what was agreed, and the club's terms for the rest.
ContractOffer Agreed(const Career& career, const ContractOffer& offer);

// ---- Telling it what another club pays ----

bool LeverageAvailable(Career& career, int index);
const ContractOffer* LeverageOther(Career& career, int index);
OfferLeverageService::Odds LeverageOdds(Career& career, int index);
std::string Leverage(Career& career, int index);  // what it answered; empty when it can't be told

}  // namespace GameFlow
