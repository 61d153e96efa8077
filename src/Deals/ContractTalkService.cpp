#include "Deals/ContractTalkService.h"

#include "Deals/NegotiationService.h"
#include "Records/Contracts.h"

namespace ContractTalkService {

const BonusClause* ClauseAt(const ContractOffer& offer, TalkItem item) {
    if (item < TalkItem::Clause1) return nullptr;
    const auto place = static_cast<size_t>(item) - static_cast<size_t>(TalkItem::Clause1);
    return place < offer.clauses.size() ? &offer.clauses[place] : nullptr;
}

int64_t Opening(TalkItem item, const ContractOffer& offer) {
    switch (item) {
        case TalkItem::Wage:
            return NegotiationService::BaseWage(offer);
        case TalkItem::GoalBonus:
            return offer.goalBonus;
        case TalkItem::Seasons:
            return offer.seasons;
        case TalkItem::SigningBonus:
            return offer.isLoan ? 0 : offer.signingBonus;
        case TalkItem::MatchBonus:
            return offer.matchBonus;
        case TalkItem::TrophyBonus:
            return offer.trophyBonus;
        case TalkItem::Guarantee:
        case TalkItem::Demand:
            return 0;
        case TalkItem::Release:
            return offer.isLoan ? 0 : offer.releaseOpening;
        case TalkItem::Role:
            return static_cast<int64_t>(offer.role);
        case TalkItem::WageRise:
            return offer.wageRisePercent;
        case TalkItem::PromotionRaise:
            return offer.promotionRaise;
        case TalkItem::RelegationCut:
            return offer.relegationCut;
        case TalkItem::AssistBonus:
            return offer.assistBonus;
        case TalkItem::CapBonus:
            return offer.capBonus;
        case TalkItem::LoyaltyBonus:
            return offer.loyaltyBonus;
        case TalkItem::AwardBonus:
            return offer.awardBonus;
        default: {
            const BonusClause* clause = ClauseAt(offer, item);
            return clause ? clause->amount : 0;
        }
    }
}

}  // namespace ContractTalkService
