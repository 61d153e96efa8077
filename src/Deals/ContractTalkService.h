// The talks on an offer. So far only what the club opens with; the talks themselves are still to
// come.
#pragma once

#include <cstdint>

struct BonusClause;
struct ContractOffer;
enum class TalkItem;

namespace ContractTalkService {

int64_t Opening(TalkItem item, const ContractOffer& offer);
// The bonus clause that stands behind an item, or none.
const BonusClause* ClauseAt(const ContractOffer& offer, TalkItem item);

}  // namespace ContractTalkService
