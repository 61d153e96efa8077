// An offer, item by item: what there is to talk about, and what the club offers of it.
#pragma once

#include <cstdint>
#include <span>

struct BonusClause;
struct ContractOffer;
enum class TalkItem;

namespace ContractTalkService {

std::span<const TalkItem> Items();
// The bonus clause that stands behind an item, or none.
const BonusClause* ClauseAt(const ContractOffer& offer, TalkItem item);
int64_t Opening(TalkItem item, const ContractOffer& offer);  // what the club offers

}  // namespace ContractTalkService
