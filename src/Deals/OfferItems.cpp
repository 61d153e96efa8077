#include "Deals/OfferItems.h"

#include "Deals/NegotiationService.h"
#include "Records/Contracts.h"

namespace ContractTalkService {

using enum TalkItem;

std::span<const TalkItem> Items() {
    static constexpr TalkItem kItems[] = {
        Wage,          GoalBonus,   Seasons,  SigningBonus, MatchBonus, TrophyBonus,
        Guarantee,     Release,     Demand,   Role,         WageRise,   PromotionRaise,
        RelegationCut, AssistBonus, CapBonus, LoyaltyBonus, AwardBonus, Clause1,
        Clause2,       Clause3,     Clause4,  Clause5,
    };
    return kItems;
}

const BonusClause* ClauseAt(const ContractOffer& offer, TalkItem item) {
    if (item < Clause1) return nullptr;
    const auto place = static_cast<size_t>(item) - static_cast<size_t>(Clause1);
    return place < offer.clauses.size() ? &offer.clauses[place] : nullptr;
}

int64_t Opening(TalkItem item, const ContractOffer& offer) {
    switch (item) {
        case Wage:
            return NegotiationService::BaseWage(offer);
        case GoalBonus:
            return offer.goalBonus;
        case Seasons:
            return offer.seasons;
        case SigningBonus:
            return offer.isLoan ? 0 : offer.signingBonus;
        case MatchBonus:
            return offer.matchBonus;
        case TrophyBonus:
            return offer.trophyBonus;
        case Guarantee:
        case Demand:
            return 0;
        case Release:
            return offer.isLoan ? 0 : offer.releaseOpening;
        case Role:
            return static_cast<int64_t>(offer.role);
        case WageRise:
            return offer.wageRisePercent;
        case PromotionRaise:
            return offer.promotionRaise;
        case RelegationCut:
            return offer.relegationCut;
        case AssistBonus:
            return offer.assistBonus;
        case CapBonus:
            return offer.capBonus;
        case LoyaltyBonus:
            return offer.loyaltyBonus;
        case AwardBonus:
            return offer.awardBonus;
        default: {
            const BonusClause* clause = ClauseAt(offer, item);
            return clause ? clause->amount : 0;
        }
    }
}

}  // namespace ContractTalkService
